import { clamp } from "../core";
import type { DisplayNode } from "./DisplayNode";

/**
 * The small control that a tap beside all of them means. Each is `tapArea` large, about its middle:
 * between two the nearer one has it, and what is drawn is never taken from whom it belongs to.
 */
export function nearestControl(
  root: DisplayNode,
  hit: DisplayNode,
  missed: readonly DisplayNode[],
  x: number,
  y: number,
): DisplayNode | undefined {
  let under: DisplayNode | null = hit;
  while (under && !under.hears) under = under.parent;
  const ground = under?.localToGlobalRect();
  let nearest: DisplayNode | undefined;
  let least = Infinity;
  for (const node of missed) {
    const area = node.localToGlobalRect();
    const { x: left, y: top, right, bottom, width, height } = area;
    if (ground && !ground.contains(left + width / 2, top + height / 2)) continue;
    // In a small one, such as an item's cell, it may take half.
    const isTight = ground && Math.max(ground.width, ground.height) < 2 * node.tapArea;
    const mostX = isTight ? ground.width / 2 : node.tapArea;
    const mostY = isTight ? ground.height / 2 : node.tapArea;
    const at = { x: clamp(x, left + 1, right - 1), y: clamp(y, top + 1, bottom - 1) };
    const [awayX, awayY] = [Math.abs(x - at.x), Math.abs(y - at.y)];
    if (awayX > Math.max(0, mostX - width) / 2 || awayY > Math.max(0, mostY - height) / 2) continue;
    const distance = Math.hypot(awayX, awayY);
    if (distance >= least) continue;
    // Something may lie over it there, or a list's edge before it.
    const there = root.hitTest(at.x, at.y);
    if (!node.contains(there) && !(there?.swallowsTaps && there.contains(node))) continue;
    [nearest, least] = [there?.swallowsTaps ? there : node, distance];
  }
  return nearest;
}
