/** The days and hours of the mirage. */
import { VQGuildWonderSettingTbl, VQGuildWorldActivityTbl, VQMirageTbl } from "../../tbl";
import { dayNumber, dayStart, timeOfDay, wallClock } from "../../utils/calendar";
import { GuildActivity, isItsDay, isOpenAt } from "../VQGuildWorld/rules/activities";

/** What is said to the mirage: a blessing, which box it shall be, or how much oil. */
export enum MirageMsg {
  Blessing = 0,
  Box = 1,
  Lamp = 2,
}

/** So much 灵气 of a pet is worth a point. */
const AURA_A_POINT = 25;

/** What his pet adds to the points that the car itself brings its rider, at each ride. */
export const petPoints = (elementScore: number): number => Math.ceil(elementScore / AURA_A_POINT);

/** Whether its cars leave on the day of `time`. Days turn at `begin`. */
export function isMirageDay(openedAt: number, time: number, begin: number): boolean {
  const row = VQGuildWorldActivityTbl.getCfg(GuildActivity.Mirage);
  return (
    row !== undefined &&
    isOpenAt(row, dayNumber(openedAt, time, begin)) &&
    isItsDay(row, openedAt, time)
  );
}

export function whyNoCar(isHere: boolean, isOver: boolean): string | undefined {
  if (!isHere) return "今天没有车";
  return isOver ? "今天的车已经走完了" : undefined;
}

/** One box a day, of those that the cars have brought. */
export function whyNoBox(hasOpened: boolean, isAnyLeft: boolean): string | undefined {
  if (hasOpened) return "今天开过了，明天再来听";
  return isAnyLeft ? undefined : "匣子还在车上，等车回来";
}

/** How often he may still fill the lamps today. */
export const lampsLeft = (given: number): number =>
  Math.max(0, (VQGuildWonderSettingTbl.getCfg(1)?.donate_max[1] ?? 0) - given);

export const whyNoOil = (given: number): string | undefined =>
  lampsLeft(given) > 0 ? undefined : "灯都满着，明天再添";

/** When each car leaves on the calendar day of `time`. */
export function departures(time: number): number[] {
  const { open_time = 0, car_time = 0, interval_time = 0 } = VQMirageTbl;
  const first = dayStart(time) + timeOfDay(open_time);
  return Array.from({ length: car_time }, (_, at) => first + at * interval_time);
}

/** `said`: how many of today's blessings he has spoken. */
export function whyNoBlessing(now: number, said: number): string | undefined {
  const {
    extraReward_open: from = 0,
    extraReward_close: to = 0,
    extraReward_max = 0,
  } = VQMirageTbl;
  const { hour } = wallClock(now);
  if (hour < from || hour >= to) return `蜃楼${from}点到${to}点才听得见`;
  return said < extraReward_max ? undefined : "今日祈福次数已用完";
}
