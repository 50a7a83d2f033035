import { at, ink, inside, outline, path, type Paint } from "../svg";
import type { Look } from "./look";

/** A large shape with its light from the upper left; the pattern shows only within it. */
export function coat(look: Look, d: string, fill: Paint, pattern = ""): string {
  const { bulk } = look;
  const shade = path(d, "none", { ...outline(ink, 18 * bulk), opacity: 0.16 });
  const light = path(d, "none", { ...outline("#fff", 7 * bulk), opacity: 0.32 });
  return (
    path(d, fill) +
    inside(path(d), pattern + at(-9 * bulk, -8 * bulk, shade) + at(8 * bulk, 9 * bulk, light)) +
    path(d, "none", look.edge)
  );
}

/** A line without an outline: stripes, seams, wrinkles. */
export const line = (d: string, colour: string, width = 4, opacity?: number): string =>
  path(d, "none", { ...outline(colour, width), opacity });

/** A long thin limb: a line with an outline. */
export function tube(look: Look, d: string, width: number, colour: Paint, dashes?: string): string {
  const { edge } = look;
  return (
    path(d, "none", { ...edge, "stroke-width": width + 2 * Number(edge["stroke-width"]) }) +
    path(d, "none", { ...edge, stroke: colour, "stroke-width": width }) +
    (dashes
      ? path(d, "none", {
          stroke: look.tone.deep,
          "stroke-width": width,
          "stroke-dasharray": dashes,
        })
      : "")
  );
}

/** What only the front shows: faces, bellies, buttons. */
export const front = (look: Look, drawing: string): string => (look.back ? "" : drawing);

/** A leg on the ground, open to the body above, its toes to the right; `half` is half its width. */
export function leg(
  look: Look,
  x: number,
  top: number,
  half: number,
  fill = look.tone.legs,
): string {
  const [left, right, toe] = [x - half, x + half, x + half + 7];
  const d = `M${left} ${top}V-14Q${left - 4}-10 ${left - 5}-4Q${left - 5} 2 ${left} 2H${right}Q${toe} 2 ${toe}-4Q${toe}-12 ${right}-13V${top}`;
  return path(d, fill) + path(d, "none", look.edge);
}

/** A closed outline of bumps, as of wool, leaves or clouds. */
export function bumps(
  x: number,
  y: number,
  rx: number,
  ry: number,
  count: number,
  bulge = 1.3,
): string {
  const spot = (step: number, reach: number): string => {
    const turn = (step * Math.PI * 2) / count;
    return `${Math.round(x + rx * reach * Math.cos(turn))} ${Math.round(y + ry * reach * Math.sin(turn))}`;
  };
  const arcs = Array.from(
    { length: count },
    (_, i) => `Q${spot(i + 0.5, bulge)} ${spot(i + 1, 1)}`,
  );
  return `M${spot(0, 1)}${arcs.join("")}Z`;
}
