import {
  clock,
  type DisplayNode,
  NodeEvent,
  type Pointer,
  type PointLike,
  stage,
} from "../../../../../engine";

/** Of the spread of two fingers: each pixel changes the zoom by this share of itself. */
const PINCH_SHARE = 0.0004;
const WHEEL_SHARE = 0.1;
/** A fling flies on with the speed of the finger's last movements, which it loses by the half in so many seconds. */
const FLING = { windowMs: 90, halfSeconds: 0.24, least: 60, most: 6000 };

/** What the fingers do to the map. Lengths are those of the stage. */
export interface TouchedMap {
  /** The map follows a finger. */
  moveMapPosByOffset(x: number, y: number): void;
  /** The point of the map that lies there stays where it is. */
  zoomAt(scale: number, x: number, y: number): void;
  readonly _curScale: number;
  tapped(x: number, y: number): void;
}

interface Finger extends PointLike {
  /** Where it was lately, for the speed of a fling. */
  trail: { x: number; y: number; at: number }[];
}

/** Drags, flings, pinches and taps on the map layer. A finger is heard wherever it goes. */
export class MapTouch {
  private readonly fingers = new Map<number, Finger>();
  private _lastTouchDis = 0;
  /** The press can still become a tap. */
  private _showGridInfo = false;
  private speed: PointLike | undefined = undefined;
  private layer: DisplayNode | undefined = undefined;

  constructor(private readonly map: TouchedMap) {}

  begin(layer: DisplayNode): void {
    this.layer = layer
      .on(NodeEvent.DOWN, this, this.onMouseDownCB)
      .on(NodeEvent.WHEEL, this, this.onScaleMapCB);
  }

  end(): void {
    this.layer?.offAllCaller(this);
    this.fingers.clear();
    this.stop();
  }

  /** The map stays where it is. */
  stop(): void {
    this.speed = undefined;
  }

  update(dt: number): void {
    const { speed } = this;
    if (!speed) return;
    this.map.moveMapPosByOffset(speed.x * dt, speed.y * dt);
    const kept = 0.5 ** (dt / FLING.halfSeconds);
    speed.x *= kept;
    speed.y *= kept;
    if (Math.hypot(speed.x, speed.y) < FLING.least) this.stop();
  }

  private onMouseDownCB(pointer: Pointer): void {
    // Who stops a flying map with his finger means no cell.
    this._showGridInfo = this.fingers.size === 0 && !this.speed;
    this.stop();
    const { stageX: x, stageY: y } = pointer;
    this.fingers.set(pointer.id, { x, y, trail: [{ x, y, at: stage.input.time }] });
    this._lastTouchDis = this.spread();
    pointer.follow(this, this.onMouseMoveCB, this.onMouseUpCB);
  }

  private onMouseMoveCB(pointer: Pointer): void {
    const finger = this.fingers.get(pointer.id);
    if (!finger) return;
    const { stageX: x, stageY: y } = pointer;
    if (this._showGridInfo && !pointer.isDrag) return;
    this._showGridInfo = false;
    const [dx, dy] = [x - finger.x, y - finger.y];
    if (dx === 0 && dy === 0) return;
    Object.assign(finger, { x, y });
    // Of two fingers each moves the middle between them by half its way.
    this.map.moveMapPosByOffset(dx / this.fingers.size, dy / this.fingers.size);
    if (this.fingers.size > 1) return this.pinch();
    const now = stage.input.time;
    // A slow phone tells of one move in each of its frames.
    const since = now - Math.max(FLING.windowMs, clock.delta);
    finger.trail = finger.trail.filter(({ at }) => at > since);
    finger.trail.push({ x, y, at: now });
  }

  private onMouseUpCB(pointer: Pointer, lost: boolean): void {
    const finger = this.fingers.get(pointer.id);
    this.fingers.delete(pointer.id);
    if (!finger) return;
    if (this._showGridInfo && !lost) this.map.tapped(pointer.stageX, pointer.stageY);
    else if (this.fingers.size === 0) this.fling(finger);
    this._showGridInfo = false;
    this._lastTouchDis = this.spread();
  }

  private onScaleMapCB({ delta, stageX, stageY }: Pointer): void {
    const { map } = this;
    map.zoomAt(map._curScale * (1 - Math.sign(delta) * WHEEL_SHARE), stageX, stageY);
  }

  private pinch(): void {
    const spread = this.spread();
    const { _curScale } = this.map;
    const [a, b] = this.fingers.values();
    const scale = _curScale + (spread - this._lastTouchDis) * PINCH_SHARE * _curScale;
    this._lastTouchDis = spread;
    this.map.zoomAt(scale, (a.x + b.x) / 2, (a.y + b.y) / 2);
  }

  private fling({ trail }: Finger): void {
    const [first, last] = [trail.at(0), trail.at(-1)];
    const seconds = first && last ? (last.at - first.at) / 1000 : 0;
    if (!first || !last || seconds <= 0 || stage.input.time - last.at > FLING.windowMs) return;
    const [x, y] = [(last.x - first.x) / seconds, (last.y - first.y) / seconds];
    const share = Math.min(1, FLING.most / Math.hypot(x, y));
    this.speed = { x: x * share, y: y * share };
  }

  /** Between the first two fingers. */
  private spread(): number {
    const [a, b] = this.fingers.values();
    return b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
  }
}
