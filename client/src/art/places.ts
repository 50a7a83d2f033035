import { close } from "../../../art/scenes/picture";
import { place, placeNames } from "../../../art/scenes/places";
import { wide } from "../../../art/scenes/places/campsite";
import { screen } from "../../../art/scenes/places/scenery";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, matching } from "./address";
import { nested, placed } from "./drawings";

const DESIGN_HEIGHT = 2160;

/** Places for names that are not those of a place. */
const kindred: [RegExp, string][] = [
  [/bg_petTower1/, "pagoda-hall"],
  [/bg_petTower/, "pagoda-sky"],
  [/mythicalAnimalsBT/, "lion-sky"],
  [/mythicalAnimals/, "lion-shrine"],
  [/fashion\/雪裘/, "view-snow"],
  [/fashion\/铜甲/, "story-pass"],
  [/fashion\/灯会/, "story-harbour"],
  [/fashion\//, "view-bamboo"],
  [/huanle|lvup|reward/i, "reward"],
  [/gacha|招灵|寻宝/i, "growth"],
  [/guild|团/i, "guild-hall"],
  [/dog|小黄/i, "dog-home"],
];

/** A whole screen, with a margin above and below for longer phones. */
export function background({ path, folders, name }: Address): Drawing {
  const land = /^map_(\w+)$/.exec(folders.at(-1) ?? "")?.[1];
  const asked = land ? `chapter-${land}` : name.replace(/^bg_id_/, "terrace-");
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

/** The band of a place in which its landmark stands. */
export const skyline = ({ name }: Address): Drawing =>
  placed(`skyline ${name}`, [0, 300, 1080, 342], () => nested(close(place(name)), screen));
