import { chance, type PointLike } from "../../../../../../engine";
import type { squareEvent } from "../../../../../message/vq/playModeData";
import { VqExplorTriggeredBossTbl } from "../../../../tbl";
import { cellOfPos, posOfCell } from "../../map/grid";
import { VQMapMgr } from "../../map/VQMapMgr";
import { objects } from "../../scope";
import { isBossEvent, VQSquareDataMgr } from "../VQSquareDataMgr";

/** Bounds are included. `points` are the cells on which an event may come to stand. */
interface Area {
  startTX: number;
  endTX: number;
  startTY: number;
  endTY: number;
  points: PointLike[];
}

/** A newcomer takes the loneliest of so many cells, so that figures do not hide each other. */
const CELLS_TRIED = 24;
/** In cells: so far towards the hero before him a boss has room, and one less on his other sides. */
const BOSS_ROOM = 2;
const SIDES = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/** The regions of a square, and where in them things stand. Cells count from the room's first. */
export class SquareGround {
  protected _vaildGridData: Record<number, Area | undefined> = {};
  protected _heroBornArea: Record<number, PointLike[] | undefined> = {};
  /** By the boss's row. */
  protected _bossBornArea = new Map<number, PointLike[]>();
  protected _curAreaIndex = 0;
  protected _roomSTX = 0;
  protected _roomSTY = 0;

  /** Whether the event has a place, and that in the current area, where a monster can be seen. */
  letMeSeeSee(event: squareEvent): boolean {
    const { x, y } = event;
    const area = this._vaildGridData[VQSquareDataMgr.ins.getCurAreaIndex()];
    if (!area || x === null || y === null) return false;
    const pos = this.fromRoom(x, y);
    const cell = this.cellAt(pos);
    if (!isBossEvent(event) && !this.isFreeToSee(cell)) return false;
    const { startTX, endTX, startTY, endTY } = area;
    return cell.x >= startTX && cell.x <= endTX && cell.y >= startTY && cell.y <= endTY;
  }

  getOneBossBornAreaPoint(id: number): [x: number, y: number] {
    const cells = this._bossBornArea.get(id);
    if (!cells?.length) return this.getObjCreatePos();
    const { x, y } = this.middleOf(chance.pick(cells));
    return [x, y];
  }

  getObjCreatePos(): [x: number, y: number] {
    const { points = [] } = this._vaildGridData[this._curAreaIndex] ?? {};
    const free = points.filter((cell) => this.isFreeToSee(cell));
    const figures = [...objects().hasSkinObjs];
    const room = ({ x, y }: PointLike) =>
      Math.min(...figures.map((one) => Math.hypot(one.x - x, one.y - y)));
    const [{ x, y } = objects().heroPos] = Array.from(
      { length: Math.min(CELLS_TRIED, free.length) },
      () => this.middleOf(chance.pick(free)),
    ).sort((a, b) => room(b) - room(a));
    return [x, y];
  }

  protected initAreaData(roomId: number): void {
    const room = VQMapMgr.ins.getRoomDataByRoomId(roomId);
    [this._roomSTX, this._roomSTY] = [room?.startTX ?? 0, room?.startTY ?? 0];
    this._vaildGridData = {};
    this._heroBornArea = {};
    this._bossBornArea.clear();
    for (const { data } of objects().worldObjects) {
      const { type, index = 0, areaPoints = [] } = data.area ?? {};
      const points = areaPoints.map(({ x, y }) => ({ x: x - this._roomSTX, y: y - this._roomSTY }));
      if (type === "heroBorn") this._heroBornArea[index] = points;
      else if (type === "bossBorn") {
        for (const { id, AFKRoom, regionId } of VqExplorTriggeredBossTbl.rows)
          if (AFKRoom === roomId && regionId === index) this._bossBornArea.set(id, points);
      } else if (type === "area") {
        const [first, last] = [points[0], points[points.length - 1]];
        const bounds = { startTX: first.x, endTX: last.x, startTY: first.y, endTY: last.y };
        this._vaildGridData[index] = { ...bounds, points };
      }
    }
    this.keepEntrancesFree();
  }

  protected heroBornPos(): PointLike {
    const [cell] = this._heroBornArea[this._curAreaIndex] ?? [];
    return cell ? this.middleOf(cell) : objects().getHeroInitPos();
  }

  protected takeCell(pos: PointLike): void {
    const area = this._vaildGridData[this._curAreaIndex];
    const cell = this.cellAt(pos);
    if (area) area.points = area.points.filter(({ x, y }) => x !== cell.x || y !== cell.y);
  }

  protected freeCell(pos: PointLike): void {
    this._vaildGridData[this._curAreaIndex]?.points.push(this.cellAt(pos));
  }

  /** The world's point of an event's offsets. */
  protected fromRoom(x: number, y: number): PointLike {
    const start = posOfCell(this._roomSTX, this._roomSTY);
    return { x: start.x + x, y: start.y + y };
  }

  protected cellAt({ x, y }: PointLike): PointLike {
    const cell = cellOfPos(x, y);
    return { x: Math.floor(cell.x) - this._roomSTX, y: Math.floor(cell.y) - this._roomSTY };
  }

  /** The shortest way over the road, as x0, y0, x1, y1 … Without one, the straight line. */
  protected wayBetween(from: PointLike, to: PointLike): number[] {
    const key = ({ x, y }: PointLike) => `${x} ${y}`;
    const open = [this.cellAt(to)];
    const onward = new Map<string, PointLike | undefined>([[key(open[0]), undefined]]);
    for (const cell of open) {
      const isRoad = VQMapMgr.ins.getGridDataByTPos(cell.x + this._roomSTX, cell.y + this._roomSTY);
      for (const [dx, dy] of isRoad?.gridType ? SIDES : []) {
        const next = { x: cell.x + dx, y: cell.y + dy };
        if (onward.has(key(next))) continue;
        onward.set(key(next), cell);
        open.push(next);
      }
    }
    const way: PointLike[] = [];
    for (let at = onward.get(key(this.cellAt(from))); at; at = onward.get(key(at)))
      way.push(this.middleOf(at));
    return (way.length > 0 ? way : [to]).flatMap(({ x, y }) => [x, y]);
  }

  /** A monster is seen there, and stands clear of the cells on which the hero meets a boss. */
  private isFreeToSee(cell: PointLike): boolean {
    const event = VQSquareDataMgr.ins.getCanFightBoss();
    if (event && event.x !== null && event.y !== null) {
      const boss = this.cellAt(this.fromRoom(event.x, event.y));
      const aside = [boss.x - cell.x, cell.y - boss.y];
      if (aside.every((cells) => cells > -BOSS_ROOM && cells <= BOSS_ROOM)) return false;
    }
    return !VQMapMgr.ins.isHidden(this.middleOf(cell));
  }

  /** Whoever comes back stands there first, and would stand in the middle of a figure. */
  private keepEntrancesFree(): void {
    const entrances = Object.values(this._heroBornArea).flatMap(
      (cells) => cells?.slice(0, 1) ?? [],
    );
    for (const area of Object.values(this._vaildGridData))
      if (area)
        area.points = area.points.filter(({ x, y }) =>
          entrances.every((one) => Math.max(Math.abs(one.x - x), Math.abs(one.y - y)) > 1),
        );
  }

  private middleOf({ x, y }: PointLike): PointLike {
    return posOfCell(this._roomSTX + x + 0.5, this._roomSTY + y + 0.5);
  }
}
