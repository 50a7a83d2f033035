/*
 * Tells by the beginning of a name whether it is a table, a light or, for all else, the shelf. The
 * grade is one digit after an underscore: "antiquetable_3" gives 3, "antiquetable_12" falls back
 * to 1.
 */
import {
  antiqueTable,
  awakeningLight,
  lightBox,
  shelf,
  shelfBox,
  tableBox,
} from "../../../art/scenes/places/antiqueHall";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

/** "shelf", "antiquetable_<grade>", "awakeninglight_<grade>". */
export function antiquePicture({ name }: Address): Drawing {
  const grade = Number(/_(\d)$/.exec(name)?.[1] ?? 1);
  if (name.startsWith("antiquetable")) return placed(name, tableBox, () => antiqueTable(grade));
  if (name.startsWith("awakeninglight"))
    return { ...placed(name, lightBox, () => awakeningLight(grade)), soft: true };
  return placed("antique shelf", shelfBox, shelf);
}
