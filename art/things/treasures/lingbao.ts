/*
 * Draws treasures with faces as strings of SVG markup. Each entry of the table is a function that
 * joins pieces from the brush helpers, and as SVG paints later elements over earlier ones, the
 * order of the pieces decides what lies in front. Coordinates centre on 0,0, with y growing
 * downwards. The small functions before the table build eyes, mouths and cheeks at a given height
 * for several treasures to share; the rest of a face is written out in place.
 */
import { ink } from "../../svg";
import {
  azure,
  both,
  box,
  bronze,
  cinnabar,
  cream,
  disc,
  flame,
  gold,
  ice,
  jade,
  leaf,
  line,
  oval,
  rod,
  rose,
  shape,
  shine,
  silver,
  violet,
  wood,
} from "../brush";

/**
 * Only the eye at positive x is worked out and handed to both. The white dot comes second, or the
 * pupil would cover it.
 */
const open = (apart: number, y: number): string =>
  both(oval(apart, y, 5, 7, ink, 0) + disc(apart - 1.5, y - 2.5, 2, "#FFFFFF", 0));

/**
 * The control point lies above the ends, so the line arches, and it gets halfway there: happy(11,
 * -8) runs from 5,-6 to 17,-6 and peaks at y -10.5.
 */
const happy = (apart: number, y: number): string =>
  both(line(`M${apart - 6} ${y + 2}Q${apart} ${y - 7} ${apart + 6} ${y + 2}`, ink, 4.5));

const sleepy = (apart: number, y: number): string =>
  both(line(`M${apart - 6} ${y}Q${apart} ${y + 5} ${apart + 6} ${y}`, ink, 4.5));

/**
 * The brow's inner end is 5 units lower than its outer one, which makes the scowl: angry(10, -2)
 * draws it from 3,-10 to 16,-15.
 */
const angry = (apart: number, y: number): string =>
  open(apart, y) + both(line(`M${apart - 7} ${y - 8}L${apart + 6} ${y - 13}`, ink, 4.5));

/**
 * w is half the width and also sets the depth: smile(15) spans -6 to 6 and dips to y 18.
 */
const smile = (y: number, w = 6): string => line(`M${-w} ${y}Q0 ${y + w} ${w} ${y}`, ink, 4);

const blush = (apart: number, y: number): string => both(oval(apart, y, 5, 3.5, "#FF6F5A", 0));

/** Treasures with a spirit of their own: each has a face and a temper. */
export const lingbao = {
  pearl: () =>
    shape("M-10-26C-16-40 0-40-4-48C14-42 16-34 10-26Z", cinnabar.fill) +
    both(shape("M28-4C42-14 48-6 46 4C42 4 38 12 30 12Z", ice.fill, 4.5)) +
    disc(0, 6, 35, "#F7F3FF") +
    shine("M-26 2C-25-14-14-23-2-24C-12-16-18-8-18 6Z", 1) +
    open(12, 6) +
    blush(21, 15) +
    smile(15),
  // In the mouth, T mirrors the control point 6,10 to -6,10, which keeps both halves alike.
  bell: () =>
    line("M0-43V-36", ink, 9) +
    both(line("M36-14L46-20M38 0H48", gold.light, 5)) +
    shape("M0-40C26-40 28-12 30 6L38 26H-38L-30 6C-28-12-26-40 0-40Z", gold.fill) +
    line("M-33 16H33", cinnabar.main, 6) +
    disc(0, 33, 10, cinnabar.fill) +
    happy(11, -8) +
    shape("M-7 0H7Q6 10 0 10T-7 0Z", cinnabar.dark, 3.5),
  gourd: () =>
    shape("M2-38C8-49 26-44 30-35C20-29 8-31 2-38Z", leaf.fill, 4.5) +
    shape("M0-42C20-42 20-24 13-16C42-6 40 44 0 44S-42-6-13-16C-20-24-20-44 0-44Z", jade.fill) +
    line("M-14-14Q0-6 14-14", cinnabar.main, 7) +
    sleepy(11, 12) +
    blush(20, 20) +
    disc(0, 24, 3.5, ink, 0) +
    line("M28-22H38L28-12H38", cream, 4),
  lantern: () =>
    line("M0-46V-36", ink, 7) +
    both(line("M34 2L44 12", ink, 10) + line("M34 2L44 12", wood.main, 3)) +
    oval(0, 0, 37, 30, flame.fill) +
    line("M-17-24Q-26 0-17 24M17-24Q26 0 17 24", flame.dark, 4) +
    box(-18, -37, 36, 11, 4, gold.fill, 4.5) +
    box(-18, 26, 36, 11, 4, gold.fill, 4.5) +
    open(9, -3) +
    shape("M-7 8H7Q6 18 0 18T-7 8Z", cinnabar.dark, 3.5) +
    line("M0 40V46", cinnabar.main, 6),
  mirror: () =>
    both(shape("M26-28L42-42L44-18Z", violet.fill)) +
    rod("M0 30V38", gold.dark, 9, 4.5) +
    disc(0, -4, 37, gold.fill) +
    disc(0, -4, 26, "#BFE8F2", 4) +
    shine("M-18-6C-17-18-8-25 2-26L-12 8Q-18 2-18-6Z", 0.8) +
    angry(10, -2) +
    line("M-7 11Q0 6 7 11", ink, 4),
  // The one eye sits at x -4, the middle of the cover, so the paired eye helpers do not fit here.
  book: () =>
    shape("M-38-34L-30-42H36V36L28 44H-38Z", violet.fill) +
    box(-38, -34, 66, 78, 5, violet.fill) +
    shape("M-26-4C-14-24 8-24 18-4C8 14-14 14-26-4Z", cream, 4.5) +
    disc(-4, -4, 11, cinnabar.fill, 4) +
    oval(-4, -4, 3, 7, ink, 0) +
    shape("M-30 22H20L16 30L9 24L2 31L-5 24L-12 31L-19 24L-26 30Z", cream, 3.5) +
    shape("M-38-34H-28V-24ZM28-34H18L28-24Z", gold.main, 3.5),
  sword: () =>
    shape("M0-48L22-26V14H-22V-26Z", silver.fill) +
    shine("M-17-23L-3-38V10H-17Z", 0.5) +
    shape("M-38 10Q-18 18 0 12Q18 18 38 10Q34 30 16 28H-16Q-34 30-38 10Z", gold.fill) +
    box(-7, 27, 14, 18, 4, cinnabar.fill, 4.5) +
    angry(10, -10) +
    line("M-6 3H6", ink, 4),
  shield: () =>
    shape("M0-46L40-32V0C40 26 20 40 0 46C-20 40-40 26-40 0V-32Z", azure.fill) +
    shape("M0-33L28-23V0C28 18 14 28 0 32C-14 28-28 18-28 0V-23Z", ice.fill, 4) +
    open(11, -4) +
    both(line("M4-18L18-16", ink, 5)) +
    line("M-8 12H8", ink, 4.5) +
    blush(19, 5),
  cloud: () =>
    line("M-16 30L-20 40M2 32L-2 44M20 30L16 40", azure.light, 6) +
    shape(
      "M-26 28C-48 28-48 2-30-2C-32-30-2-38 8-22C26-32 42-14 34 0C50 4 46 28 26 28Z",
      "#FFFFFF",
    ) +
    line("M-22-4C-22-16-10-20-4-14", "#BFD9E4", 5) +
    happy(11, 8) +
    blush(21, 15) +
    smile(14),
  // The tongue is drawn in two parts. The first goes in before the teeth and the front board,
  // which cover its root, and the second comes last, so that it hangs out over the board.
  mimicBox: () =>
    shape("M-40-6L-34-36Q-32-42-26-42H26Q32-42 34-36L40-6Z", wood.fill) +
    shape("M-38-8H38L30 16H-30Z", "#5E130C", 4) +
    shape("M-6 16C-8 0 14-2 14 10C14 26 30 24 28 38C14 42 4 34 0 20Z", rose.fill, 4.5) +
    shape("M-36-8H36L29 2L21-7L14 2L7-7L0 2L-7-7L-14 2L-21-7L-29 2Z", cream, 3.5) +
    shape(
      "M-38 12L-29 6L-21 14L-14 7L-8 14H-2V16H12L20 7L28 14L38 8V34Q38 42 30 42H-30Q-38 42-38 34Z",
      wood.fill,
    ) +
    both(disc(16, -25, 7, gold.light, 4) + oval(15, -25, 2, 5, ink, 0)) +
    shape("M-6 16C-4 24 2 36 14 40C30 42 30 30 22 24C14 20 16 12 12 14Z", rose.fill, 4),
  umbrella: () =>
    rod("M0 8V34Q0 41 8 40", wood.main, 6, 4) +
    shape(
      "M0-47C32-42 46-16 44 12Q34 4 25 14Q13 4 0 14Q-13 4-25 14Q-34 4-44 12C-46-16-32-42 0-47Z",
      cinnabar.fill,
    ) +
    disc(0, -14, 17, cream) +
    disc(0, -12, 8, violet.dark, 0) +
    disc(3, -15, 3, "#FFFFFF", 0) +
    line("M-34-4Q-30-14-24-18M34-4Q30-14 24-18", cinnabar.dark, 4),
  // Flame, handles and legs come first, so that rim and bowl hide their ends. The rim ends at y
  // -17, just where the bowl begins; move the two together.
  cauldron: () =>
    shape("M-14-28C-18-40-4-38-6-47C8-42 14-36 12-28Z", flame.fill, 4) +
    both(line("M28-20V-38H40V-16", ink, 13) + line("M28-20V-38H40V-16", bronze.main, 4)) +
    both(shape("M12 24H26L24 46H16Z", bronze.fill, 4.5)) +
    box(-44, -30, 88, 13, 5, bronze.fill) +
    shape("M-40-17H40C42 14 28 32 0 32S-42 14-40-17Z", bronze.fill) +
    both(disc(15, -4, 8, gold.light, 4) + oval(14, -4, 3, 5, ink, 0)) +
    shape("M-18 12H18L13 20L7 14L0 21L-7 14L-13 20Z", cream, 3.5),
};
