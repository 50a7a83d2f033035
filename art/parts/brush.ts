import {
  at,
  type Attributes,
  circle,
  horizontal,
  ink,
  outline,
  type Paint,
  path,
  rect,
  vertical,
} from "../svg";
import { commands } from "../things/signs/commands";
import { lock } from "../things/signs/marks";
import { colours, edges } from "./theme";

export const white = "#FFFFFF";
export const cream = "#FFF9E8";

export const line = (d: string, colour: Paint, width = 4, more: Attributes = {}): string =>
  path(d, "none", { ...outline(colour, width), ...more });

/** A filled rectangle with an outline. */
export const framed = (
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill: Paint,
  edge: Paint = ink,
  thick = 4,
): string => rect(x, y, width, height, radius, fill, outline(edge, thick));

/** The line of a rectangle. */
export const traced = (
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  colour: Paint,
  thick: number,
  opacity?: number,
): string =>
  rect(x, y, width, height, radius, "none", { stroke: colour, "stroke-width": thick, opacity });

export const disc = (x: number, y: number, r: number, fill: Paint, edge: Paint = ink, thick = 4) =>
  circle(x, y, r, fill, outline(edge, thick));

/** A rectangle with a quarter circle bitten out of each corner: paper, plaques and ribbons have them. */
export function bitten(x: number, y: number, width: number, height: number, bite: number): string {
  const arc = (dx: number, dy: number) => `a${bite} ${bite} 0 0 0 ${dx} ${dy}`;
  const [across, down] = [width - 2 * bite, height - 2 * bite];
  return (
    `M${x + bite} ${y}h${across}${arc(bite, bite)}v${down}${arc(-bite, bite)}` +
    `h${-across}${arc(-bite, -bite)}v${-down}${arc(bite, -bite)}Z`
  );
}

type Colours = readonly string[];

export const fill = (palette: Colours): Paint => vertical(...palette);

/**
 * Colours that change only between the corners, where a picture stretches: so a small picture that is
 * stretched looks like a large one.
 */
export const spread = (palette: Colours, height: number, top: number, bottom = top): Paint => {
  const step = (height - top - bottom) / (palette.length - 1);
  // In hundredths, as they are written: so many heights share a gradient, and each is kept.
  const percent = (y: number) => Math.round((100 * y) / height) / 100;
  return vertical(
    ...palette.map((colour, i): [number, string] => [percent(top + i * step), colour]),
  );
};

/** A colour that fades towards both ends, for `end` units of the width; there it turns into the last. */
export const fading = (
  colour: string,
  width: number,
  end: number,
  alpha = 1,
  last = colour,
): Paint =>
  horizontal(
    [0, last, 0],
    [end / width, colour, alpha],
    [1 - end / width, colour, alpha],
    [1, last, 0],
  );

/** The painted shine on all that can be tapped: a dash and a dot. */
export const shine = (x: number, y: number, length = 26, thick = 6.5, opacity = 0.95): string =>
  line(`M${x} ${y}h${length}m${thick * 2} 0h.1`, white, thick, { opacity });

/** A ground that is sunk into paper. */
export const sunk = (x: number, y: number, width: number, height: number): string =>
  rect(x, y, width, height, 22, "#DCC59A") +
  rect(x, y + 4, width, height - 4, 22, spread(colours.inset, height - 4, 26)) +
  traced(x, y, width, height, 22, edges.inset, 3);

/** A rivet of gold, or of a duller metal. */
export const rivet = (x: number, y: number, r: number, metal: Colours = colours.gold): string =>
  circle(x, y + 3, r + 3, ink, { opacity: 0.5 }) +
  disc(x, y, r, fill(metal), metal === colours.gold ? "#8A4A08" : "#4D6670", 3) +
  circle(x - r * 0.28, y - r * 0.3, r * 0.28, white, { opacity: 0.85 });

/** The signs that come with the parts: arrows, ticks and the like. All others load later. */
export const partSigns = { ...commands, lock };

export type PartSign = keyof typeof partSigns;

/** A sign of the game, so many units wide. */
export const sign = (key: PartSign, x: number, y: number, size: number, colour = cream): string =>
  at(x, y, partSigns[key]().replaceAll("currentColor", colour), {
    scale: Number((size / 96).toFixed(3)),
  });
