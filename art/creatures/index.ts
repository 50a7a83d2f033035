/*
 * Turns a name into its front and back views: `familyOf` picks the module of drawings, and
 * `creatureIn` calls the right one in it.
 */
import type { FigureViews } from "../figure";
import { creatureIn, familyOf, type Options } from "./creature";
import type { Families } from "./kinds";
import * as belongings from "./kinds/belongings";
import * as crawling from "./kinds/crawling";
import * as furred from "./kinds/furred";
import * as grown from "./kinds/grown";
import * as haunted from "./kinds/haunted";
import * as hoofed from "./kinds/hoofed";
import * as scaled from "./kinds/scaled";
import * as winged from "./kinds/winged";

export { portrait } from "./portrait";
export type { Stage } from "./look";

/**
 * The keys must be the family names used in `kinds`, as they are looked up by them.
 */
const families: Families = {
  belongings,
  crawling,
  furred,
  grown,
  haunted,
  hoofed,
  scaled,
  winged,
};

/** A pet or a monster. The same name always gives the same one. */
export const creature = (name: string, options?: Options): FigureViews =>
  creatureIn(families[familyOf(name)], name, options);
