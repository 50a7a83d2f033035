/** How fast the playback runs. */
import { beginCoroutine, endCoroutine } from "../../../../../engine";
import { game } from "../../../game";
import { Delay } from "../core/time_scaled_async_tasks";
import type { CombatPlayer } from "./records";

/** Only this speed of the exploration world is passed on to its fights. */
const FAST_WORLD = 6;

export function getPlayerTimeScale({ timeScales }: Pick<CombatPlayer, "timeScales">): number {
  const world = game.FakeWorldMgr?.ins.timeScale === FAST_WORLD ? FAST_WORLD : 1;
  return timeScales.reduce((product, factor) => product * factor, world);
}

/** The action lasts until the factor is gone again. */
export async function scaleTime(
  world: CombatPlayer,
  timeScale: number,
  duration: number,
): Promise<void> {
  const { coroutines, timeScales } = world;
  const co = beginCoroutine(coroutines);
  // At the front: a battle world pops its own speed from the end, also during an update.
  timeScales.unshift(timeScale);
  const wait = new Delay(world.clock, duration * getPlayerTimeScale(world));
  wait.onEnd = () => timeScales.splice(timeScales.indexOf(timeScale), 1);
  await co.task(wait);
  endCoroutine(coroutines, co);
}

export function updateSpinePlayRates(world: CombatPlayer, timeScale: number): void {
  for (const { view, loopVFXs } of world.actors) {
    if (view.sk) view.sk.playbackRate = timeScale;
    for (const { sk } of loopVFXs.values()) if (sk) sk.playbackRate = timeScale;
  }
  for (const { sk } of world.bullets) sk.playbackRate = timeScale;
  for (const sk of world.onceVFXs) sk.playbackRate = timeScale;
}
