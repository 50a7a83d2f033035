import type { DisplayNode } from "./DisplayNode";

/** Lays a node that is drawn from its 0, 0 to the right on the line from one point to another. */
export function stretchBetween(
  node: DisplayNode,
  fromX: number,
  fromY: number,
  toX: number,
  toY: number,
  thickness = 1,
): void {
  if (node.width <= 0) return;
  const [dx, dy] = [toX - fromX, toY - fromY];
  node.setXY(fromX, fromY).setScale(Math.hypot(dx, dy) / node.width, thickness);
  node.rotation = (Math.atan2(dy, dx) * 180) / Math.PI;
}
