/**
 * The game's calendar, the same for client and server: the wall clock of UTC+8, weeks from Monday
 * to Sunday. Times are seconds since 1970; `begin` is the second of the day at which days turn.
 */

export const SECONDS_PER_HOUR = 3600;
export const SECONDS_PER_DAY = 86400;
export const SECONDS_PER_WEEK = 7 * SECONDS_PER_DAY;
/** The display zone, in hours east of Greenwich. */
export const DISPLAY_ZONE = 8;

const ZONE_SECONDS = DISPLAY_ZONE * SECONDS_PER_HOUR;
const FIRST_WEEKDAY = 4; // 1 January 1970 was a Thursday

export interface WallClock {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  second: number;
}

export function wallClock(time: number): WallClock {
  const date = new Date((time + ZONE_SECONDS) * 1000);
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    hour: date.getUTCHours(),
    minute: date.getUTCMinutes(),
    second: date.getUTCSeconds(),
  };
}

/** `ms`, shifted so that the device's own calendar fields read as the display zone's wall clock. */
export function adjustAreaMS(ms: number): number {
  const westMs = (at: number) => new Date(at).getTimezoneOffset() * 60_000;
  const wall = ms + ZONE_SECONDS * 1000;
  // The offset that counts is the one at the result: summer time may begin between the two.
  return wall + westMs(wall + westMs(ms));
}

/** A time of day in seconds. Hour 24 is midnight. */
export function timeOfDay(hour: number, minute = 0, second = 0): number {
  return (hour % 24) * SECONDS_PER_HOUR + minute * 60 + second;
}

export function dayStart(time: number, begin = 0): number {
  return dayIndex(time, begin) * SECONDS_PER_DAY - ZONE_SECONDS + begin;
}

export function weekStart(time: number, begin = 0): number {
  return dayStart(time, begin) - (weekday(time, begin) - 1) * SECONDS_PER_DAY;
}

/** 1 is Monday, 7 Sunday. */
export function weekday(time: number, begin = 0): number {
  return ((((dayIndex(time, begin) + FIRST_WEEKDAY - 1) % 7) + 7) % 7) + 1;
}

/** How often the day turns between two times; below 0 when `to` is the earlier. */
export function daysBetween(from: number, to: number, begin = 0): number {
  return dayIndex(to, begin) - dayIndex(from, begin);
}

export function weeksBetween(from: number, to: number, begin = 0): number {
  return (weekStart(to, begin) - weekStart(from, begin)) / SECONDS_PER_WEEK;
}

/** The number of the day of `now`, the day of `first` being day 1. */
export function dayNumber(first: number, now: number, begin = 0): number {
  return daysBetween(first, now, begin) + 1;
}

function dayIndex(time: number, begin: number): number {
  return Math.floor((time + ZONE_SECONDS - begin) / SECONDS_PER_DAY);
}
