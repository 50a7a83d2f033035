/** The player's strength on the guild map: it grows back by the clock, on both sides alike. */
import type { TimedCount } from "../../../../message/commands";
import {
  VQGuildWorldExplore1Tbl,
  VQGuildWorldExploreSettingTbl,
  VQGuildWorldSettingTbl,
} from "../../../tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../../utils/calendar";

/** One more every `interval` seconds, up to the limit. */
export function regrown(
  [count, time]: TimedCount,
  limit: number,
  interval: number,
  now: number,
): number {
  return Math.min(limit, count + Math.floor(Math.max(now - time, 0) / interval));
}

/** As `regrown`, to be stored: what has not grown whole yet goes on growing. */
export function settled(
  held: TimedCount,
  limit: number,
  interval: number,
  now: number,
): TimedCount {
  const count = regrown(held, limit, interval, now);
  const grown = Math.floor(Math.max(now - held[1], 0) / interval) * interval;
  return [count, count < limit ? held[1] + grown : now];
}

/** `more` is what his guild's science adds. */
export const attackLimit = (more = 0): number =>
  (VQGuildWorldSettingTbl.attackcountlimit ?? 0) + more;
export const attackSeconds = (): number => VQGuildWorldSettingTbl.attackcountrecover || 1;

export const whyNoCall = (summons: number): string | undefined =>
  summons > 0 ? undefined : "今天摇够了，怪也要午睡";

/** He tells the guild of an event once in a while; `sharedAt` is when he last did of this one. */
export function whyNoShare(sharedAt: number, now: number): string | undefined {
  const left = sharedAt + (VQGuildWorldSettingTbl.extra_collect_cd ?? 0) - now;
  return left >= 0 ? `${left}秒后可分享` : undefined;
}

export interface Radar {
  level: number;
  charges: number;
  /** What it shows and nobody has fetched yet. */
  finds: number;
  /** So many more can be seen, by the guild's science. */
  learned: number;
}

export function whyNoSearch({ level, charges, finds, learned }: Radar): string | undefined {
  if (charges < (VQGuildWorldExploreSettingTbl.needstrength ?? 1))
    return "雷达没电了，晒会儿太阳再来";
  const most = (VQGuildWorldExplore1Tbl.getCfg(level)?.rate ?? 0) + learned;
  return finds >= most ? "雷达上已经够热闹了，先去看看" : undefined;
}

/** The radar's charges. Twice a day they are all there again, whenever that is looked at. */
export function radarCharges(level: number, held: TimedCount, now: number): TimedCount {
  const { strength: limit = 0, strengthtime: interval = 1 } =
    VQGuildWorldExplore1Tbl.getCfg(level) ?? {};
  const hours = VQGuildWorldExploreSettingTbl.strength_daily_time ?? [];
  const refills = hours.map((hour) => dayStart(now, timeOfDay(hour)));
  const refill = Math.max(...refills, now - SECONDS_PER_DAY);
  return settled(
    refill > held[1] ? [Math.max(limit, held[0]), refill] : held,
    limit,
    interval,
    now,
  );
}
