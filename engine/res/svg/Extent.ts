/*
 * Grows a box point by point, each mapped by the current matrix and widened by the margin. The
 * edges begin inside out, so the first point sets all four, and an extent without points is known
 * by left lying beyond right.
 */
import type { Box } from "../drawing";
import { IDENTITY, type Matrix } from "./matrix";

/** The box around points that are told one by one. */
export class Extent {
  left = Infinity;
  top = Infinity;
  right = -Infinity;
  bottom = -Infinity;
  /** Maps the points that follow. */
  matrix: Matrix = IDENTITY;
  /** How far the box stays clear of them. */
  margin = 0;

  get isEmpty(): boolean {
    return this.left > this.right;
  }

  get box(): Box {
    const { left, top, right, bottom } = this;
    return this.isEmpty ? [0, 0, 0, 0] : [left, top, right - left, bottom - top];
  }

  add(x: number, y: number): void {
    const { matrix, margin } = this;
    const atX = matrix[0] * x + matrix[2] * y + matrix[4];
    const atY = matrix[1] * x + matrix[3] * y + matrix[5];
    if (atX - margin < this.left) this.left = atX - margin;
    if (atX + margin > this.right) this.right = atX + margin;
    if (atY - margin < this.top) this.top = atY - margin;
    if (atY + margin > this.bottom) this.bottom = atY + margin;
  }

  /**
   * All four corners are needed, since a rotation or skew can make any of them the outermost.
   */
  addBox([x, y, width, height]: Box): void {
    this.add(x, y);
    this.add(x + width, y);
    this.add(x, y + height);
    this.add(x + width, y + height);
  }

  /**
   * Takes the edges as they are, without matrix or margin. An empty extent changes nothing.
   */
  include({ left, top, right, bottom }: Extent): void {
    this.left = Math.min(this.left, left);
    this.top = Math.min(this.top, top);
    this.right = Math.max(this.right, right);
    this.bottom = Math.max(this.bottom, bottom);
  }
}
