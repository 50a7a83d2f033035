import "./tones";

import { onPaper, texts } from "../../../../art/parts";
import { type Make, text, type TextOptions, type TextStyle, type UIText } from "../../../../engine";

/** No text is smaller. */
export const LEAST_TEXT = texts.least.size;

export type TextMaker = (value?: string, options?: TextOptions) => Make<UIText>;

/** One line in a style. Where it is given too little room it shrinks, and at last ends in an ellipsis. */
export const styled =
  (style: TextStyle, preset?: TextOptions): TextMaker =>
  (value, options) =>
    text(value, { style, overflow: "shrink", minFontSize: LEAST_TEXT, ...preset, ...options });

/** For a name that a player has chosen: twelve letters take a second line where they must. */
export const chosenName: TextOptions = { wrap: true, leading: -6, maxHeight: 76 };

/** For a note in a row that has room for two lines. */
export const twoLines: TextOptions = { wrap: true, leading: -5, maxHeight: 90 };

const centred: TextOptions = { align: "center" };
const running: TextOptions = { wrap: true, markup: true, fillX: true, valign: "top", leading: 8 };

// On paper.
export const heading = styled(texts.heading);
export const body = styled({ ...texts.body, fill: onPaper.main });
export const note = styled(texts.note);
/** For a note that would break at full size, where there is no room for another line. */
export const smallNote = styled({ ...texts.note, size: 32 });
/** Several lines with markup, as wide as their box. */
export const paragraph = styled({ ...texts.body, fill: onPaper.main }, running);
/** What a dialog asks. */
export const question = styled(
  { ...texts.heading, size: 42 },
  { ...running, ...centred, valign: "middle", maxFontSize: 96 },
);

// On dark grounds.
export const headingOnDark = styled(texts.headingOnDark);
export const bodyOnDark = styled(texts.bodyOnDark);
export const noteOnDark = styled(texts.noteOnDark);
export const paragraphOnDark = styled(texts.bodyOnDark, running);

// With an outline, for scenes and coloured faces.
export const bannerText = styled(texts.banner, centred);
export const titleText = styled(texts.title, centred);
export const pageTitle = styled(texts.page);
export const nameText = styled(texts.name, centred);
export const caption = styled(texts.caption, centred);
/** A number is never cut off: it shrinks as far as it must. */
export const numberText = styled(texts.number, { ...centred, minFontSize: 0 });
