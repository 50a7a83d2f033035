/*
 * Finds the space that SVG markup fills, which puppet keeps as the box of each piece. The markup
 * is wrapped in one group to give it a single root, and a recursive walk then widens one shared
 * Extent.
 */
import { Extent } from "../../engine/res/svg/Extent";
import { IDENTITY, type Matrix, transformed } from "../../engine/res/svg/matrix";
import { lengthOf, parseSvg, type SvgElement } from "../../engine/res/svg/parseSvg";
import { traceShape } from "../../engine/res/svg/trace";
import type { Box } from "../svg";

/** The box that a drawing fills, outlines included. */
export function measure(drawing: string): Box {
  const extent = new Extent();
  trace(parseSvg(`<g>${drawing}</g>`).root, IDENTITY, extent);
  if (extent.isEmpty) return [0, 0, 1, 1];
  // Rounds outwards with one unit to spare: edges at 3.2 and 9.5 become 2 and 11, a width of 9.
  const [x, y] = [Math.floor(extent.left) - 1, Math.floor(extent.top) - 1];
  return [x, y, Math.ceil(extent.right) + 1 - x, Math.ceil(extent.bottom) + 1 - y];
}

function trace(element: SvgElement, outer: Matrix, extent: Extent): void {
  // What a clip shows lies within an outlined shape that is drawn as well.
  if (element.attributes["clip-path"]) return;
  const matrix = transformed(outer, element.attributes.transform);
  // The root of the area factor, an average where the axes are scaled differently.
  const scale = Math.sqrt(Math.abs(matrix[0] * matrix[3] - matrix[1] * matrix[2]));
  extent.matrix = matrix;
  // Half of a stroke lies outside its shape: a width of 6 at scale 0.5 adds 1.5.
  extent.margin = (lengthOf(element, "stroke-width") / 2) * scale;
  traceShape(element, extent);
  for (const child of element.children) trace(child, matrix, extent);
}
