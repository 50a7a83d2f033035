/*
 * Paints a lamplit room as one string of SVG pieces, joined from back to front, so a later piece
 * covers an earlier one. Walls and shelves come first, then the floor, the figure and her table.
 * The figure's feet are at 1190 and the table top starts at 1096, so she must be drawn before the
 * table to seem to stand behind it. The closing rectangle darkens the foot of the picture, from
 * 0.1 opaque at 1480 to 0.9 at 1720.
 */
import { personLook } from "../../people/look";
import { personFrom } from "../../people/person";
import { posed } from "../../people/pose";
import { at, circle, ellipse, glow, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, jade, line, rod, shadow, wood } from "../brush";
import { backdrop, fret, lantern, masonry, motes, scatter } from "./scenery";

/**
 * The foot lies on local y 0 and the rim at -96, so y is the surface the vase stands on. Scaled by
 * 0.72, the rim is about 69 above it.
 */
const vase = (x: number, y: number, scale: number, colour: string): string =>
  at(
    x,
    y,
    path("M-20-96H20Q10-74 34-52Q52-22 20 0H-20Q-52-22-34-52Q-10-74-20-96Z", colour, inked) +
      line("M-34-42Q0-28 34-42", "#FFF3C8", 6),
    { scale },
  );

/**
 * Pots are spaced for three: x 190 puts them at 112, 190 and 268 on a plank from 60 to 320. A
 * fourth would stand at 346, past its end.
 */
const shelf = (x: number, y: number, pots: string[]): string =>
  pots.map((colour, n) => vase(x - 78 + n * 78, y, 0.72, colour)).join("") +
  rect(x - 130, y, 260, 20, 5, wood, inked);

/**
 * The handle goes first, since it starts at 26, 22, inside the lens's radius of 42, and the lens
 * must hide that end. The second circle has no fill, so it adds the rim without covering the
 * glass.
 */
const loupe = (x: number, y: number): string =>
  at(
    x,
    y,
    rod("M26 22L74 58", "#C98A4A", 16) +
      circle(0, 0, 42, "#CFF2F4", inked) +
      circle(0, 0, 42, "none", { stroke: "#FFC53D", "stroke-width": 10 }) +
      line("M-18-16Q-6-28 10-24", "#FFFFFF", 7),
    { rotate: -14 },
  );

/** An upper room by lamplight: the master behind her table, and whatever was brought to her. */
export const appraisalPavilion = (): string =>
  backdrop("#101E2E", "#2E3450", "#4A3C50", "#141E2C") +
  masonry(
    [-10, -120, 1100, 1240],
    [160, 120],
    ["#17293A", "#34425A", "#66566A", "#B0805E", "#F6D69A"],
    [{ x: 540, y: 760, reach: 620 }],
  ) +
  glow(540, 780, 560, 460, "#FFC878", 0.66) +
  shelf(190, 640, ["#4DB394", "#F2E4C3", "#5C8FC9"]) +
  shelf(890, 640, ["#C9573C", "#7FB6A6", "#F0BC4E"]) +
  shelf(190, 860, ["#F2E4C3", "#B07AE4", "#C9573C"]) +
  shelf(890, 860, ["#5C8FC9", "#F2E4C3", "#4DB394"]) +
  scatter(lantern, [
    [330, 200, 1.1],
    [750, 200, 1.1],
  ]) +
  path("M-20 1180Q540 1120 1100 1180V2300H-20Z", vertical("#5A4A4C", "#2C2A3A", "#10161E"), inked) +
  at(540, 1190, shadow(90) + posed(personFrom("front", personLook("云娘"), "glad")), {
    scale: 2.1,
  }) +
  path("M110 1120H970L1010 1400H70Z", cinnabar, inked) +
  rect(70, 1096, 940, 52, 12, darkWood, inked) +
  fret(120, 1190, 840, 30, "#FFD98A") +
  ellipse(540, 1300, 110, 60, gold, fine) +
  ellipse(540, 1300, 76, 40, jade, fine) +
  vase(330, 1100, 1.1, "#5C8FC9") +
  loupe(690, 1040) +
  at(840, 1092, ellipse(0, 0, 60, 18, "#DFF0EC", fine) + ellipse(0, -6, 42, 10, "#F6FFFC")) +
  motes(23, [120, 420, 840, 700]) +
  rect(
    0,
    1480,
    1080,
    800,
    0,
    vertical([0, "#08131C", 0.1], [0.3, "#08131C", 0.9], [1, "#08131C", 1]),
  );
