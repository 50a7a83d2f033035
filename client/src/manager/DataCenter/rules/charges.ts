/** Counts that come back with time. The local server spends them by the same rules. */
import type { Anabasis } from "../../../../message/vq/playModeData";
import type { unionMineData } from "../../../../message/vq/unionWorks";
import { ExpdSettingTbl, VQGuildMineLvTbl, z7z8Tbl } from "../../../tbl";

/** Of the list "minehelptime". */
const SEARCH_INTERVAL_AT = 3;

/** A count, and the time from which the next one grows. */
export type Charges = [count: number, since: number];

export function mineSearches(mine: unionMineData, level: number, now: number): Charges {
  const interval = z7z8Tbl.getValueToArrNumber("minehelptime")?.[SEARCH_INTERVAL_AT] ?? Infinity;
  const most = VQGuildMineLvTbl.getCfg(level)?.radarmax ?? 0;
  return regain([mine.setNum, mine.setNumTime], now, { interval, each: 1, most });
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
