import { chance, type PointLike } from "../../../../engine/core";
import type { Pos } from "./VQDogTypes";

export type { Pos } from "./VQDogTypes";

export enum VQDogMoveResult {
  PathEmpty = 1,
  Normal = 2,
  Arrived = 3,
}

/** Nearer than this he is there: no way has a direction any more. */
const HERE = 0.5;

/** Walks the dog from point to point. */
export class VQDogMoveProxy {
  /** In units a second. */
  _speed = 180;
  /** The point where he stands, or that he has passed last. */
  _curPos: Pos;
  /** Where the leg leads that he walks, or has walked last. */
  readonly heading = { x: 1, y: 0 };
  /** Where he likes to stand. */
  readonly _idlePosArr: readonly Pos[];
  /** Where he uses his furniture. */
  readonly _interactPosArr: readonly Pos[];

  private _pathArr: Pos[] = [];
  private ended: ((hasArrived: boolean) => void) | undefined = undefined;

  constructor(
    private readonly dog: PointLike,
    private readonly points: readonly Pos[],
  ) {
    this._idlePosArr = points.filter(({ idle }) => idle);
    this._interactPosArr = points.filter(({ furniture }) => furniture);
    this._curPos = points[0];
    dog.x = this._curPos.x;
    dog.y = this._curPos.y;
  }

  /** Tells at its end whether he has arrived: a new way, or `clear`, ends the old one. */
  moveToTarget(end: Pos): Promise<boolean> {
    this.end(false);
    this._pathArr = this.getMovePath(end);
    // Whoever was put down beside his way walks back to it first.
    if (this.distanceTo(this._curPos) > HERE) this._pathArr.unshift(this._curPos);
    return new Promise((done) => (this.ended = done));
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
      const distance = this.distanceTo(next);
      if (distance > HERE) {
        heading.x = next.x - dog.x;
        heading.y = next.y - dog.y;
      }
      const share = distance > left ? left / distance : 1;
      dog.x += (next.x - dog.x) * share;
      dog.y += (next.y - dog.y) * share;
      if (share < 1) return VQDogMoveResult.Normal;
      left -= distance;
      this._curPos = next;
    }
    this.end(true);
    return VQDogMoveResult.Arrived;
  }

  /** Nothing when none passes. */
  randomInteractPos(filter: (pos: Pos) => boolean = () => true): Pos | undefined {
    const fitting = this._interactPosArr.filter(filter);
    return fitting.length > 0 ? chance.pick(fitting) : undefined;
  }

  getInteractPos(type: number): Pos | undefined {
    return this._interactPosArr.find(({ furniture }) => furniture === type);
  }

  /** After he has been carried: his ways begin at the point that is nearest. */
  standAtNearest(): Pos {
    const farness = (pos: Pos) => this.distanceTo(pos);
    this._curPos = this.points.reduce((best, pos) => (farness(pos) < farness(best) ? pos : best));
    return this._curPos;
  }

  clear(): void {
    this._pathArr = [];
    this.end(false);
  }

  private distanceTo({ x, y }: PointLike): number {
    return Math.hypot(x - this.dog.x, y - this.dog.y);
  }

  private end(hasArrived: boolean): void {
    const { ended } = this;
    this.ended = undefined;
    ended?.(hasArrived);
  }
}
