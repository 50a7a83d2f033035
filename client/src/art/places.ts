import { close } from "../../../art/scenes/picture";
import { place, placeNames } from "../../../art/scenes/places";
import { wide } from "../../../art/scenes/places/campsite";
import { screen } from "../../../art/scenes/places/scenery";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, matching } from "./address";

const DESIGN_HEIGHT = 2160;

/** Places for names that are not those of a place. */
const kindred: [RegExp, string][] = [
  [/huanle|lvup|reward/i, "reward"],
  [/gacha|招灵|寻宝/i, "growth"],
  [/guild|团/i, "guild-hall"],
  [/dog|小黄/i, "dog-home"],
];

/** A whole screen, with a margin above and below for longer phones. */
export function background({ path, folders, name }: Address): Drawing {
  const land = /^map_(\w+)$/.exec(folders.at(-1) ?? "")?.[1];
  const asked = land ? `chapter-${land}` : name;
  const chosen = placeNames.includes(asked) ? asked : (matching(path, kindred) ?? path);
  const box = chosen === "camp" ? wide : screen;
  return {
    key: `place ${chosen}`,
    box,
    soft: chosen === "reward", // a dim wall behind rays
    size: [box[2], DESIGN_HEIGHT],
    svg: () => close(place(chosen)),
  };
}
