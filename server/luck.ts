import { Chance } from "../engine/core";
import type { Settings } from "./settings";

/**
 * Chance for a lasting state; `number` keeps its draws apart from those of others. Where the settings
 * have a source for it, nobody can work out what comes next.
 */
export const newLuck = ({ settings }: { settings: Settings }, number = 0): Chance =>
  settings.random ? new Chance(settings.random) : new Chance().seed(settings.seed + number);
