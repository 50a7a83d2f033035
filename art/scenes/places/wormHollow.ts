/** The hollow in the sands in which the great worm turns over; around it a guild has put its drums. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cream, dots, fine, inked, jade, line } from "../brush";
import { put } from "./guildCorners";
import { backdrop, clouds, grains, motes, ridge, scatter } from "./scenery";

/** Somebody's supper, before it turned over. */
const bowl =
  ellipse(0, 30, 58, 14, ink, { opacity: 0.3 }) +
  path("M-52-14Q-46 34 0 36Q46 34 52-14Z", vertical("#FFF8E6", "#D9B98A"), inked) +
  ellipse(0, -14, 52, 15, "#B4603A", fine) +
  line("M-40 6Q0 22 40 6", "#2B73C4", 6);

/**
 * Drawn around its own 0, 0 like the bowl, so that both can be set down with at. It is placed just
 * before the tilted bowl at almost the same spot, so the bowl lies on top of it; move the two
 * together.
 */
const spilt = path("M-70 20Q-30-12 20 4T96 26Q40 52-14 44T-70 20Z", "#C98447", fine);

/** Rings of sand that run away from it. */
const wave = (width: number, y: number, colour: string): string =>
  line(
    `M${540 - width} ${y}Q${540 - width * 0.7} ${y + width * 0.3} 540 ${y + width * 0.31}T${540 + width} ${y}`,
    colour,
    12,
    { opacity: 0.55 },
  );

/**
 * Summed from back to front. The crescent moon is a pale disc partly covered by a second one in a
 * dusky blue, shifted up and left. The hollow is three nested ellipses around x 540, the smallest
 * innermost, and the waves follow so that they run over its rim: a wave of width 530 from y 1130
 * sinks to 1130 + 0.31 * 530, about 1294, in the middle. Bowls and drums come after the sand. The
 * two dark rectangles shade the top and bottom of all this, and the motes come last so that the
 * shade does not dim them.
 */
export const wormHollow = (): string =>
  backdrop("#142B4E", "#34466E", "#8A5A6E", "#E08A5A", "#FFC27A") +
  grains(41, 60, [0, -100, 1080, 420], "#FFF6DC", 5, 0.7) +
  circle(806, 236, 84, "#FFF2C4") +
  circle(776, 214, 74, "#3C4A72", { opacity: 0.9 }) +
  glow(806, 236, 220, 220, "#FFE3A8", 0.4) +
  clouds(
    [
      [220, 300, 0.9],
      [930, 420, 0.7],
    ],
    "#F0A87A",
    0.4,
  ) +
  ridge("120 560L330 470L520 590L760 500L960 600", 900, vertical("#9A5A5E", "#B4704E")) +
  ridge("60 700Q300 560 560 690T1000 640", 1000, vertical("#D08A52", "#B46C40")) +
  line("M80 694Q300 566 556 690", "#FFD292", 9, { opacity: 0.7 }) +
  put("palm", 128, 790, 1.5) +
  put("palm", 980, 770, 1.25) +
  put("roundTent", 300, 776, 1.1) +
  put("tent", 830, 784, 1.05) +
  path("M-20 830Q270 740 540 790T1100 820V2290H-20Z", vertical("#F0BC78", "#D08E50", "#8A5236"), {
    stroke: ink,
    "stroke-width": 6,
  }) +
  line("M-20 842Q270 754 540 802T1100 832", "#FFE6B0", 8, { opacity: 0.8 }) +
  // The hollow.
  ellipse(540, 1076, 506, 178, "#A8683E", inked) +
  ellipse(540, 1062, 476, 158, vertical("#6E3E2C", "#A05E38"), fine) +
  ellipse(540, 1076, 392, 118, vertical("#3C2220", "#7A4430")) +
  glow(540, 1050, 440, 190, "#FF9A4A", 0.4) +
  wave(530, 1130, "#FFE0A4") +
  wave(470, 1180, "#B87442") +
  line("M96 1010l64 34l-20 40M1000 1020l-70 30l24 44M300 1250l34-46M800 1252l-40-44", ink, 7, {
    opacity: 0.45,
  }) +
  put("drum", 240, 935, 1.2) +
  put("drum", 868, 935, 1.2) +
  at(248, 1226, spilt) +
  at(250, 1204, bowl, { rotate: -24 }) +
  at(846, 1214, bowl, { scale: 0.9 }) +
  at(692, 1262, bowl, { scale: 0.7, rotate: 30 }) +
  path("M400 1236L470 1226L474 1240L404 1252Z", cream, fine) +
  dots("424 1294, 470 1304, 560 1290", 9, jade, fine) +
  scatter(path("M-30 10Q-10-22 24-8Q46 8 20 16H-20Z", "#C98450", fine), [
    [70, 1270, 1.1],
    [1010, 1284, 1.3],
    [580, 1330, 0.8],
  ]) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#0A1630", 0.85], [1, "#0A1630", 0])) +
  rect(
    0,
    1300,
    1080,
    980,
    0,
    vertical([0, "#1A1420", 0], [0.3, "#1A1420", 0.55], [1, "#140F1A", 0.86]),
  ) +
  motes(31, [60, 420, 960, 860]);
