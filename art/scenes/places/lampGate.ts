/** The way into a land by night: its far end behind a gate, and the stone on which the team's lamp stands. */
import { at, type Box, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import {
  darkWood,
  deepStone,
  fine,
  flame,
  gold,
  inked,
  line,
  paleStone,
  rod,
  stone,
} from "../brush";
import { type Land, lands } from "../lands";
import { lit, mix } from "../light";
import { fret, grains, lantern, motes, roof, type Spot, scatter } from "./scenery";
import { vistas } from "./vistas";

/**
 * x is the middle. The shaft ends at 1020 within the base, which is painted over it and reaches
 * down to 1038.
 */
const pillar = (x: number): string =>
  rect(x - 46, 330, 92, 690, 8, vertical("#C9482E", "#7E2214"), inked) +
  line(`M${x - 22} 380V960`, "#FF9C7E", 7, { opacity: 0.4 }) +
  rect(x - 62, 960, 124, 78, 10, deepStone, inked) +
  rect(x - 56, 420, 112, 22, 6, gold, fine);

export function lampGate(land: Land): string {
  // Renamed, as stone is already the brush that depthLamp uses.
  const { stone: ramp, trim } = lands[land];
  // The ground and the way take their colours from the land's own stone, so one gate suits each
  // land.
  const tone = (light: number) => lit(ramp, light);
  // The vista comes first and is dimmed by a veil that is thickest at the top; ground, way and
  // gate then cover it from 640 down and at the sides. The round stone is stacked from ellipses
  // that rise from 1174 over 1156 to 1130, so the lower ones remain visible as its side. Its glow
  // follows, and the dark strip at the top lies over the roof too.
  return (
    vistas[land]() +
    rect(
      0,
      -120,
      1080,
      900,
      0,
      vertical([0, "#07182A", 0.72], [0.6, "#0B2236", 0.42], [1, "#0B2236", 0.3]),
    ) +
    path(
      "M-20 640Q540 600 1100 640V2290H-20Z",
      vertical(mix(tone(0.5), ink, 0.1), mix(tone(0.24), ink, 0.25), "#0C1E2A", "#07121B"),
      inked,
    ) +
    path("M430 640H650L860 1300H220Z", vertical(tone(0.72), tone(0.4)), fine) +
    line(
      "M412 700H668M384 790H696M352 890H728M316 1000H764M276 1120H804",
      mix(tone(0.1), ink, 0.3),
      6,
      {
        opacity: 0.5,
      },
    ) +
    pillar(150) +
    pillar(930) +
    rect(92, 372, 896, 44, 8, darkWood, inked) +
    fret(190, 380, 700, 24, trim) +
    at(540, 336, roof(470, 120, vertical("#3C7A86", "#1A4250"))) +
    scatter(lantern, [
      [262, 490, 1.25],
      [818, 490, 1.25],
    ]) +
    glow(262, 490, 200, 200, "#FFB25A", 0.5) +
    glow(818, 490, 200, 200, "#FFB25A", 0.5) +
    ellipse(540, 1174, 330, 96, ink, { opacity: 0.45 }) +
    ellipse(540, 1156, 324, 92, deepStone, inked) +
    ellipse(540, 1130, 312, 84, paleStone, inked) +
    ellipse(540, 1126, 240, 58, "none", {
      stroke: "#2C5566",
      "stroke-width": 8,
      "stroke-dasharray": "44 18",
    }) +
    glow(540, 1080, 470, 300, "#FFB25A", 0.36) +
    grains(31, 40, [20, 1240, 1040, 700], trim, 8, 0.16) +
    rect(0, -120, 1080, 380, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
    motes(37, [60, 420, 960, 840])
  );
}

/** The lamp of a depth: half a cup of oil, a cup, a full one, and the one that never goes out. 0 is dark. */
export const lampBox: Box = [-170, -420, 340, 450];

/**
 * The place in the list is the depth, so the first entry is empty for a dark lamp. The middle
 * flame comes last where there are several, and so burns in front of the others.
 */
const lampFlames: Spot[][] = [
  [],
  [[0, -262, 0.9]],
  [[0, -262, 1.5]],
  [
    [-46, -258, 1.2],
    [46, -258, 1.2],
    [0, -264, 1.7],
  ],
  [
    [-78, -256, 1.1],
    [78, -256, 1.1],
    [-40, -262, 1.7],
    [40, -262, 1.7],
    [0, -268, 2.3],
  ],
];

export function depthLamp(depth: number): string {
  // Depths beyond the list take the flames of its last entry.
  const flames = lampFlames[Math.min(depth, 4)]!;
  // Glow and oil grow with the depth: at 4 the oil is 120 by 20, just inside the bowl's mouth of
  // 132 by 26. At 0 there is no glow and the oil is dull. The flames are lowered by 14 so that
  // they start close to the oil, and the cast holds because each spot in lampFlames has a single
  // number as its scale.
  return (
    (depth > 0
      ? glow(0, -280, 110 + depth * 14, 110 + depth * 14, "#FFB25A", 0.4 + depth * 0.1)
      : "") +
    path("M-92 20Q0 40 92 20L64-26H-64Z", deepStone, inked) +
    rod("M0-30V-170", "#5A93A5", 40) +
    path("M-58-150H58L40-112H-40Z", stone, fine) +
    path(
      "M-132-244Q-118-158 0-150Q118-158 132-244Z",
      vertical("#FFD978", "#C98424", "#7A4A1E"),
      inked,
    ) +
    ellipse(0, -244, 132, 26, "#4A2A14", inked) +
    ellipse(0, -240, 40 + depth * 20, 8 + depth * 3, depth > 0 ? "#E9A23C" : "#7A5A2A") +
    flames.map(([x, y, scale]) => flame(x, y + 14, scale as number)).join("")
  );
}

/** A small gate, through whose opening a screen shows the land behind it. */
export const gateBox: Box = [0, 0, 980, 330];

/**
 * The pillars stand 448 to either side of the middle at 490. Nothing is painted between them from
 * the beam's lower edge at 94 down to the sill at 292, and a background fill would close that
 * opening. Sill and beam follow the pillars and lie over them.
 */
export const landGate = (): string =>
  [42, 938]
    .map(
      (x) =>
        rect(x - 25, 56, 50, 244, 6, vertical("#C9482E", "#7E2214"), inked) +
        rect(x - 35, 276, 70, 42, 8, deepStone, inked) +
        rect(x - 31, 108, 62, 14, 4, gold, fine),
    )
    .join("") +
  rect(30, 292, 920, 26, 8, paleStone, inked) +
  rect(34, 70, 912, 24, 6, darkWood, inked) +
  at(490, 52, roof(420, 42, vertical("#3C7A86", "#1A4250")));
