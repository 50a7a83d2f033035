import { letteredMedal } from "../lettered";
import { tell } from "../tell";
import { closeSign, firstSigns } from "./first";
import { growth } from "./growth";
import { mainSigns } from "./mainScreen";
import { signNames } from "./names";
import { people } from "./people";
import { places } from "./places";
import { play } from "./play";
import { trade } from "./trade";
import { values } from "./values";

/** All signs, 96 units wide and high around 0, 0. */
export const signs = {
  ...people,
  ...places,
  ...trade,
  ...play,
  ...growth,
  ...values,
  ...mainSigns,
  ...firstSigns,
};

export type SignKey = keyof typeof signs;

/** One sign; the colour is for those of a single colour, such as arrows and ticks. */
export const sign = (key: SignKey, colour?: string): string => closeSign(signs[key](), colour);

const isSign = (name: string): name is SignKey => Object.hasOwn(signs, name);

/** The sign with this key or for a function's Chinese name, or a medal with its first character. */
export function signFor(name: string): string {
  const key = isSign(name) ? name : tell(signNames, name)?.key;
  return key ? sign(key) : closeSign(letteredMedal([...name][0] ?? "?"));
}
