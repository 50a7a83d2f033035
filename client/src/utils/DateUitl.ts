import { z7z8Tbl } from "../tbl/globals";
import { ownRecord } from "../tbl/neighbours";
import {
  dayNumber,
  daysBetween,
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  timeOfDay,
  wallClock,
  weekday,
  weeksBetween,
  weekStart,
} from "./calendar";
import { ServerClock } from "./ServerClock";
import {
  dateText,
  displayText,
  fillLetters,
  minutesAndSeconds,
  splitDuration,
  twoDigits,
} from "./timeText";

const DAYS_PER_MONTH = 30;

/**
 * Dates and countdowns by the server's clock. Times are seconds unless a parameter is called `ms`.
 * Days and weeks are those of the display zone (calendar.ts) unless a comment names the device.
 */
export class DateUtil {
  static readonly SECONDS_PER_DAY = SECONDS_PER_DAY;

  /** The hour at which the game's day turns. */
  static get resetHour(): number {
    return z7z8Tbl.getValueToNumber("server_reset") || 0;
  }

  /** By the letters y, t (month), d, h, m and s. */
  static getYTD_hms(ms: number, format = "y-t-d h:m:s"): string {
    return displayText(format, ms);
  }

  static getDate(ms: number): string {
    return displayText("y/t/d(h:m:s)", ms);
  }

  static getDateYMD(time: number, str = "."): string {
    const { year, month, day } = wallClock(time);
    return [year, twoDigits(month), twoDigits(day)].join(str);
  }

  static getDateMDHM(ms: number): string {
    return displayText("t月d日 h:m", ms);
  }

  /** In the device's own zone. */
  static getDate4(ms: number): string {
    const date = new Date(ms);
    return dateText("y-t-d h:m:s", {
      year: date.getFullYear(),
      month: date.getMonth() + 1,
      day: date.getDate(),
      hour: date.getHours(),
      minute: date.getMinutes(),
      second: date.getSeconds(),
    });
  }

  static getHM(ms: number): string {
    return displayText("h:m", ms);
  }

  static getHMS(ms: number): string {
    return displayText("h:m:s", ms);
  }

  /** Here "m" is the month. */
  static getDayTime(ms: number, format = "m-d"): string {
    const { month, day } = wallClock(ms / 1000);
    return fillLetters(format || "m-d", { m: twoDigits(month), d: twoDigits(day) });
  }

  static getMonthNum(ms?: number, isZero?: false): number;
  static getMonthNum(ms: number | undefined, isZero: true): string;
  static getMonthNum(ms = NaN, isZero = false): number | string {
    const { month } = wallClock((Number.isNaN(ms) ? ServerClock.ins.ms : ms) / 1000);
    return isZero ? twoDigits(month) : month;
  }

  /** The hours run beyond 24. */
  static getHMS_countdown(s: number, format = "h:m:s", add0 = true): string {
    const { allHours, minutes, seconds } = timeLeft(s);
    const show = add0 ? twoDigits : String;
    return fillLetters(format, { h: show(allHours), m: show(minutes), s: show(seconds) });
  }

  static getDH_countdown(s: number, format = "d天h小时m分"): string {
    const { days, hours, minutes } = timeLeft(s);
    return fillLetters(format || "d:h", { d: days, h: hours, m: minutes });
  }

  static getDHMS_countdown(s: number, format = "d天 h:m:s"): string {
    const { days, hours, minutes, seconds } = timeLeft(s);
    const [h, m, sec] = [hours, minutes, seconds].map(twoDigits);
    return fillLetters(format, { d: days, h, m, s: sec });
  }

  /** Days and hours, and in the last hour minutes and seconds. */
  static getDHorMS_countdown(s: number): string {
    return s < SECONDS_PER_HOUR
      ? DateUtil.getMS_countdown(s, "m分s秒")
      : DateUtil.getDHMS_countdown(s, "d天h小时");
  }

  /** The hours are dropped. */
  static getMS_countdown(s: number, format = "m:s"): string {
    const { minutes, seconds } = timeLeft(s);
    return fillLetters(format, { m: twoDigits(minutes), s: twoDigits(seconds) });
  }

  /** With the hours as long as there are any. */
  static getShort_countdown(s: number): string {
    return s >= SECONDS_PER_HOUR ? DateUtil.getHMS_countdown(s) : DateUtil.getMS_countdown(s);
  }

  static countDown(s: number, hasDay = true): [d: number, h: number, m: number, s: number] {
    const { days, hours, allHours, minutes, seconds } = splitDuration(Number.isNaN(s) ? 0 : s);
    return hasDay ? [days, hours, minutes, seconds] : [0, allHours, minutes, seconds];
  }

  /** The minutes run beyond 60; empty once the time is up. */
  static getMinStr1(s: number): string {
    return s >= 0 ? minutesAndSeconds(s) : "";
  }

  static timeCountDown1(s: number): string {
    return DateUtil.getHMS_countdown(s);
  }

  static pastTimeDesc(sec: number): string {
    const days = DateUtil.subDay(sec, now());
    if (days > DAYS_PER_MONTH) return `${Math.floor(days / DAYS_PER_MONTH)}月前`;
    if (days >= 1) return `${days}天前`;
    const passed = now() - sec;
    if (passed > SECONDS_PER_HOUR) return `${Math.floor(passed / SECONDS_PER_HOUR)}小时前`;
    return passed > 60 ? `${Math.floor(passed / 60)}分钟前` : "刚刚";
  }

  /** Never further back than a week. */
  static pastTimeDesc2(sec: number): string {
    return DateUtil.subDay(sec, now()) > 7 ? "7天前" : DateUtil.pastTimeDesc(sec);
  }

  /** Whole spans of 24 hours from one time to another. */
  static subDay(from: number, to: number): number {
    return Math.trunc((to - from) / SECONDS_PER_DAY);
  }

  /** How many Mondays begin between two times. */
  static subWeek(from: number, to: number): number {
    return weeksBetween(from, to);
  }

  /** The number of the day of `nowTime`, the day of `lastTime` being 1. */
  static getDiffDay(lastTime: number, nowTime: number): number {
    return dayNumber(lastTime, nowTime);
  }

  /** As `getDiffDay`, days beginning at the given time of day. */
  static getDiffDayByHour2(
    nowTime: number,
    lastTime: number,
    hour = 0,
    minute = 0,
    second = 0,
  ): number {
    return dayNumber(lastTime, nowTime, timeOfDay(hour, minute, second));
  }

  /** Today's number, the game day of `startTime` being 1. */
  static getOpenDay(startTime: number): number {
    return DateUtil.getDiffDayByHour2(now(), startTime, DateUtil.resetHour);
  }

  /** Today's number in the life of the role; 0 while it has not been created. */
  static getCreatePlayerDay(): number {
    const created = ownRecord()?.createtime;
    return created ? DateUtil.getOpenDay(created) : 0;
  }

  /** Today's number in the life of the server. */
  static getKFDay(svrOpenTime?: number): number {
    return DateUtil.getOpenDay(svrOpenTime || serverOpening());
  }

  /** When the server's day of that number begins. */
  static getKFDaysTime(day: number, hour = DateUtil.resetHour): number {
    return dayStart(serverOpening(), timeOfDay(hour)) + (day - 1) * SECONDS_PER_DAY;
  }

  /** The start of the day that holds `t`, days beginning at `hour`. */
  static getZeroToday(t = now(), hour = 0): number {
    return dayStart(t, timeOfDay(hour));
  }

  static getTodayZeroSec(t = now()): number {
    return dayStart(t);
  }

  /** That time of day on the calendar day of `t`. */
  static getTodayTime(t: number, hour = 0, minute = 0, second = 0): number {
    return dayStart(t) + hour * SECONDS_PER_HOUR + minute * 60 + second;
  }

  static getTodayS(t: number, hour = 0): number {
    return DateUtil.getTodayTime(t, hour);
  }

  /** 1 is Monday, 7 Sunday. */
  static getDay(t = now()): number {
    return weekday(t);
  }

  static isSameDay(t1: number, t2: number): boolean {
    return daysBetween(t1, t2) === 0;
  }

  /** In the game's day, which an evening after midnight still belongs to. */
  static isToday(time: number): boolean {
    return daysBetween(time, now(), timeOfDay(DateUtil.resetHour)) === 0;
  }

  /** The game's week turns on Monday with its day, as the server's weekly counts do. */
  static isSameWeek(t1: number, t2: number, hour = DateUtil.resetHour): boolean {
    return weeksBetween(t1, t2, timeOfDay(hour)) === 0;
  }

  /** The first moment after `startTime` that falls on `week` (1 to 7) at that time of day. */
  static getNextWeekDateTime(startTime: number, week: number, hour = 0, minute = 0): number {
    const day = weekStart(startTime) + ((week || 7) - 1) * SECONDS_PER_DAY;
    const moment = DateUtil.getTodayTime(day, hour, minute);
    return moment > startTime ? moment : moment + SECONDS_PER_WEEK;
  }

  /** 0 until a daily reset has passed since `lastTime`; then the latest, to be stored in its place. */
  static isAcrossTimePoint(lastTime: number, hour = DateUtil.resetHour): number {
    const reset = dayStart(now(), timeOfDay(hour));
    return lastTime < reset ? reset : 0;
  }

  /** As `isAcrossTimePoint`, for the reset on Monday. */
  static isAcrossWeekByHour(lastTime: number, hour = DateUtil.resetHour): number {
    const reset = weekStart(now(), timeOfDay(hour));
    return lastTime < reset ? reset : 0;
  }

  /** By the device's calendar. The answer is today's point even while it lies ahead: do not store it. */
  static isAcrossTimePoint2(
    nowTime: number,
    lastTime: number,
    hour = 0,
    minute = 0,
    second = 0,
  ): number {
    const point = new Date(nowTime * 1000).setHours(hour, minute, second, 0) / 1000;
    return pointIfCrossed(point, SECONDS_PER_DAY, nowTime, lastTime);
  }

  /** As `isAcrossTimePoint2`, for this week's point on Monday. */
  static isAcrossWeekByHour2(
    nowTime: number,
    lastTime: number,
    hour = 0,
    minute = 0,
    second = 0,
  ): number {
    const point = DateUtil.getMonDayTime(nowTime) + hour * SECONDS_PER_HOUR + minute * 60 + second;
    return pointIfCrossed(point, SECONDS_PER_WEEK, nowTime, lastTime);
  }

  /** Monday 00:00 of the week of `s`. */
  static getWeekStartTime(s: number): number {
    return weekStart(s);
  }

  /**
   * A weekday (0 is Sunday) and time of day in the week of `s`. Sunday ends the week with
   * `sundayBehind`, and begins it without.
   */
  static getWeekTimeOfThisWeek(
    s: number,
    week: number,
    sundayBehind = false,
    hours = 0,
    min = 0,
    sec = 0,
  ): number {
    const place = (day: number) => (sundayBehind && day === 0 ? 7 : day);
    const days = place(week) - place(weekday(s) % 7);
    return DateUtil.getTodayTime(s + days * SECONDS_PER_DAY, hours, min, sec);
  }

  /** Monday at `hour` by the device's calendar, in milliseconds. */
  static getMonDayMTime(t = now(), hour = 0): number {
    const date = new Date(t * 1000);
    date.setDate(date.getDate() - ((date.getDay() + 6) % 7));
    return date.setHours(hour, 0, 0, 0);
  }

  /** Monday 00:00 by the device's calendar. */
  static getMonDayTime(t?: number): number {
    return DateUtil.getMonDayMTime(t) / 1000;
  }

  static getMondayOnThisWeek(t?: number): number {
    return DateUtil.getMonDayTime(t);
  }

  /** The first of the month by the device's calendar. */
  static getMonthStartTime(t: number): number {
    const date = new Date(t * 1000);
    return new Date(date.getFullYear(), date.getMonth()).getTime() / 1000;
  }

  /** The first period of the list that has an end and has not reached it. */
  static getCurrTimeP<T extends { endTime: number }>(timePList: readonly T[]): T | null {
    return timePList.find(({ endTime }) => endTime > Math.max(0, now())) ?? null;
  }
}

function now(): number {
  return ServerClock.ins.seconds;
}

function timeLeft(s: number): ReturnType<typeof splitDuration> {
  return splitDuration(s > 0 ? Math.floor(s) : 0);
}

/** Until the player's record tells, the server counts as opened just now. */
function serverOpening(): number {
  return ownRecord()?.svrOpenTime || now();
}

function pointIfCrossed(point: number, period: number, nowTime: number, lastTime: number): number {
  return lastTime >= (nowTime < point ? point - period : point) ? 0 : point;
}
