/** When the timed activities of the guild map run. */
import type { VQGuildWorldActivityTbl } from "../../../tbl";
import { dayStart, SECONDS_PER_HOUR, weekday, weeksBetween } from "../../../utils/calendar";

/** `VQGuildWorldActivity.id` */
export enum GuildActivity {
  Rallies = 1,
  GoldenPigs = 2,
  Sandworm = 3,
  Clerks = 4,
  Mirage = 5,
  Escort = 6,
  ForbiddenLand = 7,
  Ruins = 8,
  Competition = 9,
}

/** An activity of this type opens when the server is `typepara` days old. */
const BY_SERVER_AGE = 1;

type Row = Pick<
  VQGuildWorldActivityTbl,
  "type" | "typepara" | "opentime" | "closetime" | "openweek" | "rest"
>;

/** A stretch of a day, its end not included. */
export class Period {
  constructor(
    readonly startTime: number,
    readonly endTime: number,
  ) {}

  isInTime(t: number): boolean {
    return t >= this.startTime && t < this.endTime;
  }

  isBefore(t: number): boolean {
    return t < this.startTime;
  }
}

/** Hours, minutes and seconds, in seconds. What is missing or no number counts as 0. */
export function secondsOfTime(time: string | readonly (number | string)[]): number {
  const parts = typeof time === "string" ? time.split(":") : time;
  const [hours, minutes, seconds] = [0, 1, 2].map((at) => Number(parts[at]) || 0);
  return hours * SECONDS_PER_HOUR + minutes * 60 + seconds;
}

export const isOpenAt = ({ type, typepara }: Row, serverDay: number, offset = 0): boolean =>
  type === BY_SERVER_AGE && serverDay >= typepara + offset;

/** The periods on the calendar day of `time`, whether or not it is one of the activity's days. */
export function periodsOf({ opentime, closetime }: Row, time: number): Period[] {
  const midnight = dayStart(time);
  return opentime.map((open, at) => {
    const [start, end] = [open, closetime[at] ?? open].map(secondsOfTime);
    return new Period(midnight + start, midnight + end);
  });
}

/** Whether it runs on the day of `time`. `openedAt` is the server's first moment. */
export function isItsDay({ openweek, rest }: Row, openedAt: number, time: number): boolean {
  const isItsWeek = weeksBetween(openedAt, time) % (rest + 1) === 0;
  return isItsWeek && openweek.includes(weekday(time));
}
