/** The guild's drawing table, seen from above: a blueprint held down by what lay about. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, fine, inked, line, rod, wood } from "../brush";
import { backdrop, grains, motes, scatter } from "./scenery";

/**
 * The desk reads its edges from here, so the grid, the frame, both rollers and the pins move
 * together when a number changes. With 34 on the left and 1012 across, the sheet ends at 1046 and
 * leaves 34 on the right of the 1080 screen as well.
 */
const sheet = { left: 34, top: 590, width: 1012, height: 1340 };

const planks =
  backdrop("#4A2C1E", "#5E3824", "#6E432A", "#4A2C1E") +
  line("M0 100H1080M0 330H1080M0 566H1080M0 2110H1080", "#2E1A12", 9) +
  line("M0 108H1080M0 338H1080M0 574H1080M0 2118H1080", "#8E5C3A", 4, { opacity: 0.7 }) +
  line(
    "M60 30Q300 50 520 24M620 60Q820 40 1010 70M90 190Q280 160 460 210M560 250Q800 230 1030 260M40 440Q320 470 560 430M680 480Q860 460 1060 500M80 2180Q400 2160 700 2200",
    "#3A2217",
    6,
    { opacity: 0.6 },
  );

const { left, top, width, height } = sheet;
const right = left + width;
const foot = top + height;
/**
 * Leaves out the starting edge and rounds the count down, so no line passes the far one. Across
 * the sheet 1012 / 56 gives 18 lines, from 90 to 1042; down it 1340 / 56 gives 23, from 646 to
 * 1878.
 */
const steps = (from: number, to: number, by: number): number[] =>
  Array.from({ length: Math.floor((to - from) / by) }, (_, i) => from + (i + 1) * by);

/**
 * Order matters: shadow, sheet, grid, frame, then the rollers, which hide the sheet's two ends.
 */
const blueprint =
  rect(left + 8, top + 22, width, height, 10, ink, { opacity: 0.4 }) +
  rect(left, top, width, height, 8, vertical("#2F6C8E", "#235A7A", "#1B4A68"), inked) +
  line(
    steps(left, right, 56)
      .map((x) => `M${x} ${top + 30}V${foot - 30}`)
      .join("") +
      steps(top, foot, 56)
        .map((y) => `M${left + 24} ${y}H${right - 24}`)
        .join(""),
    "#8FD2E8",
    2,
    { opacity: 0.16 },
  ) +
  rect(left + 24, top + 32, width - 48, height - 64, 4, "none", {
    stroke: "#BFE8F0",
    "stroke-width": 4,
    opacity: 0.55,
  }) +
  rect(left - 22, top - 26, width + 44, 58, 26, vertical("#CDE6EA", "#6FA6B8", "#34647A"), inked) +
  rect(left - 22, foot - 28, width + 44, 58, 26, vertical("#CDE6EA", "#6FA6B8", "#34647A"), inked) +
  line(
    `M${left + 10} ${top - 10}H${right - 10}M${left + 10} ${foot - 12}H${right - 10}`,
    "#fff",
    5,
    {
      opacity: 0.5,
    },
  );

/** A gear as drawn by hand on the plan. */
const plan = (teeth: number, r: number): string =>
  circle(0, 0, r, "none", { stroke: "#BFE8F0", "stroke-width": 4 }) +
  circle(0, 0, r * 0.4, "none", { stroke: "#BFE8F0", "stroke-width": 4 }) +
  line(
    Array.from({ length: teeth }, (_, i) => {
      // Divides the full circle evenly: with 14 teeth, each stands about 26 degrees on from the
      // last.
      const turn = (i / teeth) * 2 * Math.PI;
      const [x, y] = [Math.cos(turn), Math.sin(turn)];
      // A tooth is one thick stroke from the rim outwards. For a radius of 110 the first runs from
      // 110 to 130, so a gear takes up 18 percent more room than its radius says.
      return `M${Math.round(x * r)} ${Math.round(y * r)}L${Math.round(x * r * 1.18)} ${Math.round(y * r * 1.18)}`;
    }).join(""),
    "#BFE8F0",
    9,
  );

/** So flat that it keeps clear of the names in the plan's last row. */
const brushPen =
  rod("M0 0L185-68", "#C98447", 15) +
  path("M4 10L-42 16L-5-10Z", ink) +
  line("M25-19L32-3", "#FFD978", 8);

/**
 * Drawn about its own middle, to be placed by `at`. The handle is one curve stroked twice, dark at
 * 20 and pale at 9, which leaves a dark outline on both sides; the two paths have to stay the
 * same.
 */
const cup =
  ellipse(6, 14, 66, 62, ink, { opacity: 0.35 }) +
  circle(0, 0, 60, vertical("#F4FAFA", "#A9C4C9"), inked) +
  circle(0, 0, 42, vertical("#9A5A2A", "#C98A4E"), fine) +
  line("M-22-10Q-8-26 10-22", "#FFE9C4", 6, { opacity: 0.7 }) +
  line("M58-16Q100-14 96 16T52 28", ink, 20) +
  line("M58-16Q100-14 96 16T52 28", "#DCE9EA", 9);

/**
 * The glow lies beneath the blueprint, so it warms the wood and not the paper. The small things
 * come after the sheet, because they rest on it, and the dust comes last.
 */
export const scienceDesk = (): string =>
  planks +
  glow(860, 240, 620, 520, "#FFB25A", 0.7) +
  blueprint +
  at(880, 1750, plan(14, 110), { opacity: 0.28 }) +
  at(180, 840, plan(10, 76), { opacity: 0.22 }) +
  at(760, 1790, plan(10, 58), { opacity: 0.28 }) +
  at(1010, 1950, cup) +
  at(60, 1985, brushPen) +
  at(
    560,
    566,
    rect(-130, -16, 260, 34, 6, wood, inked) +
      line("M-110-6v10M-80-6v16M-50-6v10M-20-6v16M10-6v10M40-6v16M70-6v10M100-6v16", "#5A3420", 4),
  ) +
  scatter(circle(0, 0, 17, cinnabar, inked) + circle(-5, -6, 5, "#FFD9C4"), [
    [left + 60, top + 70],
    [right - 60, top + 70],
  ]) +
  grains(5, 40, [60, 640, 960, 1380], "#E8F8FF", 4, 0.18) +
  motes(6, [120, 200, 840, 700]);
