/*
 * Draws household things as strings of SVG shapes around 0,0. Each function stands alone and joins
 * its pieces from back to front, so their order decides what covers what. Things that lie at a
 * slant are built upright and turned as a whole by `at`, which keeps their coordinates straight.
 */
import { at, ink } from "../../svg";
import {
  both,
  box,
  cinnabar,
  cream,
  disc,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  tan,
  wood,
} from "../brush";
import type { Material } from "../brush";

/**
 * The shine belongs to the egg and so tilts along with it in `boiledEggs`.
 */
const plainEgg = (fill: string): string =>
  shape("M0-30C16-30 25-8 25 5C25 20 14 28 0 28S-25 20-25 5C-25-8-16-30 0-30Z", fill) +
  shine("M-18 2C-17-10-11-19-5-23C-9-14-12-5-12 6Z", 0.8);

/** What stands or lies about at home. */
export const household = {
  // Handle and bristles come before the red binding, which hides the place where they meet at
  // about y -8.
  broom: () =>
    at(
      0,
      0,
      rod("M0-44V-8", wood.main, 8, 4.5) +
        shape("M-13-6H13Q18 22 30 42Q0 50-30 42Q-18 22-13-6Z", tan) +
        line("M-6 12L-12 40M0 12V42M6 12L12 40", wood.dark, 4) +
        box(-16, -12, 32, 12, 4, cinnabar.fill, 4.5),
      { rotate: 34 },
    ),
  // The rail goes first so that the legs cover its ends. The legs start at y -10 and the seat
  // reaches down to -5, which hides their tops.
  bench: () =>
    line("M-24 12H24", wood.dark, 9) +
    shape("M-34-10H-20L-28 40H-42Z", wood.fill) +
    shape("M34-10H20L28 40H42Z", wood.fill) +
    box(-47, -22, 94, 17, 6, wood.fill) +
    shine("M-41-18H41V-13H-41Z", 0.45),
  // The hand is painted over the top of the cuff, and the thumb over the hand.
  glove: () =>
    box(-22, 20, 42, 23, 6, cream) +
    shape("M-24 22C-34-4-32-44 4-44C36-44 44-10 34 8Q30 20 20 22Z", cinnabar.fill) +
    shape("M-24 14C-46 10-46-20-30-22C-18-22-16-10-8-4Q-10 12-24 14Z", cinnabar.fill) +
    line("M2-22Q16-24 24-14", cinnabar.dark, 4) +
    shine("M-14-30C-6-38 8-40 16-36C6-34-4-30-8-24Z", 0.6),
  /** It shows its six. */
  goodDie: () =>
    shape("M0-46L42-25V22L0 45L-42 22V-25Z", paper.fill) +
    shape("M-42-25L0-4V45L-42 22Z", paper.main) +
    line("M0-4L42-25", ink, 4.5) +
    [-1, 1]
      .flatMap((i) => [-1, 0, 1].map((j) => [i * 9 - j * 15, -25 + (i * 9 + j * 15) / 2] as const))
      .map(([x, y]) => oval(x, y, 4.5, 3, cinnabar.main, 0))
      .join("") +
    disc(-21, 10, 5.5, ink, 0) +
    disc(13, 16, 4.5, ink, 0) +
    disc(29, 0, 4.5, ink, 0),
  /** Too round to fall on its one. */
  fatDie: () =>
    shape("M-34-32Q0-44 34-32Q56 4 36 38Q0 48-36 38Q-56 4-34-32Z", paper.fill) +
    disc(-15, -8, 7, ink, 0) +
    disc(15, -8, 7, ink, 0) +
    both(disc(28, 6, 6, "#FF9C88", 0)) +
    line("M-9 8Q0 17 9 8", ink, 4.5) +
    line("M-26 30Q0 38 26 30", tan, 4) +
    shine("M-30-24Q-14-33 4-33Q-14-26-24-12Z", 0.8),
  // Marks stand 12 apart from -30 to 30 and alternate between 12 and 8 units long.
  ruler: () =>
    at(
      0,
      0,
      box(-13, -44, 26, 86, 3, wood.fill) +
        line("M-11-30H1M-11-18H-3M-11-6H1M-11 6H-3M-11 18H1M-11 30H-3", wood.dark, 4) +
        shade("M6-42H11V40H6Z", 0.12),
      { rotate: 42 },
    ),
  // The rolled end is a disc at x 27 with radius 18. It reaches 45, just past the box's edge at
  // 44, and must follow the stripes to cover them.
  quilt: (tone: Material) =>
    box(-44, -26, 88, 54, 26, tone.fill) +
    line("M-20-24Q-12 0-20 26M10-24Q18 0 10 26", cream, 7) +
    disc(27, 1, 18, tone.fill, 4.5) +
    line("M27-8C38-8 38 10 27 10C18 10 18 0 26 0", tone.dark, 4) +
    shine("M-26-20H16V-14H-30Z", 0.5),
  // The two ears meet at 0,-14, where the knot, painted after them, covers the joint.
  bundle: (tone: Material) =>
    shape("M0-14C34-14 47 10 41 30C36 45-36 45-41 30C-47 10-34-14 0-14Z", tone.fill) +
    shape("M-2-14C-20-14-40-26-32-38C-24-48-4-30-2-14Z", tone.fill) +
    shape("M2-14C20-14 40-26 32-38C24-48 4-30 2-14Z", tone.fill) +
    line("M-8-2Q-22 8-26 26M8-2Q22 8 26 26M0 0V20", tone.dark, 4) +
    disc(0, -13, 9, tone.fill) +
    shine("M-30 12C-28 2-20-6-12-8C-20 0-24 8-25 18Z", 0.5),
  // The right egg overlaps the left one and is therefore joined last.
  boiledEggs: () =>
    at(-15, 10, plainEgg(paper.main), { rotate: -14 }) +
    at(19, 4, plainEgg("#F2CFA0"), { rotate: 16 }),
};
