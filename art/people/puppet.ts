import type { Piece } from "../figure";
import { at, ink, outline, path, type Box } from "../svg";

export type View = "front" | "back";

/** The outline of a figure, and the finer one inside it. */
export const line = outline(ink, 6);
export const fine = outline(ink, 4);

export const stroke = (d: string, colour: string, width: number): string =>
  path(d, "none", outline(colour, width));

/** A stroke with an outline of its own: sleeves, staffs, tails. */
export const tube = (d: string, colour: string, width: number): string =>
  stroke(d, ink, width + 12) + stroke(d, colour, width);

/** The same on both sides of the middle. */
export const both = (drawing: string): string => drawing + at(0, 0, drawing, { scale: [-1, 1] });

/** Where a piece turns and how far it reaches, in the coordinates of the whole figure. */
export interface Joint {
  at: [x: number, y: number];
  box: Box;
  /** The piece that carries it; the ground if there is none. */
  on?: string;
}

export interface Limb extends Joint {
  name: string;
  drawing: string;
  scale?: number;
}

/** Cuts a figure, its lowest limb first, into pieces around their joints. Empty ones are left out. */
export const puppet = (limbs: Limb[]): Piece[] =>
  limbs
    .filter((limb) => limb.drawing)
    .map(({ name, drawing, at: [x, y], box, on, scale = 1 }, z) => {
      const carrier = limbs.find((limb) => limb.name === on);
      const [onX, onY] = carrier?.at ?? [0, 0];
      const reach = carrier?.scale ?? 1;
      const [left, top, width, height] = box;
      return {
        name,
        drawing: at(-x * scale, -y * scale, drawing, scale === 1 ? {} : { scale }),
        box: [(left - x) * scale, (top - y) * scale, width * scale, height * scale],
        parent: on,
        x: (x - onX) * reach,
        y: (y - onY) * reach,
        z,
      };
    });
