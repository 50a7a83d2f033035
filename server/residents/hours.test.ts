import { expect, test } from "vitest";
import { eRankType } from "../../client/message/enums";
import type { OneMailData } from "../../client/message/game/MailMsg";
import { RankDataC2GS } from "../../client/message/game/RankMsg";
import { dayStart, SECONDS_PER_DAY, weekStart } from "../../client/src/utils/calendar";
import { loadTables } from "../../tables";
import { freshStart } from "../../testing/bench";
import { setUpPlayer } from "../features/development";
import { isRunning } from "../features/guildEscort/cars";
import { addScore, placeIn } from "../features/rankings";
import { resetTime } from "../resetTime";

loadTables();

const { travelDay, travelWeek, material1 } = eRankType;

test("nobody is first because the others only went out while he looked in", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const monday = weekStart(server.now, resetTime()) + 14 * SECONDS_PER_DAY;
  server.moveClock(monday + 60 - server.now);
  const types = [travelDay, travelWeek, material1];
  for (const type of types) addScore(player, type, 1);
  const places = () => types.map((type) => placeIn(player, type));
  expect(places()).toEqual([1, 1, 1]);
  server.moveClock(SECONDS_PER_DAY / 2);
  server.act(player, RankDataC2GS.with({ rankIdArr: [travelDay, 1, 100] }));
  expect(Math.min(...places())).toBeGreaterThan(20);

  server.moveClock(7 * SECONDS_PER_DAY);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  const paid = (row: number) =>
    Number(/\d+/.exec(mails.find(({ mailCfgId }) => mailCfgId === row)!.content)?.[0]);
  expect(Math.min(...[4500, 4501, 7800].map(paid))).toBeGreaterThan(50);
});

test("the residents' carts go out on each day of an escort week, whoever looks in", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  while (!isRunning(server)) server.moveClock(SECONDS_PER_DAY);
  const midnight = dayStart(server.now) + SECONDS_PER_DAY;
  addScore(player, eRankType.carryCarRank, 1);
  server.moveClock(midnight - server.now);
  expect(placeIn(player, eRankType.carryCarRank)).toBeGreaterThan(50);
});
