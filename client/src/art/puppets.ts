import type { Figure, FigureViews } from "../../../art/figure";
import type {
  Puppet,
  PuppetAnimation,
  PuppetMotion,
  PuppetPiece,
} from "../../../engine/res/puppet";
import { placed } from "./drawings";

export type Motions = Record<string, PuppetMotion>;

const LAUNCH_SHARE = 0.4;
const HIT_SHARE = 0.6;

/** Animations that are called otherwise than their motion. */
const ALIASES = { tuiche: "push_cart" };

export const numbered = <T>(from: number, to: number, make: (number: number) => T): T[] =>
  Array.from({ length: to - from + 1 }, (_, i) => make(from + i));

/** A motion with the two moments that a fight waits for. */
export const labelled = (motion: PuppetMotion): PuppetMotion => ({
  ...motion,
  labels: { launch: motion.seconds * LAUNCH_SHARE, hit: motion.seconds * HIT_SHARE },
});

/** Every motion from the front as "_a" and, if there is a back, from behind as "_b". */
export function sidedAnimations(motions: Motions, front: string, back?: string): PuppetAnimation[] {
  const aliases = Object.entries(ALIASES).filter(([, motion]) => motion in motions);
  const all = [
    ...Object.entries(motions),
    ...aliases.map(([name, motion]) => [name, motions[motion]] as const),
  ];
  return [
    ...all.flatMap(([name, motion]) => [
      { name: `${name}_a`, view: front, motion },
      ...(back ? [{ name: `${name}_b`, view: back, motion }] : []),
    ]),
    { name: "run_a2", view: front, motion: motions.run },
  ];
}

function piecesOf(key: string, { pieces, height, points }: Figure): PuppetPiece[] {
  const joint = (name: string, y: number): PuppetPiece => ({
    name,
    parent: "body",
    x: 0,
    y,
    z: -1,
  });
  return [
    ...pieces.map(({ drawing, box, ...piece }) => ({
      ...piece,
      picture: drawing ? placed(`${key} ${piece.name}`, box, () => drawing) : undefined,
    })),
    joint("chibang_a", -height * 0.23),
    joint("chibang_b", -height * 0.23),
    // Beams meet a person at the lantern that he carries, and everybody else at the chest.
    points.lantern && pieces.some(({ name, drawing }) => name === "extra" && drawing)
      ? { name: "light", parent: "extra", x: 0, y: 50, z: -1 }
      : joint("light", -height * 0.23),
  ];
}

/** A figure of the art for the skeleton player. One without a back has no "_b" animations. */
export function figurePuppet(
  key: string,
  { front, back }: Pick<FigureViews, "front"> & Partial<FigureViews>,
  motions: Motions,
): Puppet {
  const hit = (figure: Figure) => figure.points.hit ?? [0, -figure.height / 2];
  const trunk = front.pieces.filter(({ name }) => name === "body" || name === "head");
  return {
    height: front.height,
    width: Math.max(...trunk.map(({ box }) => box[2])),
    points: { ...front.points, hit_a: hit(front), hit_b: hit(back ?? front) },
    views: {
      front: piecesOf(`${key} front`, front),
      ...(back && { back: piecesOf(`${key} back`, back) }),
    },
    animations: sidedAnimations(motions, "front", back && "back"),
  };
}
