import type { Player } from "../../Player";
import { refuse } from "../../refuse";
import { transientState } from "../../state";

/** So many lines in so many seconds; then he is asked to take a breath. */
const PACE = { lines: 5, seconds: 10 };

const paceOf = transientState((_: Player): number[] => []);

/** Refuses who speaks too fast, in his own words or by a feature's card. */
export function keepPace(player: Player): void {
  const { now } = player.server;
  const times = paceOf(player);
  while (times.length > 0 && times[0] <= now - PACE.seconds) times.shift();
  if (times.length >= PACE.lines) refuse("说得太快啦，喝口茶再说");
  times.push(now);
}
