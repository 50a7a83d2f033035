import type { Box } from "../drawing";
import { numbersIn } from "./matrix";
import { lengthOf, type SvgElement } from "./parseSvg";
import type { Pen } from "./pen";

/** A gradient laid over the box of a shape. A radial one is round, and as wide as the box. */
export function gradientOver(pen: Pen, gradient: SvgElement, box: Box): CanvasGradient {
  const made = gradient.name === "radialGradient" ? round(pen, box) : straight(pen, gradient, box);
  let offset = 0;
  for (const stop of gradient.children) {
    offset = Math.min(1, Math.max(offset, lengthOf(stop, "offset")));
    made.addColorStop(offset, colourOf(pen, stop));
  }
  return made;
}

function round(pen: Pen, [x, y, width, height]: Box): CanvasGradient {
  const [middleX, middleY] = [x + width / 2, y + height / 2];
  return pen.createRadialGradient(middleX, middleY, 0, middleX, middleY, width / 2);
}

function straight(pen: Pen, gradient: SvgElement, [x, y, width, height]: Box): CanvasGradient {
  const [x1, y1] = [lengthOf(gradient, "x1"), lengthOf(gradient, "y1")];
  const [alongX, alongY] = [lengthOf(gradient, "x2", 1) - x1, lengthOf(gradient, "y2") - y1];
  // Its bands are stretched with the box, and then no longer lie square to a slanting way.
  const [wayX, wayY] = [alongX / width, alongY / height];
  const length = (alongX ** 2 + alongY ** 2) / (wayX ** 2 + wayY ** 2);
  const [fromX, fromY] = [x + x1 * width, y + y1 * height];
  return pen.createLinearGradient(fromX, fromY, fromX + wayX * length, fromY + wayY * length);
}

function colourOf(pen: Pen, stop: SvgElement): string {
  const colour = stop.attributes["stop-color"] ?? "#000";
  const opacity = lengthOf(stop, "stop-opacity", 1);
  if (opacity >= 1) return colour;
  const [red, green, blue, alpha = 1] = channelsOf(pen, colour);
  return `rgba(${red},${green},${blue},${alpha * opacity})`;
}

/** A pen gives any colour back as "#rrggbb" or "rgba(…)". */
function channelsOf(pen: Pen, colour: string): number[] {
  pen.shadowColor = colour;
  const spelled = pen.shadowColor;
  pen.shadowColor = "transparent";
  if (!spelled.startsWith("#")) return numbersIn(spelled);
  return [1, 3, 5].map((at) => parseInt(spelled.slice(at, at + 2), 16));
}
