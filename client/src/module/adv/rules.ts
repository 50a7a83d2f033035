/** What the adverts pay, for both sides. */
import type { AdDailyrewardTbl, ItemPair } from "../../tbl";

/** Spent in place of watching an advert. */
export const ADVERT_TICKET = 2624;

/** `limit_type` of an advert. */
export enum AdvertPeriod {
  Day = 1,
  Week = 2,
  Month = 3,
}

/** The rewards of a day's adverts rise with the title: `grade` says from which one each column holds. */
export function dailyAdvertReward(row: AdDailyrewardTbl, cLv: number): readonly ItemPair[] {
  const columns = [row.reward1, row.reward2, row.reward3, row.reward4];
  const at = row.grade.findLastIndex((from) => cLv >= from);
  return columns[Math.max(0, at)] ?? row.reward1;
}
