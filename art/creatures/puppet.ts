import type { Figure, Piece } from "../figure";
import { at, type Box } from "../svg";
import { measure } from "./measure";

/** A piece as it is easiest to draw: where it stands on the figure, with the joint that it turns around. */
export interface Limb {
  name: string;
  joint: [x: number, y: number];
  drawing: string;
}

export const limb = (name: string, joint: Limb["joint"], drawing: string): Limb => ({
  name,
  joint,
  drawing,
});

/** What carries a limb. Without a head the body carries it; whatever is not here stands on the ground. */
const carriers: Record<string, "head" | "body"> = {
  head: "body",
  eyes: "head",
  ears: "head",
  hair: "head",
  crown: "head",
  halo: "head",
  tail: "body",
  wings: "body",
  armFar: "body",
  armNear: "body",
  weapon: "body",
  extra: "body",
  glow: "body",
  load: "body",
};

/**
 * Cuts a sketch, its lowest limb first, into pieces around their joints. The proportions tell how much
 * larger than drawn some limbs are, with all that they carry.
 */
export function puppet(sketch: Limb[], size = 1, proportions: Record<string, number> = {}): Figure {
  const limbs = sketch.filter(({ drawing }) => drawing);
  const find = (name?: string): Limb | undefined => limbs.find((one) => one.name === name);
  const carrierOf = ({ name }: Limb): Limb | undefined => {
    const carrier = carriers[name];
    return find(carrier) ?? (carrier && find("body"));
  };
  const scaleOf = (one?: Limb): number =>
    one ? scaleOf(carrierOf(one)) * (proportions[one.name] ?? 1) : size;

  const pieces = limbs.map((one, z): Piece => {
    const carrier = carrierOf(one);
    const [scale, reach] = [scaleOf(one), scaleOf(carrier)];
    const [[x, y], [fromX, fromY]] = [one.joint, carrier?.joint ?? [0, 0]];
    const drawing = at(-x * scale, -y * scale, one.drawing, { scale });
    return {
      name: one.name,
      drawing,
      box: measure(drawing),
      parent: carrier?.name,
      x: (x - fromX) * reach,
      y: (y - fromY) * reach,
      z,
    };
  });

  const boxOf = (...names: string[]): Box =>
    around(pieces.filter(({ name }) => names.includes(name)).map((one) => standing(pieces, one)));
  const [x, y, width, height] = boxOf("body", "head");
  return {
    height: -boxOf("body", "head", "ears", "eyes", "crown", "tail", "load")[1],
    points: { hit: [x + width / 2, y + height / 2] },
    pieces,
  };
}

/** The box around some boxes. */
export function around(boxes: Box[]): Box {
  const [left, top] = [0, 1].map((side) => Math.min(...boxes.map((box) => box[side]!)));
  const right = Math.max(...boxes.map(([x, , width]) => x + width));
  const bottom = Math.max(...boxes.map(([, y, , height]) => y + height));
  return [left!, top!, right - left!, bottom - top!];
}

/** Where the joint of a piece stands, from the ground. */
export function place(pieces: Piece[], { parent, x, y }: Piece): [x: number, y: number] {
  const carrier = pieces.find(({ name }) => name === parent);
  const [fromX, fromY] = carrier ? place(pieces, carrier) : [0, 0];
  return [fromX + x, fromY + y];
}

/** The box of a piece, from the ground. */
export function standing(pieces: Piece[], piece: Piece): Box {
  const [x, y] = place(pieces, piece);
  const [left, top, width, height] = piece.box;
  return [x + left, y + top, width, height];
}
