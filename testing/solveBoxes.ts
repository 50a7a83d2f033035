/** Finds the fewest pushes that solve a level of the box puzzle, and the way that they take. */
import {
  findPath,
  type Level,
  type MoveDir,
  type Pos,
  stepFrom,
} from "../client/src/module/VQSokoban/rules";

/**
 * Each number is also an index into `offsets`: 0 up, 1 down, 2 left, 3 right. The two orders must
 * agree, and with `stepFrom` too.
 */
const DIRECTIONS = [0, 1, 2, 3] as MoveDir[];

/** Cells are numbered row by row. */
interface Situation {
  boxes: number[];
  hero: number;
  last?: { from: Situation; stand: number; dir: MoveDir };
}

/**
 * Searches breadth first, one push a level, so the first solved situation has the fewest pushes;
 * the steps walked between them are not counted. Gives `undefined` when no situation is left.
 */
export function solveBoxes(level: Level): { pushes: number; steps: MoveDir[] } | undefined {
  const { width, height } = level;
  const numberOf = ([x, y]: Pos) => y * width + x;
  const offsets = [-width, width, -1, 1];
  const isFloor = level.cells.flat().map((kind) => kind === 1);
  const targets = level.targets.map(numberOf);

  /** From a box on any other cell no way leads to a mark. */
  const alive = new Set(targets);
  // Pulls a box backwards from the marks: it needs floor for itself and for the hero behind it.
  // The loop also visits cells added on the way.
  for (const cell of alive)
    for (const offset of offsets)
      if (isFloor[cell + offset] && isFloor[cell + 2 * offset]) alive.add(cell + offset);

  const regionOf = ({ boxes, hero }: Situation) => {
    const seen = new Uint8Array(width * height);
    for (const box of boxes) seen[box] = 1;
    seen[hero] = 1;
    const region = [hero];
    for (const cell of region)
      for (const offset of offsets) {
        const next = cell + offset;
        if (seen[next] || !isFloor[next]) continue;
        seen[next] = 1;
        region.push(next);
      }
    return region;
  };

  const open: Situation[] = [{ boxes: level.boxes.map(numberOf), hero: numberOf(level.start) }];
  const known = new Set<string>();
  for (const now of open) {
    if (now.boxes.every((box) => targets.includes(box))) return wayTo(now, level);
    const region = regionOf(now);
    // Boxes are interchangeable and the hero walks freely within his region, so its smallest cell
    // stands for all of it. Boxes 14 and 8 with region 7, 6 give `8,14|6`.
    const key = `${[...now.boxes].sort((a, b) => a - b)}|${Math.min(...region)}`;
    if (known.has(key)) continue;
    known.add(key);
    for (const stand of region)
      for (const dir of DIRECTIONS) {
        const [box, beyond] = [stand + offsets[dir], stand + 2 * offsets[dir]];
        if (!now.boxes.includes(box) || !alive.has(beyond) || now.boxes.includes(beyond)) continue;
        const boxes = now.boxes.map((one) => (one === box ? beyond : one));
        open.push({ boxes, hero: box, last: { from: now, stand, dir } });
      }
  }
  return undefined;
}

function wayTo(end: Situation, level: Level): { pushes: number; steps: MoveDir[] } {
  const cellOf = (at: number): Pos => [at % level.width, Math.floor(at / level.width)];
  const steps: MoveDir[] = [];
  let pushes = 0;
  // Goes back from the solved end to the start, which has no `last`; hence `unshift`.
  for (let now = end; now.last; now = now.last.from) {
    const { from, stand, dir } = now.last;
    const path = findPath(level, from.boxes.map(cellOf), cellOf(from.hero), cellOf(stand)) ?? [];
    const walk = path.map((cell, at) => {
      // `path` leaves out the cell he starts from, so its first step is measured from `from.hero`.
      const before = path[at - 1] ?? cellOf(from.hero);
      return DIRECTIONS.find((one) => String(stepFrom(before, one)) === String(cell))!;
    });
    steps.unshift(...walk, dir);
    pushes++;
  }
  return { pushes, steps };
}
