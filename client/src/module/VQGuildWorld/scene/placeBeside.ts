import type { PointLike } from "../../../../../engine";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import type { SLGScene } from "./SLGScene";

/** From the middle of the target, and farther for each cell of its side. */
const AWAY = { least: 95, cell: 35 };

/** Where somebody is at work: on the side from which he comes, so that what he has come for is still seen. */
export function placeBeside(
  scene: SLGScene,
  point: number,
  { x }: PointLike,
): PointLike | undefined {
  const middle = scene.middleOf(point);
  const side = Math.sqrt(VQGuildSLGDataMgr.ins.getAreaByPoint(point)?.length ?? 1);
  const away = AWAY.least + AWAY.cell * side;
  return middle && { x: middle.x + (x < middle.x ? -away : away), y: middle.y };
}
