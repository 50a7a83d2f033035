import { ink, svg } from "../../svg";
import {
  box,
  cinnabar,
  cream,
  disc,
  gold,
  jade,
  line,
  paper,
  rod,
  shape,
  skin,
  wood,
} from "../brush";
import { commands } from "./commands";

export const bust = (coat: string): string =>
  shape("M-31 38C-31 4 31 4 31 38Z", coat) + disc(0, -13, 18, skin);

/** The signs that the login shows. They stand apart so that it fetches no others. */
export const firstSigns = {
  ...commands,
  profile: () =>
    bust(jade.fill) + shape("M-40-20Q-16-30-4-42Q0-46 4-42Q16-30 40-20Q0-12-40-20Z", gold.fill),
  notice: () =>
    shape("M-28 12L-22 38H-8L-12 12Z", wood.main) +
    shape("M-38-12H-18L18-36V36L-18 12H-38Z", gold.fill) +
    line("M-18-10V10", ink, 5) +
    rod("M31-16Q41 0 31 16", cream, 6, 4),
  clock: () =>
    disc(0, 2, 36, paper.fill) +
    line("M0-18V2L14 12", cinnabar.dark, 7) +
    box(-7, -44, 14, 10, 3, gold.dark, 4),
};

/** A sign's drawing as a closed picture; the colour is for those of a single colour. */
export const closeSign = (drawing: string, colour = cream): string =>
  svg(drawing.replaceAll("currentColor", colour), [-48, -48, 96, 96]);
