/*
 * Works out the corners of a rectangle and tells whether a point lies in a shape. The number of
 * lengths in `radius` chooses the shape: one is a circle, two a rectangle, whose polygon must
 * already stand in `area`.
 */
import type { PointLike } from "../../../../../engine";
import { Utils } from "../../../utils/Utils";
import { FakeWorldGridWH } from "../FakeWorldDefines";
import { cellOfPos } from "../map/grid";
import { VQMapMgr } from "../map/VQMapMgr";
import type { WorldObject } from "./WorldObject";
import type { ShapeData } from "./WorldObjectData";

/** The corners, as cells of the world, of a rectangle about an object's place in its map. */
export function cornerCells(object: WorldObject, [width, height]: readonly number[]): PointLike[] {
  const { h } = FakeWorldGridWH;
  const { initX, initY } = object.data;
  const room = VQMapMgr.ins.getRoomBaseDataByMapIndex(object.mapIndex);
  // Without a known room or a starting place, the object's present position serves instead.
  const middle =
    room && initX !== undefined && initY !== undefined
      ? { x: room.startTX + initX / h, y: room.startTY + initY / h }
      : cellOfPos(object.x, object.y);
  // With an `h` of 100, a size of 200 by 100 about cell 5, 5 runs from 4, 4.5 to 6, 5.5.
  const [left, top] = [middle.x - width / h / 2, middle.y - height / h / 2];
  const [right, bottom] = [left + width / h, top + height / h];
  return [
    { x: left, y: top },
    { x: right, y: top },
    { x: right, y: bottom },
    { x: left, y: bottom },
  ];
}

export function isInShape(
  { x, y }: PointLike,
  middle: PointLike,
  { radius = [], area = [] }: ShapeData,
): boolean {
  // Compares squares, which saves the root; a point right on the edge is inside.
  if (radius.length === 1)
    return Utils.getDistanceBetweenPointNoSqrt(x, y, middle.x, middle.y) <= radius[0] ** 2;
  // No lengths, or more than two, contain no point.
  return radius.length === 2 && Utils.checkPointInPolygon(x, y, area);
}
