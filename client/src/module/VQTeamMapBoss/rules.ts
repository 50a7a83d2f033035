/** What both sides judge by: which boss has his turn on the map. */
import { VQMapBossTbl } from "../../tbl";
import { daysBetween, SECONDS_PER_DAY } from "../../utils/calendar";

/** So many teams stand in his ranking. */
export const RANKED = 50;

const LAST_ONES_DAYS = 7;

/** `day` is counted from the round's first, 1. */
export function bossOfDay(day: number): VQMapBossTbl | undefined {
  return VQMapBossTbl.getAllCfg()
    .toSorted((a, b) => b.unlock_day - a.unlock_day)
    .find(({ unlock_day }) => unlock_day <= day);
}

/** After the last one the first comes again. */
export function roundDays(): number {
  const before = VQMapBossTbl.getAllCfg().map(({ unlock_day }) => unlock_day - 1);
  return Math.max(...before) + LAST_ONES_DAYS;
}

/** A moment of the first day of the round that runs. `begin` is the second at which days turn. */
export function roundOpening(openedAt: number, now: number, begin: number): number {
  const passed = daysBetween(openedAt, now, begin);
  return openedAt + (passed - (passed % roundDays())) * SECONDS_PER_DAY;
}
