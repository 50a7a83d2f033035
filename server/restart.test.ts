/*
 * Plays one game across a restart and checks that nothing begun before it is lost. Four requests
 * put things out of the player's hands: two offers, a mine and a mirage. The server is then
 * restarted and its clock moved on, and the same client collects the results. The steps build on
 * each other, so their order matters. The end compares whole login states.
 */
import { expect, test } from "vitest";
import { eCmdType as Cmd, fromJson, toJson } from "../client/message/commands";
import { DC } from "../client/src/manager/DataCenter";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../client/src/utils/calendar";
import { ServerTime } from "../client/src/utils/ServerTime";
import { ask, expectSameStock } from "../testing/commands";
import { moveClock, restartServer, stateAtLogin, successorOf } from "../testing/server";
import { startGame } from "../testing/startGame";
import type { GameServer } from "./GameServer";

const [LOT_ITEM, GOODS] = [110, 106];

test("an open page finds its way back in, and what it had begun in house and guild goes on", async () => {
  const stock = { GOLD: 5000, [LOT_ITEM]: 1, [GOODS]: 20 };
  // The caravan of the mirage comes on some days only.
  const prepare = (_: unknown, server: GameServer) => server.moveClock(3 * SECONDS_PER_DAY);
  const game = await startGame({ inGuild: true, cLv: 20, petTowerLayer: 5, stock, prepare });
  // The first pet goes both to the mine and to the mirage, and neither request may refuse it.
  const pets = game.player.data.deputyData.deputyPosArr.slice(0, 2).map(({ deputy }) => deputy.id);
  const [site] = Object.keys(DC.unionMineDataIns.unionMineList);
  await moveClock(game.server, 60);
  const outcomes = [
    await ask(Cmd.ac_items, [1, 2, 100], [toJson({ id: LOT_ITEM, num: 1 })]),
    await ask(Cmd.ex_sellaskone, [1, GOODS, 55, 1]), // dearer than any resident pays
    await ask(Cmd.unionMineSet, [], [site, toJson(pets)]),
    await ask(Cmd.unionMirageApply, [2, pets[0]]),
  ];
  expect(outcomes.map(({ refusal }) => refusal)).toEqual([0, 0, 0, 0]);

  const { server, player } = await restartServer(game);
  // The lot stays at 0: a restart must not hand back what is already on offer.
  expect([player.data.svrOpenTime, DC.getItemCostNum(LOT_ITEM)]).toEqual([
    game.player.data.svrOpenTime,
    0,
  ]);
  await moveClock(server, 2 * SECONDS_PER_DAY + SECONDS_PER_HOUR);
  expect(Math.abs(ServerTime.serverTime - server.now)).toBeLessThan(2);
  const records = fromJson((await ask(Cmd.ac_history, [1])).value1[1]);
  // Claiming needs the ids from the records just fetched.
  await ask(Cmd.ac_history, [3], [toJson(records.map(({ emailGuid }) => emailGuid))]);
  // Both offers have come back unsold: 0 + 1 lot, and all 20 goods.
  expect([DC.getItemCostNum(LOT_ITEM), DC.getItemCostNum(GOODS)]).toEqual([1, 20]);
  expect((await ask(Cmd.unionMineReward, [], [site])).refusal).toBe(0);
  expect((await ask(Cmd.unionMirageReward)).refusal).toBe(0);
  expectSameStock(player);
  stateAtLogin(player); // what the residents have found in the hour is news only once
  server.settings.idleResidents = true; // at each login they may have said one more thing meanwhile
  const state = stateAtLogin(player);
  // Compared only after the idle setting, else new talk could make the two states differ.
  expect(stateAtLogin(successorOf(server).players[0])).toEqual(state);
});
