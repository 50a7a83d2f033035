/*
 * Plays the guild's cave against a test server, asking by command and then checking both the
 * refusal codes and what `VQGuildCaveMgr` holds on the client. One test takes a guild through a
 * week of digging, claiming, a restart and the reset; another leaves a member idle for two weeks;
 * the last follows the shop's discount and its limits. Each test starts a game of its own, but its
 * steps build on one another: counts, coins and layers checked late come from the requests made
 * earlier, so their order matters.
 */
import { expect, test, vi } from "vitest";
import { setUpPlayer } from "../../../../server/features/development";
import { foundGuild, guildOf, joinGuild } from "../../../../server/guilds";
import { Refused } from "../../../../server/refuse";
import { until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock, skip } from "../../../../testing/commands";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { eCmdType as Cmd } from "../../../message/commands";
import { ServerCounter } from "../../../message/enums";
import { OneMailBase } from "../../../message/game/MailMsg";
import { DC } from "../../manager/DataCenter";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { gemsOf, mapOfLevel } from "./rules";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

const DIGS = 20;
const CAVED_IN = 6300;

test("two members dig a layer out, each is paid for his gems, and it caves in with the week", async () => {
  // Reassigned by the restart further down, since later steps need the server that is running
  // then.
  let game = await startGame({
    settings: { idleResidents: true },
    prepare: (leader) => foundGuild(leader, "点灯人", { level: 5 }),
  });
  const mate = connectRival(game.server, { account: "石敢" });
  joinGuild(mate.player, guildOf(game.player)!);
  const leaver = connectRival(game.server, { account: "柳青" });
  joinGuild(leaver.player, guildOf(game.player)!);
  // The spy has to be in place before he digs and quits, as his mails are read from the recorded
  // calls.
  const sent = vi.spyOn(leaver.player, "send");
  const cave = () => VQGuildCaveMgr.ins;
  const [first, second] = gemsOf(mapOfLevel(1)!);
  for (const [x, y] of first.cells) expect((await ask(Cmd.unionCave, [1, x, y])).refusal).toBe(0);
  // A cell that is open already is refused, and so is the next request; the count checked after
  // them shows that neither has cost a dig. A gem of 3 cells would leave 20 - 3 = 17.
  expect((await ask(Cmd.unionCave, [1, ...first.cells[0]])).refusal).not.toBe(0);
  expect((await ask(Cmd.unionCave, [1, 9, 9])).refusal).toBe(Refused.BadRequest);
  expect([cave().caveCount, cave().caveData?.level]).toEqual([DIGS - first.cells.length, 1]);
  // A pig that he has found may have opened some already.
  const [own, ...others] = second.cells;
  // The answer is left unchecked here, because the cell may be open by now and the request
  // refused.
  await ask(Cmd.unionCave, [1, ...own]);
  // The leaver digs before he quits, so he has a share in a gem that is not yet uncovered. The
  // mate then strikes the same cell again, which does no harm as nobody looks at that answer.
  leaver.ask(Cmd.unionCave, [1, ...others[0]]);
  leaver.ask(Cmd.unionQuit, [0]);
  for (const [x, y] of others) mate.ask(Cmd.unionCave, [1, x, y]);
  await skip(1);
  expect([VQGuildCaveMgr.checkCaveLevelOver(1), cave().caveData?.level]).toEqual([true, 2]);
  expect(VQGuildCaveMgr.checkCaveLevelOver(2)).toBe(false);
  // Whoever has left had the layer's reward as he went, and his share of the gem once it lay open.
  const late = sent.mock.calls.flatMap(([one]) => (one instanceof OneMailBase ? [one] : []));
  expect(late.map(({ mailCfgId }) => mailCfgId)).toEqual([CAVED_IN, CAVED_IN]);

  const claims = [];
  // Pairs of layer and gem, where gem 0 means the reward of the layer itself and 1 its first gem.
  // They are sent one after another, since the second of two equal claims must find the first one
  // settled.
  for (const [level, gem] of [
    [1, 0],
    [1, 0],
    [3, 0],
    [1, 1],
    [1, 1],
  ])
    claims.push((await ask(Cmd.unionCaveReward, [level, gem])).refusal);
  const { AlreadyClaimed, ConditionUnmet } = Refused;
  // Layer 3 fails its condition because the guild stands on layer 2.
  expect(claims).toEqual([0, AlreadyClaimed, ConditionUnmet, 0, AlreadyClaimed]);
  // Keyed by layer minus one, so layer 1 is found under 0. The claimed gem leaves no entry here.
  expect(cave().caveRewardData).toEqual({ 0: true });

  game = await restartServer(game);
  expect(cave().caveData?.level).toBe(2);
  await moveClock(game.server, 5 * SECONDS_PER_DAY);
  expect([cave().caveData?.level, cave().caveRewardData, cave().caveCount]).toEqual([1, {}, DIGS]);
  expectSameStock(game.player);
  // His share of the second gem, which he has not fetched.
  const mails = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === CAVED_IN);
  expect(mails.length).toBe(1);

  // The new week's first layer pays too, and calls until that is fetched; so do digs when no more can come.
  await ask(Cmd.unionCave, [1, 1, 1]);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildCave);
  expect(calls()).toBe(1);
  // Fetching the reward silences the call at first; the dig spent above has grown back an hour
  // later, and the full stock calls again.
  await ask(Cmd.unionCaveReward, [1, 0]);
  await until(() => calls() === 0);
  await skip(SECONDS_PER_HOUR);
  await until(() => calls() === 1);
});

test("who stays away for weeks finds the reward of each week's layers in his mails", async () => {
  const { server, player } = await startGame({
    settings: { idleResidents: true },
    prepare: (leader) => foundGuild(leader, "点灯人", { level: 5 }),
  });
  const mate = setUpPlayer(server, { account: "石敢", sample: "seasoned" });
  joinGuild(mate, guildOf(player)!);
  const sent = vi.spyOn(mate, "send");
  // Fourteen days hold exactly two ends of a week, whatever weekday the game starts on.
  await moveClock(server, 14 * SECONDS_PER_DAY);
  const mails = sent.mock.calls.flatMap(([one]) => (one instanceof OneMailBase ? [one] : []));
  expect(mails.filter(({ mailCfgId }) => mailCfgId === CAVED_IN)).toHaveLength(2);
});

test("the shop's discount is drawn once a day, and counts only for that day", async () => {
  const { player, server } = await startGame({
    settings: { idleResidents: true },
    stock: { CAVEGOLD: 500 },
    prepare: (leader) => foundGuild(leader, "点灯人", { level: 5 }),
  });
  const { ins } = VQGuildCaveMgr;
  expect((await ask(Cmd.unionCaveShopBuy, [1, 1])).refusal).toBe(0);
  // One piece at full price costs 16, and 500 - 16 = 484.
  expect(DC.getItemCostNum("CAVEGOLD")).toBe(484);
  await ask(Cmd.unionCaveDiscount);
  expect((await ask(Cmd.unionCaveDiscount)).refusal).toBe(Refused.AlreadyClaimed);
  expect((await ask(Cmd.unionCaveShopBuy, [1, 2])).refusal).toBe(0);
  // The price is rounded up for one piece and then multiplied. At a factor of 9000, 14.4 becomes
  // 15 and two cost 30; rounding the sum would give 29.
  expect(DC.getItemCostNum("CAVEGOLD")).toBe(484 - 2 * Math.ceil((16 * ins.caveShopSale) / 10_000));
  expect(player.data.activeData.numArr[ServerCounter.ShopPurchases]).toBe(3);
  // Three pieces have been bought, one before the draw and two after it, and a fourth goes over
  // the limit.
  expect((await ask(Cmd.unionCaveShopBuy, [1, 1])).refusal).toBe(Refused.PurchaseLimit);
  expect((await ask(Cmd.unionCaveShopBuy, [12, 1])).refusal).toBe(Refused.LayerLocked);
  // Only the two pieces bought after the draw count towards the discount, while the shop's own
  // count has all three.
  expect([ins.caveShopSale < 10_000, ins.caveShopSaleBuyCount, ins.caveShopData]).toEqual([
    true,
    2,
    { 1: 3 },
  ]);
  expectSameStock(player);
  const guild = guildOf(player)!;
  const cave = guild.states.get("guildCave", () => ({ level: 1 }), guild);
  // Set by hand to spare the test from digging out the layers that unlock good 12.
  cave.level = 20;
  expect((await ask(Cmd.unionCaveShopBuy, [12, 1])).refusal).toBe(0);
  cave.level = 1;
  // Far enough to pass into the next day, which ends the discount and clears the count of good 1.
  await skip(18 * SECONDS_PER_HOUR);
  expect([ins.caveShopSale, ins.caveShopSaleBuyCount]).toEqual([10_000, 0]);
  expect(ins.caveShopData, "what is limited by the month").toEqual({ 12: 1 });
  // Longer than any month, so a new one has begun for certain.
  await moveClock(server, 32 * SECONDS_PER_DAY);
  expect(ins.caveShopData).toEqual({});
});
