/** What the metadata says, drawn over the skeleton. However large that is shown, it is read as easily. */
import { makeFontName, calcTextSizeExact } from "../../src/module/combat/core/font";
import type { Vec2 } from "../../src/module/combat/core/rect";
import type { Surface } from "../dui/Surface";
import type { SpineEditor } from "./editor";

const COLOUR = "#00FF00";
const SHADOW = { colour: "#000000", offset: 4 };
const FONT = makeFontName("Arial", 28);
export const DOT_RADIUS = 10;
const GAP = 10;
/**
 * Handed to each measurement anew; nothing may count on its content between two labels.
 */
const size: Vec2 = { x: 0, y: 0 };

export function drawMeta({ editMeta, showMetas, topG, scale }: SpineEditor): void {
  if (!editMeta || !showMetas) return;
  const { height, points } = editMeta;
  drawPointLabel(topG, 0, 0, "root", COLOUR);
  // Up is negative: a height of 100 at scale 2 is marked at -200, while the label still says 100.
  drawPointLabel(topG, 0, -height * scale, `高:${height}`, COLOUR);
  for (const { x, y, name } of points) drawPointLabel(topG, x * scale, y * scale, name, COLOUR);
}

export function drawPointLabel(
  g: Surface,
  x: number,
  y: number,
  text: string,
  color: string,
): void {
  g.drawCircle(x, y, DOT_RADIUS, color);
  // The text begins 20 right of the dot's centre, its radius and the gap.
  const left = x + DOT_RADIUS + GAP;
  // Half the text's height up, which centres it on the dot.
  const top = y - calcTextSizeExact(size, text, FONT).y / 2;
  const { colour, offset } = SHADOW;
  // The shadow goes first, or it would cover the letters.
  g.fillText(text, left + offset, top + offset, FONT, colour);
  g.fillText(text, left, top, FONT, color);
}
