/** The cave under a land's crack, and the doors that bar its layers. */
import type { Box } from "../../svg";
import { at, circle, ellipse, glow, inside, path, rect, vertical } from "../../svg";
import { deepStone, dots, fine, gold, inked, line, paleStone, rod, shine, wood } from "../brush";
import { colours } from "../../parts/theme";
import type { Ramp } from "../light";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { treasures } from "../props/treasures";
import { backdrop, fret, grains, masonry, motes, scatter } from "./scenery";

/**
 * Box order is left, top, width, height, so this one spans -170 to 170 and -410 to 10. That leaves
 * 10 around the door's outline for its inked edge.
 */
export const doorBox: Box = [-170, -410, 340, 420];
/**
 * Reaches up to -500 because the keystone tops out at -490, above the arch's own curve at -478.
 * Widening the arch means widening this too.
 */
export const archBox: Box = [-250, -500, 500, 520];
export const pickBox: Box = [-110, -230, 220, 250];
export const chipBox: Box = [-36, -32, 72, 64];
/**
 * Unlike the door and the pick, a niche is drawn from its top left corner, so its box starts at 0,
 * 0.
 */
export const nicheBox: Box = [0, 0, 500, 520];
export const sceneBox: Box = [0, 0, 820, 480];

const { ink } = colours;
/**
 * The leaf's outline serves three times in door: as fill, as clipping shape and as edge. The inner
 * edge of arch follows the same curve about the same origin, so the leaf fills the opening
 * exactly; change both together.
 */
const DOOR = "M-160 0V-250Q-160 -400 0 -400Q160 -400 160 -250V0Z";
/**
 * Five tones from dark to light, shared by the masonry of cave, shaft and grotto so that their
 * stones match.
 */
const earth: Ramp = ["#16303F", "#33394F", "#6B4C47", "#B27A50", "#EBC088"];
const rock = vertical("#27485A", "#0F2230");

/** Light and dark of wood, stone, bronze, amethyst, gold and cinnabar. */
const doorColours = [
  ["#D9945A", "#7A4220"],
  ["#A9D0D8", "#4E7F92"],
  ["#7FD0C0", "#23706C"],
  ["#CFA2FA", "#5F33A6"],
  ["#FFE08A", "#C9720F"],
  ["#FF8B6B", "#96200F"],
];

/**
 * The three shards stand on y 0, so whoever places them gives the point on the ground. At scale
 * 1.2 on y 1600, the tallest tip, at -140, comes to 1432.
 */
const crystals =
  path("M-34 0L-52 -64L-30 -92L-10 -58L-8 0Z", vertical("#BDF4EA", "#2E937D"), fine) +
  path("M-14 0L-18 -104L6 -140L28 -102L20 0Z", vertical("#E4FFF8", "#4DB697"), fine) +
  path("M14 0L28 -56L54 -72L56 -42L38 0Z", vertical("#BDF4EA", "#2E937D"), fine);

/**
 * The control point lies 50 above the given height, which lifts the crest by half of that: for
 * 1250 the ground is at 1225 in the middle and at 1250 at the sides.
 */
const floor = (top: number): string =>
  path(
    `M-20 ${top}Q540 ${top - 50} 1100 ${top}V2290H-20Z`,
    vertical("#8E6152", "#33394F", "#0B1D29"),
    inked,
  );

/** The door stands at 540, 1250. */
export const cave = (): string =>
  backdrop("#06111A", "#16303F", "#0B1D29") +
  masonry([-10, 100, 1100, 1180], [190, 104], earth, [
    { x: 150, y: 900, reach: 520 },
    { x: 930, y: 900, reach: 520 },
  ]) +
  rect(0, -120, 1080, 720, 0, vertical([0.4, "#06111A", 1], [1, "#06111A", 0])) +
  floor(1250) +
  path(
    "M-20 -130H1100V520L1040 400L1000 560L940 330L880 420L820 280L740 370L690 250L600 230L570 60L520 -60L490 90L470 240L380 260L330 400L270 290L200 450L150 330L80 580L40 420L-20 500Z",
    rock,
    inked,
  ) +
  path("M520 -60L400 760H700Z", vertical([0, "#CFF4FF", 0.4], [1, "#CFF4FF", 0])) +
  line("M300 270q-30 90 10 150t-16 130M790 310q30 80 -6 130t20 110", "#5E341A", 10) +
  glow(540, 1330, 520, 170, "#FFB25A", 0.45) +
  [110, 970].map((x) => glow(x, 1090, 240, 260, "#FFB25A", 0.55)).join("") +
  scatter(tomb.brazier.draw(), [
    [110, 1290, 1.5],
    [970, 1290, 1.5],
  ]) +
  grains(5, 70, [0, 1290, 1080, 420], ink, 9, 0.3) +
  glow(70, 1540, 170, 150, "#7FF0D8", 0.4) +
  scatter(crystals, [
    [70, 1600, 1.2],
    [1020, 1690, [-1.4, 1.4]],
  ]) +
  at(900, 1470, nature.bones.draw()) +
  at(1030, 1440, treasures.clayJar.draw(), { scale: 1.2 }) +
  at(150, 1720, nature.mushrooms.draw(), { scale: 1.2 }) +
  motes(8, [120, 520, 840, 760]);

/** The wall of the shaft, behind the lists. */
export const shaft = (): string =>
  backdrop("#06111A", "#122A38") +
  masonry([-10, -120, 1100, 2400], [190, 104], earth, [{ x: 540, y: 300, reach: 520 }]) +
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical([0, "#06111A", 0.75], [0.2, "#06111A", 0.3], [1, "#06111A", 0.6]),
  ) +
  rod("M518 -120V2280M562 -120V2280", "#C98E58", 8) +
  rod(Array.from({ length: 30 }, (_, i) => `M518 ${i * 80 - 90}H562`).join(""), "#A96A38", 8);

export function door(quality: number): string {
  // Qualities count from 1. Anything above 6 takes the sixth pair, and a number with no pair, such
  // as 0 (index -1), falls back to the first. Quality 3 reads index 2, the bronze.
  const [light, dark] = doorColours[Math.min(quality, doorColours.length) - 1] ?? doorColours[0];
  // Four columns by two rows give eight studs, written as "x y" pairs because dots takes them as
  // one list joined by commas.
  const studs = [-120, -70, 70, 120].flatMap((x) => [-270, -110].map((y) => `${x} ${y}`));
  // The bands run from -170 to 170, wider than the leaf at 160, and are cut to shape by inside
  // below. From quality 3 on, the lower band also carries a fret.
  const face =
    line("M-80 0V-400M0 0V-400M80 0V-400", ink, 4, { opacity: 0.35 }) +
    rect(-170, -70, 340, 46, 0, dark, fine) +
    (quality > 2 ? fret(-150, -60, 300, 26, light) : "") +
    rect(-170, -336, 340, 30, 0, dark, fine);
  // The outline is drawn after the clipped face so that it covers the cut ends of the bands. Studs
  // and mask follow on top; both turn from stone to gold at quality 2. The knocker is one circle
  // stroked twice, 18 wide in ink and 9 in yellow, which leaves an ink rim of 4.5 on either side.
  return (
    path(DOOR, vertical(light, dark)) +
    inside(path(DOOR), face) +
    path(DOOR, "none", inked) +
    dots(studs.join(", "), 11, quality > 1 ? gold : deepStone, fine) +
    circle(0, -195, 62, quality > 1 ? gold : paleStone, inked) +
    path("M-40 -222L-10 -206L-34 -196ZM40 -222L10 -206L34 -196Z", ink) +
    path("M-26 -172Q0 -190 26 -172L16 -160L0 -170L-16 -160Z", ink) +
    circle(0, -138, 30, "none", { stroke: ink, "stroke-width": 18 }) +
    circle(0, -138, 30, "none", { stroke: "#FFC53D", "stroke-width": 9 }) +
    shine(-110, -352, 30, 7)
  );
}

/**
 * One closed path goes up the outside and back down the inside, so the opening stays empty for the
 * door. The keystone is drawn last: it spans -490 to -392 and so overlaps the crown, which lies
 * between -478 and -400, on both edges.
 */
export const arch = (): string =>
  path(
    "M-232 6V-260Q-232 -478 0 -478Q232 -478 232 -260V6H160V-250Q160 -400 0 -400Q-160 -400 -160 -250V6Z",
    vertical("#7FB0BD", "#8E7A70", "#B27A50"),
    inked,
  ) +
  line(
    "M-232 -90h72M-232 -190h72M-228 -300l70 14M-176 -410l50 54M232 -90h-72M232 -190h-72M228 -300l-70 14M176 -410l-50 54",
    ink,
    5,
  ) +
  path("M-48 -490H48L32 -392H-32Z", gold, inked);

/** Its grip is at 0, 0. */
export const pick = (): string =>
  rod("M0 6V-200", "#C98E58", 16) +
  path("M-100 -160Q0 -262 100 -160Q0 -202 -100 -160Z", paleStone, inked) +
  rect(-16, -218, 32, 44, 6, gold, fine);

export const chip = (): string => path("M-28 6L-12 -24L22 -18L30 10L2 26Z", paleStone, fine);

/** A hollow in the shaft's wall, lit in the colour of what lives there. */
export function niche(light: string): string {
  const mouth = "M34 410L26 220L70 100L160 36L330 28L430 96L474 230L466 410Z";
  // The same mouth is stroked at 30 and then at 18, leaving 6 of ink on each side of the rim. The
  // glow comes after it and spills over the stone, while the rock points come after the glow and
  // stay dark. The wooden sill starts at 388 and hides the mouth's lower edge at 410.
  return (
    path(mouth, vertical("#06111A", "#1B3446"), {
      stroke: ink,
      "stroke-width": 30,
      "stroke-linejoin": "round",
    }) +
    path(mouth, "none", { stroke: "#6B5A5A", "stroke-width": 18, "stroke-linejoin": "round" }) +
    glow(250, 270, 210, 170, light, 0.6) +
    path("M130 62l22 56l20 -72M330 38l20 66l24 -40", rock, fine) +
    ellipse(250, 366, 170, 32, light, { opacity: 0.25 }) +
    rect(10, 388, 480, 122, 22, wood, inked) +
    rect(24, 400, 452, 98, 14, "#3A2416") +
    at(70, 388, crystals, { scale: 0.45 })
  );
}

/** The ground on which an event stands, at 410, 400. */
export function grotto(isDone: boolean): string {
  const frame = rect(4, 4, 812, 472, 26, "none");
  // A finished event has half the reach of light, 240 in place of 480, and the glow on the ground
  // drops from 0.6 to 0.2 with it.
  const lamps = [{ x: 410, y: 300, reach: isDone ? 240 : 480 }];
  // The masonry ends at 380, below the floor's edge at 350, so no gap shows between them. The
  // frame is drawn again with ink after the clipped picture, since the picture would cover an
  // outline drawn before it.
  return (
    inside(
      frame,
      rect(0, 0, 820, 480, 0, ink) +
        masonry([0, 0, 820, 380], [140, 76], earth, lamps) +
        path("M0 350Q410 310 820 350V480H0Z", vertical("#8E6152", "#33394F"), inked) +
        path(
          "M0 0H820V130L770 60L730 150L670 40L560 30L520 80L480 24L260 30L210 110L160 40L90 160L50 70L0 130Z",
          rock,
          inked,
        ) +
        glow(410, 390, 300, 80, "#FFDD9C", isDone ? 0.2 : 0.6) +
        scatter(crystals, [
          [70, 430, 0.9],
          [760, 410, [-0.7, 0.7]],
        ]),
    ) + rect(4, 4, 812, 472, 26, "none", inked)
  );
}
