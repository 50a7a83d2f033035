import type { VQ_oneHSData } from "../../../../message/vq/VQHorcruxMsg";
import { VQHQ2StoneTbl } from "../../../tbl";

/** A stone with its anchor, from 1. */
export interface Placement {
  stone: VQ_oneHSData;
  row: number;
  col: number;
}

type Grid = number[][];

interface Pile {
  /** From the shape's first cell in reading order. */
  cells: readonly (readonly [x: number, y: number])[];
  first: readonly [x: number, y: number];
  stones: VQ_oneHSData[];
}

/** Few enough for one frame of a slow phone. With stones to spare, a few hundred fill any plate. */
const MOST_STEPS = 4000;

/**
 * Covers as many free cells (0) as it can. The first free cell gets a stone that begins there, the largest
 * first, or stays free; from there on the same again. Stones of one shape are tried once.
 */
export function searchLayout(grid: Grid, stones: readonly VQ_oneHSData[]): Placement[] {
  const piles = pilesOf(stones);
  const width = grid.at(0)?.length ?? 0;
  const free = grid.flat().filter((cell) => cell === 0).length;
  const supply = piles.reduce((sum, pile) => sum + pile.cells.length * pile.stones.length, 0);
  const goal = Math.min(free, supply);
  const placed: Placement[] = [];
  let best: Placement[] = [];
  let mostCovered = 0;
  let steps = 0;

  const backtrackLayout = (from: number, covered: number, holes: number) => {
    if (covered > mostCovered) {
      mostCovered = covered;
      best = [...placed];
    }
    let at = from;
    while (at < width * grid.length && grid[Math.floor(at / width)][at % width] !== 0) at++;
    if (at === width * grid.length) return;
    const [y, x] = [Math.floor(at / width), at % width];
    for (const { cells, first, stones: left } of piles) {
      if (mostCovered === goal || ++steps > MOST_STEPS) return;
      if (left.length === 0 || !cells.every(([dx, dy]) => grid[y + dy]?.[x + dx] === 0)) continue;
      const stone = left.pop()!;
      for (const [dx, dy] of cells) grid[y + dy][x + dx] = stone.cfgId;
      placed.push({ stone, row: y - first[1] + 2, col: x - first[0] + 2 });
      backtrackLayout(at + 1, covered + cells.length, holes);
      placed.pop();
      for (const [dx, dy] of cells) grid[y + dy][x + dx] = 0;
      left.push(stone);
    }
    // A layout with as many holes as the best one is no better.
    if (holes + 1 < free - mostCovered) backtrackLayout(at + 1, covered, holes + 1);
  };

  backtrackLayout(0, 0, 0);
  return best;
}

function pilesOf(stones: readonly VQ_oneHSData[]): Pile[] {
  const piles = new Map<number, Pile>();
  for (const stone of stones) {
    const shape = VQHQ2StoneTbl.getCfg(stone.cfgId)?.link_mode;
    if (!shape?.length) continue;
    const first = shape.toSorted(([x1, y1], [x2, y2]) => y1 - y2 || x1 - x2)[0];
    const pile = piles.get(stone.cfgId) ?? {
      first,
      cells: shape.map(([x, y]) => [x - first[0], y - first[1]] as const),
      stones: [],
    };
    pile.stones.push(stone);
    piles.set(stone.cfgId, pile);
  }
  return [...piles.values()].sort((a, b) => b.cells.length - a.cells.length);
}
