import { enumShopLimitType } from "../../../client/message/enums";
import { seasonAt } from "../../../client/src/module/VQSeason/rules";
import {
  daysBetween,
  dayStart,
  SECONDS_PER_DAY,
  wallClock,
  weeksBetween,
} from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";

/** No period but that of a life is longer. */
const MOST_DAYS = 100;

/** Whether a limit's period that began at `since` is over. That of a life never is. */
export function hasEnded(
  period: number | null | undefined,
  since: number,
  { server, data }: Player,
  now = server.now,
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

/** The morning on which today's counts of a limit begin anew. */
export function periodEnd(period: number | null | undefined, player: Player): number {
  const { now } = player.server;
  const today = dayStart(now, resetTime());
  for (let day = 1; day <= MOST_DAYS; day++) {
    const morning = today + day * SECONDS_PER_DAY;
    if (hasEnded(period, now, player, morning)) return morning;
  }
  return Infinity;
}
