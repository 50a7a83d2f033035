import { Point, type PointLike } from "../../../../../../engine";
import { Utils } from "../../../../utils/Utils";
import { FACING_SIGNS } from "../../FakeWorldDefines";
import { cellOfPos, posOfCell } from "../../map/grid";
import { type Crossing, lineIntersect, polygonIntersect } from "../../map/lines";
import { VQMapMgr } from "../../map/VQMapMgr";
import { objects } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { MoveData } from "../WorldObjectData";

const RUN = "run";
/** A point nearer than this is reached, and nobody turns for it. */
const ARRIVAL = 0.5;
/** A steered step is never longer, so that it cannot leap over a wall. */
const LONGEST_STEP = 30;
/** A wall is slid along only by who pushes this much that way, of his whole speed. */
const LEAST_SLIDE = 0.12;

/** What a velocity's two parts are multiplied by: all of it, or one axis alone. */
const AXIS_SIGNS = [
  [1, 1],
  [1, 0],
  [0, 1],
] as const;
const WHOLE = [0];
const ONE_AXIS = [1, 2];
/** The directions in which walls run, each of length 1. */
const SLANTS = [posOfCell(1, 0), posOfCell(0, 1)].map(({ x, y }) =>
  [x, y].map((part) => part / Math.hypot(x, y)),
);

/** Walks its object along a path, or steers it by an angle. Every stop tells of its arrival. */
export class MoveComp extends BaseComp<MoveData> {
  private curSpeed = 0;
  private ownSpeed = 0;
  private readonly path: number[] = [];
  /** Where the next point stands in the path. */
  private pathAt = 0;
  private isStopped = true;
  /** The walk's action has yet to be played. */
  private isSettingOut = false;
  private moveAction = RUN;
  private angle = Number.NaN;
  private readonly nextFixPos = new Point();

  override init(data: MoveData): void {
    super.init(data);
    data.curSpeed = this.curSpeed = this.ownSpeed = data.speed;
    this.setPosParam(this.owner.x, this.owner.y);
    this.listen("moveData", this.setMoveDatas);
    this.listen("stopMove", this.stopMove);
    this.listen("isActionStopped", this.onActionStopped);
    this.listen("pos", this.setPosParam);
    this.listen("movingAngle", this.setMovingAngle);
  }

  override update(dt: number): void {
    if (!this.isStopped) this.walk(dt);
    else if (!Number.isNaN(this.angle)) this.steer(dt);
  }

  setMoveDatas(): void {
    const order = this.owner.messages.moveData;
    if (!order) return;
    this.data.curSpeed = this.curSpeed = order.speed || this.ownSpeed;
    this.moveAction = order.action || RUN;
    if (!order.movePath || order.movePath.length % 2 !== 0) return;
    this.path.splice(0, this.path.length, ...order.movePath);
    this.pathAt = 0;
    this.isStopped = false;
    this.isSettingOut = true;
  }

  setMovingAngle(): void {
    const angle = this.owner.messages.movingAngle ?? Number.NaN;
    const steered = !Number.isNaN(this.angle);
    this.angle = angle;
    if (!Number.isNaN(angle) && !steered) this.play(this.moveAction);
    else if (Number.isNaN(angle) && steered) this.stopMove();
  }

  setPosParam(x: number, y: number): void {
    const cell = cellOfPos(x, y);
    this.data.tX = cell.x;
    this.data.tY = cell.y;
  }

  stopMove(): void {
    const { messages, data } = this.owner;
    this.isStopped = true;
    this.path.length = 0;
    this.angle = Number.NaN;
    this.play(data.skin?.defaultAction ?? "");
    messages.isArrivetargetPos = true;
  }

  /** Tries the velocity with each pair of signs in turn; the step that is free is kept for the caller. */
  checkCanGoNextPos(
    dt: number,
    signIndexes: readonly number[],
    x: number,
    y: number,
    xSpeed: number,
    ySpeed: number,
  ): boolean {
    return signIndexes.some((index) => {
      const [sx, sy] = AXIS_SIGNS[index];
      const next = this.nextFixPos.setTo(x + xSpeed * sx * dt, y + ySpeed * sy * dt);
      const cell = cellOfPos(next.x, next.y);
      return !!VQMapMgr.ins.getGridDataByTPos(cell.x, cell.y)?.gridType;
    });
  }

  polygonIntersect(
    x1: number,
    y1: number,
    x2: number,
    y2: number,
    polyPoints: readonly number[],
  ): PointLike | undefined {
    return polygonIntersect(x1, y1, x2, y2, polyPoints);
  }

  lineIntersect(...ends: readonly number[]): Crossing | undefined {
    return lineIntersect(...ends);
  }

  /** Who was hit on his way runs on. */
  private onActionStopped(): void {
    if (!this.isStopped || !Number.isNaN(this.angle)) this.play(this.moveAction);
  }

  private play(action: string): void {
    const { messages } = this.owner;
    messages.isActionLoop = true;
    messages.action = action;
  }

  /** What is left of a frame's way at one point goes on to the next. */
  private walk(dt: number): void {
    const { owner, path } = this;
    let { x, y } = owner;
    let reach = this.curSpeed * dt;
    let heading: number | undefined;
    while (this.pathAt < path.length) {
      const [dx, dy] = [path[this.pathAt] - x, path[this.pathAt + 1] - y];
      const distance = Math.hypot(dx, dy);
      if (distance > ARRIVAL) heading = Utils.getAngleByPos(0, 0, dx, dy);
      if (distance > reach + ARRIVAL) {
        x += (dx / distance) * reach;
        y += (dy / distance) * reach;
        break;
      }
      [x, y] = [path[this.pathAt], path[this.pathAt + 1]];
      reach = Math.max(0, reach - distance);
      this.pathAt += 2;
    }
    if (heading !== undefined) this.face(heading);
    const hasArrived = this.pathAt >= path.length;
    if (this.isSettingOut && !hasArrived) this.play(this.moveAction);
    this.isSettingOut = false;
    owner.setPos(x, y);
    // Who heard of the new place may have removed the object, or sent it elsewhere.
    if (hasArrived && !this.isSettingOut && !this.isStopped && this.hasOwner) this.stopMove();
  }

  private steer(dt: number): void {
    const { owner } = this;
    const radians = (this.angle * Math.PI) / 180;
    const [xSpeed, ySpeed] = [Math.cos(radians) * this.curSpeed, Math.sin(radians) * this.curSpeed];
    const steps = Math.ceil((this.curSpeed * dt) / LONGEST_STEP);
    const at = new Point(owner.x, owner.y);
    for (let step = 0; step < steps && this.findStep(dt / steps, at, xSpeed, ySpeed); step++)
      at.copy(this.nextFixPos);
    this.face(this.angle);
    if (at.x !== owner.x || at.y !== owner.y) owner.setPos(at.x, at.y);
  }

  /** Straight on, or along one of the grid's two slants, or along one axis of the screen. */
  private findStep(dt: number, { x, y }: PointLike, xSpeed: number, ySpeed: number): boolean {
    const isFree = (signs: readonly number[], vx: number, vy: number) =>
      Math.hypot(vx, vy) >= this.curSpeed * LEAST_SLIDE &&
      this.checkCanGoNextPos(dt, signs, x, y, vx, vy) &&
      !this.isBlocked(x, y);
    if (isFree(WHOLE, xSpeed, ySpeed)) return true;
    const slides = SLANTS.map(([ux, uy]) => {
      const along = xSpeed * ux + ySpeed * uy;
      return { along: Math.abs(along), vx: along * ux, vy: along * uy };
    }).sort((a, b) => b.along - a.along);
    return slides.some(({ vx, vy }) => isFree(WHOLE, vx, vy)) || isFree(ONE_AXIS, xSpeed, ySpeed);
  }

  private isBlocked(x: number, y: number): boolean {
    const next = this.nextFixPos;
    for (const { data } of objects().blockObjs) {
      const { area, disable } = data.rogueBlock ?? {};
      if (area && !disable && polygonIntersect(x, y, next.x, next.y, area)) return true;
    }
    return false;
  }

  /** Straight up or down he keeps his side, or he would flicker between the two. */
  private face(angle: number): void {
    const { owner } = this;
    const radians = (angle * Math.PI) / 180;
    const [dx, dy] = [Math.cos(radians), Math.sin(radians)];
    const [sideX, sideY] = FACING_SIGNS[owner.dir];
    const keep = (part: number, side: number) => (Math.abs(part) < LEAST_SLIDE ? side : part);
    owner.setDir(Utils.getDirByPos(0, 0, keep(dx, sideX), keep(dy, sideY)));
  }
}
