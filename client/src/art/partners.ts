/*
 * Draws the road that partners walk and the things beside it, in the style of the land named after
 * the hyphen.
 */
import { landNames } from "../../../art/scenes/lands";
import * as art from "../../../art/scenes/places/partners";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "ground-bamboo" is a piece of the road, "thing3-bamboo" what stands beside it. */
export function roadPicture({ name }: Address): Drawing {
  const [kind = "", landName] = name.split("-");
  // An unknown or absent land becomes bamboo. The road's key uses this result, so such names share
  // the bamboo tile.
  const land = landNames.find((one) => one === landName) ?? "bamboo";
  return kind === "ground"
    ? placed(`partner road ${land}`, art.ROAD_TILE, () => art.roadTile(land))
    : placed(`partner ${name}`, art.WAYSIDE, () => art.wayside(land, numberIn(kind) || 1));
}
