import { clock } from "../../../../../engine";
import { game } from "../../../game";
import { single } from "../../../single";
import { FakeWorld } from "../map/FakeWorld";
import { registerComps } from "../worldObject/comps";
import { WorldObjectMgr } from "../worldObject/WorldObjectMgr";

/** After a stall the world goes on from where it was, and makes no leap. */
const LONGEST_FRAME_SECONDS = 0.1;

/** Owns the exploration world, which is drawn behind all views, and drives its time. */
export class FakeWorldMgr {
  static get ins(): FakeWorldMgr {
    return single(FakeWorldMgr);
  }

  readonly _world = new FakeWorld();
  _timeScale = 1;
  /** Every request for a time scale gives this one, while it is set. */
  pinnedSpeed: number | undefined = undefined;
  private _isPaused = false;

  constructor() {
    registerComps();
    clock.on("frame", this, this.onFrame);
  }

  get world(): FakeWorld {
    return this._world;
  }

  get timeScale(): number {
    return this._timeScale;
  }

  get isPaused(): boolean {
    return this._isPaused;
  }

  pause(): void {
    this.setPaused(true);
  }

  resume(): void {
    this.setPaused(false);
  }

  setTimeScale(scale = 1): void {
    this._timeScale = Math.max(1, this.pinnedSpeed ?? scale);
    this._world.setTimeScale(this._timeScale);
  }

  private setPaused(isPaused: boolean): void {
    if (isPaused === this._isPaused) return;
    this._isPaused = isPaused;
    // So that nobody runs on the spot.
    for (const object of WorldObjectMgr.ins.hasSkinObjs) object.setTimeScale(this._timeScale);
  }

  private onFrame(): void {
    if (this._isPaused) return;
    this._world.update(Math.min(clock.deltaSeconds, LONGEST_FRAME_SECONDS) * this._timeScale);
  }
}

declare module "../../../game" {
  interface Game {
    FakeWorldMgr: typeof FakeWorldMgr;
  }
}
game.FakeWorldMgr = FakeWorldMgr;
