/** How a layer of the crystal mine is laid out. */
import {
  COLUMNS,
  DiggingStatu,
  findAt,
  indexOf,
  isInMine,
  KEG,
  LOOT,
  type MineCell,
  partAt,
  ROWS,
} from "../../../client/src/module/digging/rules/cells";
import { DiggingGemSpotTbl, type DiggingTbl } from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { drawByWeights } from "../../players";

const SIZE = COLUMNS * ROWS;
/** The large finds come first, so the first attempt nearly always fits. */
const ATTEMPTS = 50;

/** As the server keeps a cell, also one that nobody has seen yet. */
export const storeCell = ({ statu, content, part }: MineCell): number =>
  statu + 10 * part + 100 * content;

/**
 * Undoes `storeCell`: 2531 is status 1, part 3, content 25. Status and part have one decimal digit
 * each, so a value of 10 or more would spill into the next field.
 */
export const storedCell = (stored: number): MineCell => ({
  statu: stored % 10,
  part: Math.floor(stored / 10) % 10,
  content: Math.floor(stored / 100),
});

/** The cells of a new layer, as they are stored. */
export function layOut(chance: Chance, row: DiggingTbl): number[] {
  // An entry [7, 2] puts the spot of gem 7 in the list twice; a gem without a spot is dropped.
  const finds = row.gem_num
    .flatMap(([gem, count]) => Array.from({ length: count }, () => DiggingGemSpotTbl.getCfg(gem)))
    .filter((spot) => spot !== undefined)
    .sort((a, b) => b.spot_num_x * b.spot_num_y - a.spot_num_x * a.spot_num_y);
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    // Each attempt starts from an empty map, so nothing stays behind from one that got stuck
    // halfway.
    const contents = new Map<number, Pick<MineCell, "content" | "part">>();
    if (finds.every((spot) => place(chance, spot, contents))) return fill(chance, row, contents);
  }
  throw new Error(`the finds of mine layer ${row.id} do not fit into it`);
}

type Contents = Map<number, Pick<MineCell, "content" | "part">>;

function place(chance: Chance, spot: DiggingGemSpotTbl, contents: Contents): boolean {
  const { id, spot_num_x: width, spot_num_y: height } = spot;
  // Tries every cell as the upper left corner. The opposite corner must lie in the mine: with 5
  // columns, a find 2 wide cannot start at x = 4. That check comes first, so `findAt` is only
  // asked about places inside.
  const fits = Array.from({ length: SIZE }, (_, at) => [at % COLUMNS, Math.floor(at / COLUMNS)])
    .filter(([x, y]) => isInMine(x + width - 1, y + height - 1))
    .filter(([x, y]) => findAt(id, x, y).places.every((at) => !contents.has(at)));
  if (fits.length === 0) return false;
  const [x, y] = chance.pick(fits);
  for (let right = 0; right < width; right++)
    for (let below = 0; below < height; below++)
      contents.set(indexOf(x + right, y + below), { content: id, part: partAt(right, below) });
  return true;
}

function fill(chance: Chance, row: DiggingTbl, contents: Contents): number[] {
  const free = Array.from({ length: SIZE }, (_, at) => at).filter((at) => !contents.has(at));
  // Kegs go only where no find lies; with fewer free cells than `boom`, there are just fewer kegs.
  const kegs = new Set(chance.shuffle(free).slice(0, row.boom));
  // The content holds the position in `other_site`, which `lootOf` gets back by subtracting LOOT,
  // so reordering those entries changes the loot of layers already stored.
  const places = row.other_site.map((_, at) => LOOT + at);
  const weights = row.other_site.map(([, , weight = 0]) => weight);
  return Array.from({ length: SIZE }, (_, at) => {
    const plain = () => (kegs.has(at) ? KEG : drawByWeights(chance, places, weights));
    const { content, part } = contents.get(at) ?? { content: plain(), part: 0 };
    return storeCell({ statu: DiggingStatu.DEFAULT, content, part });
  });
}
