/** Days and hours as the townspeople say them. */
import { wallClock } from "./calendar";

const WEEKDAYS = "一二三四五六日";
const DIGITS = "零一二三四五六七八九";
/**
 * Must stay in ascending order, since `spokenTime` takes the last row that has begun. The row from
 * 0 makes sure that one is found for each hour.
 */
const PARTS_OF_DAY: readonly [from: number, part: string][] = [
  [0, "夜里"],
  [5, "早上"],
  [11, "中午"],
  [13, "下午"],
  [18, "晚上"],
];

/** "周三、四、五"; 1 is Monday. */
export const spokenDays = (days: readonly number[]): string =>
  `周${days.map((day) => WEEKDAYS[day - 1]).join("、")}`;

/** By a clock with twelve hours: "八点半", "十一点五十". */
export function spokenHour(time: number): string {
  const { hour, minute } = wallClock(time);
  const minutes = minute === 30 ? "半" : minute > 0 ? spokenNumber(minute) : "";
  // 20 becomes 8, while 0 and 12 stay as they are: 零点, 十二点.
  return `${spokenNumber(hour > 12 ? hour - 12 : hour)}点${minutes}`;
}

/** "晚上八点半" */
export function spokenTime(time: number): string {
  const { hour } = wallClock(time);
  return PARTS_OF_DAY.findLast(([from]) => from <= hour)![1] + spokenHour(time);
}

/** Below 100. */
export function spokenNumber(value: number): string {
  const [tens, ones] = [Math.floor(value / 10), value % 10];
  if (tens === 0) return DIGITS[ones];
  // A single ten is not named and a zero is not spoken: 10 gives 十, 25 gives 二十五.
  return `${tens > 1 ? DIGITS[tens] : ""}十${ones > 0 ? DIGITS[ones] : ""}`;
}
