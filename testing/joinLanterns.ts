/** Solves a board of lanterns: every pair is joined, no line crosses another, no cell stays free. */
export type Spot = [x: number, y: number];

/** What the cells so far leave open: by column what goes down, and last what goes right. 0 nothing. */
type Open = number[];

interface Step {
  open: Open;
  before?: Step;
  /** The last cell's ways on. */
  right: boolean;
  down: boolean;
}

/** Below this a line's kind is known; other numbers only tell the two ends of one line. */
const LOOSE = 10;

/** The lines of a solution; none where there is no solution. */
export function joinLanterns(map: string): Spot[][] {
  const rows = map.split("/").map((row) => [...row].map(Number));
  const width = rows[0].length;
  let steps = new Map<string, Step>();
  add(steps, { open: Array<number>(width + 1).fill(0), right: false, down: false });
  for (const [y, row] of rows.entries()) {
    for (const [x, type] of row.entries()) {
      const next = new Map<string, Step>();
      for (const before of steps.values())
        for (const right of x < width - 1 ? [false, true] : [false])
          for (const down of y < rows.length - 1 ? [false, true] : [false]) {
            const open = pass(before.open, x, type, right, down);
            if (open) add(next, { open, before, right, down });
          }
      steps = next;
    }
  }
  const [last] = steps.values();
  return last ? linesOf(rows, last) : [];
}

/** What is open after a cell with these ways on; nothing where they do not fit what comes in. */
function pass(
  before: Open,
  x: number,
  type: number,
  right: boolean,
  down: boolean,
): Open | undefined {
  const across = before.length - 1;
  const comes = [before[x], before[across]].filter(Boolean);
  const goes = [...(right ? [across] : []), ...(down ? [x] : [])];
  if (comes.length + goes.length !== (type ? 1 : 2)) return undefined;
  const open = [...before];
  open[x] = open[across] = 0;
  const [first, second = type] = comes;
  if (first && second) {
    // Two ends meet: of one kind, or one of them is still loose, but never both of one line.
    if (first === second ? first >= LOOSE : first < LOOSE && second < LOOSE) return undefined;
    const [kept, lost] = first < LOOSE ? [first, second] : [second, first];
    return open.map((end) => (end === lost ? kept : end));
  }
  for (const way of goes) open[way] = first || type || LOOSE + across + 1 + x;
  return open;
}

/** Loose ends are counted anew, so that equal states have equal keys. */
function add(steps: Map<string, Step>, step: Step): void {
  const loose = [...new Set(step.open.filter((end) => end >= LOOSE))];
  const open = step.open.map((end) => (end >= LOOSE ? LOOSE + loose.indexOf(end) : end));
  steps.set(open.join(), { ...step, open });
}

function linesOf(rows: number[][], last: Step): Spot[][] {
  const width = rows[0].length;
  const cells: Step[] = [];
  for (let step: Step | undefined = last; step.before; step = step.before) cells.unshift(step);
  const neighbours = ([x, y]: Spot): Spot[] => {
    const at = y * width + x;
    return [
      ...(cells[at].right ? [[x + 1, y] as Spot] : []),
      ...(cells[at].down ? [[x, y + 1] as Spot] : []),
      ...(x > 0 && cells[at - 1].right ? [[x - 1, y] as Spot] : []),
      ...(y > 0 && cells[at - width].down ? [[x, y - 1] as Spot] : []),
    ];
  };
  const seen = new Set<string>();
  const follow = (from: Spot): Spot[] => {
    seen.add(from.join());
    const next = neighbours(from).find((spot) => !seen.has(spot.join()));
    return next ? [from, ...follow(next)] : [from];
  };
  return rows.flatMap((row, y) =>
    row.flatMap((type, x) => (type && !seen.has([x, y].join()) ? [follow([x, y])] : [])),
  );
}
