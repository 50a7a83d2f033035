/*
 * Draws a medal for a place in a ranking and a stamp for what is settled. Both return only shapes
 * and a text style; the number or word is written over them by the caller, within `inset`.
 */
import { circle, ink, outline, path, rect } from "../svg";
import { disc, fill, line, traced, white } from "./brush";
import { all, type Design, ends } from "./part";
import { colours, onPaper } from "./theme";

/** Gold, silver and bronze, each with the ribbon that it hangs on. */
const metals = [
  { face: colours.gold, edge: "#8A4A08", ribbon: colours.ribbon },
  { face: ["#FFFFFF", "#C9DAE3", "#8AA3B3"], edge: "#46606F", ribbon: colours.frame },
  { face: ["#FFD9B0", "#E0965A", "#A85A26"], edge: "#6A3412", ribbon: colours.jade },
] as const;

/** For the first three places of a ranking: `value` is the place. */
const rankMedal: Design = {
  size: [88, 108],
  draw({ width, height, value }) {
    // The place is clamped, so 0 gives gold and 5 gives bronze; the index is one less than the
    // place.
    const { face, edge, ribbon } = metals[Math.min(Math.max(value, 1), metals.length) - 1];
    const r = width / 2;
    // `side` is 1 or -1 and mirrors the tail about the middle.
    const tail = (side: number) =>
      `M${r + 2 * side} ${r}L${r + 28 * side} ${r - 6}L${r + 42 * side} ${height - 12}` +
      `L${r + 25 * side} ${height - 16}L${r + 14 * side} ${height}Z`;
    const sweep = r - 5;
    // The ribbon comes first, so that the disc covers its upper ends. At 88 by 108 the bottom
    // inset is 22, which puts the number on the disc rather than in the middle of the whole medal.
    return {
      drawing:
        path(tail(1) + tail(-1), fill(ribbon), outline(ink, 4)) +
        circle(r, r + 4, r, ink, { opacity: 0.28 }) +
        disc(r, r, r - 2, fill(face), ink, 5) +
        disc(r, r, r - 13, fill([face[2], face[1]]), edge, 3) +
        line(`M${r - sweep * 0.86} ${r - sweep * 0.36}q7 -15 22 -20`, white, 4, { opacity: 0.9 }),
      over: all(3),
      inset: [0, 0, 0, height - width + 2],
      text: { size: 46, weight: 700, fill: white, stroke: { colour: edge, width: 9 } },
    };
  },
};

/** Pressed on what is settled: claimed, sold out. It brings its paper along, for dark grounds. */
const stamp: Design = {
  size: [184, 80],
  // The nearly solid paper lies lowest, so the thin jade over it looks much the same on light and
  // dark grounds.
  draw: ({ width, height }) => ({
    drawing:
      rect(0, 0, width, height, 16, colours.paper[0], { opacity: 0.94 }) +
      rect(0, 0, width, height, 16, colours.jade[0], { opacity: 0.3 }) +
      traced(0, 0, width, height, 16, onPaper.gain, 6) +
      traced(9, 9, width - 18, height - 18, 9, onPaper.gain, 2.5, 0.7),
    over: all(3),
    inset: [28, 0, 28, 0],
    text: { size: 40, weight: 700, fill: onPaper.gain, spacing: 4 },
    corners: ends(height, 24),
  }),
};

export const honourParts = { rankMedal, stamp } satisfies Record<string, Design>;
