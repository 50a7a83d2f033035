/** Counts that come back with time. The local server spends them by the same rules. */
import type { Anabasis } from "../../../../message/vq/playModeData";
import type { unionMineData } from "../../../../message/vq/unionWorks";
import { ExpdSettingTbl, VQGuildMineLvTbl, z7z8Tbl } from "../../../tbl";

/** Of the list "minehelptime". */
const SEARCH_INTERVAL_AT = 3;

/** A count, and the time from which the next one grows. */
export type Charges = [count: number, since: number];

const searchInterval = (): number =>
  z7z8Tbl.getValueToArrNumber("minehelptime")?.[SEARCH_INTERVAL_AT] ?? Infinity;

export const mostSearches = (level: number): number =>
  VQGuildMineLvTbl.getCfg(level)?.radarmax ?? 0;

export function mineSearches(mine: unionMineData, level: number, now: number): Charges {
  return regain([mine.setNum, mine.setNumTime], now, {
    interval: searchInterval(),
    each: 1,
    most: mostSearches(level),
  });
}

/** When the next search comes back, for who has not all of them. */
export function nextMineSearch({ setNumTime }: unionMineData, now: number): number {
  const interval = searchInterval();
  return setNumTime + interval + Math.floor(Math.max(now - setNumTime, 0) / interval) * interval;
}

export function freeDice({ diceNum, diceNumTime }: Anabasis, now: number): Charges {
  const { dicetime = Infinity, dicenumbertime = 0, dice = 0 } = ExpdSettingTbl;
  return regain([diceNum, diceNumTime], now, {
    interval: dicetime,
    each: dicenumbertime,
    most: dice,
  });
}

/** An interval that has begun is kept, unless the count is full. */
function regain(
  [count, since]: Charges,
  now: number,
  { interval, each, most }: { interval: number; each: number; most: number },
): Charges {
  const intervals = Math.floor(Math.max(now - since, 0) / interval);
  const grown = count + intervals * each;
  if (grown >= most) return [most, now];
  return [grown, intervals > 0 ? since + intervals * interval : since];
}
