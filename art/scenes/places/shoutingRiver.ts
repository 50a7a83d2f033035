/** Where two guilds shout at each other: a river by night, with a camp on either bank and a gong between. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, dots, fine, gold, inked, jade, line, rod, wood } from "../brush";
import { put } from "./guildCorners";
import { backdrop, clouds, grains, motes, pines, ridge, type Spot } from "./scenery";
import { shoutingPlaces } from "./shoutingPlaces";

/**
 * Colours for the shouts alone: `own` goes out from the left bank, `other` from the right.
 */
const [own, other] = ["#A6E6C8", "#FF9C7E"];

/** Cloth on a pole, where the guild's flag hangs. */
const standard = (cloth: string): string =>
  rod("M0 0V-400", "#8E5A34", 16) +
  circle(0, -408, 16, gold, inked) +
  rod("M-8-380H150", "#8E5A34", 10) +
  path("M16-374H142V-176L78-204L16-176Z", cloth, inked) +
  line("M30-362V-204M128-362V-204", "#FFE08A", 5);

/** A hide stretched into a trumpet, on its stand. */
const trumpet = (cloth: string): string =>
  line("M-20 0L8-70L36 0", ink, 18) +
  line("M-20 0L8-70L36 0", "#A8703E", 8) +
  path("M-44-62L-44-104L70-152Q104-92 70-20Z", cloth, inked) +
  ellipse(74, -86, 26, 68, vertical("#5A2A18", "#2E1710"), inked) +
  line("M-20-72V-106M16-58V-122", "#FFE08A", 6);

/** What is shouted, on its way over the water. */
const words = (side: 1 | -1, colour: string): string =>
  [0, 1, 2]
    .map((wave) => {
      // Each wave starts 44 nearer the middle than the one before. From the left bank they stand
      // at 390, 434 and 478, from the right at 690, 646 and 602, so the two shouts stop short of
      // each other.
      const x = 540 - side * (150 - wave * 44);
      // Half the height of the arc: 38, 58, then 78, so the sound spreads as it travels.
      const reach = 38 + wave * 20;
      // The control point lies 34 towards the middle, which bends the arc that way for either
      // side. Opacity falls from 0.75 to 0.35 with the distance.
      return line(`M${x} ${640 - reach}Q${x + side * 34} 640 ${x} ${640 + reach}`, colour, 10, {
        opacity: 0.75 - wave * 0.2,
      });
    })
    .join("");

/**
 * Both banks are drawn as the left one, and `side` changes nothing but the colours. The caller
 * mirrors the right bank, where the trumpet at 366 comes to stand at 714.
 */
const bank = (side: 1 | -1): string => {
  const [grass, cloth] =
    side > 0
      ? [["#5FA890", "#2E6F66", "#123640"], jade]
      : [["#B07A62", "#74483F", "#331F2A"], cinnabar];
  // The pale line repeats the water's edge out of the outline above it, from 392, 742 to 380,
  // 1010. Change both together, or the light leaves the shore.
  return (
    path(
      "M-40 640Q150 610 330 646Q436 672 392 742Q356 800 424 858Q486 930 380 1010Q300 1100 340 2300H-40Z",
      vertical(...grass),
      inked,
    ) +
    line("M392 742Q356 800 424 858Q486 930 380 1010", side > 0 ? "#CFF5DE" : "#FFD2B4", 7, {
      opacity: 0.5,
    }) +
    at(56, 660, standard(cloth), { scale: 0.86 }) +
    at(366, 704, trumpet(cloth), { scale: 0.8 })
  );
};

/**
 * The point is where the feet go, so the disc is centred on it and the shadow lies 8 lower. The
 * pair is readonly because `shoutingPlaces` is declared as const.
 */
const stand = ([x, y]: readonly [number, number]): string =>
  ellipse(x, y + 8, 84, 24, ink, { opacity: 0.4 }) +
  ellipse(x, y, 78, 21, vertical("#D9B98A", "#94704A"), inked) +
  ellipse(x, y - 3, 58, 13, "none", { stroke: "#FFE9B4", "stroke-width": 4, opacity: 0.7 });

/**
 * Drawn about its own foot and placed at 540, 880 with scale 0.9, which puts the middle of the
 * disc at about 797. The two cords end at -172, right under the beam at -176; move the beam and
 * they must follow.
 */
const gong =
  ellipse(0, 26, 150, 34, ink, { opacity: 0.35 }) +
  path("M-132-8H132L106 34H-106Z", wood, inked) +
  line("M-118 8H118", "#5E341A", 5) +
  rod("M-74-8V-176M74-8V-176M-96-176H96", "#A5402E", 14) +
  circle(0, -92, 60, gold, inked) +
  circle(0, -92, 40, "none", { stroke: "#A8660E", "stroke-width": 6 }) +
  dots("0 -92", 12, "#FFF6C4", fine) +
  line("M-34-146L-40-172M34-146L40-172", ink, 5) +
  // The losers send pears.
  path("M84-34H136L128-2H92Z", darkWood, fine) +
  dots("98 -40, 114 -46, 126 -38", 12, vertical("#F6F09A", "#C9B040"), fine);

/**
 * Strokes for the open middle of the river, from 440 to 680. The banks are painted later and cover
 * any end that reaches under them.
 */
const ripples =
  "M470 700h90M520 760h140M440 1000h120M580 940h90M480 900h60M500 1080h150M440 1180h110M600 1150h80";

/**
 * Uses places on the screen for both sides, as the right-hand props are not mirrored like their
 * bank. The braziers at 130 and 950 have their glows at the same x in `shoutingRiver`, so move
 * them together.
 */
const tents = (side: 1 | -1): string =>
  side > 0
    ? put("pine", 20, 690, 1.1) + put("brazier", 130, 668, 0.72)
    : put("brazier", 950, 668, 0.72) + put("pine", 1066, 690, 1.1);

/**
 * The water starts at 620 and is painted after the hills and pines, hiding their feet at 660 and
 * 640. The banks follow, then what stands on them, then the shouts, so that nothing on the shore
 * covers the arcs. The pines vary by remainder, not chance: their scales run from 0.5 to 0.75.
 */
export const shoutingRiver = (): string =>
  backdrop("#071428", "#10304C", "#2A5C74", "#17455A", "#0A2030") +
  grains(11, 80, [0, -110, 1080, 480], "#EAF6F2", 5, 0.75) +
  glow(540, 240, 300, 300, "#FFE9B4", 0.55) +
  circle(540, 240, 84, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [190, 300, 1],
      [900, 260, 1.2],
    ],
    "#8FC4D4",
    0.24,
  ) +
  ridge(
    "-20 520L120 420L260 500L420 400L540 470L680 390L850 500L980 410L1100 500",
    660,
    "#1B4A62",
  ) +
  pines(Array.from({ length: 10 }, (_, i): Spot => [10 + i * 118, 640, 0.5 + ((i * 7) % 5) / 16])) +
  rect(-20, 620, 1120, 1680, 0, vertical("#4C9DB4", "#2A6F8A", "#123E54", "#0B2433"), inked) +
  path("M500 624H580L660 1300H420Z", "#FFE9B4", { opacity: 0.16 }) +
  line(ripples, "#BFE8F2", 7, { opacity: 0.4 }) +
  bank(1) +
  at(1080, 0, bank(-1), { scale: [-1, 1] }) +
  tents(1) +
  tents(-1) +
  glow(130, 610, 180, 180, "#FFB25A", 0.5) +
  glow(950, 610, 180, 180, "#FFB25A", 0.5) +
  words(1, own) +
  words(-1, other) +
  at(540, 880, gong, { scale: 0.9 }) +
  [...shoutingPlaces.left, ...shoutingPlaces.right].map(stand).join("") +
  motes(23, [100, 300, 880, 700]);
