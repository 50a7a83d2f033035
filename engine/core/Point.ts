/**
 * Plain mutable coordinates: a point is changed in place and returns itself for chaining, while
 * any object with `x` and `y` can serve as the source.
 */
export interface PointLike {
  x: number;
  y: number;
}

export class Point implements PointLike {
  constructor(
    public x = 0,
    public y = 0,
  ) {}

  setTo(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }

  /** Takes over the coordinates of `source`. */
  copy(source: PointLike): this {
    return this.setTo(source.x, source.y);
  }

  distance(x: number, y: number): number {
    return Math.hypot(this.x - x, this.y - y);
  }
}
