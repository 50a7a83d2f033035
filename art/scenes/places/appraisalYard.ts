/*
 * Composes an evening yard as one SVG string, from back to front: sky, hills and gateway, then a
 * row of nine figures, their table, the ground and three pedestals. The table is painted after the
 * figures, so it hides the hems of their robes. The two nearer pedestals, at 1420, follow the
 * farther one at 1160. A figure's looks depend on its number alone, so the scene keeps no state.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, dots, fine, gold, inked, line, wood } from "../brush";
import { backdrop, clouds, fret, grains, lantern, motes, ridge, scatter } from "./scenery";

const skin = vertical("#FFE2C2", "#EDB88E");
const robes = ["#2A6580", "#7A2F3A", "#2A8270", "#7A5326", "#4C3A7A"];

/** One of the nine masters behind the table: a robe, a beard, and his own opinion. */
const master = (n: number): string => {
  // Robes repeat after five and hats after three, so a pairing comes back only after fifteen and
  // the nine all differ. Number 7 gets robe 2 and hat 1.
  const robe = robes[n % robes.length]!;
  // This is the same remainder that picks the hat, so grey hair goes with the bare-headed topknot
  // and white hair with the two real hats.
  const hair = n % 3 === 1 ? "#8D99A6" : "#F2F4F0";
  // All three are built and one is taken. The index stays within 0 to 2 for whole numbers from 0
  // up; a negative n would find nothing.
  const hat = [
    path("M-40-104Q0-150 40-104L34-92H-34Z", "#1B2A38", inked) +
      rect(-8, -146, 16, 18, 5, gold, fine),
    circle(0, -132, 17, hair, fine) + path("M-36-96Q0-134 36-96Q0-112-36-96Z", hair, fine),
    path("M-46-98H46L34-134H-34Z", "#5E3A28", inked) + line("M-38-108H38", "#F0BC4E", 6),
  ][n % 3]!;
  // The order matters: the head covers the collar, the beard covers chin and chest, and the hat
  // sits on top of all. The hem is at 60, so a figure placed at 748 reaches 808, behind the table.
  return (
    path("M-62 60Q-66-22 0-30Q66-22 62 60Z", robe, inked) +
    circle(0, -70, 42, skin, inked) +
    line("M-22-76Q-14-84-6-76M8-76Q16-84 24-76", "#3A2418", 6) +
    path("M-30-60Q0-42 30-60Q30-6 0 22Q-30-6-30-60Z", hair, fine) +
    hat
  );
};

/**
 * The body follows the rim so that it covers the front half of that ellipse. Placed at 742, the
 * cup's foot comes to 764, just over the table's edge at 760.
 */
const cup =
  ellipse(0, 0, 15, 6, "#FFF6E0", fine) + path("M-15 0Q-12 22 0 22Q12 22 15 0Z", "#DFF0EC", fine);

const table = (): string =>
  rect(40, 760, 1000, 46, 12, wood, inked) +
  path("M56 806H1024V900Q540 946 56 900Z", cinnabar, inked) +
  fret(90, 826, 900, 26, "#FFD98A") +
  Array.from({ length: 6 }, (_, n) => at(130 + n * 164, 742, cup)).join("");

/**
 * The point given is the middle of the top disc, where a thing would rest, not the foot, which is
 * 112 lower. The gold disc lies 14 below the red one and is 6 wider to each side, so it shows as a
 * rim.
 */
const pedestal = (x: number, y: number): string =>
  ellipse(x, y + 118, 176, 46, ink, { opacity: 0.4 }) +
  path(
    `M${x - 96} ${y + 18}L${x - 70} ${y + 112}H${x + 70}L${x + 96} ${y + 18}Z`,
    darkWood,
    inked,
  ) +
  ellipse(x, y + 14, 156, 48, gold, inked) +
  ellipse(x, y, 150, 44, vertical("#D2583A", "#8A2F1E"), inked) +
  ellipse(x, y - 2, 112, 30, "none", { stroke: "#FFD98A", "stroke-width": 5 }) +
  glow(x, y - 60, 190, 160, "#FFD98A", 0.5);

/** The yard in which nine old masters look at what has been found. The stands are at 540, 1110 and below it. */
export const appraisalYard = (): string =>
  backdrop("#101C3A", "#2A3050", "#5A4A5E", "#8E6152", "#1A2A3C") +
  grains(5, 50, [0, -110, 1080, 460], "#EAF6F2", 5, 0.8) +
  clouds(
    [
      [240, 300, 1.1],
      [860, 220, 1.3],
    ],
    "#E8D6C8",
    0.25,
  ) +
  ridge(
    "-20 620L120 500L300 590L470 470L660 580L840 460L1100 600",
    1200,
    vertical("#3A3E5C", "#242C44"),
  ) +
  path("M-20 420Q540 250 1100 420V330Q540 150-20 330Z", vertical("#C9482E", "#8A2418"), inked) +
  line("M-20 420Q540 250 1100 420", "#F0BC4E", 10) +
  rect(18, 400, 46, 900, 10, vertical("#B9452F", "#6E2318"), inked) +
  rect(1016, 400, 46, 900, 10, vertical("#B9452F", "#6E2318"), inked) +
  scatter(lantern, [
    [200, 410, 1.1],
    [880, 410, 1.1],
  ]) +
  glow(540, 600, 620, 330, "#FFB25A", 0.5) +
  Array.from({ length: 9 }, (_, n) => at(112 + n * 107, 748 - (n % 2) * 14, master(n))).join("") +
  table() +
  path("M-20 1010Q540 930 1100 1010V2300H-20Z", vertical("#6E5A58", "#3A3A48", "#141E2C"), inked) +
  dots("140 1120, 330 1060, 760 1064, 930 1130, 540 1560, 180 1620, 900 1600", 12, "#8E7A70", {
    opacity: 0.6,
  }) +
  pedestal(540, 1160) +
  pedestal(230, 1420) +
  pedestal(850, 1420) +
  motes(21, [120, 780, 840, 700]);
