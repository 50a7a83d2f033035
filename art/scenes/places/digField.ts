/** A treasure dig: the ground of a land by lamplight, the plots in it, and the holes that are dug. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, fine, gold, inked, line, rod, shadow } from "../brush";
import { type Land, lands } from "../lands";
import { chance, lit, mix } from "../light";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { grounds } from "./chapters";
import { grains, scatter, type Spot } from "./scenery";

/**
 * The terrace, grown by 70, spans x 36 to 2436 before its edge is roughened, so a larger field
 * would soon need a larger box.
 */
export const digGroundBox: Box = [0, 0, 2496, 2500];

/** The plots lie within this ellipse. */
const field = { x: 1236, y: 1224, rx: 1130, ry: 600 } as const;

/**
 * A closed, uneven outline around the field, wider by grow. The seed is the same in each call, so
 * the cliff, the top and the rim line share their bumps and run side by side instead of crossing.
 */
const plateau = (grow: number): string => {
  const [rx, ry] = [field.rx + grow, field.ry + grow * 0.6];
  const next = chance(7);
  const points = Array.from({ length: 26 }, (_, i) => {
    // With next() between 0 and 1, each point lies at 0.965 to 1.035 of its distance.
    const [angle, far] = [(i / 26) * 2 * Math.PI, 1 + (next() - 0.5) * 0.07];
    return [
      Math.round(field.x + Math.cos(angle) * rx * far),
      Math.round(field.y + Math.sin(angle) * ry * far),
    ] as const;
  });
  const middle = ([ax, ay]: readonly [number, number], [bx, by]: readonly [number, number]) =>
    `${(ax + bx) / 2} ${(ay + by) / 2}`;
  // The points only pull the curve; it passes through the middles between them. Neighbouring
  // pieces meet there in the same direction, so no corner shows. The remainder leads the last
  // point back to the first.
  const curves = points.map(
    (point, i) => `Q${point.join(" ")} ${middle(point, points[(i + 1) % points.length]!)}`,
  );
  // It starts between the last point and the first, just where the last curve ends.
  return `M${middle(points.at(-1)!, points[0]!)}${curves.join("")}Z`;
};

/** Along the rim, as a share of the way round; the lower half is kept low, so that nothing hides a plot. */
function around(seed: number, count: number, from: number, to: number, size: number): Spot[] {
  // Three numbers are drawn per spot, for angle, distance and size. Another call in between would
  // move everything that follows.
  const next = chance(seed);
  return Array.from({ length: count }, (_, i): Spot => {
    // Shares start at the right and run clockwise, as y points down: 0.25 is the bottom, 0.75 the
    // top. Each spot keeps to the middle 0.6 of its own slot, so neighbours stay at least 0.4 of a
    // slot apart. With 18 spots from 0.5 to 1, the first lies between 0.506 and 0.522.
    const angle = (from + ((to - from) * (i + 0.2 + next() * 0.6)) / count) * 2 * Math.PI;
    const far = 1.02 + next() * 0.12;
    // Sorted by y afterwards, so that nearer things are painted over farther ones.
    return [
      Math.round(field.x + Math.cos(angle) * (field.rx + 20) * far),
      Math.round(field.y + Math.sin(angle) * (field.ry + 50) * far),
      +(size * (0.85 + next() * 0.35)).toFixed(2),
    ];
  }).sort((a, b) => a[1] - b[1]);
}

/** Night around a lit terrace. */
export function digGround(land: Land): string {
  const { soil, cliff, rim, large, middle, small } = grounds[land];
  const { stone } = lands[land];
  const dusk = (colour: string) => mix(colour, "#123246", 0.4);
  const low = [mix(soil[1], "#0B2030", 0.74), mix(soil[1], "#081824", 0.86)] as const;
  // Each stands just outside the field's ellipse but on the terrace. For 420, 800 the squares of
  // the shares are 0.52 and 0.50, together a little over 1. Check this sum when moving one, or the
  // post may stand on a plot.
  const lamps: Spot[] = [
    [420, 800, 1.5],
    [2060, 800, 1.5],
    [250, 1530, 1.5],
    [2230, 1530, 1.5],
  ];
  // The order makes the depth. The half-clear veil dulls only the large growth beyond the terrace,
  // as all else comes later. The cliff is the terrace's outline 96 lower and must precede the top,
  // which leaves just its lower edge in sight.
  return (
    rect(...digGroundBox, 0, vertical(low[1], low[0], low[1])) +
    grains(3, 160, digGroundBox, lit(stone, 0.3), 14, 0.25) +
    scatter(large.draw(), [...around(11, 18, 0.5, 1, 1.9), ...around(12, 8, 0.06, 0.44, 1.7)]) +
    rect(...digGroundBox, 0, low[1], { opacity: 0.45 }) +
    at(0, 96, path(plateau(70), cliff, inked)) +
    path(plateau(70), vertical(dusk(soil[0]), dusk(soil[1])), { stroke: ink, "stroke-width": 18 }) +
    line(plateau(62), rim, 8, { opacity: 0.7 }) +
    glow(field.x, field.y - 20, 1120, 620, "#FFD08A", 0.55) +
    grains(5, 320, [300, 760, 1870, 940], rim, 11, 0.32) +
    scatter(middle.draw(), around(21, 7, 0.53, 0.97, 1.15)) +
    scatter(small.draw(), [...around(31, 8, 0.52, 0.98, 1), ...around(32, 9, 0.04, 0.46, 1.05)]) +
    lamps.map(([x, y]) => glow(x, y - 150, 330, 300, "#FFB25A", 0.75)).join("") +
    scatter(tomb.lanternPost.draw(), lamps) +
    scatter(nature.bush.draw(), around(41, 6, 0.08, 0.42, 1.2))
  );
}

export type PlotLook = "soil" | "done" | "shut" | "paved" | "light";

/** How far a plot's outline reaches beyond its cells. */
export const PLOT_MARGIN = 12;

/** Of bare cells: the upper corner of each diamond, 96 x 48, within the plot's own box. */
export function digPlot(
  land: Land,
  look: PlotLook,
  cells: readonly [x: number, y: number][],
): string {
  // All cells form one path, each from its upper corner round by the right, so x is the middle of
  // a cell and not its left edge.
  const d = cells.map(([x, y]) => `M${x} ${y}l48 24l-48 24l-48-24Z`).join("");
  // Half of a stroke falls outside the shape: a width of 14 reaches 7 beyond the cells and closes
  // the seams between them.
  const joined = (colour: string, width: number) => ({
    stroke: colour,
    "stroke-width": width,
    "stroke-linejoin": "round",
  });
  // This must stay before the table of colours, which has no entry for light.
  if (look === "light") return path(d, "#FFF3C4", joined("#FFF3C4", 10));
  const { soil, rim } = grounds[land];
  const earth = (colour: string) => mix(colour, soil[1], 0.16);
  const [light, dark, side] = {
    soil: [earth("#D89A62"), earth("#A3653E"), "#5E3622"],
    done: [earth("#7A4E38"), earth("#5C3A2E"), "#3A241E"],
    shut: [mix(soil[0], "#2A5F78", 0.35), mix(soil[1], "#1B4055", 0.45), "#173848"],
    paved: ["#A9D0D8", "#5A93A5", "#2A5468"],
  }[look];
  // The seed comes from the plot itself, so its tufts stay put when it is drawn again: 3 cells
  // with a first x of 48 give 141. There must be at least one cell here, or reading the first one
  // throws.
  const next = chance(cells.length * 31 + cells[0]![0]);
  // The share is a chance for each cell, not a count, so a small plot may get none.
  const some = (share: number) => cells.filter(() => next() < share);
  const furrows = cells.map(([x, y]) => `M${x - 26} ${y + 20}l34 17M${x - 6} ${y + 10}l34 17`);
  const slabs = cells.map(([x, y]) => `M${x - 40} ${y + 24}L${x} ${y + 44}L${x + 40} ${y + 24}`);
  // A finished plot goes without the copies 10 lower that give the others their thickness.
  const sunk = look === "done";
  return (
    path(d, ink, joined(ink, 14)) +
    (sunk ? "" : at(0, 10, path(d, ink, joined(ink, 14)))) +
    (sunk ? path(d, side, joined(side, 4)) : at(0, 10, path(d, side, joined(side, 6)))) +
    at(0, sunk ? 5 : 0, path(d, vertical(light, dark), joined(dark, sunk ? 0 : 2))) +
    path(d, vertical(light, dark)) +
    (look === "soil"
      ? line(furrows.join(""), "#7A4528", 6, { opacity: 0.5 }) +
        line(furrows.join(""), "#F2C690", 3, { opacity: 0.35 }) +
        scatter(
          line("M0 0Q-2-14-14-18M0 0Q0-18 2-26M0 0Q4-12 14-15", rim, 6),
          some(0.16).map(([x, y]): Spot => [x + Math.round(next() * 20 - 10), y + 26]),
        )
      : "") +
    (look === "paved" ? line(slabs.join(""), "#234C60", 5, { opacity: 0.6 }) : "") +
    (look === "shut"
      ? scatter(
          line("M0 0Q-6-20-20-26M0 0Q0-24 4-36M0 0Q6-16 20-20", rim, 7),
          some(0.5).map(([x, y]): Spot => [x, y + 30]),
        )
      : "") +
    (sunk
      ? scatter(
          ellipse(0, 0, 12, 7, "#9A6A4A", fine),
          some(0.3).map(([x, y]): Spot => [x + Math.round(next() * 30 - 15), y + 24]),
        )
      : "")
  );
}

/**
 * The diamond fills 0 to 96 by 0 to 48; the 8 on each side leave room for the corners of its
 * stroke.
 */
export const digCellBox: Box = [-8, -8, 112, 64];

/** A bare cell of the editor. */
export const digCell = (isOn: boolean): string =>
  path("M48 0L96 24L48 48L0 24Z", isOn ? "#FFC53D" : "#2A6580", {
    stroke: isOn ? "#8C4F12" : "#5199B4",
    "stroke-width": 3,
  });

export const digHoleBox: Box = [-66, -34, 132, 74];

/** A hole with the earth that came out of it. */
export const digHole = (): string =>
  ellipse(0, 4, 58, 27, "#5E3622", inked) +
  ellipse(0, 0, 54, 23, vertical("#E0A870", "#A3653E")) +
  ellipse(2, 2, 37, 14, vertical("#1C1016", "#4A2A20"), fine) +
  circle(-44, 12, 10, "#C98A58", fine) +
  circle(-30, 20, 8, "#A86A42", fine) +
  circle(42, 12, 9, "#C98A58", fine);

export const clodBox: Box = [-20, -18, 40, 36];

/**
 * Drawn around its own middle, unlike the shovel and the boards, whose origin is at the foot.
 */
export const clod = (): string =>
  path("M-14 2L-8-11L6-13L14-2L8 11L-7 12Z", vertical("#8A5334", "#4A2A20"), fine);

export const shovelBox: Box = [-44, -200, 88, 216];

/** It stands on the point with which it strikes. */
export const shovel = (): string =>
  rod("M0-70V-176", "#C98447", 12) +
  rod("M-22-180H22", "#A9672F", 12) +
  path("M-28-84H28Q32-30 0 6Q-32-30-28-84Z", vertical("#E6F4F8", "#8FB2C0", "#4E7F92"), inked) +
  line("M0-74V-30", "#2F6478", 5, { opacity: 0.7 }) +
  rect(-12, -98, 24, 20, 6, gold, fine);

/**
 * The posts reach up to -66 and the planks down to -50; painted later, the planks hide the tops of
 * the posts.
 */
export const boardsBox: Box = [-64, -110, 128, 124];

/** Stands on a plot that is not to be dug yet. */
export const boards = (): string =>
  shadow(52) +
  rod("M-34 0V-66M34 0V-66", "#8E4E24", 10) +
  path("M-58-104H56L60-50H-56Z", darkWood, inked) +
  line("M-44-86H38M-40-68H44", "#5E341A", 5, { opacity: 0.6 });
