/*
 * Guards the legibility of text on paper: four text colours are measured against every gradient
 * stop of five grounds, using the WCAG contrast ratio built from relative luminance.
 */
import { expect, test } from "vitest";
import { colours, onPaper } from "./theme";

/** Whoever is forty-five reads this much in dim light, also at the sizes of notes. */
const LEAST_CONTRAST = 4.4;

function luminance(colour: string): number {
  const [red, green, blue] = [1, 3, 5].map((at) => {
    // Needs the form #RRGGBB: the pairs start at 1, 3 and 5, behind the #.
    const share = Number.parseInt(colour.slice(at, at + 2), 16) / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrast(text: string, ground: string): number {
  // Sorting makes the order of arguments irrelevant and keeps the ratio between 1 and 21.
  const [dark, light] = [luminance(text), luminance(ground)].toSorted((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

test("what stands on paper, rows and insets can be read", () => {
  const { paper, row, rowSelected, rowDone, inset } = colours;
  const { main, second, gain, warning } = onPaper;
  for (const text of [main, second, gain, warning])
    for (const ground of [paper, row, rowSelected, rowDone, inset].flat())
      expect(contrast(text, ground), `${text} on ${ground}`).toBeGreaterThan(LEAST_CONTRAST);
});
