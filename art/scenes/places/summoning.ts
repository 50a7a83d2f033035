/*
 * Draws two tall scenes for calling and for drawing lots, and the vessels and lights that are set
 * upon them. A scene is one string of shapes joined from the back to the front, so the order of
 * the terms decides what covers what. Both scenes centre a round platform on 540, 1290, while the
 * vessels, the flame and the pillar are drawn about their own 0, 0 and have to be moved there by
 * the caller. Each of those four has a box beside it that frames it in the same coordinates, so a
 * drawing that grows needs its box to grow too.
 */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, dots, fine, gold, inked, line, shadow, shine, stone } from "../brush";
import type { Land } from "../lands";
import { pawPrint } from "../props/paw";
import { backdrop, clouds, fret, grains, lantern, motes, pines, ridge, scatter } from "./scenery";
import { vistas } from "./vistas";

/**
 * Feet, handles and bowl of the burner share this paint, so one change keeps them the same metal.
 */
const bronze = vertical("#F2C878", "#B0722C", "#6E3E14");
/**
 * Only the top of the round platform wears this; its side is a flat, darker blue, and the
 * difference makes the thickness readable.
 */
const flagstone = vertical("#5E8CA0", "#2A5266");

/**
 * Zero lies 4 below the upper edge, so a slip placed on a point of the rope seems to hang from it.
 * The lower edge is notched: 58 at the corners, 48 in the middle.
 */
const charm =
  path("M-15-4H15V58L0 48L-15 58Z", "#FFE9B0", fine) + line("M-5 8H6M0 8V30M-7 20H8", "#E24A32", 5);

/** A rope from post to post, on which the papers flutter. */
const rope = (y: number, sag: number, count: number): string => {
  // Shares of the way along the rope, without its ends, so no paper hangs on a post: 7 papers give
  // 1/8 to 7/8. The rope is a quadratic curve whose control point lies 2 * sag below its ends,
  // which puts any point at y + 4 * sag * t * (1 - t); the papers use that same formula to stay on
  // it. For rope(600, 70, 7) the middle paper, t = 0.5, hangs at 540, 670. If the curve is
  // changed, the formula must follow.
  const places = Array.from({ length: count }, (_, i) => (i + 1) / (count + 1));
  return (
    line(`M150 ${y}Q540 ${y + 2 * sag} 930 ${y}`, ink, 13) +
    line(`M150 ${y}Q540 ${y + 2 * sag} 930 ${y}`, "#E8C07A", 6) +
    scatter(
      charm,
      places.map((t) => [150 + 780 * t, y + 4 * sag * t * (1 - t), 0.95]),
    )
  );
};

/**
 * x is the middle of the post. The scene asks for 150 and 930, the very ends written into `rope`,
 * so a post that moves leaves its ropes behind unless those numbers move as well. The glow comes
 * before the lantern to shine from behind it.
 */
const post = (x: number): string =>
  rect(x - 30, 560, 60, 660, 10, vertical("#D2583A", "#8A2F1E"), inked) +
  path(`M${x - 62} 566L${x} 508L${x + 62} 566Z`, gold, inked) +
  rect(x - 40, 1180, 80, 54, 8, stone, inked) +
  glow(x, 700, 150, 170, "#FF9A4A", 0.7) +
  at(x, 690, lantern, { scale: 1.25 });

/**
 * The platform is a top ellipse over a band 50 high whose arcs repeat its radii, 444 and 136;
 * change one and the rim no longer closes. The band is painted first, so that the outline of the
 * top covers the seam. The paw prints sit between the gold ring and the dark inner disc, and are
 * squeezed to less than half their height so that they seem to lie flat.
 */
const floor = (): string =>
  path("M-20 1250Q540 1130 1100 1250V2300H-20Z", vertical("#214B60", "#0D2838", "#081A25"), inked) +
  ellipse(540, 1346, 452, 140, ink, { opacity: 0.45 }) +
  path("M96 1290A444 136 0 0 0 984 1290V1340A444 136 0 0 1 96 1340Z", "#1D4256", inked) +
  ellipse(540, 1290, 444, 136, flagstone, inked) +
  ellipse(540, 1290, 376, 112, "none", { stroke: "#F0BC4E", "stroke-width": 7, opacity: 0.75 }) +
  ellipse(540, 1290, 296, 86, "#1B4055", fine) +
  scatter(pawPrint("#F0BC4E"), [
    [210, 1290, [0.8, 0.36]],
    [870, 1290, [0.8, 0.36]],
    [360, 1210, [0.7, 0.3]],
    [720, 1210, [0.7, 0.3]],
    [360, 1368, [0.8, 0.36]],
    [720, 1368, [0.8, 0.36]],
  ]) +
  glow(540, 1270, 430, 150, "#FFB25A", 0.5);

/** The terrace in the wind where pets are called. The burner stands at 540, 1290. */
export const summoning = (): string =>
  backdrop("#0B1B34", "#173A5E", "#3A6F8C", "#6FA0A0", "#123040") +
  grains(12, 60, [0, -110, 1080, 760], "#EAF6F2", 5, 0.75) +
  glow(540, 640, 560, 520, "#FFE9B4", 0.5) +
  circle(540, 640, 214, vertical("#FFF9E4", "#FFDF98")) +
  dots("440 570, 652 560", 30, "#EFD295", { opacity: 0.4 }) +
  circle(630, 738, 46, "#EFD295", { opacity: 0.4 }) +
  clouds(
    [
      [150, 560, 1.2],
      [980, 720, 1.5],
      [330, 860, 1],
    ],
    "#BFE0E4",
    0.3,
  ) +
  ridge(
    "-20 1010L90 900L170 960L270 830L380 940L500 880L640 960L760 850L870 930L980 820L1100 900",
    1400,
    vertical("#2F6E84", "#1D5268"),
  ) +
  ridge(
    "-20 1130L80 1060L220 1120L360 1070L540 1130L700 1080L860 1130L990 1060L1100 1100",
    1400,
    vertical("#1C4C62", "#123548"),
  ) +
  pines([
    [40, 1250, 1.2],
    [262, 1210, 0.7],
    [826, 1210, 0.7],
    [1046, 1250, 1.2],
  ]) +
  floor() +
  post(150) +
  post(930) +
  rope(600, 70, 7) +
  rope(760, 50, 4) +
  motes(12, [120, 780, 840, 640]);

/**
 * All four curves take the centre as their control point, which pulls the sides inwards and leaves
 * four thin spikes. With r = 10 a spike ends 20 from the centre, while the side between two spikes
 * passes only 5 across and 5 down from it.
 */
const star = (x: number, y: number, r: number): string =>
  glow(x, y, r * 4, r * 4, "#BFE6FF", 0.6) +
  path(
    `M${x} ${y - 2 * r}Q${x} ${y} ${x + 2 * r} ${y}Q${x} ${y} ${x} ${y + 2 * r}Q${x} ${y} ${x - 2 * r} ${y}Q${x} ${y} ${x} ${y - 2 * r}Z`,
    "#FFFBEF",
  );

/** Stars that make a dragon, for those who know where to look. */
const dragon: [number, number, number][] = [
  [232, 520, 10],
  [300, 440, 13],
  [392, 470, 9],
  [436, 566, 11],
  [522, 622, 14],
  [624, 574, 10],
  [668, 470, 12],
  [760, 420, 9],
  [846, 478, 15],
  [816, 556, 9],
];

/** Where lots are drawn for treasures: a land under the dragon's stars. The vase stands at 540, 1290. */
export const starVault = (land: Land): string =>
  at(0, 540, vistas[land]()) +
  rect(
    0,
    -120,
    1080,
    980,
    0,
    vertical([0, "#080F2A", 1], [0.5, "#132A56", 1], [0.72, "#17305C", 0.75], [1, "#1F4E74", 0]),
  ) +
  grains(31, 90, [0, -110, 1080, 700], "#DCEBFF", 5, 0.8) +
  glow(540, 390, 560, 330, "#4C7FD0", 0.35) +
  at(
    0,
    -80,
    line(`M${dragon.map(([x, y]) => `${x} ${y}`).join("L")}`, "#8FD2FF", 5, { opacity: 0.6 }) +
      dragon.map(([x, y, r]) => star(x, y, r)).join(""),
  ) +
  path("M-20 1190Q540 1110 1100 1190V2300H-20Z", vertical("#24486A", "#10283E", "#081A25"), inked) +
  fret(60, 1470, 960, 30, "#8FC0E4") +
  ellipse(540, 1342, 420, 124, ink, { opacity: 0.45 }) +
  path("M130 1290A410 120 0 0 0 950 1290V1334A410 120 0 0 1 130 1334Z", "#16324E", inked) +
  ellipse(540, 1290, 410, 120, vertical("#6C8CB8", "#2C4C74"), inked) +
  ellipse(540, 1290, 330, 92, "none", { stroke: "#BFE6FF", "stroke-width": 6, opacity: 0.7 }) +
  Array.from({ length: 8 }, (_, i) => {
    // Eight steps of 45 degrees. The radii 370 and 106 lie halfway between the platform's edge,
    // 410 by 120, and its inlaid ring, 330 by 92, so the stars run along the middle of the rim:
    // the first at 910, 1290, the third at 540, 1396.
    const turn = (i * Math.PI) / 4;
    return star(540 + 370 * Math.cos(turn), 1290 + 106 * Math.sin(turn), 6);
  }).join("") +
  glow(540, 1250, 400, 170, "#8FD2FF", 0.35) +
  motes(31, [120, 780, 840, 640]);

/**
 * Left, top, width and height. The ground line is y 0, and the box goes on 40 beneath it although
 * the feet end at 2 and 4.
 */
export const burnerBox: Box = [-200, -330, 400, 370];

/** A bronze burner on three feet; it stands on 0, 0. */
export const burner = (): string =>
  shadow(150) +
  path("M-112-74L-140 2H-88L-58-50ZM112-74L140 2H88L58-50Z", bronze, inked) +
  rect(-20, -60, 40, 64, 8, bronze, inked) +
  path(
    "M-166-214Q-206-250-196-290L-158-276L-140-214ZM166-214Q206-250 196-290L158-276L140-214Z",
    bronze,
    inked,
  ) +
  ellipse(0, -226, 158, 38, "#4A2410", inked) +
  dots("-88 -226, -36 -238, 22 -228, 78 -236, 110 -222, -8 -216", 22, "#E24A32") +
  dots("-66 -230, 0 -228, 56 -226", 13, "#FFD24A") +
  path("M-158-222Q-170-46 0-40Q170-46 158-222Q0-166-158-222Z", bronze, inked) +
  path("M-172-234Q0-178 172-234Q180-210 164-200Q0-150-164-200Q-180-210-172-234Z", gold, inked) +
  fret(-126, -146, 252, 28, "#FFE9A0") +
  circle(0, -92, 40, cinnabar, fine) +
  at(0, -90, pawPrint("#FFF6E0"), { scale: 0.85 }) +
  shine(-140, -196, 28, 6);

/**
 * The lots set the height: they stand at -250 and rise 150 more, so even tilted they end near
 * -401, inside the top at -420.
 */
export const vaseBox: Box = [-170, -420, 340, 460];

/**
 * Zero is not the foot of the stick but a point 40 above it, at the mouth of the vase, so a tilt
 * fans the tops apart and hardly moves the lower ends. Those ends vanish only because rim and body
 * are painted after the lots.
 */
const lot = (colour: string): string =>
  rect(-13, -150, 26, 190, 6, "#E8C07A", fine) + rect(-13, -150, 26, 44, 6, colour, fine);

/** A vase full of lots; it stands on 0, 0. */
export const lotVase = (): string =>
  shadow(110) +
  [
    [-58, -16, "#7CCBF6"],
    [-22, -6, "#CFA2FA"],
    [20, 5, "#FFD06A"],
    [60, 16, "#7CCBF6"],
  ]
    .map(([x, turn, colour]) => at(Number(x), -250, lot(String(colour)), { rotate: Number(turn) }))
    .join("") +
  path(
    "M-96-262H96L84-230Q130-140 92-10Q0 18-92-10Q-130-140-84-230Z",
    vertical("#9FC8F0", "#3C6CB0", "#1E3F74"),
    inked,
  ) +
  rect(-106, -276, 212, 32, 12, gold, inked) +
  path("M-104-150Q0-110 104-150L108-112Q0-72-108-112Z", gold, fine) +
  circle(0, -124, 38, cinnabar, fine) +
  path("M0-148L20-124L0-100L-20-124Z", gold, fine) +
  shine(-74, -208, 28, 6);

/**
 * The control points of the outer flame stay within 84 to either side, and a curve never leaves
 * the hull of its points, so the box of 90 cannot cut it.
 */
export const flameBox: Box = [-90, -220, 180, 240];

/** What burns on the coals, in the colour of what comes. */
export const spiritFlame = (light: string, main: string): string =>
  path("M0-200C66-110 84-60 52-12Q0 20-52-12C-84-64-36-98 0-200Z", vertical(light, main), {
    ...fine,
    opacity: 0.95,
  }) + path("M4-112C34-66 34-36 22-12Q4 2-18-12C-34-46-6-62 4-112Z", "#FFFDF0", { opacity: 0.9 });

/**
 * Tall and narrow for the beam, whose widest glow is given 88 against the 90 on either side; 40 is
 * kept below the ground line for the flat glow at its foot.
 */
export const pillarBox: Box = [-90, -900, 180, 940];

/** A pillar of light on 0, 0. */
export const pillar = (light: string, main: string): string =>
  glow(0, -420, 88, 470, main, 0.85) +
  glow(0, -420, 46, 440, light, 0.95) +
  glow(0, -380, 18, 400, "#FFFFFF", 0.95) +
  glow(0, 0, 88, 30, light, 0.9);
