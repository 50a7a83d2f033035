/** When the counts of the shops begin anew, in the server's seconds. */
import { enumShopLimitType } from "../../../message/enums";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  timeOfDay,
  wallClock,
  weekStart,
} from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";

const begin = (): number => timeOfDay(DateUtil.resetHour);

/**
 * The start of the running day plus one day, so exactly at a reset it gives the one after.
 */
export const nextDay = (): number => dayStart(ServerTime.serverTime, begin()) + SECONDS_PER_DAY;

export function nextReset(period: enumShopLimitType): number {
  if (period === enumShopLimitType.week)
    return weekStart(ServerTime.serverTime, begin()) + SECONDS_PER_WEEK;
  let day = nextDay();
  if (period !== enumShopLimitType.month) return day;
  // Months differ in length, so it goes day by day. If the next reset falls on the 1st, no step is
  // taken.
  while (wallClock(day).day !== 1) day += SECONDS_PER_DAY;
  return day;
}
