import { expect, test } from "vitest";
import { eRankType } from "../../../client/message/enums";
import { ladderSeasonEnd } from "../../../client/src/module/VQLadderBattle/rules";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { resetTime } from "../../resetTime";
import { rankingOf } from "../rankings";

test("who leads a new season has the fights behind him that brought his points", () => {
  const { server } = freshStart();
  const bestWins = () =>
    rankingOf(server, eRankType.ladder)
      .slice(0, 10)
      .map(([{ seen }]) => seen.tiantiData.win_count);
  const end = ladderSeasonEnd(server.openedAt, server.now, resetTime());
  server.moveClock(end + 1 - server.now);
  const atFirst = bestWins();
  expect(Math.min(...atFirst)).toBeGreaterThan(0);
  server.moveClock(5 * SECONDS_PER_DAY);
  expect(Math.min(...bestWins())).toBeGreaterThan(Math.max(...atFirst));
});
