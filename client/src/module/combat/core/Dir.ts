import { assert } from "./utils";

/** A direction of the board. There are only these four, so they compare by identity. */
export class Dir {
  static readonly East = new Dir(1, 0);
  static readonly West = new Dir(-1, 0);
  static readonly South = new Dir(0, 1);
  static readonly North = new Dir(0, -1);

  private constructor(
    readonly x: number,
    readonly y: number,
  ) {}

  static get(x: number, y: number): Dir {
    assert((x === 0) !== (y === 0) && Math.abs(x + y) === 1, `(${x}, ${y}) is no direction`);
    if (x !== 0) return x > 0 ? Dir.East : Dir.West;
    return y > 0 ? Dir.South : Dir.North;
  }
}

/** The facing for a look at a point. On a diagonal a unit turns as little as it can. */
export function calcDir(dir: Dir, srcX: number, srcY: number, dstX: number, dstY: number): Dir {
  const dx = dstX - srcX;
  const dy = dstY - srcY;
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? Dir.East : Dir.West;
  if (Math.abs(dy) > Math.abs(dx)) return dy > 0 ? Dir.South : Dir.North;
  if (dir.x === Math.sign(dx) || dir.y === Math.sign(dy)) return dir;
  return Dir.get(Math.sign(dx) + dir.x, Math.sign(dy) + dir.y);
}

/** "a" is a figure's front, "b" its back. */
export function getAnimExtByDir(dir: Dir): "a" | "b" {
  return dir === Dir.East || dir === Dir.South ? "a" : "b";
}

/** Both sides are drawn looking to the right. */
export function isDirNeedFlipX(dir: Dir): boolean {
  return dir === Dir.South || dir === Dir.West;
}

export function makeAnimName(action: string, ext: string): string {
  return `${action}_${ext}`;
}

export function makeAnimNameByDir(action: string, dir: Dir): string {
  return makeAnimName(action, getAnimExtByDir(dir));
}
