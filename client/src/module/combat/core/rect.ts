/** The points and rectangles of playback and editors. A rectangle can be taken from an arena. */

export interface Vec2 {
  x: number;
  y: number;
}

export class Rect {
  x = 0;
  y = 0;
  w = 0;
  h = 0;

  get maxx(): number {
    return this.x + this.w;
  }

  get maxy(): number {
    return this.y + this.h;
  }

  get centerX(): number {
    return this.x + this.w / 2;
  }

  get centerY(): number {
    return this.y + this.h / 2;
  }

  init(x: number, y: number, w: number, h: number): this {
    this.x = x;
    this.y = y;
    this.w = w;
    this.h = h;
    return this;
  }
}

export function rectLeft(rc: Rect, width: number): Rect {
  return new Rect().init(rc.x, rc.y, width, rc.h);
}

export function rectRight(rc: Rect, width: number): Rect {
  return new Rect().init(rc.maxx - width, rc.y, width, rc.h);
}

/** The left and top edges are inside, so neighbours never share a point. */
export function rectContains(rc: Rect, x: number, y: number): boolean {
  return x >= rc.x && x < rc.maxx && y >= rc.y && y < rc.maxy;
}
