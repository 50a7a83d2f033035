/** Where a team gathers: a terrace of twelve platforms before the far end of a land. */
import {
  type Box,
  ellipse,
  glow,
  ink,
  outline,
  path,
  polygon,
  radial,
  rect,
  vertical,
} from "../../svg";
import { inked, line } from "../brush";
import { type Land, lands } from "../lands";
import { lit, mix } from "../light";
import { emblems } from "../materials";
import { fret, motes, scatter } from "./scenery";
import { onTerrace, type Point, TERRACE, type TeamPlatform, teamPlatforms } from "./teamPlatforms";
import { vistas } from "./vistas";

/**
 * The tallest reach downwards is the shadow, 48 below FOOT, which ends at 934 of the 940.
 */
export const terraceBox: Box = [0, 0, TERRACE.width, TERRACE.height];

/**
 * In the units of `onTerrace`. Platforms reach 0.945 and lanes 0.97, so this has to stay larger
 * than both to keep a border around them.
 */
const EDGE = 0.985;
/**
 * How far a platform's front drops below its floor; its shadow falls 10 further.
 */
const BLOCK = 26;
/**
 * The floors of the platforms run from 122 to 872, and have to stay between these two.
 */
const [TOP, FOOT] = [92, 886];
/**
 * An index into `teamPlatforms`, which lists three to a row: 0 to 8 are ordinary, 9 to 11 carry
 * the lamps. It must change with the rows.
 */
const SOUL_ROW = 9;

/**
 * Gives new points and leaves the given ones alone, which matters as the corners are used again
 * afterwards.
 */
const moved = (points: Point[], dy: number): Point[] => points.map(([x, y]) => [x, y + dy]);
const between = (from: Point, to: Point, part: number): Point => [
  Math.round(from[0] + (to[0] - from[0]) * part),
  Math.round(from[1] + (to[1] - from[1]) * part),
];

/** A block of stone with its front, and a line inlaid in its top. */
function block({ x, y, corners }: TeamPlatform, isForLamp: boolean, land: Land): string {
  const { stone, trim } = lands[land];
  const [farLeft, farRight, nearRight, nearLeft] = corners;
  // Lamp platforms keep their blue in every land; the others take two tones of the land's stone,
  // the lighter one nearer the eye.
  const top = isForLamp ? ["#3E5A78", "#5C7C96"] : [lit(stone, 0.44), lit(stone, 0.72)];
  const front = isForLamp ? "#1E3348" : mix(lit(stone, 0.2), ink, 0.25);
  // Each corner is drawn 14 percent towards the middle. For the middle platform of the far row,
  // the corner 417, 122 moves towards 540, 168 and lands on 434, 128.
  const inlay = corners.map((corner) => between(corner, [x, y], 0.14));
  return (
    path(polygon(moved([...corners], BLOCK + 10)), ink, { opacity: 0.32 }) +
    path(
      polygon([nearLeft, nearRight, ...moved([nearRight, nearLeft], BLOCK)]),
      vertical(front, mix(front, ink, 0.4)),
      inked,
    ) +
    path(polygon([farLeft, farRight, nearRight, nearLeft]), vertical(...top), inked) +
    path(polygon(inlay), "none", { ...outline(isForLamp ? "#F0BC4E" : trim, 4), opacity: 0.55 }) +
    (isForLamp
      ? ellipse(x, y, 74, 25, "#24405A", outline("#F0BC4E", 5)) +
        ellipse(x, y - 2, 48, 15, "#7CCBF6", { opacity: 0.28 })
      : ellipse(x, y, 84, 27, ink, { opacity: 0.18 }))
  );
}

/** The strip of floor on which a column of platforms lies. */
function lane(column: number, land: Land): string {
  // 0.66 repeats the column step of the platforms, and 0.31 is a little more than their half width
  // of 0.285, so a margin shows beside them. Between the lanes, from 0.31 to 0.35, the terrace
  // itself is seen.
  const [left, right] = [column * 0.66 - 0.31, column * 0.66 + 0.31];
  const shape = polygon([
    onTerrace(left, TOP + 8),
    onTerrace(right, TOP + 8),
    onTerrace(right, FOOT - 8),
    onTerrace(left, FOOT - 8),
  ]);
  const { stone } = lands[land];
  return path(shape, vertical(mix(lit(stone, 0.24), ink, 0.12), mix(lit(stone, 0.34), ink, 0.18)));
}

/** The terrace alone, so that any screen can stand a team on it. */
export function teamTerrace(land: Land): string {
  const { stone, trim } = lands[land];
  // Far left, far right, near right, near left. The front edge is read below as entries 3 and 2,
  // so this order must hold.
  const corners = [
    onTerrace(-EDGE, TOP),
    onTerrace(EDGE, TOP),
    onTerrace(EDGE, FOOT),
    onTerrace(-EDGE, FOOT),
  ];
  // Only the x of the two near corners, 39 and 1041. The fret starts 30 in from the left and is 60
  // shorter than the edge, which makes it 942 long.
  const [[left], [right]] = [corners[3]!, corners[2]!];
  return (
    path(polygon(moved(corners, 48)), ink, { opacity: 0.4 }) +
    path(
      polygon([corners[3]!, corners[2]!, ...moved([corners[2]!, corners[3]!], 42)]),
      vertical(lit(stone, 0.3), mix(lit(stone, 0), ink, 0.4)),
      inked,
    ) +
    fret(left + 30, FOOT + 10, right - left - 60, 24, trim) +
    path(
      polygon(corners),
      vertical(mix(lit(stone, 0.06), ink, 0.1), mix(lit(stone, 0.18), ink, 0.16)),
      inked,
    ) +
    [-1, 0, 1].map((column) => lane(column, land)).join("") +
    scatter(
      emblems[land](trim),
      [278, 506].flatMap((y) =>
        [-0.33, 0.33].map((across) => [...onTerrace(across, y), 0.34] as [number, number, number]),
      ),
    ) +
    path(
      polygon(corners),
      radial([0, "#FFC07A", 0.34], [0.5, "#B07A54", 0.1], [1, "#0B1F2C", 0.3]),
    ) +
    teamPlatforms.map((platform, at) => block(platform, at >= SOUL_ROW, land)).join("")
  );
}

/** It comes out of the land's far end, and is lost in the dark where no terrace lies on it. */
function road(land: Land): string {
  const { stone } = lands[land];
  const gap = mix(lit(stone, 0.1), ink, 0.2);
  // A stop is a place, a colour and, if given, an opacity. The last is 0, so the road fades out
  // before its lower edge at 1100 could show.
  const top = vertical([0, lit(stone, 0.5)], [0.33, lit(stone, 0.22)], [1, lit(stone, 0), 0]);
  return (
    path("M330 596H750L1088 1100H-8Z", top) +
    line("M-8 1100L330 596H750L1088 1100", vertical(ink, [0.33, ink], [1, ink, 0]), 6) +
    line(
      "M318 640H762M290 690H790M250 750H830M200 824H880M138 916H942",
      vertical([0, gap, 0.6], [1, gap, 0]),
      5,
    )
  );
}

/** What lies around the terrace: the land's far end, and the dark towards the player. */
export function teamHall(land: Land): string {
  const { stone } = lands[land];
  const tone = (light: number) => lit(stone, light);
  // The ground is laid first, so the vista and then the road cover its upper part. The terrace is
  // not included; it is drawn in its own box by `teamTerrace`.
  return (
    rect(
      -20,
      560,
      1120,
      1740,
      0,
      vertical(
        mix(tone(0.3), ink, 0.1),
        mix(tone(0.12), ink, 0.3),
        mix(tone(0), ink, 0.55),
        "#0A1822",
        "#07121B",
      ),
    ) +
    vistas[land]() +
    road(land) +
    glow(540, 660, 460, 170, "#FFB25A", 0.34) +
    motes(17, [60, 300, 960, 900])
  );
}
