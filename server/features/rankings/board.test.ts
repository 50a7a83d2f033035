/*
 * Tests how rankings order equal scores between players and residents, and that residents'
 * progress is counted before places are told. Most use a made-up ranking type whose scores the
 * test sets itself. The clock moves only by hand, and a player's score is dated when a request of
 * his is answered, so the order of moves and requests decides the outcome.
 */
import { expect, test, vi } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { eRankType } from "../../../client/message/enums";
import { RankDataC2GS } from "../../../client/message/game/RankMsg";
import { ladderSeasonEnd } from "../../../client/src/module/VQLadderBattle/rules";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import type { Player } from "../../Player";
import { onResidentHours } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { setUpPlayer } from "../development";
import { keennessIn, onRanking, placeIn, rankingOf, settleRanking } from ".";

loadTables();

test("of equals whoever had it first stands first, however strong the others become; the keenest residents are early", () => {
  const { server } = freshStart();
  const type = Number(9999) as eRankType; // of no feature
  const scores = new Map<Player, number>();
  onRanking(server, type, (one) => scores.get(one) ?? 0);
  const [early, late] = ["阿满", "小鱼"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const look = RankDataC2GS.with({ rankIdArr: [type, 1, 10] });
  server.moveClock(7 * SECONDS_PER_DAY);
  for (const week of ["first", "second"]) {
    settleRanking(server, type, { mail: 3100, bands: [] });
    scores.clear();
    // Keenness is drawn from the time of the last settlement, so this order must be taken after
    // `settleRanking`.
    const byZeal = server.residents.toSorted((a, b) => keennessIn(b, type) - keennessIn(a, type));
    const four = [byZeal[0], early, late, byZeal[149]];
    for (const one of four) {
      // The players get their 20 on days 2 and 4 of a run of 7 days. A resident comes to his after
      // (1 - keenness)² × 7 days, so the last of the four must have a keenness below about 0.24:
      // 0.76² × 7 is 4.04.
      if (!one.isResident) server.moveClock(2 * SECONDS_PER_DAY);
      // This look notes the score of 0. Without it, the 20 of the first week would equal the new
      // 20 and keep its old date.
      server.act(one, look);
      scores.set(one, 20);
      server.act(one, look);
    }
    // Strength decides only between equal times, so this must not lift him above `early`.
    late.data.combatPower = 10 ** 8;
    server.moveClock(3 * SECONDS_PER_DAY);
    const placed = rankingOf(server, type).map(([one]) => four.indexOf(one));
    expect(placed, week).toEqual([0, 1, 2, 3]);
  }
  // Paid without beginning anew, as the arena is each evening.
  settleRanking(server, type, { mail: 3100, bands: [] });
  // Without `resets` the players' noted times stay, while those of the residents are drawn anew;
  // hence only the players are compared.
  const players = rankingOf(server, type).filter(([one]) => !one.isResident);
  expect(players.map(([one]) => one)).toEqual([early, late]);
});

test("what a player has from before his scores were timed, no resident had earlier", () => {
  const { server } = freshStart();
  const type = Number(9999) as eRankType;
  onRanking(server, type, () => 20);
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  // Makes him a player whose scores were never timed; they then count from his `createtime`. Dated
  // on day 7 instead, his 20 would come after residents of a keenness above about 0.76: 0.24² ×
  // 120 days is 6.9.
  player.states.entries.delete("scoreTimes");
  server.moveClock(7 * SECONDS_PER_DAY);
  server.act(player, RankDataC2GS.with({ rankIdArr: [type, 1, 10] }));
  expect(placeIn(player, type)).toBe(1);
});

test("in a late season of the ladder, too, few residents have a score before whoever begins at once", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const seasonEnd = () => ladderSeasonEnd(server.openedAt, server.now, resetTime());
  // Each round ends a minute past the end of a season, so the next call finds the following one.
  for (let season = 0; season < 4; season++) server.moveClock(seasonEnd() + 60 - server.now);
  // Everybody gets the same ladder numbers, so nobody is ahead by a better record.
  for (const { data } of [player, ...server.residents])
    Object.assign(data.tiantiData, { duan_exp: 500, total_count: 1 });
  expect(placeIn(player, eRankType.ladder)).toBeLessThan(10);
});

test("his places, too, tell what the residents have done while nobody was there", () => {
  const { server } = freshStart();
  const type = Number(9999) as eRankType;
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  let done = 0;
  onRanking(server, type, (one) => (one === player ? 3 : one === server.residents[0] ? done : 0));
  onResidentHours(server, "sample", SECONDS_PER_HOUR, (times) => (done += times));
  server.moveClock(5 * SECONDS_PER_HOUR);
  const push = vi.spyOn(player, "push");
  server.act(player, eCmdType.getRank, [type]);
  // Place 2 shows that the resident's hours were counted before the answer: his score had to pass
  // 3, and without them it would still be 0.
  expect(push.mock.lastCall?.[1]?.numbers).toEqual([type, 2, 3]);
});
