/** Where a starred pet changes its shape, and the ring of signs that stands behind it while it learns. */
import { at, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../../svg";
import { backdrop, clouds, fret, motes, ridge } from "./scenery";

/**
 * Stands in when no colour is given for the ring. The shrine passes its own light instead, so
 * there this gold marks only the ring on the floor.
 */
const GOLD = "#F0BC4E";

/** By a pet's type, from 1: the sky from its top to its foot, and the light. */
const SKIES = [
  ["#1A1226", "#5A2430", "#B5502E", "#FFB25A"],
  ["#0B1830", "#1D4A72", "#4C9FC7", "#BFE8FF"],
  ["#0B1E22", "#1B5A50", "#4DB394", "#C8F5D8"],
];

/**
 * Turns copies about 0, 0 in equal steps: 24 signs stand 15 degrees apart, 8 stand 45 apart. The
 * drawing must already lie at its distance from the middle, as the signs do near y -386; one drawn
 * at zero would spin in place.
 */
const around = (count: number, drawing: string): string =>
  Array.from({ length: count }, (_, n) => at(0, 0, drawing, { rotate: (360 / count) * n })).join(
    "",
  );

/** 860 across, around 0, 0. */
export const talentRing = (colour = GOLD): string =>
  circle(0, 0, 400, "none", { ...outline(colour, 6), opacity: 0.7 }) +
  circle(0, 0, 344, "none", { ...outline(colour, 3), opacity: 0.55 }) +
  around(24, path("M-14-386h28v14h-18v14h18", "none", { ...outline(colour, 4), opacity: 0.6 })) +
  around(8, path("M0-424L14-402L0-388L-14-402Z", colour, outline(ink, 3)));

/**
 * The ring goes in before the ridge and the floor, which hide its lower part, so it seems to rise
 * behind them.
 */
export function talentShrine(type: number): string {
  // Types count from 1 and rows from 0, so type 3 reads the last row. Any number without a row,
  // such as 0 or 4, falls back to the first.
  const [top, middle, foot, light] = SKIES[type - 1] ?? SKIES[0];
  return (
    backdrop(top, middle, foot, middle) +
    glow(540, 800, 700, 700, light, 0.4) +
    at(540, 760, talentRing(light), { scale: 1.15 }) +
    ridge(
      "0 900 130 760 260 930 420 860 600 950 800 780 950 900 1080 800",
      1300,
      vertical(middle, top),
    ) +
    clouds(
      [
        [120, 1010, 1.3],
        [940, 980, 1.5],
        [560, 1060, 1.1],
      ],
      light,
      0.25,
    ) +
    rect(-10, 1200, 1100, 1080, 0, vertical("#24404F", "#0B1B26")) +
    ellipse(540, 1240, 640, 210, "#16303F", outline(ink, 7)) +
    ellipse(540, 1200, 640, 210, vertical("#5A7C8C", "#2F5163"), outline(ink, 7)) +
    ellipse(540, 1200, 540, 166, "none", { ...outline(GOLD, 5), opacity: 0.6 }) +
    glow(540, 1190, 520, 160, light, 0.5) +
    fret(0, 1480, 1080, 44, "#3C6478") +
    motes(type, [40, 240, 1000, 1000])
  );
}
