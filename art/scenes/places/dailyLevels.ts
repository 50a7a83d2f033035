/** The three places of the daily levels, each 924 x 440. */
import { at, circle, glow, path, rect, vertical } from "../../svg";
import { dots, fine, inked, jade, line, paper, wood } from "../brush";
import { put } from "./guildCorners";
import { grains, lantern, motes, pines } from "./scenery";

/**
 * It fills the whole picture, so it has to come first in each place. The ground hides its lower
 * part, which leaves the last colours mostly unseen.
 */
const sky = (...colours: string[]): string => rect(0, 0, 924, 440, 0, vertical(...colours));
/**
 * The cord is fixed, and each x only chooses where on it a lantern hangs; x should stay within 0
 * to 924.
 */
const lanterns = (...xs: number[]): string =>
  line("M0 40Q460 120 924 40", "#6E4024", 6) +
  xs
    .map((x) => {
      // The height of the cord at x, so that lanterns hang from it. A quadratic curve gets only
      // half way to its control point, hence 0.5 of the 80 between 40 and 120. At the ends y is
      // 40, at x 462 it is 80, and at x 130 about 59. If the cord's path changes, this must
      // follow.
      const y = 40 + 80 * (1 - ((x - 462) / 462) ** 2) * 0.5;
      return glow(x, y + 40, 110, 110, "#FFB25A", 0.6) + at(x, y + 20, lantern, { scale: 0.9 });
    })
    .join("");

/** Where they sell, and never pay. */
const market = (): string =>
  sky("#0B1C30", "#23456A", "#6A4A6A", "#8E5A54") +
  grains(7, 40, [0, 0, 924, 180], "#EAF6F2", 4, 0.7) +
  pines([
    [60, 300, 0.7],
    [860, 300, 0.8],
  ]) +
  path("M0 300Q460 270 924 300V440H0Z", vertical("#A8805A", "#5E4636"), inked) +
  put("stall", 190, 356, 1.15) +
  put("stall", 736, 356, 1.15) +
  put("cartMelon", 470, 398, 0.95) +
  put("wineJar", 340, 404, 0.7) +
  put("coins", 610, 412, 0.8) +
  lanterns(130, 300, 462, 624, 794);

/**
 * The point x, y is the middle of the foot, and the scale works from there, so a smaller tablet
 * still stands on its spot. Unscaled it is 88 wide and 156 high.
 */
const tablet = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    path("M-44 0V-120Q-44-156 0-156Q44-156 44-120V0Z", vertical("#A9D0D8", "#4E7F92"), inked) +
      line("M-22-116H22M-26-86H26M-20-56H20M-24-28H12", "#2A5566", 8),
    { scale },
  );

/** Where they carve, and never ask what. */
const workshop = (): string =>
  sky("#20130E", "#5A3420", "#8A5630", "#5E3A24") +
  Array.from({ length: 7 }, (_, i) => line(`M${i * 154} 0V300`, "#3A2216", 10)).join("") +
  rect(340, 50, 244, 170, 12, vertical("#12304A", "#2A5F78"), inked) +
  line("M462 50V220M340 135H584", "#3A2216", 10) +
  circle(520, 92, 24, "#FFF2C4") +
  path("M0 290H924V440H0Z", vertical("#A06A3C", "#5E3A20"), inked) +
  tablet(120, 320, 1.05) +
  tablet(230, 330, 0.85) +
  tablet(820, 324, 1.05) +
  rect(300, 312, 380, 34, 8, wood, inked) +
  rect(326, 346, 34, 74, 6, wood, inked) +
  rect(620, 346, 34, 74, 6, wood, inked) +
  rect(380, 274, 150, 40, 8, paper, fine) +
  line("M400 294H430M444 294H470M484 294H510", "#AE2A1B", 8) +
  line("M570 306L620 240", "#C98A5A", 12) +
  line("M616 246L634 222", "#CBDBDD", 14) +
  glow(462, 250, 380, 220, "#FFB25A", 0.45) +
  put("floorLamp", 716, 330, 0.8);

/**
 * The glow lies outside the scaled group, so its place and size are multiplied by hand. For the
 * gem at 380, 404 with scale 1.3 its middle is y 378 and its radius 78. It comes first, to shine
 * from behind the stone.
 */
const gem = (x: number, y: number, scale: number): string =>
  glow(x, y - 20 * scale, 60 * scale, 60 * scale, "#A6E6C8", 0.7) +
  at(
    x,
    y,
    path("M-26-6L-12-40H14L28-8L4 14Z", jade, fine) + line("M-12-40L4 14L14-40", "#E4FFF2", 3),
    {
      scale,
    },
  );

/** Where the stones cannot lie still. */
const shoal = (): string =>
  sky("#0A2034", "#1F5A6C", "#4E9C96", "#2E6E78") +
  grains(13, 36, [0, 0, 924, 140], "#EAF6F2", 4, 0.7) +
  circle(740, 76, 40, "#FFF2C4") +
  path("M0 190L140 120L300 196L470 110L640 190L800 130L924 180V250H0Z", "#1B4E60") +
  path("M0 230Q460 200 924 234V440H0Z", vertical("#5FC4C0", "#2A7F92", "#174F68"), inked) +
  line("M80 270H210M330 300H520M640 262H800M120 340H260M560 350H760", "#D8F7F4", 7, {
    opacity: 0.6,
  }) +
  path("M0 372Q240 320 420 372T924 380V440H0Z", vertical("#E2C893", "#9A7A52"), inked) +
  dots("180 396, 300 404, 470 410, 610 400, 760 412", 10, "#8E7656") +
  put("rock", 110, 390, 0.9) +
  put("rock", 830, 396, 1) +
  gem(250, 380, 1) +
  gem(380, 404, 1.3) +
  gem(540, 396, 0.9) +
  gem(680, 408, 1.2) +
  motes(5, [60, 60, 800, 240]);

/**
 * The values are functions, so a place is drawn only when its entry is called. The type takes any
 * string as a key: the compiler does not notice a misspelt name, and looking up an unknown one
 * gives undefined.
 */
export const dailyLevelStages: Readonly<Record<string, () => string>> = {
  赖账集市: market,
  刻字作坊: workshop,
  碎玉河滩: shoal,
};
