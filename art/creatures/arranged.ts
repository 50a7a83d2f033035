import type { Limb } from "./puppet";

/** From behind, the tail is nearest, and a head held ahead of the body lies behind it. */
export function arranged(limbs: Limb[], back: boolean): Limb[] {
  if (!back) return limbs;
  const jointOf = (name: string) => limbs.find((one) => one.name === name)?.joint;
  const [x, y] = jointOf("body")!;
  const [headX, headY] = jointOf("head") ?? [x, y];
  const isAhead = headX - x > (y - headY) * 0.8;
  const depth = ({ name }: Limb): number => {
    if (name === "halo") return 0;
    if (isAhead && ["ears", "head", "crown"].includes(name)) return 1;
    return name === "tail" ? 3 : 2;
  };
  return [...limbs].sort((a, b) => depth(a) - depth(b));
}
