import { svg } from "../../svg";
import { cream } from "../brush";
import { letteredMedal } from "../lettered";
import { tell } from "../tell";
import { commands } from "./commands";
import { growth } from "./growth";
import { signNames } from "./names";
import { people } from "./people";
import { places } from "./places";
import { play } from "./play";
import { trade } from "./trade";
import { values } from "./values";

/** All signs, 96 units wide and high around 0, 0. */
export const signs = { ...people, ...places, ...trade, ...play, ...growth, ...values, ...commands };

export type SignKey = keyof typeof signs;

const picture = (drawing: string): string => svg(drawing, [-48, -48, 96, 96]);

/** One sign; the colour is for those of a single colour, such as arrows and ticks. */
export const sign = (key: SignKey, colour = cream): string =>
  picture(signs[key]().replaceAll("currentColor", colour));

/** The sign for a function's Chinese name, or a medal with its first character. */
export function signFor(name: string): string {
  const told = tell(signNames, name);
  return told ? sign(told.key) : picture(letteredMedal([...name][0] ?? "?"));
}
