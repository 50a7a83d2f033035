import { onDark, onPaper, qualities } from "../../../../art/parts";
import { UIText } from "../../../../engine";

type Tone = readonly [onPaper: string, onDark: string];

const GAIN: Tone = [onPaper.gain, onDark.gain];
const LACKING: Tone = [onPaper.warning, onDark.lacking];
const VALUE: Tone = [qualities[5].onPaper, onDark.value];

/** The signal colours that words are marked up with, wherever they come from, and what they mean. */
const MEANINGS = new Map<string, Tone>([
  ["#00ff00", GAIN],
  ["#2eff42", GAIN],
  ["#71ff5c", GAIN],
  ["#ff0000", LACKING],
  ["#ff4040", LACKING],
  ["#ff00ff", VALUE],
  ["#ffff00", VALUE],
]);

/** A text whose own colour is light stands on a dark ground. */
function isLight(colour: string): boolean {
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
  return red * 0.3 + green * 0.59 + blue * 0.11 > 150;
}

UIText.toneOf = (colour, fill) => {
  const tone = MEANINGS.get(colour.toLowerCase());
  return tone?.[Number(isLight(typeof fill === "string" ? fill : fill[0]))] ?? colour;
};
