import { enumShopLimitType } from "../../../client/message/enums";
import { seasonAt } from "../../../client/src/module/VQSeason/rules";
import { daysBetween, wallClock, weeksBetween } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";

/** Whether a limit's period that began at `since` is over. That of a life never is. */
export function hasEnded(
  period: number | null | undefined,
  since: number,
  { server: { now }, data }: Player,
): boolean {
  const monthOf = (time: number) => {
    const { year, month } = wallClock(time - resetTime());
    return year * 12 + month;
  };
  switch (period) {
    case enumShopLimitType.day:
      return daysBetween(since, now, resetTime()) > 0;
    case enumShopLimitType.week:
      return weeksBetween(since, now, resetTime()) > 0;
    case enumShopLimitType.month:
      return monthOf(now) > monthOf(since);
    case enumShopLimitType.season:
      return since < (seasonAt(data.svrOpenTime, now, resetTime())?.startTime ?? 0);
    default:
      return false;
  }
}
