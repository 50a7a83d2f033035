import { expect, test } from "vitest";
import { eTeamChallengeStatus as Stage } from "../client/message/enums";
import { hoursOf, MATCH_DAYS } from "../client/src/module/VQGuildGVG/rules";
import { departures } from "../client/src/module/VQGuildMirage/rules";
import { periodsOf } from "../client/src/module/VQGuildWorld/rules/activities";
import { isSettingAt } from "../client/src/module/VQGuildWorldBoss/rules";
import { tournamentBegin, timeIn } from "../client/src/module/VQGongFu/rules";
import { meals } from "../client/src/module/VQHangeUp/rules";
import { settings, termsOf, treasuresOf } from "../client/src/module/VQNTreasure/rules";
import { seasonBegin, stagesFrom } from "../client/src/module/VQTeamChallenge/rules/season";
import { VQGongFuGuessTbl, VQGuildWorldActivityTbl, VQPlayingHouseTbl } from "../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay, weekStart } from "../client/src/utils/calendar";
import { loadTables } from ".";

loadTables();

const MONDAY = weekStart(1_800_000_000);
const [COMES, GOES] = [timeOfDay(20, 5), timeOfDay(22, 30)];
const ENOUGH = 15 * 60;

type Span = [what: string, from: number, to: number];

/** Whether he is there for long enough on one of the days. */
function isMet([, from, to]: Span): boolean {
  for (let day = dayStart(from); day < to; day += SECONDS_PER_DAY)
    if (Math.min(to, day + GOES) - Math.max(from, day + COMES) >= ENOUGH) return true;
  return false;
}

/** Each is enough for its name, if there are several. */
function spans(): Span[] {
  const { open_time, open_day, screen_time } = settings();
  const digs = MONDAY + (open_day[0] - 1) * SECONDS_PER_DAY + open_time;
  const season = stagesFrom(seasonBegin(MONDAY + SECONDS_PER_DAY));
  const finals = [
    Stage.FinalsPreMatch,
    Stage.FinalsPreMatch2,
    Stage.FinalsPreMatch3,
    Stage.FinalsPreMatch4,
  ];
  const week = tournamentBegin(MONDAY + SECONDS_PER_DAY);
  const lineUps = Array.from({ length: MATCH_DAYS }, (_, at): Span => {
    const { fight } = hoursOf(MONDAY, at + 1);
    return [`the line-up of match day ${at + 1}`, dayStart(fight) + timeOfDay(12), fight];
  });
  const quiz = VQPlayingHouseTbl.getQuestionCfg()!;
  const questions = Array.from({ length: 24 }, (_, at) => quiz.open_time + at * quiz.interval_time)
    .filter((time) => time <= quiz.over_time)
    .map((time): Span => ["a question in the chat", MONDAY + time, MONDAY + time + ENOUGH]);
  return [
    ...meals().map(({ startTime, endTime }): Span => [
      "a meal",
      MONDAY + timeOfDay(startTime),
      MONDAY + timeOfDay(endTime),
    ]),
    ...VQGuildWorldActivityTbl.getAllCfg().flatMap((row) =>
      periodsOf(row, MONDAY).map(({ startTime, endTime }): Span => [row.name, startTime, endTime]),
    ),
    ["a car to the mirage", MONDAY, departures(MONDAY).at(-1)!],
    ["looking for treasures", digs, digs + screen_time],
    ...treasuresOf(0).map((id): Span => [
      `a bet on treasure ${id}`,
      digs + screen_time,
      digs + screen_time + termsOf(id).bettingtime,
    ]),
    ...VQGongFuGuessTbl.getAllCfg().map(({ id, open_time: from, close_time: to }): Span => [
      `guess ${id} of the tournament`,
      timeIn(week, from),
      timeIn(week, to),
    ]),
    ...finals.map((status): Span => [
      `the guess on final ${status}`,
      season[status - 1].start,
      season[status - 1].end,
    ]),
    ...lineUps,
    ...questions,
  ];
}

test("whoever plays from eight to half past ten can take part in all that has its hours", () => {
  const all = spans();
  const met = new Set(all.filter(isMet).map(([what]) => what));
  expect(all.map(([what]) => what).filter((what) => !met.has(what))).toEqual([]);
  expect(isSettingAt(MONDAY + COMES)).toBe(true);
});
