import { FakeWorldMgr } from "../../module/fakeWorld/mgr/FakeWorldMgr";

const FAST = 6;

export const isFastWorld = (): boolean => FakeWorldMgr.ins.timeScale === FAST;

/** Pins the exploration world to six-fold speed, or lets go of it. */
export function toggleFastWorld(): void {
  const world = FakeWorldMgr.ins;
  if (world.timeScale === 1) {
    // Auto exploration pins a speed of its own, also while this one holds.
    world.setTimeScale = () => {
      world._timeScale = FAST;
      world._world.setTimeScale(FAST);
    };
  } else {
    world.setTimeScale = FakeWorldMgr.prototype.setTimeScale;
    world.pinnedSpeed = undefined; // until auto exploration next goes on
  }
  world.setTimeScale(1);
}
