/*
 * Draws the banner behind a skill's name as one string of SVG, coloured by the three tones of a
 * hue. The order of joining is the order of painting: a dark base, two gradients over it, the
 * streaks, and last the edge strips at top and bottom, which cover whatever reaches them.
 */
import { horizontal, ink, path, rect, vertical } from "../svg";
import type { Hue } from "./shapes";

export const BAND = { width: 1080, height: 264 };

/**
 * Tied to the width of the band: 18 stripes at 60 apart fill 1080, the last one lying between 1020
 * and 1064.
 */
const WARNING_STRIPES = 18;

/** What a great skill's name is written on: streaks of speed, or for a warning the stripes of danger. */
export function band([light, main, dark]: Hue, isWarning: boolean): string {
  const { width, height } = BAND;
  const streaks = Array.from({ length: 11 }, (_, i) => {
    // The remainders scatter the streaks without chance, so the band comes out the same each time;
    // for i = 3 they give x 231, y 94 and a length of 353.
    const [x, y, length] = [((i * 397) % 900) - 60, 40 + i * 18, 220 + ((i * 131) % 260)];
    return path(`M${x} ${y}l${length}-4v8Z`, i % 3 ? main : light, { opacity: 0.45 });
  });
  const stripes = Array.from(
    { length: WARNING_STRIPES },
    (_, i) => `M${i * 60 + 14} 0h30l-14 18h-30Z`,
  );
  const edge = (y: number) =>
    rect(0, y - 4, width, 26, 0, ink) +
    rect(
      0,
      y + (isWarning ? 0 : 4),
      width,
      isWarning ? 18 : 10,
      0,
      vertical("#FFEFA8", "#F0A020"),
    ) +
    (isWarning ? path(stripes.join(""), ink, { transform: `translate(0 ${y})` }) : "");
  return (
    rect(0, 12, width, height - 24, 0, ink, { opacity: 0.9 }) +
    rect(
      0,
      12,
      width,
      height - 24,
      0,
      horizontal([0, dark, 0.55], [0.3, dark, 0.95], [0.7, dark, 0.95], [1, dark, 0.55]),
    ) +
    rect(0, 12, width, height - 24, 0, vertical([0, ink, 0.55], [0.5, ink, 0], [1, ink, 0.55])) +
    streaks.join("") +
    edge(4) +
    edge(height - 22)
  );
}
