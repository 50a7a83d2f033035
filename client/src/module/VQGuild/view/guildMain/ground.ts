/** Where one can stand in the guild's yard. */
import { guildGroundBox, guildSites } from "../../../../../../art/scenes/places/guildSites";
import { clamp, type PointLike } from "../../../../../../engine/core";

const [, , WIDTH, HEIGHT] = guildGroundBox;
/** On the right the column of buttons lies over the ground: a figure and its name end before it. */
const EDGE = { left: 110, right: WIDTH - 270, top: 1060, bottom: HEIGHT - 420 };

/** What stands in the way, and how high: it is painted on the ground, so that nobody can stand behind it. */
const { pot, shop, cave, lanterns, bell, board, practice } = guildSites;
const HEIGHTS = [
  [pot, 330],
  [shop, 330],
  [cave, 275],
  [lanterns, 450],
  [bell, 430],
  [board, 220],
  [practice, 160],
] as const;
/** Each takes an ellipse, from before its feet to its top. */
const BEFORE = 80;
const OBSTACLES = HEIGHTS.map(([[x, y], height]) => ({
  at: [x, y + (BEFORE - height) / 2] as const,
  rx: 200,
  ry: (BEFORE + height) / 2,
}));
/** Some touch each other or the edge: out of one he comes into the next. */
const PASSES = 12;

/** The nearest spot on which a figure can stand. */
export function standable(x: number, y: number): PointLike {
  for (let pass = 0; pass < PASSES; pass++) {
    [x, y] = outOfObstacles(x, y);
    x = clamp(x, EDGE.left, EDGE.right);
    y = clamp(y, EDGE.top, EDGE.bottom);
  }
  return { x, y };
}

function outOfObstacles(x: number, y: number): [x: number, y: number] {
  for (const { at, rx, ry } of OBSTACLES) {
    const [dx, dy] = [(x - at[0]) / rx, (y - at[1]) / ry];
    const distance = Math.hypot(dx, dy);
    if (distance >= 1) continue;
    // From its very middle, towards the screen.
    const [outX, outY] = distance === 0 ? [0, 1] : [dx / distance, dy / distance];
    [x, y] = [at[0] + outX * rx, at[1] + outY * ry];
  }
  return [x, y];
}

/** A figure with its name, from its feet. */
const FIGURE = { side: 90, above: 270, below: 50 };
/** The plaque of a building, from the building's foot. */
const PLAQUE = { side: 130, above: 10, below: 75 };

/** Nobody who stands there hides a plaque, or is hidden by one of the others. */
export function isClear({ x, y }: PointLike, others: readonly PointLike[]): boolean {
  const { side, above, below } = FIGURE;
  const plaques = Object.values(guildSites).map(([siteX, siteY]) => ({ x: siteX, y: siteY }));
  return (
    plaques.every(
      (site) =>
        Math.abs(x - site.x) > side + PLAQUE.side ||
        y + below < site.y - PLAQUE.above ||
        y - above > site.y + PLAQUE.below,
    ) &&
    others.every((one) => Math.abs(x - one.x) > 2 * side || Math.abs(y - one.y) > above + below)
  );
}

interface Size {
  width: number;
  height: number;
}

/** Keeps the ground over the whole screen, on whole pixels. */
export function scrolledTo(
  x: number,
  y: number,
  ground: Size,
  screen: Size,
  topOffset: number,
): PointLike {
  return {
    x: Math.trunc(Math.max(Math.min(x, 0), screen.width - ground.width)),
    y: Math.trunc(Math.max(Math.min(y, -topOffset), screen.height - ground.height)),
  };
}
