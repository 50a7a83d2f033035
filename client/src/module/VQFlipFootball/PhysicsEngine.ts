import { clock, type DisplayNode, GREY, type Point, type Pointer, timer } from "../../../../engine";
import type { FilpCollision } from "./FilpCollision";
import {
  advance,
  bounceOff,
  closestPoint,
  type Law,
  meetWalls,
  type PointXY,
  type Surface,
  type Walls,
} from "./physics";

/** Short enough that the fastest shot does not pass through a small bone between two of them. */
const SUB_STEPS = 5;
/** After a pause the scene goes on from where it was. */
const LONGEST_FRAME_MS = 50;

/** What the finger does in the scene. */
export class Mouse {
  x = 0;
  y = 0;
  down = false;
  /** Pressed in this frame. */
  justClicked = false;
  /** What it holds. */
  lockOn: FilpCollision | undefined;

  clean(): void {
    this.down = this.justClicked = false;
    this.lockOn = undefined;
  }
}

interface Draggable {
  group: string;
  move: (body: FilpCollision) => void;
}

/** The bodies of a scene, their motion, and the finger among them. */
export class PhysicsEngine {
  entities: FilpCollision[] = [];
  readonly entitySet = new Map<string, FilpCollision[]>();
  laws: Law[] = [];
  canvas: DisplayNode | undefined;
  isCanvasFree = true;
  samsaraCount = 0;
  mouse: Mouse | undefined;
  _frameTimestamp = 0;
  private draggables: Draggable[] = [];
  private walls: Walls | undefined;
  private surface: Surface = { recovery: 1, hop: 1, friction: 0 };

  /** Runs until `endRun`. The walls are read anew in every step, so their owner can move them. */
  startRun(canvas: DisplayNode, walls: Walls, surface: Surface): void {
    this.canvas = canvas;
    this.isCanvasFree = false;
    this.walls = walls;
    this.surface = surface;
    this.samsaraCount = SUB_STEPS;
    this.mouse = new Mouse();
    this._frameTimestamp = clock.elapsed;
    timer.frameLoop(1, this, this.onFrame);
  }

  add(bodies: FilpCollision | FilpCollision[], group: string): void {
    const list = [bodies].flat();
    for (const body of list) body.group = group;
    this.entities.push(...list);
    this.entitySet.set(group, [...(this.entitySet.get(group) ?? []), ...list]);
  }

  clean(): void {
    const living = (list: FilpCollision[]) => list.filter(({ dead }) => !dead);
    this.entities = living(this.entities);
    for (const [group, list] of this.entitySet) this.entitySet.set(group, living(list));
  }

  /** Whatever moves stands still; the scene itself goes on. */
  stopRun(): void {
    for (const body of this.entities) body.isrun = false;
    this.mouse?.clean();
  }

  endRun(): void {
    timer.clearAll(this);
    this.draggables = [];
    this.laws = [];
    this.entities = [];
    this.entitySet.clear();
    this.canvas = undefined;
    this.isCanvasFree = true;
    this.samsaraCount = 0;
    this.mouse?.clean();
    this.mouse = undefined;
    this._frameTimestamp = 0;
  }

  /** Not symmetric: it asks whether A's nearest point lies in B. */
  ifCollide(a: FilpCollision, b: FilpCollision): boolean {
    const point = this.getClosestPointOnCircle(a, b);
    return point !== undefined && b.ifPointIn(point.x, point.y);
  }

  getClosestPointOnCircle(from: FilpCollision, to: FilpCollision): PointXY | undefined {
    return closestPoint(from, to);
  }

  /** The finger can take the bodies of a group. `move` runs for the one that it holds. */
  letDrag(group: string, move: (body: FilpCollision) => void): void {
    this.draggables.push({ group, move });
  }

  __draftBase(body: FilpCollision, move: (body: FilpCollision) => void, catchFlag: boolean): void {
    const { mouse } = this;
    if (!mouse) return;
    if (mouse.down && mouse.justClicked && !body.isrun && body.ifPointIn(mouse.x, mouse.y)) {
      mouse.lockOn = body;
      body.__catched = catchFlag;
    }
    if (mouse.down && mouse.lockOn === body) move(body);
    else body.__catched = false;
  }

  onMouseDown(pointer: Pointer): void {
    const { mouse, canvas } = this;
    if (!mouse || !canvas || mouse.down) return;
    const place = (at: Point) => Object.assign(mouse, { x: at.x, y: at.y });
    place(canvas.globalToLocal(pointer.stageX, pointer.stageY));
    mouse.down = mouse.justClicked = true;
    mouse.lockOn = undefined;
    pointer.follow(
      this,
      ({ stageX, stageY }) => place(canvas.globalToLocal(stageX, stageY)),
      () => {
        this.onMouseEnd();
        mouse.down = false;
      },
    );
  }

  onMouseEnd(): void {
    const body = this.mouse?.lockOn;
    if (!body || (!body.vx && !body.vy && !body.ax && !body.ay)) return;
    body.isrun = true;
    console.log("物体开始运动");
  }

  grayObj(node: DisplayNode): void {
    node.colourMatrix = GREY;
  }

  private onFrame(): void {
    const passed = Math.min(clock.elapsed - this._frameTimestamp, LONGEST_FRAME_MS);
    this._frameTimestamp = clock.elapsed;
    for (const { group, move } of this.draggables)
      for (const body of this.entitySet.get(group) ?? [])
        if (!body.dead) this.__draftBase(body, move, true);
    if (this.mouse) this.mouse.justClicked = false;
    const count = this.samsaraCount;
    for (let i = 0; i < count; i++) this.step(passed / 1000 / count);
  }

  private step(seconds: number): void {
    const { walls, surface } = this;
    if (!walls) return;
    for (const body of this.entities.filter(({ isrun, dead }) => isrun && !dead)) {
      advance(body, this.laws, seconds);
      const isAtRest = meetWalls(body, walls, surface, seconds);
      for (const other of this.entities) {
        if (other === body || other.dead || !body.isrun || !this.ifCollide(body, other)) continue;
        bounceOff(body, other, surface.recovery);
        body.onCollision?.(other);
        other.onCollision?.(body);
      }
      if (!isAtRest || !body.isrun) continue;
      body.isrun = false;
      body.vx = body.vy = 0;
      body.onRest?.();
    }
  }
}
