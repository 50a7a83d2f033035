/** The forbidden ground: an overgrown garden behind a board that tells everybody to stay out. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import {
  cream,
  darkWood,
  deepStone,
  dots,
  fine,
  gold,
  inked,
  jade,
  line,
  paleStone,
  rod,
  shadow,
  wood,
} from "../brush";
import { put } from "./guildCorners";
import { backdrop, column, grains, lantern, motes, pines, ridge, roof, scatter } from "./scenery";

/**
 * The margin is 8 all round: a slab is 176 wide and, with its side, 192 high, so the box runs from
 * -8 to 184 and from -8 to 200. A larger slab needs a larger box.
 */
export const slabBox: Box = [-8, -8, 192, 208];

/**
 * Built once and placed four times, at the corners of the slab frame. It is painted after the
 * frame so that the leaves cover the corners, and most of it rises above its origin, with the
 * lower edge at 40.
 */
const hedge =
  path(
    "M-130 40Q-170 -20 -116 -52Q-112 -112 -48 -100Q-10 -146 40 -106Q104 -122 114 -60Q168 -30 130 40Z",
    vertical("#5FA884", "#2C6E5C", "#174A46"),
    inked,
  ) +
  dots("-80 -30, -30 -70, 30 -50, 84 -34, -10 -10, 60 4", 9, "#8FD0A0", { opacity: 0.55 }) +
  dots("-58 -64, 8 -92, 92 -12", 8, "#F6A6A0", fine);

/** Nobody has ever read it to the end. */
const board =
  rod("M-150 0V-190M150 0V-190", "#6E3E1E", 22) +
  at(
    0,
    -150,
    rect(-212, -74, 424, 140, 14, wood, inked) +
      line("M-186 -34H180M-190 8H184M-180 42H186", "#5E341A", 5, { opacity: 0.45 }) +
      rect(-186, -54, 372, 100, 8, cream, fine) +
      // "No entry", in a hand that gives up halfway.
      line("M-132 -28H-56M-94 -28V32M-94 -12L-128 20M-92 -10L-62 14", "#A62A1A", 13) +
      line(
        "M-22 -30L-10 -18M-26 -4H-10V24L4 12M22 -30L12 -8M16 -16H52M34 -16V32M10 8H58",
        "#A62A1A",
        12,
      ) +
      line(
        "M116 -28H164M108 -4H170M128 -40V18M152 -40V24M88 -30L98 -18M82 -2H98L88 26Q124 40 172 34",
        "#A62A1A",
        10,
      ),
    { rotate: -3 },
  );

/**
 * Painted from back to front. The wall hides the feet of the pines, the ground begins at 468 to
 * overlap the wall's end at 470, and the pale path leads from the gate to the frame. The slabs are
 * not drawn here; only their dark bed is, from 62 to 1018 across and 568 to 1524 down. The lower
 * fade begins at 1560, below the frame's edge at 1546, so it leaves the bed undimmed. Moving the
 * frame means moving the hedges, lanterns and fade as well.
 */
export const forbiddenMaze = (): string =>
  backdrop("#07182A", "#143A52", "#2A6470", "#3F7F78") +
  grains(29, 60, [0, -110, 1080, 420], "#FFF6DC", 4, 0.7) +
  circle(880, 96, 78, "#FFF2C4") +
  glow(880, 96, 250, 250, "#FFE3A8", 0.5) +
  ridge("-20 330L150 210L330 320L560 190L760 320L930 230L1100 320", 480, "#1D5060") +
  pines([
    [70, 420, 1],
    [250, 410, 0.7],
    [1014, 424, 1.05],
    [850, 410, 0.75],
  ]) +
  // The gate and its wall.
  rect(-20, 320, 1120, 150, 0, deepStone, inked) +
  line(
    "M-20 370H1100M-20 420H1100M90 320V370M260 320V370M820 320V370M990 320V370M170 370V420M900 370V420",
    "#173E50",
    6,
  ) +
  at(140, 318, roof(190, 44, vertical("#5FB0A0", "#1F6A66"))) +
  at(940, 318, roof(190, 44, vertical("#5FB0A0", "#1F6A66"))) +
  column(318, 236, 470, "#B4422E", 52) +
  column(762, 236, 470, "#B4422E", 52) +
  rect(344, 300, 392, 172, 0, vertical("#050D14", "#123040"), inked) +
  at(540, 238, roof(330, 96, vertical("#5FB0A0", "#1F6A66"))) +
  // The garden's ground, seen from above.
  path("M-20 468H1100V2300H-20Z", vertical("#3C8070", "#2A6660", "#1A4A50", "#0E2E3A"), inked) +
  path("M360 470H720L760 560H320Z", vertical("#C9D8CC", "#7FA6A0"), inked) +
  grains(7, 90, [10, 500, 1060, 1500], "#8FD0A0", 6, 0.28) +
  // The frame in which the slabs lie.
  rect(34, 560, 1012, 1012, 40, ink, { opacity: 0.4 }) +
  rect(40, 546, 1000, 1000, 34, paleStone, inked) +
  rect(62, 568, 956, 956, 22, vertical("#13303C", "#0C222E"), inked) +
  scatter(hedge, [
    [56, 560, 0.8],
    [1022, 566, 0.82],
    [40, 1560, 0.9],
    [1042, 1566, 0.9],
  ]) +
  put("stoneLantern", 210, 548, 0.9) +
  put("stoneLantern", 872, 548, 0.9) +
  glow(210, 500, 150, 130, "#FFB25A", 0.5) +
  glow(872, 500, 150, 130, "#FFB25A", 0.5) +
  at(540, 470, board, { scale: 0.62 }) +
  at(344, 318, lantern, { scale: 0.62 }) +
  at(736, 318, lantern, { scale: 0.62 }) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.82], [1, "#050D14", 0])) +
  rect(
    0,
    1560,
    1080,
    720,
    0,
    vertical([0, "#07161F", 0], [0.18, "#07161F", 0.66], [1, "#06111A", 0.92]),
  ) +
  motes(17, [60, 600, 960, 900]);

/**
 * The side is painted first and the face over it. The face ends at 172 and the side at 192, so a
 * strip of 20 stays visible as thickness. The cast only satisfies the spread into `vertical` and
 * checks nothing at run time, so `face` must hold exactly two colours.
 */
const slab = (face: string[], side: string) =>
  rect(0, 18, 176, 174, 20, side, inked) +
  rect(0, 0, 176, 172, 20, vertical(...(face as [string, string])), inked);

/**
 * The origin lies near the roots: the blades rise to -32 and the lower edge is at 8. The outline
 * is spelled out here for its round joins, since mitred ones would shoot out in spikes at the
 * narrow tips.
 */
const tuft = (x: number, y: number, scale = 1) =>
  at(
    x,
    y,
    path(
      "M-22 8Q-26 -14 -12 -22Q-8 -8 -4 2Q-4 -24 6 -32Q10 -14 8 2Q14 -14 26 -16Q24 0 20 8Z",
      jade,
      {
        stroke: ink,
        "stroke-width": 4,
        "stroke-linejoin": "round",
      },
    ),
    { scale },
  );

/** A slab nobody has turned over, in three growths, or one that is swept. 176 square. */
export function mazeSlab(kind: string): string {
  // The swept slab leaves early because it shares only the block with the others; moss, cracks and
  // tufts belong to the closed kinds.
  if (kind === "open")
    return (
      slab(["#F4E2B8", "#CFA978"], "#7A5638") +
      line("M8 60H168M8 116H168M64 6V60M120 60V116M52 116V168", "#8A6644", 4, { opacity: 0.4 }) +
      line("M22 12H150", "#FFFFFF", 5, { opacity: 0.5 })
    );
  // The common ground of the three closed kinds: cold stone, a light upper edge and cracks. Each
  // branch below adds its growth after it, so the plants lie over the cracks.
  const grown =
    slab(["#5C8E96", "#2F5F70"], "#12303E") +
    line("M22 12H150", "#D6F0EA", 5, { opacity: 0.4 }) +
    line("M16 70L52 62L80 86L118 74L160 92M80 86L70 130L92 164", "#173E50", 5, { opacity: 0.55 });
  // The upper tuft is shrunk to 0.7 so that it stays on the face: its tip comes to 40 - 32 * 0.7,
  // about 18 below the slab's top edge.
  if (kind === "closed1")
    return grown + ellipse(132, 132, 30, 20, "#3F8E74", fine) + tuft(44, 150) + tuft(138, 40, 0.7);
  // The blossoms sit in the upper left, away from the tuft at the lower right. That tuft ends at
  // 150 + 8 * 1.1, about 159, still above the face's edge at 172.
  if (kind === "closed2")
    return grown + tuft(128, 150, 1.1) + dots("40 44, 60 34, 52 58", 8, "#F6A6A0", fine);
  // There is no test for the third kind, so every remaining string ends here. A misspelt name
  // therefore gives a closed slab and no error.
  return (
    grown + tuft(40, 48, 0.8) + tuft(100, 158) + shadow(0) + circle(140, 120, 11, "#8FD0A0", fine)
  );
}

/** Drawn around a slab on which the dog can step. */
export const mazeGlow = (): string =>
  glow(88, 88, 120, 120, "#FFD95E", 0.55) +
  rect(3, 3, 170, 168, 18, "none", { stroke: "#FFE27C", "stroke-width": 9 }) +
  dots("66 70, 88 58, 110 70", 10, "#FFF6DC", fine) +
  path("M66 104Q66 84 88 84Q110 84 110 104Q110 118 88 114Q66 118 66 104Z", "#FFF6DC", fine);

/** The way down: a hatch with a ladder. */
export const hatchBox: Box = [-110, -120, 220, 200];
/**
 * Must stay within `hatchBox`, which spans -110 to 110 across and -120 to 80 down; the gold arrow
 * starts at -114, so little room is left above. The dark opening is painted before the ladder,
 * whose rails end at 24 inside it and so seem to go down into the hole. The rungs are 32 apart.
 */
export const mazeHatch = (): string =>
  ellipse(0, 36, 100, 34, ink, { opacity: 0.45 }) +
  path("M-96 20L-70 -40H70L96 20L60 58H-60Z", darkWood, inked) +
  path("M-70 12L-52 -28H52L70 12L46 40H-46Z", vertical("#02070C", "#1A3E52"), inked) +
  rod("M-26 -96V24M26 -96V24", "#D9945A", 12) +
  rod("M-26 -72H26M-26 -40H26M-26 -8H26", "#D9945A", 9) +
  path("M-26 -114H26L0 -80Z", gold, fine);
