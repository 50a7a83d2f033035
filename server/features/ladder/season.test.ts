/*
 * Checks on a moved clock that a ladder season starts with no fights counted, and that the
 * residents then fight by themselves.
 */
import { expect, test } from "vitest";
import { eRankType } from "../../../client/message/enums";
import { ladderSeasonEnd } from "../../../client/src/module/VQLadderBattle/rules";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { catchUpResidents } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { rankingOf } from "../rankings";

test("a new season begins without fights, and its first ones come within hours", () => {
  const { server } = freshStart();
  const fought = () => {
    // The residents' hours are worked off first, else the ranking would lag behind the clock.
    catchUpResidents(server);
    const fights = rankingOf(server, eRankType.ladder).map(
      ([one]) => one.seen.tiantiData.total_count,
    );
    // `leaders` is the fewest fights among the first ten, so a single idle one shows.
    return { leaders: Math.min(...fights.slice(0, 10)), all: fights.filter(Boolean).length };
  };
  const end = ladderSeasonEnd(server.openedAt, server.now, resetTime());
  server.moveClock(end + 1 - server.now);
  expect(fought().all).toBe(0);
  server.moveClock(3 * SECONDS_PER_HOUR);
  expect(fought().all).toBeGreaterThan(5);
  server.moveClock(2 * SECONDS_PER_DAY);
  expect(fought().leaders).toBeGreaterThan(5);
});
