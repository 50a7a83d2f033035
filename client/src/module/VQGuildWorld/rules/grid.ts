/** The guild map's cells. A point is the number of a cell, from 1, row after row. */
import { VQGuildWorldresTbl, VQGuildWorldSettingTbl } from "../../../tbl";
import { FakeWorldGridWH } from "../../fakeWorld/FakeWorldDefines";
import { posOfCell } from "../../fakeWorld/map/grid";

/** A cell of the map. `x` and `y` are its upper corner, in map pixels. */
export interface MapGridData {
  point: number;
  tX: number;
  tY: number;
  x: number;
  y: number;
}

/** A row of `VQGuildWorldMap`: the guild's own country, and what it is to a visitor. */
export enum GuildMap {
  Own = 1,
  Neighbour = 2,
}

/** What a kilometre is here. Nobody has measured it; the map is some forty across. */
const PIXELS_PER_KILOMETRE = 180;

export const GRID_HEIGHT = FakeWorldGridWH.h;

export function gridSize(): [columns: number, rows: number] {
  return VQGuildWorldSettingTbl.getCfg(GuildMap.Own)?.mapgrid ?? [0, 0];
}

/** None off the grid. */
export function gridDataOf(point: number, map = GuildMap.Own): MapGridData | undefined {
  const { mapgrid: [columns, rows] = [0, 0], areastartpoint: [left, top] = [0, 0] } =
    VQGuildWorldSettingTbl.getCfg(map) ?? {};
  if (!Number.isInteger(point) || point < 1 || point > columns * rows) return undefined;
  const tX = left + ((point - 1) % columns);
  const tY = top + Math.floor((point - 1) / columns);
  return { point, tX, tY, ...posOfCell(tX, tY) };
}

/** The cells of an object of `range` by `range`, its own point first. None if it does not fit. */
export function areaFrom(point: number, range: number): number[] | undefined {
  const [columns, rows] = gridSize();
  const [column, row] = [(point - 1) % columns, Math.floor((point - 1) / columns)];
  const fits = Number.isInteger(point) && point > 0 && range > 0;
  if (!fits || column + range > columns || row + range > rows) return undefined;
  return Array.from(
    { length: range * range },
    (_, i) => point + (i % range) + Math.floor(i / range) * columns,
  );
}

/** From the middle of one cell to that of the other, in map pixels; 0 where one is missing. */
export function distanceBetween(pointA: number, pointB: number): number {
  const [a, b] = [gridDataOf(pointA), gridDataOf(pointB)];
  return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
}

export const kilometresBetween = (pointA: number, pointB: number): number =>
  Math.ceil(distanceBetween(pointA, pointB) / PIXELS_PER_KILOMETRE);

/** The rows of what stands on the map for good, scenery included. */
export const fixedObjects = (): readonly VQGuildWorldresTbl[] => VQGuildWorldresTbl.getAllCfg();
