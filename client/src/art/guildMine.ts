/** The guild's mountain and the sites on it, "dynamic/guildMine/…". */
import { mineSite, mineSiteBox } from "../../../art/scenes/places/mineMountain";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { background } from "./places";

/**
 * The map is handed on as a background under another name. A site is keyed by its number alone, so
 * names with the same number share one picture.
 */
export function minePicture(at: Address): Drawing {
  if (at.name === "map") return background({ ...at, name: "mine-mountain" });
  const kind = numberIn(at.name);
  return placed(`guild mine ${kind}`, mineSiteBox, () => mineSite(kind));
}
