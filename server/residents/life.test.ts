/*
 * Lets days pass for freshly made towns and compares what became of their residents: level, power,
 * pets, places in the rankings and zeal for contests. The growth tests get a town whose clock they
 * turn themselves; each turn is followed by a call that brings the residents up to the new time.
 * The last two tests need no time to pass and look at a fresh server. The tables have to be loaded
 * before the first town is made.
 */
import { expect, test } from "vitest";
import { eRankType, GrowthLine } from "../../client/message/enums";
import { towerRankType } from "../../client/src/module/VQExploreSideTower/rules";
import { getLineProps } from "../../client/src/module/VQProp/growthLines";
import { lineupPets } from "../../client/src/module/VQProp/power";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import { loadTables } from "../../tables";
import { freshStart, START_TIME_MS } from "../../testing/bench";
import { rankingOf } from "../features/rankings";
import type { GameServer } from "../GameServer";
import { followLives } from "./growth";
import { zealOf } from "./zeal";

loadTables();

/** Only the clock moves: what the days bring to the contests is of no interest here. */
function town() {
  // The server is given a function, not a number, so raising this variable moves its clock.
  let nowMs = START_TIME_MS;
  const { server } = freshStart({ nowMs: () => nowMs });
  // Reading the property is enough to make the residents. It has to happen before the clock moves,
  // so that they begin on the first day and then live through the rest.
  void server.residents;
  const live = (days: number) => {
    nowMs += days * SECONDS_PER_DAY * 1000;
    followLives(server);
  };
  return { server, live };
}

/**
 * Ids that differ only in their last two digits count as one breed: 1203 and 1207 both give 12.
 */
const breedsOf = ({ residents }: GameServer) =>
  residents.map(({ data }) => lineupPets(data).map(({ cfgId }) => Math.floor(cfgId / 100)));

test("a month in one step brings the residents as far as thirty days, with the pets that they had", () => {
  const [visited, left] = [town(), town()];
  const before = breedsOf(left.server);
  for (let day = 0; day < 30; day++) visited.live(1);
  left.live(30);
  const worlds = [visited, left].map(({ server }) => server.residents);
  // Levels must agree exactly, because a standing follows from the clock alone, however many steps
  // led there.
  const [levels, others] = worlds.map((all) => all.map(({ seen }) => seen.shipGrade));
  expect(levels).toEqual(others);
  const [powers, otherPowers] = worlds.map((all) => all.map(({ seen }) => seen.combatPower));
  // Power may depend a little on the steps taken: 110 against 100 is off by 0.1 and passes, 125
  // against 100 is off by 0.25 and fails.
  for (const [at, power] of powers.entries())
    expect(Math.abs(power / otherPowers[at] - 1), `resident ${at}`).toBeLessThan(0.2);
  // A lineup may have grown longer meanwhile, so only as many places as were filled at the start
  // are compared, in their order.
  expect(breedsOf(left.server).map((all, at) => all.slice(0, before[at].length))).toEqual(before);
});

test("after half a year beginners stand among the strong, and some of these are still ahead of a free player", () => {
  const { server, live } = town();
  const beginners = server.residents.slice(0, 50);
  live(200);
  const powers = server.residents.map(({ seen }) => seen.combatPower).sort((a, b) => b - a);
  expect(powers[9]).toBeGreaterThan(5_760_000);
  // Out of 150 sorted powers, index 75 lies just below the middle. At least four of the fifty who
  // began lowest must have passed it.
  expect(beginners.filter(({ seen }) => seen.combatPower > powers[75]).length).toBeGreaterThan(3);
});

test("also where scores only add up, nobody stays first for a hundred days", () => {
  const { steps, artifacts, power, pets, bounties, sideLines, areaPeak } = eRankType;
  const { worldRank_54: way, worldRank_55: lands } = eRankType;
  const types = [steps, artifacts, power, pets, bounties, sideLines, areaPeak, way, lands];
  const { server, live } = town();
  const firsts = types.map((): number[] => []);
  for (let day = 0; day < 200; day += 20) {
    // The look comes before the step, so the ten samples stand for days 0, 20 and so on up to 180.
    types.forEach((type, at) => firsts[at].push(rankingOf(server, type)[0][0].id));
    live(20);
  }
  // Six samples in a row, twenty days apart, span a hundred days. If they hold a single id, that
  // resident has led all the while.
  const leadsForGood = (ids: number[]) =>
    ids.some((_, at) => at >= 5 && new Set(ids.slice(at - 5, at + 1)).size === 1);
  expect(types.filter((_, at) => leadsForGood(firsts[at]))).toEqual([]);
});

test("towers and trials move while they run, and stand once they have ended", () => {
  const { server, live } = town();
  const lists = () =>
    [towerRankType(1), eRankType.trial_701].map((type) =>
      rankingOf(server, type).map(([{ id }, score]) => [id, score]),
    );
  live(2);
  const early = lists();
  live(3);
  // Entries are pairs of id and score, so a changed score is movement too, even where the order
  // stays. Day 2 is compared with day 5.
  lists().forEach((list, at) => expect(list.slice(0, 10)).not.toEqual(early[at].slice(0, 10)));
  live(50);
  const ended = lists();
  // Day 55 against day 105, and this time the whole lists, since nothing may move after the end.
  live(50);
  expect(lists()).toEqual(ended);
});

test("whoever is compared with a resident sees what makes him strong", () => {
  const { server } = freshStart();
  const { Cultivation, Antique, Artifact, LingBao, PetBond } = GrowthLine;
  const strong = server.residents.filter(({ seen }) => seen.shipGrade >= 50);
  for (const line of [Cultivation, Antique, Artifact, LingBao, PetBond])
    expect(strong.filter(({ data }) => getLineProps(line, data).length === 0)).toEqual([]);
});

test("each week others are keen on a contest, and those of one are not those of the next", () => {
  const { server } = freshStart();
  // Sorting a copy leaves the server's own order of residents alone, on which ranks and other
  // tests rely.
  const keenest = (contest: number, period: number) =>
    server.residents
      .toSorted((a, b) => zealOf(b, contest, period) - zealOf(a, contest, period))
      .slice(0, 10)
      .map(({ id }) => id);
  // Periods are given in seconds, a week being 604,800. Three contests in three weeks make nine
  // lists of ten.
  const tens = [1300, 1301, 1390].flatMap((contest) =>
    [0, 604_800, 1_209_600].map((week) => keenest(contest, week)),
  );
  const all = tens.flat();
  // An id stands at most once in a list, so its count among the ninety tells in how many of the
  // nine lists it is. Four are allowed.
  const most = Math.max(...all.map((id) => all.filter((other) => other === id).length));
  expect(most).toBeLessThan(5);
  // Those of equal strength are not equally keen.
  for (const ten of tens) expect(Math.max(...ten) - Math.min(...ten)).toBeGreaterThan(50);
});
