import type { PointLike } from "../../../../engine";

interface Node extends PointLike {
  cost: number;
  /** The whole way through here, at the least. */
  guess: number;
  before?: Node;
}

const STEPS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/**
 * The shortest way over a grid, in steps to the four sides, start and goal included; empty when
 * there is none. `grid` is a list of columns, in which 0 lets one through. The goal may be closed.
 */
export function findPath(
  start: PointLike,
  goal: PointLike,
  grid: readonly (readonly number[])[],
): PointLike[] {
  const far = (x: number, y: number) => Math.abs(goal.x - x) + Math.abs(goal.y - y);
  const isGoal = (x: number, y: number) => x === goal.x && y === goal.y;
  const open: Node[] = [{ x: start.x, y: start.y, cost: 0, guess: far(start.x, start.y) }];
  const seen = new Set([`${start.x} ${start.y}`]);
  while (open.length > 0) {
    const at = open.reduce((best, node, i) => (node.guess < open[best].guess ? i : best), 0);
    const [node] = open.splice(at, 1);
    if (isGoal(node.x, node.y)) return wayTo(node);
    for (const [dx, dy] of STEPS) {
      const [x, y] = [node.x + dx, node.y + dy];
      if (seen.has(`${x} ${y}`) || (grid[x]?.[y] !== 0 && !isGoal(x, y))) continue;
      if (grid[x]?.[y] === undefined) continue;
      seen.add(`${x} ${y}`);
      const cost = node.cost + 1;
      open.push({ x, y, cost, guess: cost + far(x, y), before: node });
    }
  }
  return [];
}

function wayTo(end: Node): PointLike[] {
  const way: PointLike[] = [];
  for (let node: Node | undefined = end; node; node = node.before)
    way.unshift({ x: node.x, y: node.y });
  return way;
}
