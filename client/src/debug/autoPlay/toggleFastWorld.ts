import { FakeWorldMgr } from "../../module/fakeWorld/mgr/FakeWorldMgr";

const FAST = 6;

/** Pins the exploration world to six-fold speed, or lets go of it. */
export function toggleFastWorld(): void {
  const world = FakeWorldMgr.ins;
  const apply = (scale: number) => {
    world._timeScale = scale;
    world._world.setTimeScale(scale);
  };
  if (world.timeScale === 1) {
    // Auto exploration too puts setters of its own in this place: they must not stick.
    const pinned = () => apply(FAST);
    Object.defineProperty(world, "setTimeScale", {
      configurable: true,
      get: () => pinned,
      set: () => {},
    });
    return world.setTimeScale(FAST);
  }
  Object.defineProperty(world, "setTimeScale", {
    configurable: true,
    writable: true,
    value: (scale = 1) => apply(Math.max(1, scale)),
  });
  world.setTimeScale(1);
}
