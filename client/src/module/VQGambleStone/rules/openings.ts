/** On which days stones are sold live, and on which they are auctioned. */
import type { GambleDay } from "../../../../message/vq/gambleStone";
import { VQGambleSettingTbl } from "../../../tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY, weekday } from "../../../utils/calendar";
import { settingsOf } from "./index";

const DAYS_LOOKED_AHEAD = 14;

/** A server's first days have a plan of their own; the weekdays follow. */
function planned(
  openedAt: number,
  time: number,
  [firstDays, firstSets]: [number[], number[]],
  [weekdays, weekSets]: [number[], number[]],
): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const day = dayNumber(openedAt, time);
  if (day < plan.first_open_day) return undefined;
  const isFirst = day <= Math.max(...plan.gamble_first, ...plan.auction_first);
  const setId = isFirst
    ? firstSets[firstDays.indexOf(day)]
    : weekSets[weekdays.indexOf(weekday(time))];
  return setId ? { crossServer: plan.server > 1, setId } : undefined;
}

/** The live stones of the day that holds `time`, if there are any. */
export function gamblingOn(openedAt: number, time: number): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const { gamble_first, gamble_first_setid, gamble_server, gamble_server_setid } = plan;
  return planned(
    openedAt,
    time,
    [gamble_first, gamble_first_setid],
    [gamble_server, gamble_server_setid],
  );
}

/** When live stones next begin; 0 if none are planned. */
export function nextOpening(openedAt: number, now: number): number {
  for (let day = 0; day < DAYS_LOOKED_AHEAD; day++) {
    const midnight = dayStart(now) + day * SECONDS_PER_DAY;
    const event = gamblingOn(openedAt, midnight);
    const openings = event ? settingsOf(event.setId).opentime : [];
    const next = openings.map(([second]) => midnight + second).find((time) => time > now);
    if (next) return next;
  }
  return 0;
}

/** The stone auction of the day that holds `time`, if there is one. */
export function auctionOn(openedAt: number, time: number): GambleDay | undefined {
  const plan = VQGambleSettingTbl.getCfg();
  if (!plan) return undefined;
  const { auction_first, auction_first_setid, auction_server, auction_server_setid } = plan;
  return planned(
    openedAt,
    time,
    [auction_first, auction_first_setid],
    [auction_server, auction_server_setid],
  );
}
