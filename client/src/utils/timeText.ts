import { SECONDS_PER_DAY, SECONDS_PER_HOUR, type WallClock, wallClock } from "./calendar";

/** At least two digits. */
export function twoDigits(value: number): string {
  return value < 10 ? `0${value}` : String(value);
}

/** Puts each value in place of the first occurrence of its letter, one letter after the other. */
export function fillLetters(format: string, values: Record<string, string | number>): string {
  return Object.entries(values).reduce(
    (text, [letter, value]) => text.replace(letter, String(value)),
    format,
  );
}

/** A duration in its units. Seconds keep their fraction. */
export function splitDuration(s: number) {
  return {
    days: Math.floor(s / SECONDS_PER_DAY),
    hours: Math.floor((s % SECONDS_PER_DAY) / SECONDS_PER_HOUR),
    minutes: Math.floor((s % SECONDS_PER_HOUR) / 60),
    seconds: s % 60,
    allHours: Math.floor(s / SECONDS_PER_HOUR),
    allMinutes: Math.floor(s / 60),
  };
}

/** Whole minutes, however many, and seconds: "62:05". */
export function minutesAndSeconds(s: number, format = "m:s"): string {
  const { allMinutes, seconds } = splitDuration(s);
  return fillLetters(format, { m: twoDigits(allMinutes), s: twoDigits(seconds) });
}

/** A moment by the letters y, t (month), d, h, m and s; all but the year have two digits. */
export function dateText(format: string, at: WallClock): string {
  return fillLetters(format, {
    y: at.year,
    t: twoDigits(at.month),
    d: twoDigits(at.day),
    h: twoDigits(at.hour),
    m: twoDigits(at.minute),
    s: twoDigits(at.second),
  });
}

/** The display zone's wall clock at `ms`, by the letters of `dateText`. */
export function displayText(format: string, ms: number): string {
  return dateText(format, wallClock(ms / 1000));
}
