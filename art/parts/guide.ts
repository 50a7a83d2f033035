/*
 * Draws the pointers that show where to tap: a hand, and a ring or circle around the target. The
 * hand is drawn once about its finger tip, then scaled and turned as a whole; `guideRing` and
 * `guideCircle` both trace their lines with `glowing`.
 */
import { at, ink, outline, path, rect, vertical } from "../svg";
import { line, traced } from "./brush";
import { all, type Design } from "./part";
import { colours } from "./theme";

const sleeve = "M-14 138H66L78 204H-30Z";
const palm =
  "M-16 16A16 16 0 0 1 16 16V58C18 46 38 46 40 60C42 50 60 52 60 68C64 60 78 66 76 82C76 104 70 118 62 134H-8C-14 118-26 108-40 94C-52 80-38 62-24 74L-16 82Z";

/** The hand upright, the tip of its finger at 0, 0. */
const hand =
  path(sleeve, vertical("#4DA08E", "#1F5F5B"), outline(ink, 6)) +
  line("M-20 178H72", colours.gold[1], 6) +
  path(palm, vertical("#FFE9CC", "#FFCF9E"), outline(ink, 6)) +
  line("M16 58V82M40 62V84M60 70V86", "#D98F5E", 4) +
  line("M-6 18V52", "#FFFFFF", 5, { opacity: 0.8 }) +
  rect(-18, 126, 88, 24, 10, vertical("#FFFDF4", "#E9D3A4"), outline(ink, 6));

/** Points at what is to be tapped: its content is the spot where the finger lands. */
const guideHand: Design = {
  size: [192, 230],
  // The shadow is the same outline in ink, 8 lower at full size. The inset leaves no width and no
  // height: at 192 by 230 the content is the point 20, 20, where the tip stays however the hand is
  // turned.
  draw({ width, height }) {
    const scale = width / 192;
    const place = { scale, rotate: -28 };
    const tip = 20 * scale;
    return {
      drawing:
        at(tip, tip + 8 * scale, path(palm + sleeve, ink, outline(ink, 6)), {
          ...place,
          opacity: 0.28,
        }) + at(tip, tip, hand, place),
      inset: [tip, tip, width - tip, height - tip],
    };
  },
};

/**
 * Painted from wide to narrow, as a later line covers an earlier one: ink of 14 under gold of 8
 * leaves 3 dark on both sides.
 */
const glowing = (width: number, height: number, radius: number): string =>
  traced(-10, -10, width + 20, height + 20, radius + 10, "#FFE08A", 8, 0.35) +
  traced(0, 0, width, height, radius, ink, 14) +
  traced(0, 0, width, height, radius, colours.gold[1], 8) +
  traced(-1, -1, width + 2, height + 2, radius + 1, "#FFF6CF", 3);

/** Around what is to be tapped. */
const guideRing: Design = {
  size: [340, 140],
  draw: ({ width, height }) => ({
    drawing: glowing(width, height, 34),
    over: all(14),
    inset: all(8),
    corners: all(36),
  }),
};

const guideCircle: Design = {
  size: [160, 160],
  draw: ({ width }) => ({
    drawing: glowing(width, width, width / 2),
    over: all(14),
    inset: all(8),
  }),
};

export const guideParts = { guideHand, guideRing, guideCircle } satisfies Record<string, Design>;
