/*
 * Checks the rules of the guild map against the real tables: how cells are numbered, how counts
 * grow back, when activities open and what rallies pay. The tables are loaded once, and the tests
 * that need a time reckon from one fixed noon.
 */
import { expect, test } from "vitest";
import type { TimedCount } from "../../../../message/commands";
import { loadTables } from "../../../../../tables";
import { VQGuildWorldActivityTbl } from "../../../tbl";
import { dayStart, timeOfDay } from "../../../utils/calendar";
import { GuildActivity, isItsDay, isOpenAt, periodsOf, secondsOfTime } from "./activities";
import { radarCharges, settled } from "./counts";
import { areaFrom, gridDataOf, kilometresBetween } from "./grid";
import { rallyRewards } from "./rallies";

loadTables();

const noon = dayStart(1_700_000_000) + timeOfDay(12);

// A row holds 80 cells, so 81 lies right under 1, and 6400 is the last one. A square of side 2
// cannot start at 80, the end of its row, nor at 6321, which begins the last row.
test("cells are numbered row after row, and nothing reaches over the edge", () => {
  expect(gridDataOf(81)).toMatchObject({ tX: 10, tY: 11 });
  expect([0, 6401, 1.5].map((point) => gridDataOf(point))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(areaFrom(1, 2)).toEqual([1, 2, 81, 82]);
  expect([80, 6321].map((point) => areaFrom(point, 2))).toEqual([undefined, undefined]);
  expect([kilometresBetween(5, 5), kilometresBetween(5, 6), kilometresBetween(5, 0)]).toEqual([
    0, 1, 0,
  ]);
});

test.each<{ held: TimedCount; left: TimedCount }>([
  { held: [3, noon - 250], left: [5, noon - 50] }, // half a one goes on growing
  { held: [9, noon - 900], left: [10, noon] },
  { held: [4, noon + 60], left: [4, noon + 60] }, // a clock that runs behind takes nothing
])("$held grows to $left", ({ held, left }) => {
  // At most 10, and one more every 100 seconds: 250 seconds add 2 to the 3, and the odd 50 stay on
  // the clock, hence `noon - 50`.
  expect(settled(held, 10, 100, noon)).toEqual(left);
});

test("the radar is full again at noon, and keeps what it has beyond that", () => {
  expect(radarCharges(1, [0, noon - 60], noon)[0]).toBe(10);
  expect(radarCharges(1, [0, noon - 60], noon - 1)[0]).toBe(0);
  expect(radarCharges(1, [0, noon + 1], noon + 60)[0]).toBe(0);
});

test.each([
  ["12:30", 45_000],
  [[1, 2, 3], 3723],
  ["24:00:00", 86_400],
  ["", 0],
])("%j is second %i of the day", (time, second) => {
  expect(secondsOfTime(time as string)).toBe(second);
});

test("an activity opens with the server's age, on its weekdays, and between its hours", () => {
  const clerks = VQGuildWorldActivityTbl.getCfg(GuildActivity.Clerks)!;
  expect([6, 7].map((day) => isOpenAt(clerks, day))).toEqual([false, true]);
  expect(isOpenAt(clerks, 6, -1)).toBe(true);
  const week = Array.from({ length: 7 }, (_, day) => isItsDay(clerks, noon, noon + day * 86_400));
  expect(week.filter(Boolean).length).toBe(2);
  const [period] = periodsOf(clerks, noon);
  const [begin, end] = [20, 21].map((hour) => dayStart(noon) + timeOfDay(hour));
  // The begin belongs to the period, the end does not.
  expect([begin - 1, begin, end - 1, end].map((t) => period.isInTime(t))).toEqual([
    false,
    true,
    true,
    false,
  ]);
});

test("each rally of the day is paid once, and all of them once more", () => {
  const due = (count: number, claimed: number[]) =>
    rallyRewards(count, claimed).filter(({ isReached, isClaimed }) => isReached && !isClaimed);
  expect(due(2, [1]).map(({ id }) => id)).toEqual([2]);
  // The table asks for five rallies at most, so the final reward needs min(99999, 5) = 5, and
  // seven reach it.
  expect(due(7, [1, 2, 3, 4, 5]).map(({ id }) => id)).toEqual([99999]);
});
