/*
 * Paints four backgrounds for dialogue, a tomb, an inn, a mountain pass and a harbour, each as one
 * SVG string. The layers are joined from back to front, with ready-made props set among shapes
 * drawn in place. Each scene closes with the same gradient, which is clear at y 1000, dark to 0.8
 * at 1640 and almost opaque at 2280. It has to stay last: a layer added after it would stand out
 * brightly on the ground that is meant to be calm.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, fine, inked, lacquer, line, wood } from "../brush";
import { lands } from "../lands";
import { lit } from "../light";
import { camp } from "../props/camp";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { treasures } from "../props/treasures";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  masonry,
  motes,
  ridge,
  roof,
  scatter,
  pines,
} from "./scenery";

/** Behind people who talk: the sight above 1000, calm ground below. */

const dusk = rect(
  0,
  1000,
  1080,
  1280,
  0,
  vertical([0, "#06111A", 0], [0.5, "#06111A", 0.8], [1, "#06111A", 0.95]),
);

/** Arches behind arches; light waits at the end. */
export const storyTomb = (): string => {
  // Counts from the nearest arch to the farthest. Each farther one is smaller and painted over the
  // one before, so the nearer arch remains visible as a frame around it; reversing the order would
  // bury the far ones.
  const arches = [0, 1, 2, 3].map((i) => {
    // Arch 0 spans x 70 to 1010 from y 90 down to 1400, and arch 3 spans 385 to 695 from 510 to
    // 1010. The floor path below starts at exactly those last values, so new steps here need a new
    // floor too.
    const [half, top, foot] = [470 - i * 105, 90 + i * 140, 1400 - i * 130];
    // The stone brightens with distance, 0.2, 0.47 and 0.74. The farthest arch is no wall but the
    // light at the end, and takes a gradient of its own.
    const wall =
      i === 3 ? vertical("#8A4A1C", "#FFB54A", "#FFF0B8") : lit(lands.tomb.stone, 0.2 + i * 0.27);
    // Left open at the bottom on purpose: the fill closes it with Z, while the gold line follows
    // only sides and curve and leaves the ground free. T mirrors the control point, so the right
    // shoulder matches the left. Arch 3 becomes M385 1010V665Q385 510 540 510T695 665V1010.
    const shape = `M${540 - half} ${foot}V${top + half}Q${540 - half} ${top} 540 ${top}T${540 + half} ${top + half}V${foot}`;
    return path(`${shape}Z`, wall, inked) + line(shape, "#F0BC4E", 8, { opacity: 0.25 + i * 0.2 });
  });
  // Joints of the wall in the strip left of the first arch. The second use is flipped about x
  // 1080, so 84 lands on 996.
  const blocks =
    "M-20 250H84M-20 420H72M-20 590H70M-20 760H70M-20 930H70M-20 1100H70M-20 1270H70M30 250V420M20 590V760M36 930V1100";
  // The joints go under the arches, and the floor goes over them, widening from the foot of the
  // last arch to 30 and 1050 at y 1450. The farther pair of torches is drawn smaller, 1.3 against
  // 1.9, to keep the depth.
  return (
    backdrop("#123042", "#1F4A5E", "#0E2533") +
    line(blocks, "#0D2634", 7) +
    at(1080, 0, line(blocks, "#0D2634", 7), { scale: [-1, 1] }) +
    arches.join("") +
    path(
      "M385 1010H695L1050 1450V2290H30V1450Z",
      vertical("#FFD08A", "#9A6A58", "#2A3A4C", "#12283A"),
      inked,
    ) +
    line(
      "M440 1010L200 1450M540 1010V1900M640 1010L880 1450M345 1060H735M280 1140H800M190 1252H890M60 1410H1020",
      "#4A3A44",
      6,
      { opacity: 0.6 },
    ) +
    glow(540, 860, 420, 420, "#FFC45A", 0.7) +
    scatter(tomb.torch.draw(), [
      [120, 760, 1.9],
      [960, 760, 1.9],
      [222, 800, 1.3],
      [858, 800, 1.3],
    ]) +
    scatter(tomb.lionStatue.draw(), [
      [190, 1330, 1.5],
      [890, 1330, [-1.5, 1.5]],
    ]) +
    motes(2, [140, 300, 800, 900]) +
    dusk
  );
};

/**
 * The jars take the board's own y as their foot. They leave room around the middle and at the
 * right, where storyInn sets further vessels 2 above the board, at 588 and 748; those numbers are
 * written out there and have to follow when a shelf moves.
 */
const shelf = (y: number): string =>
  rect(150, y, 780, 20, 0, wood, inked) +
  scatter(treasures.wineJar.draw(), [
    [240, y, 1],
    [350, y, 1],
    [730, y, 1],
  ]);

/**
 * The wall's blocks are as tall as the wall itself, 1130, so it reads as upright planks. The beam
 * covers the upper end of the cloth, whose eight scallops are 85 wide; the seven fold lines from
 * 285 to 795 stand on the points between them. The cords are drawn before the lanterns so that
 * they end behind them, and the counter comes late because it hides the foot of wall and columns.
 */
export const storyInn = (): string =>
  backdrop("#2A2028", "#4A3034", "#2A2028") +
  masonry(
    [-10, -120, 1100, 1130],
    [110, 1130],
    ["#3A2A30", "#5E4440", "#8E6044", "#C98E58", "#F2CC90"],
    [
      { x: 300, y: 440, reach: 460 },
      { x: 780, y: 440, reach: 460 },
    ],
  ) +
  rect(0, -120, 1080, 400, 0, vertical([0, "#0B141E", 0.9], [1, "#0B141E", 0])) +
  shelf(590) +
  shelf(750) +
  at(540, 588, treasures.urn.draw()) +
  at(840, 588, treasures.clayJar.draw()) +
  at(520, 748, camp.smallDrum.draw()) +
  at(620, 748, treasures.urn.draw()) +
  column(60, -130, 1020, lacquer, 86) +
  column(1020, -130, 1020, lacquer, 86) +
  path("M-10 210H1090V284H-10Z", wood, inked) +
  fret(20, 228, 1040, 34, "#FFD978") +
  path(
    "M200 284H880V388Q840 420 795 388Q750 420 710 388Q665 420 625 388Q580 420 540 388Q500 420 455 388Q415 420 370 388Q330 420 285 388Q240 420 200 388Z",
    cinnabar,
    inked,
  ) +
  line(
    "M285 290V380M370 290V380M455 290V380M540 290V380M625 290V380M710 290V380M795 290V380",
    "#7E1A0F",
    4,
    { opacity: 0.6 },
  ) +
  line("M172 284V460M908 284V460", ink, 6) +
  glow(172, 520, 250, 250, "#FFB25A", 0.7) +
  glow(908, 520, 250, 250, "#FFB25A", 0.7) +
  scatter(lantern, [
    [172, 516, 1.5],
    [908, 516, 1.5],
  ]) +
  path("M-10 920H1090V968H-10Z", vertical("#E9B27A", "#A9672F"), inked) +
  path("M-10 968H1090V2290H-10Z", vertical("#A96A38", "#5E341A", "#3A2018"), inked) +
  line("M130 976V1400M320 976V1400M540 976V1400M760 976V1400M950 976V1400", "#4A2410", 6) +
  at(540, 926, camp.dogBowl.draw(), { scale: 1.3 }) +
  motes(5, [120, 400, 840, 600]) +
  dusk;

/**
 * Distance is built by order: sun, clouds, far ridge, near ridge, clouds, cliffs, then the bridge.
 * The bridge's hangers and planks are placed by hand along the two rope curves. At x 520 the ropes
 * hang at about 1008 and 1088, and the hanger there runs from 1012 to 1094, so bending a rope
 * means setting these numbers anew.
 */
export const storyPass = (): string =>
  backdrop("#1D3A58", "#6E5478", "#E08A6A", "#FFD58A", "#5E5060") +
  circle(700, 560, 120, vertical("#FFF6D8", "#FFB870")) +
  clouds(
    [
      [200, 360, 1.3],
      [900, 300, 1.1],
      [520, 640, 1.2],
    ],
    "#FFD9C0",
    0.55,
  ) +
  ridge(
    "-20 700L120 560L230 660L360 500L520 720L680 600L820 700L960 540L1100 680",
    2290,
    "#8A6A8A",
  ) +
  ridge(
    "-20 860L160 760L330 880L500 800L720 900L900 780L1100 880",
    2290,
    vertical("#5E5478", "#2E3450"),
  ) +
  clouds(
    [
      [140, 960, 1.8],
      [620, 1000, 2],
      [1010, 970, 1.7],
    ],
    "#F6D9C8",
    0.6,
  ) +
  path(
    "M-20 2290V640Q90 560 190 640L230 760L210 900L300 980L280 1180L360 2290Z",
    vertical("#7A6A8A", "#2E3450"),
    inked,
  ) +
  path(
    "M1100 2290V600Q980 560 900 660L870 820L896 930L800 1010L820 1200L740 2290Z",
    vertical("#7A6A8A", "#2E3450"),
    inked,
  ) +
  path("M190 640L230 760L150 740L90 600ZM900 660L870 820L950 780L980 590Z", "#fff", {
    opacity: 0.14,
  }) +
  line("M250 930Q550 1080 850 950M250 1000Q550 1170 850 1020", ink, 19) +
  line("M250 930Q550 1080 850 950M250 1000Q550 1170 850 1020", "#C98E58", 9) +
  line(
    "M310 960V1038M380 986V1066M450 1006V1086M520 1012V1094M590 1008V1092M660 998V1078M730 984V1062M800 966V1040",
    "#C98E58",
    7,
  ) +
  scatter(path("M-32-8H32V8H-32Z", wood, fine), [
    [290, 1032],
    [360, 1062],
    [430, 1082],
    [500, 1094],
    [570, 1096],
    [640, 1088],
    [710, 1072],
    [780, 1052],
  ]) +
  scatter(nature.pine.draw(), [
    [110, 620, 1.2],
    [1000, 600, [-1.3, 1.3]],
    [40, 660, 1],
  ]) +
  at(880, 960, tomb.lanternPost.draw(), { scale: [-0.95, 0.95] }) +
  line("M300 440q26-24 52 0q26-24 52 0M430 380q18-16 36 0q18-16 36 0", "#3A2E48", 8) +
  dusk;

/**
 * The water begins at y 800 and covers the foot of the hills, so it has to follow them, and the
 * reflections have to follow the water. The pale ones lie under the moon at x 300, the orange ones
 * below the lit windows. The quay's upper edge is also at 800, where the crates stand. The
 * lanterns hang 36 to 40 below their rope, which sags to 680 at x 700.
 */
export const storyHarbour = (): string =>
  backdrop("#0B2034", "#17506A", "#3F8A90", "#1D5A70", "#0E2E44") +
  grains(8, 40, [0, -100, 1080, 600], "#EAF6F2", 5, 0.7) +
  circle(300, 380, 110, vertical("#FFF9E4", "#FFDF98")) +
  ridge("-20 760Q160 600 330 720T700 700T1100 660", 900, "#27647A") +
  pines([
    [980, 800, 0.8],
    [1060, 820, 1],
  ]) +
  path("M560 800V600H1000V800Z", vertical("#8A4A34", "#4A2620"), inked) +
  path("M620 800V690H720V800ZM830 690H940V760H830Z", vertical("#FFF0B8", "#FF9A4A"), inked) +
  line("M885 690V760M830 725H940", "#6E3A1A", 6) +
  at(780, 590, roof(266, 84, vertical("#5FB0A0", "#1F6A66"))) +
  rect(0, 800, 1080, 1480, 0, vertical("#2F8A9C", "#124E66", "#0B2A3C")) +
  line("M0 800H540", ink, 6) +
  ellipse(300, 880, 90, 12, "#FFE9B4", { opacity: 0.7 }) +
  line("M590 1000h30M580 1040h60M680 1010h50M700 1056h40M790 1000h40M780 1046h60", "#FF9A4A", 9, {
    opacity: 0.6,
  }) +
  line(
    "M230 920H380M260 956H350M200 1000H300M340 1040H420M640 940H700M560 1100H700M120 1150H260",
    "#CFF4E4",
    7,
    { opacity: 0.5 },
  ) +
  path("M500 800H1090V846H480Z", wood, inked) +
  line("M540 846V960M680 846V980M830 846V980M980 846V980", ink, 27) +
  line("M540 846V960M680 846V980M830 846V980M980 846V980", "#7A4A2C", 15) +
  line("M540 640Q700 720 860 640", "#F0DDB0", 5) +
  scatter(lantern, [
    [600, 700],
    [700, 720],
    [800, 700],
  ]) +
  scatter(camp.boat.draw(), [
    [250, 980, 1.5],
    [800, 1080, [-1.2, 1.2]],
  ]) +
  scatter(path("M-50 0V-56H50V0ZM-50-28H50M-18-56V0M18-56V0", wood, inked), [
    [560, 800],
    [1040, 800],
  ]) +
  dusk;
