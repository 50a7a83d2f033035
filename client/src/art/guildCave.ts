/** What lies in the guild's cave: "dynamic/guildCave/<earth1-4, gem[kind]_[xy]_[xy]…>". */
import { CELL, caveGem, earth } from "../../../art/scenes/places/caveDig";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

export function cavePicture({ name }: Address): Drawing {
  if (name.startsWith("earth"))
    return placed(`cave ${name}`, [0, 0, CELL, CELL], () => earth(numberIn(name)));
  const [kind = "", ...places] = name.split("_");
  // Each place is a string taken apart by characters, so a coordinate is a single digit: "10" is
  // column 1, row 0.
  const cells = places.map(([x, y]) => [Number(x), Number(y)] as const);
  // Cells count from 0: places "00" and "10" span two cells across and one down. Without places it
  // is one cell.
  const span = (axis: 0 | 1) => (Math.max(0, ...cells.map((cell) => cell[axis])) + 1) * CELL;
  return placed(`cave ${name}`, [0, 0, span(0), span(1)], () => caveGem(numberIn(kind), cells));
}
