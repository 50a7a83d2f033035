/*
 * Turns a map made of letters into the picture of a room. `room` reads the text into a `Plan`, and
 * its inner functions, which share that plan and the land, each draw one kind of piece by looking
 * letters up in the tables. The pieces are then joined from back to front, and `boxOf` measures
 * the frame from the plan's cells.
 */
import { at, type Box, glow } from "../svg";
import { edgeDepth, type Side, spot, wallHeight } from "./iso";
import type { Land } from "./lands";
import { type Picture, picture } from "./picture";
import { type Cell, Plan, torchHeight, wallSpot } from "./plan";
import { prop, type PropName } from "./props";
import { tile, type TileKind, type TileLook } from "./tiles";

/** One room in the light of its lamps, two more in the dark beyond their causeways. */
export const sampleRooms = `
+#T##D#
#p.a...
T......
#.l..c.oo....
W....~~  ....
#u.t.~~  .C..
#j....k  ....
    o
    o
  ....
  ..x.
  .e..
`;

const walls: Record<string, TileKind> = {
  "#": "wall",
  T: "wall",
  D: "door",
  G: "gate",
  W: "window",
};

/**
 * Any other letter is drawn as floor, which is how an urn or a pillar gets ground beneath it.
 */
const grounds: Record<string, TileKind> = { "~": "water", x: "pit", o: "path", "/": "stairs" };

const things: Record<string, PropName> = {
  a: "altar",
  c: "chest2",
  C: "chest5",
  e: "stele",
  j: "clayJar",
  k: "lionStatue",
  l: "brazier",
  p: "pillar",
  t: "trapArmed",
  u: "urn",
};

const all = <T>(items: T[], draw: (item: T) => string): string => items.map(draw).join("");
const count = (length: number): number[] => Array.from({ length }, (_, i) => i);

/** Builds rooms from their plan; the far corner of the ground is at 0, 0. */
export function room(land: Land, text = sampleRooms): Picture {
  const plan = new Plan(text);
  const put = (column: number, row: number, kind: TileKind, look?: TileLook): string =>
    at(...spot(column, row), tile(land, kind, look).drawing);

  const ground = ({ column, row }: Cell): string => {
    const kind = grounds[plan.letter(column, row)] ?? "floor";
    // A bank belongs only where the kind changes. In `~~` the second tile has water on its left,
    // so that side gets none.
    const goesOn = {
      left: grounds[plan.letter(column - 1, row)] === kind,
      right: grounds[plan.letter(column, row - 1)] === kind,
    };
    return put(column, row, kind, {
      light: plan.light(column, row),
      variant: column * 3 + row * 5,
      banks: (["left", "right"] as const).filter((side) => !goesOn[side]),
    });
  };

  const wall = (along: number, side: Side): string => {
    const kind = walls[plan.wall(along, side)];
    if (!kind) return "";
    const [column, row] = side === "right" ? [along, 0] : [0, along];
    // Both ends of a piece are measured half a step from its middle. Piece 2 ends and piece 3
    // begins at 2.5, so their light meets without a seam.
    const light = (step: number) =>
      side === "right"
        ? plan.light(along + step, -0.5, torchHeight)
        : plan.light(-0.5, along + step, torchHeight);
    // It also holds before a gap, so every run of wall is closed, not just the last.
    const isLast = !walls[plan.wall(along + 1, side)];
    return (
      put(column, row, kind, { side, variant: along, light: [light(-0.5), light(0.5)] }) +
      (plan.wall(along, side) === "T"
        ? at(...wallSpot(along, side, torchHeight), prop("torch").drawing)
        : "") +
      (isLast ? put(column, row, "end", { side, light: light(0.5) }) : "")
    );
  };

  // The ground breaks off where no neighbour is; a line closes each corner.
  const edges = ({ column, row }: Cell): string => {
    const light = plan.light(column, row);
    const isFree = (right: number, left: number) => !plan.isGround(column + right, row + left);
    // `point` marks the near corner of a tile. The two side corners are therefore drawn from the
    // place one row or one column back, whose near corner is the same spot.
    return (
      (isFree(1, 0) ? put(column, row, "edge", { light }) : "") +
      (isFree(0, 1) ? put(column, row, "edge", { light, side: "left" }) : "") +
      (isFree(1, 0) && isFree(0, 1) ? put(column, row, "point") : "") +
      (isFree(1, 0) && isFree(0, -1) ? put(column, row - 1, "point") : "") +
      (isFree(0, 1) && isFree(-1, 0) ? put(column - 1, row, "point") : "")
    );
  };

  const thing = ({ column, row }: Cell): string => {
    const name = things[plan.letter(column, row)];
    return name ? at(...spot(column, row), prop(name).drawing) : "";
  };

  // The order is the depth: walls over ground, lamplight over both, and things last so that
  // neither walls nor glow cover them.
  return picture(
    all(plan.cells, (cell) => ground(cell) + edges(cell)) +
      all(count(plan.columns), (i) => wall(i, "right")) +
      all(count(plan.rows), (i) => wall(i, "left")) +
      (walls[plan.wall(0, "right")]
        ? put(0, 0, "corner", { light: plan.light(-0.5, -0.5, torchHeight) })
        : "") +
      all(plan.lamps, ({ column, row }) =>
        glow(...spot(column, row, 40), 330, 230, "#FFB25A", 0.16),
      ) +
      all(plan.cells, thing),
    boxOf(plan),
  );
}

/**
 * The top is fixed, since the far corner is at 0, 0; the other sides follow the cells. A plan
 * without cells would give an infinite box.
 */
function boxOf({ cells }: Plan): Box {
  const spots = cells.map(({ column, row }) => spot(column, row));
  const [left, right] = [Math.min(...spots.map(([x]) => x)), Math.max(...spots.map(([x]) => x))];
  const above = wallHeight + 120;
  const below = Math.max(...spots.map(([, y]) => y)) + 60 + edgeDepth;
  return [left - 120, -above, right - left + 240, above + below];
}
