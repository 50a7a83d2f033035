import type { Figure, FigureViews, Piece } from "../figure";
import { at, svg, type Box } from "../svg";
import { around, place, standing } from "./puppet";

/** Twice as wide as a face, it would leave it half the room. */
const LIGHT = ["halo", "glow"];
/** Limbs, and what hangs or drifts beside them. */
const AROUND = ["legFar", "legNear", "armFar", "armNear", "extra"];
/** A face that would be smaller than this for them is shown without. */
const MOST_AROUND = 1.1;

/** The head of a creature or boss in a square, without the body; who is all face shows everything. */
export function bareFace({ front }: FigureViews): string {
  const pieces = front.pieces.filter(({ name }) => !LIGHT.includes(name));
  const boxOf = (piece: Piece): Box => standing(pieces, piece);
  const bottomOf = (piece: Piece): number => boxOf(piece)[1] + piece.box[3];
  const head = pieces.find(({ name }) => name === "head");
  const onHead = pieces.filter((piece) => piece === head || piece.parent === "head");
  // Out of a jar the eyes look from under its lid.
  const isFace = head && onHead.every((piece) => bottomOf(piece) <= bottomOf(head));
  const sideOf = (some: Piece[]): number => Math.max(...around(some.map(boxOf)).slice(2));
  const bare = pieces.filter(({ name }) => !AROUND.includes(name));
  const whole = !head && sideOf(pieces) > MOST_AROUND * sideOf(bare) ? bare : pieces;
  const shown = isFace ? onHead : whole;
  const [x, y, width, height] = around(shown.map(boxOf));
  const side = Math.max(width, height) * 1.04;
  const corner = [x + width / 2 - side / 2, y + height / 2 - side / 2] as const;
  return svg(still({ pieces }, shown), [...corner, side, side]);
}

/** The face of a creature or boss in a square, with what stands around it, for a ground that cuts it off. */
export function portrait({ front: { pieces, height } }: FigureViews): string {
  const boxOf = (name: string): Box[] =>
    pieces.filter((piece) => piece.name === name).map((piece) => standing(pieces, piece));
  const [head] = boxOf("head");
  const face = head ?? boxOf("body")[0]!;
  const [, top, width, high] = around([face, ...boxOf("ears"), ...boxOf("eyes")]);
  // Long ears and whiskers may leave the frame at the sides; who is all face shows some more.
  const side = (head ? 1.1 : 1.25) * Math.max(high, width * 0.8, height * 0.6);
  const frame: Box = [face[0] + face[2] / 2 - side / 2, top - side * 0.05, side, side];
  const seen = pieces.filter((piece) => overlap(standing(pieces, piece), frame));
  return svg(still({ pieces }, seen), frame);
}

/** A figure at rest, or some of its pieces, as one drawing. */
export const still = ({ pieces }: Pick<Figure, "pieces">, seen = pieces): string =>
  seen.map((piece) => at(...place(pieces, piece), piece.drawing)).join("");

const overlap = ([x, y, width, height]: Box, [left, top, wide, high]: Box): boolean =>
  x < left + wide && left < x + width && y < top + high && top < y + height;
