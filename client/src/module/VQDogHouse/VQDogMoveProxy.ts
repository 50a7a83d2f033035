import type { PointLike } from "../../../../engine";

export enum VQDogMoveResult {
  PathEmpty = 1,
  Normal = 2,
  Arrived = 3,
}

/** A way-point, with the indexes of those that can be walked to from it. */
export interface Pos extends PointLike {
  readonly moveArr: readonly number[];
}

/** Walks the dog from point to point. */
export class VQDogMoveProxy {
  /** In units a second. */
  _speed = 180;
  /** The point where he stands, or that he has passed last. */
  _curPos: Pos;
  /** The leg that he walks, or has walked last. */
  readonly heading = { x: 1, y: 0 };

  private _pathArr: Pos[] = [];

  constructor(
    private readonly dog: PointLike,
    private readonly points: readonly Pos[],
  ) {
    this._curPos = points[0];
    dog.x = this._curPos.x;
    dog.y = this._curPos.y;
  }

  moveToTarget(end: Pos): void {
    this._pathArr = this.getMovePath(end);
  }

  /** By the fewest points, without the one that he is at; empty when no way leads there. */
  getMovePath(end: Pos): Pos[] {
    const paths = new Map<Pos, Pos[]>([[this._curPos, []]]);
    for (const [from, path] of paths) {
      for (const next of from.moveArr.map((index) => this.points[index]))
        if (!paths.has(next)) paths.set(next, [...path, next]);
    }
    return paths.get(end) ?? [];
  }

  updateMove(seconds: number): VQDogMoveResult {
    const { dog, heading, _pathArr: path } = this;
    if (path.length === 0) return VQDogMoveResult.PathEmpty;
    for (let left = this._speed * seconds; path.length > 0; path.shift()) {
      const [next] = path;
      heading.x = next.x - this._curPos.x;
      heading.y = next.y - this._curPos.y;
      const distance = Math.hypot(next.x - dog.x, next.y - dog.y);
      const share = distance > left ? left / distance : 1;
      dog.x += (next.x - dog.x) * share;
      dog.y += (next.y - dog.y) * share;
      if (share < 1) return VQDogMoveResult.Normal;
      left -= distance;
      this._curPos = next;
    }
    return VQDogMoveResult.Arrived;
  }

  clear(): void {
    this._pathArr = [];
  }
}
