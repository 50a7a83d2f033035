/*
 * Turns the radar's stored charges into its label: a count while any is left, otherwise a
 * countdown to the running recharge or the next daily refill, whichever comes first.
 */
import { VQGuildWorldExplore1Tbl, VQGuildWorldExploreSettingTbl } from "../../../tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../../utils/calendar";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { radarCharges } from "../rules/counts";

/** The radar's charges out of how many; without any, how long until there is one. */
export function radarWords(): string {
  const { _radarLv, _radarNum, _radarNumLastTime } = SLGEventMgr.ins;
  const now = ServerTime.serverTime;
  const [left, since] = radarCharges(_radarLv, [_radarNum, _radarNumLastTime], now);
  const { strength = 0, strengthtime = 1 } = VQGuildWorldExplore1Tbl.getCfg(_radarLv) ?? {};
  if (left > 0) return `${left}/${strength}次`;
  const hours = VQGuildWorldExploreSettingTbl.strength_daily_time ?? [];
  // Days are cut at the refill hour here, so a day later is the next refill: at 17h with one at
  // 18h, yesterday's 18h plus a day, one hour ahead.
  const refills = hours.map((hour) => dayStart(now, timeOfDay(hour)) + SECONDS_PER_DAY);
  // With no refill hours the recharge alone decides.
  const next = Math.min(since + strengthtime, ...refills);
  return `${DateUtil.getHMS_countdown(next - now)}后`;
}
