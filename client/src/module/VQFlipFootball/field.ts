/** What floats in the dog's way: drawn by chance from the sheet, and laid out so that nothing overlaps. */
import type { Chance } from "../../../../engine/core";
import type { VQGachaAddSettingTbl, VQGachaAddTbl } from "../../tbl";
import { AddType, catchOf } from "./rules";

export interface Thing {
  row: VQGachaAddTbl;
  x: number;
  y: number;
  side: number;
}

const COLUMNS = 4;
const ROWS = 3;
const AREA = { left: 110, top: 400, width: 860, height: 780 };
/** A cell is 215 x 260, so that the largest bone still has room to stray. */
const STRAY = { x: 40, y: 60 };
const PLAIN_SIDE = 110;

export function layOut(
  chance: Chance,
  rows: readonly VQGachaAddTbl[],
  { pixel, pixelnumber, addnumber, addnumberweight }: VQGachaAddSettingTbl,
): Thing[] {
  const numbers = addnumber.map((number, at) => ({ number, weight: addnumberweight[at] }));
  const count = chance.weighted(numbers, ({ weight }) => weight)?.number ?? 0;
  const left = new Map(pixel.map((side, at) => [side, pixelnumber[at]]));
  const cells = chance.shuffle(Array.from({ length: COLUMNS * ROWS }, (_, cell) => cell));
  return cells.slice(0, count).flatMap((cell): Thing[] => {
    const fitting = rows.filter(
      (row) =>
        // What holds an item comes only where the server has given one: it has no place of its own.
        !catchOf(row) &&
        (row.type !== Number(AddType.Bone) || (left.get(Number(row.para1)) ?? 0) > 0),
    );
    const row = chance.weighted(fitting, ({ weight }) => weight);
    if (!row) return [];
    const isBone = row.type === Number(AddType.Bone);
    const side = isBone ? Number(row.para1) : PLAIN_SIDE;
    if (isBone) left.set(side, left.get(side)! - 1);
    const [column, line] = [cell % COLUMNS, Math.floor(cell / COLUMNS)];
    return [
      {
        row,
        side,
        x: AREA.left + (AREA.width * (column + 0.5)) / COLUMNS + chance.between(-STRAY.x, STRAY.x),
        y: AREA.top + (AREA.height * (line + 0.5)) / ROWS + chance.between(-STRAY.y, STRAY.y),
      },
    ];
  });
}
