/*
 * Holds the hours and prices in the tables against people with little time, such as one who plays
 * from 20:05 to 22:30. `spans` gathers from the rules when things can be done, as named stretches
 * in seconds, and `isMet` tells whether a visit falls into one for long enough. Other tests
 * compare counts, lengths and costs directly. `loadTables` must have run before a rule or a table
 * is asked.
 */
import { expect, test } from "vitest";
import { eTeamChallengeStatus as Stage, FunctionOpenType } from "../client/message/enums";
import { VQ_PartnerData } from "../client/message/vq/VQPartnerMsg";
import { isDead, isIll } from "../client/src/module/VQDogHouse/rules";
import { lairHours } from "../client/src/module/VQGuildBoss/rules";
import { hoursOf, MATCH_DAYS } from "../client/src/module/VQGuildGVG/rules";
import { departures } from "../client/src/module/VQGuildMirage/rules";
import { periodsOf } from "../client/src/module/VQGuildWorld/rules/activities";
import { isSettingAt } from "../client/src/module/VQGuildWorldBoss/rules";
import { tournamentBegin, timeIn } from "../client/src/module/VQGongFu/rules";
import { meals } from "../client/src/module/VQHangeUp/rules";
import { settings, termsOf, treasuresOf } from "../client/src/module/VQNTreasure/rules";
import { seasonBegin, stagesFrom } from "../client/src/module/VQTeamChallenge/rules/season";
import {
  VQActivity1Tbl,
  VQBoomSettingTbl,
  VQExploreChapterTbl,
  VQFunctionOpenTbl,
  VQGongFuGuessTbl,
  VQGuildBossSettingTbl,
  VQGuildWonderSettingTbl,
  VQGuildWorldActivityTbl,
  VQMirageCarGiftTbl,
  VQPlayingHouseTbl,
  VQSeasonFundTbl,
  VQSeasonTbl,
} from "../client/src/tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  timeOfDay,
  weekday,
  weekStart,
} from "../client/src/utils/calendar";
import { settleNeeds } from "../server/features/dog/needs";
import { loadTables } from ".";

loadTables();

const MONDAY = weekStart(1_800_000_000);
const [COMES, GOES] = [timeOfDay(20, 5), timeOfDay(22, 30)];
const ENOUGH = 15 * 60;

type Span = [what: string, from: number, to: number];

/** Whether he is there for long enough on one of the days. He may come on some weekdays only. */
function isMet([, from, to]: Span, weekdays = [1, 2, 3, 4, 5, 6, 7]): boolean {
  // The loop begins at midnight, so the day on which the span opens counts too. Each round
  // measures how long span and visit overlap: 19:00 to 20:15 gives ten minutes and fails, 22:00 to
  // 23:00 gives thirty and passes. Without an overlap the difference is zero or less.
  for (let day = dayStart(from); day < to; day += SECONDS_PER_DAY)
    if (
      weekdays.includes(weekday(day)) &&
      Math.min(to, day + GOES) - Math.max(from, day + COMES) >= ENOUGH
    )
      return true;
  return false;
}

function guesses(): Span[] {
  const season = stagesFrom(seasonBegin(MONDAY + SECONDS_PER_DAY));
  const { FinalsPreMatch, FinalsPreMatch2, FinalsPreMatch3, FinalsPreMatch4 } = Stage;
  return [FinalsPreMatch, FinalsPreMatch2, FinalsPreMatch3, FinalsPreMatch4].map((status) => {
    // A status counts from 1, the list of stages from 0.
    const { start, end } = season[status - 1];
    return [`the guess on final ${status}`, start, end];
  });
}

/** Each is enough for its name, if there are several. */
function spans(): Span[] {
  const { open_time, open_day, screen_time, contest_time } = settings();
  // `open_day` counts from 1: a 3 adds two days to Monday.
  const digs = MONDAY + (open_day[0] - 1) * SECONDS_PER_DAY + open_time;
  const judged = digs + screen_time + contest_time;
  const week = tournamentBegin(MONDAY + SECONDS_PER_DAY);
  const lineUps = Array.from({ length: MATCH_DAYS }, (_, at): Span => {
    const { fight } = hoursOf(MONDAY, at + 1);
    return [`the line-up of match day ${at + 1}`, dayStart(fight) + timeOfDay(12), fight];
  });
  const quiz = VQPlayingHouseTbl.getQuestionCfg()!;
  // Tries 24 questions and keeps those up to `over_time`, itself included. Each gets a span as
  // long as `ENOUGH`, so it is met when all its fifteen minutes lie in the visit: asked from 20:05
  // to 22:15.
  const questions = Array.from({ length: 24 }, (_, at) => quiz.open_time + at * quiz.interval_time)
    .filter((time) => time <= quiz.over_time)
    .map((time): Span => ["a question in the chat", MONDAY + time, MONDAY + time + ENOUGH]);
  // The names decide how strict this is: the meals share one, while bets and tournament guesses
  // carry their ids, so each of those has to be reached.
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
    ["how the treasures were judged", judged, digs + SECONDS_PER_DAY],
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
    ...guesses(),
    ...lineUps,
    ...questions,
  ];
}

test("whoever plays from eight to half past ten can take part in all that has its hours", () => {
  const all = spans();
  const met = new Set(all.filter((span) => isMet(span)).map(([what]) => what));
  expect(all.map(([what]) => what).filter((what) => !met.has(what))).toEqual([]);
  expect(isSettingAt(MONDAY + COMES)).toBe(true);
});

test("whoever plays at noon and at six guesses on all finals of the team challenge", () => {
  const visits = [6, 7].flatMap((day) => {
    const begin = MONDAY + (day - 1) * SECONDS_PER_DAY;
    return [
      [begin + timeOfDay(12, 5), begin + timeOfDay(12, 40)],
      [begin + timeOfDay(18), begin + timeOfDay(18, 10)],
    ];
  });
  // Stricter than `isMet`: a whole visit must lie within the guess. One open from 12:10 to 17:00
  // would be missed, as he comes at 12:05 and then at 18:00.
  const missed = guesses().filter(
    ([, from, to]) => !visits.some(([comes, goes]) => from <= comes && goes <= to),
  );
  expect(missed).toEqual([]);
});

test("whoever plays in the evenings reaches the mirage's last gift, though he misses one in ten", () => {
  const cars = departures(MONDAY).filter((time) => time > MONDAY + COMES).length;
  const lamps = VQGuildWonderSettingTbl.getCfg(1)!.donate_max[1];
  const { need } = VQMirageCarGiftTbl.getAllCfg().at(-1)!;
  // Seven evenings less a tenth: with four cars after 20:05 and one lamp, 5 * 7 * 0.9 is 31.5, so
  // a gift that needs 31 would be reached and one that needs 32 would not.
  expect(need).toBeLessThanOrEqual((cars + lamps) * 7 * 0.9);
});

test("the guild's boss comes at the weekend too, and the team challenge is open on two evenings", () => {
  // Five days after Monday is Saturday, whose hours are asked for here.
  const { begin, end } = lairHours(MONDAY + 5 * SECONDS_PER_DAY, VQGuildBossSettingTbl.getCfg(1)!)!;
  expect(isMet(["the guild's boss", begin, end], [6, 7])).toBe(true);
  const [signUp] = stagesFrom(seasonBegin(MONDAY + SECONDS_PER_DAY));
  // Whoever plays every second evening comes on one of them.
  for (const day of [1, 2])
    expect(isMet(["signing up", signUp.start, signUp.end], [day])).toBe(true);
});

test("every activity that comes again has a day of the weekend, on whichever day the server has opened", () => {
  const again = VQActivity1Tbl.getAllCfg().filter(({ timeStage }) => timeStage);
  // Six days in a row hold a Saturday or a Sunday wherever they begin, while five can run from
  // Monday to Friday.
  expect(again.filter(({ duration }) => duration < 6).map(({ name }) => name)).toEqual([]);
});

test("each of the first three weeks has festival tasks", () => {
  const withTasks = VQActivity1Tbl.getAllCfg().filter(({ trigger }) => trigger === "Task");
  const starts = new Set(withTasks.map(({ startday }) => startday));
  // The weeks start on days 0, 7 and 14; an activity that starts in between does not count for its
  // week.
  expect([0, 7, 14].filter((day) => !starts.has(day))).toEqual([]);
});

test("whoever comes only at weekends reaches all that a season's fund pays for its price", () => {
  for (const { id, star_time, end_time } of VQSeasonTbl.getAllCfg()) {
    // Both end days belong to the season: from day 1 to day 28 that is 28 days, and 2 * 28 / 7
    // gives eight days at weekends.
    const weekendDays = (2 * (end_time + 1 - star_time)) / 7;
    const rows = VQSeasonFundTbl.getAllCfg().filter((row) => row.season_id === id);
    // The last row stands for the whole fund, which holds as long as `typevalue2` rises from row
    // to row.
    expect(rows.at(-1)!.typevalue2).toBeLessThanOrEqual(weekendDays);
  }
});

test("five steps at once open where five single ones cost no less", () => {
  const [[, title]] = VQFunctionOpenTbl.getCfg(FunctionOpenType.FastCost)!.require;
  // A boss stands before each title, and a chapter behind it.
  const { powerConsume } = VQExploreChapterTbl.getCfg(2 * Number(title))!;
  // With a `powerConsume` of 10, five single steps cost 50, and no row may ask for more than that.
  for (const { cost } of VQBoomSettingTbl.getCfgAll())
    expect(5 * powerConsume).toBeGreaterThanOrEqual(cost![0][1]);
});

test.each([
  ["every third evening finds him well", 3, false],
  ["only at weekends finds him ill, but awake", 6, true],
])("a dog that was fed: whoever comes %s", (_, days, ill) => {
  // Six days is the longest wait of somebody who comes on both days of each weekend: from Sunday
  // to the next Saturday.
  const [fed, now] = [MONDAY, MONDAY + days * SECONDS_PER_DAY];
  const times = { sTime: fed, moodTime: fed, iTime: fed };
  const dog = Object.assign(new VQ_PartnerData(), { sNum: 100, ...times });
  settleNeeds(dog, now);
  expect([isIll(dog, now), isDead(dog, now)]).toEqual([ill, false]);
});
