/*
 * Draws a battle board in perspective and tells where the fighters stand on it. Places are given
 * in board units and pass through `onBoard`, so tiles, rings and figures share one slant.
 * `battleGround` paints the land, steps and bare board; `battle` adds the middle strip and two
 * rows of tiles for each camp. `tileRow` and `middleStrip` also return the box around their
 * drawing, so a caller can use them as separate pieces over the bare ground.
 */
import { type Box, ellipse, ink, outline, path, polygon, radial, rect, vertical } from "../../svg";
import { inked, line } from "../brush";
import { type Land, lands } from "../lands";
import { lit, mix } from "../light";
import { emblems } from "../materials";
import { FRONT_ROW, LANE_STEP, MIDDLE_LANE, onBoard, ROW_STEP } from "./battleBoard";
import { fret, scatter, type Spot } from "./scenery";
import { vistas } from "./vistas";

/**
 * Both lists run from left to right, so they are not mirrored: the first column is the back one
 * for `own` but the front one for `enemy`. The numbers equal what `spanOf` gives for rows 1 and 2
 * and must change with it.
 */
const columns = {
  own: [
    [-1, -0.56],
    [-0.55, -0.11],
  ],
  enemy: [
    [0.11, 0.55],
    [0.56, 1],
  ],
} as const;

type Camp = keyof typeof columns;

/**
 * These are the far edges of the three lanes in depth. They are 0.325 apart, the same as
 * `LANE_STEP`, and have to stay so for rings and figures to meet.
 */
const rows = [0.02, 0.345, 0.67];

/** Where the six of a camp stand, far row first, and how large they are there. */
export const standing = (camp: Camp): { x: number; y: number; scale: number }[] =>
  rows.flatMap((row, i) =>
    columns[camp].map(([left, right]) => {
      // Feet are 0.235 past a lane's far edge, so the middle lane gives 0.58, which is
      // `MIDDLE_LANE`. The first of `own` has x -0.78 and depth 0.255, which lands at about 172,
      // 816.
      const [x, y] = onBoard((left + right) / 2, row + 0.235);
      return { x, y, scale: 0.82 + i * 0.075 };
    }),
  );

/**
 * The corners go round the edge in order; swapping two would cross the shape. The near side comes
 * out wider because `onBoard` spreads x with depth.
 */
const block = (left: number, right: number, far: number, near: number): string =>
  polygon([onBoard(left, far), onBoard(right, far), onBoard(right, near), onBoard(left, near)]);

/**
 * Of the 0.325 between lanes this leaves 0.025 free, a gap of 22 in the picture.
 */
const TILE_DEPTH = 0.3;
const PAINTS = {
  own: { top: "#27756F", foot: "#55BBA2", edge: "#174A50", ring: "#B8FFE4" },
  enemy: { top: "#853A3C", foot: "#CC6846", edge: "#47191A", ring: "#FFC2A8" },
};

/** From the left edge to the right one of a camp's row, counted from 1 at the front. */
function spanOf(camp: Camp, row: number): [left: number, right: number] {
  // Rows count outwards from the middle, to the left for `own`. Its row 1 has its middle at -0.33
  // and spans -0.55 to -0.11; row 2 spans -1 to -0.56. Row 3 would reach from -1.45 to -1.01, past
  // the board's -1.
  const middle = (camp === "own" ? -1 : 1) * (FRONT_ROW + (row - 1) * ROW_STEP);
  return [middle - ROW_STEP / 2 + 0.005, middle + ROW_STEP / 2 - 0.005];
}

const boxOf = (left: number, right: number): Box => {
  // The sides slant, so the outermost point may be at the far or the near end, and both are tried.
  // For -0.55 to -0.11 the left extreme is near, at 248.5, and the right one far, at 490.3.
  const xs = [left, right].flatMap((x) => [onBoard(x, 0)[0], onBoard(x, 1)[0]]);
  const from = Math.floor(Math.min(...xs)) - 6;
  // The third value is a width, so the left edge is taken off again. The example gives 242 and
  // 255. The height holds the tiles, which run from about 610 to 1446, with their shadow 7 lower.
  return [from, 600, Math.ceil(Math.max(...xs)) + 6 - from, 864];
};

/** The three tiles of a row. The light lies on the middle of the board. */
export function tileRow(land: Land, camp: Camp, row: number): { box: Box; drawing: string } {
  const [left, right] = spanOf(camp, row);
  const { top, foot, edge, ring } = PAINTS[camp];
  const drawing = rows.map((far, lane) => {
    // Shade grows with distance from the middle of the front row. Row 1, middle lane, has 0; row
    // 2, outer lane, has 0.27. The row part stops growing at row 3, so the darkest tile has 0.44.
    const dusk = Math.min(row - 1, 2) * 0.17 + Math.abs(lane - 1) * 0.1;
    // The camp's paint takes a little of the land's stone first and is darkened afterwards, so the
    // shade tints both alike.
    const local = (colour: string) =>
      mix(mix(colour, lit(lands[land].stone, 0.3), 0.14), "#10283A", dusk);
    const face = block(left, right, far, far + TILE_DEPTH);
    const [[x, y], [end]] = [onBoard(left, far), onBoard(right, far)];
    // This is the same depth that `standing` works out from `rows`, so the ring lies under the
    // fighter's feet.
    const feet = onBoard((left + right) / 2, MIDDLE_LANE + (lane - 1) * LANE_STEP);
    return (
      path(face, ink, { opacity: 0.35, transform: "translate(0 7)" }) +
      path(face, vertical(local(top), local(foot)), outline(edge, 5)) +
      line(`M${Math.round(x + 12)} ${Math.round(y + 9)}H${Math.round(end - 12)}`, "#fff", 4, {
        opacity: 0.28,
      }) +
      ellipse(...feet, 82, 25, "none", { ...outline(ring, 4), opacity: 0.5 })
    );
  });
  return { box: boxOf(left, right), drawing: drawing.join("") };
}

/** The strip between the camps. */
export function middleStrip(land: Land): { box: Box; drawing: string } {
  const { stone, trim } = lands[land];
  // The strip ends at 0.075 and the front tiles begin at 0.11, which leaves a seam on either side.
  // The emblems sit 0.15 past a lane's far edge, half a tile's depth.
  const drawing =
    path(block(-0.075, 0.075, 0.02, 0.97), mix(lit(stone, 0), ink, 0.35), outline(ink, 4)) +
    scatter(
      emblems[land](trim),
      rows.map((row): Spot => [...onBoard(0, row + 0.15), 0.66]),
    );
  return { box: boxOf(-0.09, 0.09), drawing };
}

/** Steps that lead down from the board towards the player. */
const steps = (top: string, front: string): string =>
  [1546, 1640, 1760, 1920]
    .map((y, i) => {
      // Steps grow from 30 to 66 high and darken as they come nearer. Each front is 400 tall, more
      // than is seen, and the next step covers the rest, so they must be drawn from far to near.
      const height = 30 + i * 12;
      return (
        rect(-20, y, 1120, height, 0, mix(top, ink, i * 0.16), inked) +
        rect(-20, y + height, 1120, 400, 0, mix(front, ink, 0.2 + i * 0.16))
      );
    })
    .join("");

/** The board of a land with two rows for each camp, both empty. */
export function battle(land: Land): string {
  // The boxes are ignored when the pieces are joined, because the drawings already use the
  // picture's own coordinates.
  const tiles = [1, 2].flatMap((row) => [tileRow(land, "own", row), tileRow(land, "enemy", row)]);
  return battleGround(land) + [middleStrip(land), ...tiles].map(({ drawing }) => drawing).join("");
}

/** The same without tiles: a fight lays as many rows as it needs. */
export function battleGround(land: Land): string {
  const { stone, trim } = lands[land];
  const tone = (light: number) => lit(stone, light);
  // Reaching to 1.04 puts the near corners at about -11 and 1091, outside a picture 1080 wide, so
  // the board's near edge has no visible ends.
  const [left, y] = onBoard(-1.04, 1);
  const [right] = onBoard(1.04, 1);
  const whole = block(-1.04, 1.04, -0.02, 1);
  // The steps come before the board because its front edge reaches 1550 and must overlap the first
  // step at 1546. The last layer repeats the board's shape with a see-through gradient, warm in
  // the middle and dark at the rim; tiles added later lie above it.
  return (
    rect(0, 560, 1080, 1000, 0, vertical(mix(tone(0.1), ink, 0.25), mix(tone(0), ink, 0.6))) +
    vistas[land]() +
    steps(tone(0.16), tone(0)) +
    path(
      polygon([
        [left, y],
        [right, y],
        [right - 20, y + 78],
        [left + 20, y + 78],
      ]),
      vertical(tone(0.3), mix(tone(0), ink, 0.5)),
      inked,
    ) +
    fret(left + 44, y + 24, right - left - 88, 32, trim) +
    path(whole, vertical(tone(0.2), tone(0.42)), inked) +
    path(
      whole,
      radial(
        [0, "#FFC07A", 0.28],
        [0.4, "#B07A54", 0.1],
        [0.7, "#16303F", 0.14],
        [0.9, "#0B1F2C", 0.32],
        [1, "#081A25", 0.36],
      ),
    )
  );
}
