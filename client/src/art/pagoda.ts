/*
 * Gives the whole pagoda as a single picture, in the box that belongs to its drawing.
 */
import { pagoda, pagodaBox } from "../../../art/scenes/pagoda";
import type { Drawing } from "../../../engine/res/drawing";
import { placed } from "./drawings";

export const silentTower = (): Drawing => placed("pagoda", pagodaBox, pagoda);
