/*
 * Checks the duration texts, the server clock and the calendar rules against moments fixed at
 * +08:00, given in seconds by `at`. Where a result depends on the present, a test first sets it
 * through `ServerTime.resetServerTime` and only then asks for the result. One group repeats the
 * calendar checks on devices in three zones and expects equal answers, while the last test pins
 * the device to one zone.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { clock, resetCore } from "../../../engine/core";
import { loadTables } from "../../../tables";
import { E } from "../manager/E";
import { EventName } from "../manager/EventName";
import { forgetSingletons } from "../single";
import { DateUtil as D } from "./DateUitl";
import { ServerTime } from "./ServerTime";
import { spokenTime } from "./spoken";

/** A moment of March 2024 in the display zone; the 4th is a Monday. */
const at = (day: number, time = "00:00:00") =>
  Date.parse(`2024-03-${String(day).padStart(2, "0")}T${time}+08:00`) / 1000;

beforeEach(() => {
  resetCore();
  // The first test expects a `ServerTime` without an answer, so nothing set by an earlier test may
  // survive into the next.
  forgetSingletons();
  loadTables();
  vi.spyOn(console, "debug").mockImplementation(() => {});
});
afterEach(() => vi.unstubAllEnvs());

// The listener is there before the answer of 0, so the single 3600 in `heard` shows that 0 raises
// no event. The device clock counts milliseconds: 10,900 of them after 3600 s give 3,610,900 ms,
// and the seconds drop the fraction to 3610.
test("an answer sets the offset, after which the time runs with the device; 0 is ignored", () => {
  const heard: number[] = [];
  E.ins.on(EventName.SERVER_TIME_UPDATE, heard, (time: number) => heard.push(time));
  clock.now = 1_000_000;
  ServerTime.resetServerTime(0);
  expect(ServerTime.isInited).toBe(false);
  ServerTime.resetServerTime(3600);
  clock.now += 10_900;
  expect([ServerTime.isInited, ServerTime.serverTime, ServerTime.serverMS]).toEqual([
    true,
    3610,
    3_610_900,
  ]);
  expect(heard).toEqual([3600]);
});

// 90061 is one day, one hour, one minute and one second, so a unit that is lost or swapped shows
// up. Methods handed bare to `map` must work without their object as `this` and bear the index as
// a second argument.
test.each<[() => unknown, unknown]>([
  [() => D.getHMS_countdown(90061), "25:01:01"],
  [() => D.getHMS_countdown(3725, "h:m:s", false), "1:2:5"],
  [() => D.getHMS_countdown(59.9), "00:00:59"],
  [() => D.getHMS_countdown(NaN), "00:00:00"],
  [() => D.getDH_countdown(90061), "1天1小时1分"],
  [() => D.getDH_countdown(90061, ""), "1:1"],
  [() => D.getDHMS_countdown(90061), "1天 01:01:01"],
  [() => D.getMS_countdown(3725), "02:05"],
  [() => [3600, 3599].map(D.getShort_countdown), ["01:00:00", "59:59"]],
  [() => D.getDHorMS_countdown(90_061), "1天01小时"],
  [() => D.getDHorMS_countdown(3599), "59分59秒"],
  [() => D.countDown(90061), [1, 1, 1, 1]],
  [() => D.countDown(90061, false), [0, 25, 1, 1]],
  [() => D.getMinStr1(3725), "62:05"],
  [() => D.getMinStr1(-1), ""],
  [() => D.timeCountDown1(-1), "00:00:00"],
  [() => ServerTime.getTimeText2(90061, true), "1天1小时1分"],
  [() => [3725, 5].map(ServerTime.getTimeText3), ["1小时2分5秒", "0分5秒"]],
  [() => [3725, -4].map(ServerTime.getTimeText5), ["62:05", "00:00"]],
  [() => [90061, 3725, 65].map(ServerTime.getTimeText), ["1天1小时", "1小时2分", "1分5秒"]],
])("duration text %#", (text, expected) => expect(text()).toEqual(expected));

test.each([
  [45, "刚刚", "刚刚"],
  [3600, "60分钟前", "60分钟前"],
  [3601, "1小时前", "1小时前"],
  [20 * 86400, "20天前", "7天前"],
  [62 * 86400, "2月前", "7天前"],
])("%i seconds ago is %s", (ago, long, short) => {
  // With the present 20 seconds after midnight, 45 seconds ago lies on the day before and must
  // still read as just now.
  ServerTime.resetServerTime(at(5, "00:00:20"));
  const then = ServerTime.serverTime - ago;
  expect([D.pastTimeDesc(then), D.pastTimeDesc2(then)]).toEqual([long, short]);
});

// New York changes to summer time on 10 March 2024.
describe.each(["Asia/Shanghai", "UTC", "America/New_York"])("on a device in %s", (zone) => {
  beforeEach(() => void vi.stubEnv("TZ", zone));

  test("dates show the display zone's wall clock", () => {
    const ms = at(5, "07:08:09") * 1000;
    expect([D.getDate(ms), D.getDateYMD(ms / 1000), D.getDateMDHM(ms), D.getDayTime(ms)]).toEqual([
      "2024/03/05(07:08:09)",
      "2024.03.05",
      "03月05日 07:08",
      "03-05",
    ]);
    // For New York this moment is 16:00 on the 9th, in winter time, but the shifted date falls
    // after the change to summer time. Adding the 13 hours that hold at the original moment would
    // read 6 instead of 5.
    expect(new Date(ServerTime.adjustAreaMS(at(10, "05:00:00") * 1000)).getHours()).toBe(5);
  });

  test.each([
    [at(5, "10:00:00"), at(6, "04:59:59"), 1],
    [at(5, "10:00:00"), at(6, "05:00:00"), 2],
    [at(5, "04:00:00"), at(5, "05:00:00"), 2],
  ])("days turn at the reset hour (%#)", (opened, now, day) => {
    // The third row opens at 04:00, which still belongs to the game day begun on the 4th, so day 2
    // starts only an hour later.
    ServerTime.resetServerTime(now);
    expect(D.getKFDay(opened)).toBe(day);
  });

  test("a reset answers the latest point that has passed, never one ahead", () => {
    // It is Monday 04:00, an hour before both the daily and the weekly reset. The latest daily
    // point is therefore Sunday 05:00 and the latest weekly one Monday the 4th; a start exactly on
    // the point counts as past it and gives 0.
    ServerTime.resetServerTime(at(11, "04:00:00"));
    expect(D.isAcrossTimePoint(at(10, "04:30:00"))).toBe(at(10, "05:00:00"));
    expect(D.isAcrossTimePoint(at(10, "05:00:00"))).toBe(0);
    expect(D.isAcrossWeekByHour(at(4, "04:59:59"), 5)).toBe(at(4, "05:00:00"));
    expect(D.isAcrossWeekByHour(at(4, "05:00:00"), 5)).toBe(0);
  });

  test("a week runs from Monday to Sunday", () => {
    const sunday = at(10, "23:59:59");
    expect(ServerTime.checkTimeSameWeek(at(4), sunday)).toBe(true);
    expect(ServerTime.checkTimeSameWeek(at(4), at(11))).toBe(false);
    expect([D.getDay(sunday), D.subWeek(sunday, at(11))]).toEqual([7, 1]);
    expect(D.getNextWeekDateTime(at(6, "12:00:00"), 3, 12)).toBe(at(13, "12:00:00"));
    expect([D.getWeekStartTime(sunday), D.getWeekStartTime(at(4))]).toEqual([at(4), at(4)]);
    // Day 0 is Sunday. With `true` it closes the week that began on Monday the 4th; with `false`
    // it opens the week, hence the 3rd below, and Monday after Sunday the 10th is the 11th.
    expect(D.getWeekTimeOfThisWeek(at(6), 0, true, 20)).toBe(at(10, "20:00:00"));
    expect(D.getWeekTimeOfThisWeek(at(6), 0, false)).toBe(at(3));
    expect(D.getWeekTimeOfThisWeek(sunday, 1, false)).toBe(at(11));
    // `isSameWeek` turns at 05:00 on Monday, unlike `checkTimeSameWeek`, for which midnight of the
    // 11th is already another week.
    const sinceSunday = (time: string) => D.isSameWeek(sunday, at(11, time));
    expect(["04:59:59", "05:00:00"].map(sinceSunday)).toEqual([true, false]);
  });
});

test.each([
  ["00:10:00", "夜里零点十"],
  ["05:00:00", "早上五点"],
  ["11:50:00", "中午十一点五十"],
  ["12:00:00", "中午十二点"],
  ["20:30:00", "晚上八点半"],
  ["22:25:00", "晚上十点二十五"],
])("%s is said as %s", (time, words) => expect(spokenTime(at(4, time))).toBe(words));

test("the tests by the device's calendar", () => {
  // The expected values come from `at`, so the device must share its zone for midnights and month
  // starts to agree.
  vi.stubEnv("TZ", "Asia/Shanghai");
  expect(D.isAcrossTimePoint2(at(5, "06:00:00"), at(5, "04:59:00"), 5)).toBe(at(5, "05:00:00"));
  expect(D.isAcrossTimePoint2(at(5, "04:00:00"), at(4, "05:30:00"), 5)).toBe(0);
  expect(D.isAcrossWeekByHour2(at(10), at(4, "04:00:00"), 5)).toBe(at(4, "05:00:00"));
  expect(D.getMonthStartTime(at(10))).toBe(at(1));
  // 61 days before 1 March 2024 is 31 December 2023, so the difference of -3 is counted across the
  // turn of the year.
  expect(ServerTime.checkTimeSameMonth(at(1), at(1) - 61 * 86400)).toBe(-3);
});
