import { enumShopLimitType } from "../../../client/message/enums";
import { daysBetween, wallClock, weeksBetween } from "../../../client/src/utils/calendar";
import { resetTime } from "../../resetTime";

/** Whether a limit's period that began at `since` is over. Those of a life and of a season do not end here. */
export function hasEnded(period: number | null | undefined, since: number, now: number): boolean {
  const monthOf = (time: number) => {
    const { year, month } = wallClock(time - resetTime());
    return year * 12 + month;
  };
  if (period === enumShopLimitType.day) return daysBetween(since, now, resetTime()) > 0;
  if (period === enumShopLimitType.week) return weeksBetween(since, now, resetTime()) > 0;
  return period === enumShopLimitType.month && monthOf(now) > monthOf(since);
}
