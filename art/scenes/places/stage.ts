/*
 * Paints two full backgrounds as SVG strings, a pillared stage with a round light behind it and a
 * burst of rays in the dark. Both join their layers with + from back to front: backdrop, wall,
 * lights and shapes, then the drifting motes on top. The stage is laid out in fixed coordinates,
 * while the rays are computed around 0, 0 and shifted by a transform to 540, 870. The wall's light
 * and the glow repeat that centre, so the three have to move together.
 */
import { circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { inked, line } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, masonry, motes } from "./scenery";

/**
 * A paint of this module, separate from the lacquer that other scenes import from the brush. Both
 * pillars use it.
 */
const lacquer = vertical("#D2583A", "#8A2F1E");

/** The lit stage of growth pages: a figure stands at 540, 1006. */
export const growth = (): string =>
  backdrop("#0B1C28", "#17394A", "#0E2533") +
  masonry([-20, -120, 1120, 1120], [148, 70], lands.tomb.stone, [{ x: 540, y: 620, reach: 640 }]) +
  rect(0, -120, 1080, 560, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  path(
    "M236 960V520Q236 270 540 270Q844 270 844 520V960Z",
    vertical("#123246", "#1C4E64", "#3B7C8C"),
    inked,
  ) +
  line("M256 960V522Q256 290 540 290Q824 290 824 522V960", "#F0BC4E", 6, { opacity: 0.8 }) +
  glow(540, 550, 380, 380, "#FFE9B4", 0.5) +
  circle(540, 550, 150, vertical("#FFF9E4", "#FFDF98")) +
  path("M262 960V860Q340 780 410 860T540 850T680 850T818 870V960Z", "#1F5468") +
  column(150, 190, 1010, lacquer, 88) +
  column(930, 190, 1010, lacquer, 88) +
  rect(-20, 986, 1120, 1300, 0, vertical("#2E5F74", "#123040", "#0B1D29"), inked) +
  fret(0, 1006, 1080, 22, "#8FC0C4") +
  ellipse(540, 1036, 400, 104, ink, { opacity: 0.4 }) +
  ellipse(540, 1022, 384, 98, "#163C4E", inked) +
  ellipse(540, 994, 384, 98, vertical("#C98A5A", "#6A5566"), inked) +
  ellipse(540, 994, 318, 78, "none", { stroke: "#FFDD9C", "stroke-width": 6, opacity: 0.8 }) +
  ellipse(540, 990, 230, 54, "#FFDD9C", { opacity: 0.35 }) +
  glow(540, 830, 460, 420, "#FFB25A", 0.34) +
  motes(4, [140, 250, 800, 740]);

/**
 * The turn is in radians, and because y grows downwards in SVG a growing turn runs clockwise: 0
 * gives "1800 0", a quarter turn "0 1800". The length outreaches the wall's farthest corner, about
 * 1520 from 540, 870, so the outer ends of the rays stay out of the picture.
 */
const towards = (turn: number): string =>
  `${Math.round(1800 * Math.cos(turn))} ${Math.round(1800 * Math.sin(turn))}`;

/**
 * A thin triangle 0.15 radians wide with its tip at the origin; turn 0 gives "M0 0L1795 -135L1795
 * 135Z". Fourteen of them stand about 0.449 apart, so each gap is roughly twice as wide as a ray.
 */
const ray = (turn: number): string => `M0 0L${towards(turn - 0.075)}L${towards(turn + 0.075)}Z`;

/** Behind rewards: rays from 540, 870 out into the dark. */
export const reward = (): string =>
  backdrop("#06111A", "#0E2533", "#102A38", "#06111A") +
  masonry(
    [-20, -120, 1120, 2400],
    [180, 90],
    ["#0C1F2C", "#14303F", "#2A3440", "#4A4038", "#6A5038"],
    [{ x: 540, y: 870, reach: 900 }],
  ) +
  glow(540, 870, 640, 560, "#FFB84E", 0.6) +
  path(Array.from({ length: 14 }, (_, i) => ray((i * Math.PI) / 7)).join(""), "#FFE9A0", {
    opacity: 0.1,
    transform: "translate(540 870)",
  }) +
  motes(6, [80, 400, 920, 1200]);
