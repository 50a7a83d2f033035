import type { PointLike } from "../../../../../engine";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import type { SLGScene } from "./SLGScene";

/** From the middle of the target, and farther for each cell of its side. */
const AWAY = { least: 95, cell: 35 };
/** Farther out and down, for each of those who are there at once: nobody hides a mate or his name. */
const PLACES = [
  [0, 0],
  [230, 70],
  [0, 270],
  [230, -200],
  [0, -270],
] as const;

/**
 * Where somebody is at work: on the side from which he comes, so that what he has come for is still seen.
 * Each of several has a `place` of his own there, from 0.
 */
export function placeBeside(
  scene: SLGScene,
  point: number,
  { x }: PointLike,
  place = 0,
): PointLike | undefined {
  const middle = scene.middleOf(point);
  const side = Math.sqrt(VQGuildSLGDataMgr.ins.getAreaByPoint(point)?.length ?? 1);
  const [out, down] = PLACES[place % PLACES.length];
  const away = AWAY.least + AWAY.cell * side + out;
  return middle && { x: middle.x + (x < middle.x ? -away : away), y: middle.y + down };
}
