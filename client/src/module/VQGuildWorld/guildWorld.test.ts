import { expect, test } from "vitest";
import { tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { addEvent } from "../../../../server/features/guildWorld";
import { explorerOf, worldOf } from "../../../../server/features/guildWorld/state";
import { allGuilds, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { Refused } from "../../../../server/refuse";
import { eCmdType as Cmd } from "../../../message/commands";
import {
  FakeSLGGridTypeEm,
  GuildFightInfoActionCode,
  unionSLGState,
  unionSLGType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { SLGArmyMgr } from "./mgr/SLGArmyMgr";
import { SLGEventMgr } from "./mgr/SLGEventMgr";
import { SLGMassMgr } from "./mgr/SLGMassMgr";
import { SLGVisitMgr } from "./mgr/SLGVisitMgr";
import { VQGuildFightInfoMgr } from "./mgr/VQGuildFightInfoMgr";
import { VQGuildSLGDataMgr } from "./mgr/VQGuildSLGDataMgr";

const { monster, jijie } = unionSLGType;
const { marching, goMass } = unionSLGState;
const idle = { idleResidents: true };

/** The weakest stray. */
const SNAKE = 1;
const GREAT_ONE = 21;

/** A monster that stands where the guild's monsters stand. */
const meet = (player: Player, type = monster, cfgid = SNAKE) =>
  addEvent(guildOf(player)!, { type, cfgid, spots: type === jijie ? 3 : 2 })!.guid;

const states = () =>
  VQGuildSLGDataMgr.ins.getUnionSLGUserDataList().map(({ state, isWin }) => [state, isWin]);

test("from the main screen an army is sent, fights while its owner is away, and a restart loses neither it nor its spoils", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: idle });
  const target = meet(game.player);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  FakePlaySLGMgr.ins.onClickMap(VQGuildSLGDataMgr.ins.getUnionSLGEventData(target)!.point);
  await until("出发");
  await play(600);
  tapText("出发");
  await play();
  expect([states(), SLGArmyMgr.ins.fightCount]).toEqual([[[marching, false]], 9]);

  const { server, player } = await restartServer(game);
  expect(states()).toEqual([[marching, false]]);
  game.network.cut();
  server.moveClock(600);
  expect([player.connection, worldOf(guildOf(player)!).events[target]]).toEqual([
    undefined,
    undefined,
  ]);
  await until(() => player.connection);
  await play(600);
  const { statistic } = VQGuildFightInfoMgr.ins;
  expect([states(), statistic]).toEqual([[], { unreadCount: 1, rewardCount: 1 }]);

  const purse = DC.getItemCostNum("MONEY");
  tapText("战报");
  await until("一键领取");
  await play(600);
  tapText("一键领取");
  await play();
  expect(DC.getItemCostNum("MONEY")).toBeGreaterThan(purse);
  expect(statistic).toEqual({ unreadCount: 0, rewardCount: 0 });
  expectSameStock(player);
  const [report] = VQGuildFightInfoMgr.ins.fightInfos;
  const again = [GuildFightInfoActionCode.ReadAndGetReward];
  expect((await ask(Cmd.slgFightInfoReward, again, [report.guid])).refusal).toBe(
    Refused.AlreadyClaimed,
  );
});

test("a member applies to a rally, is let in, and shares the march and the spoils; another who quits sends nobody astray", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const guild = guildOf(player)!;
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guild);
  await play();
  const target = meet(player, jijie, GREAT_ONE);
  const changes = heard(EventName.VQ_SLG_MASS_CHANGE);
  SLGMassMgr.ins.sendUnionSLGMassRequire(target, 0);
  await play();
  const rally = SLGMassMgr.ins.getSelfMassInfo()!;
  expect(changes.map(([, , , isNew]) => isNew)).toEqual([true]);
  expect(rival.ask(Cmd.unionSLGMassJoin, [1], [rally.guid]).value2).toEqual([1, 0]);
  await play();
  const { username } = rival.player;
  expect(SLGMassMgr.ins.getMassApplyList()).toEqual([[rally.guid, username]]);
  SLGMassMgr.ins.sendUnionSLGMassApplyAgree(rally.guid, username, 1);
  await play();
  expect(SLGMassMgr.ins.getSelfMassInfo()?.joinUsernames).toEqual([username]);
  expect([states(), guild.data.usernames.length]).toEqual([[[goMass, false]], 14]);

  await moveClock(server, 61);
  expect(rival.ask(Cmd.unionSLGDisMass, [], [rally.guid, username]).refusal).toBe(
    "队伍正在行动中.",
  );
  await moveClock(server, 60);
  expect(SLGMassMgr.ins.getSelfMassInfo()).toBeNull();
  const together = { isWin: true, usernames: [player.username, username] };
  for (const one of [player, rival.player])
    expect(explorerOf(one).reports).toMatchObject([together]);

  const next = meet(player, jijie, GREAT_ONE);
  const started = rival.ask(Cmd.unionSLGMass, [0, 0, 1], [next]);
  const { guid } = JSON.parse(started.value1[1]) as { guid: string };
  rival.ask(Cmd.unionSetNoApplyJoin, [1], [guid]);
  SLGMassMgr.ins.sendUnionSLGMassJoin(guid, 1);
  await play();
  expect(SLGMassMgr.ins.getSelfMassInfo(true)?.guid).toBe(guid);
  await moveClock(server, 62);
  leaveGuild(rival.player);
  await moveClock(server, 120);
  expect([SLGMassMgr.ins.getSelfMassInfo(true), states()]).toEqual([null, []]);
});

test("the radar finds something for its charge; what it brings lies on the map until it is fetched", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const charges = SLGEventMgr.ins.radarCharges;
  let found = undefined;
  while (!found) {
    await ask(Cmd.unionSLGExplore);
    found = Object.values(VQGuildSLGDataMgr.ins._radarEventMap).at(0);
  }
  expect(SLGEventMgr.ins.radarCharges).toBeLessThan(charges);
  const { point, guid } = found;
  const kindThere = () => VQGuildSLGDataMgr.ins.getMapGridDataByPoint(point)?.type;
  expect(kindThere()).toBe(FakeSLGGridTypeEm.Radar);
  SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(guid);
  await play();
  await moveClock(server, 4000);
  expect([kindThere(), DC.radarCount > 0]).toEqual([FakeSLGGridTypeEm.None, true]);
  const [reward] = VQGuildFightInfoMgr.ins.getInfos(true);
  expect(reward).toMatchObject({ eventGuid: guid, point });
  VQGuildFightInfoMgr.ins.requestInfoAction(GuildFightInfoActionCode.ReadAndGetReward, reward.guid);
  await play();
  expect(VQGuildFightInfoMgr.ins.getInfos(true)).toEqual([]);
  expectSameStock(player);
});

test("a camp moves to free ground only, and its news touch no other guild's map", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const told = notices();
  const map = VQGuildSLGDataMgr.ins;
  const own = map.getSelfGuildId();
  const mate = Object.values(worldOf(guildOf(player)!).camps).find(
    (camp) => camp.username !== player.username,
  )!;
  const before = map.selfCampData!.point;
  SLGArmyMgr.ins.sendUnionMoveCampsiteRequire(mate.point + 1);
  await play();
  expect([told.at(-1), map.selfCampData?.point]).toEqual(["这里搭不下帐篷", before]);

  const other = allGuilds(server).find(({ id }) => id !== own)!;
  SLGVisitMgr.ins.sendGetOtherGuildData(other.id);
  await play();
  const foreign = map.events.at(0)!;
  expect([map.curGuildId, map.getUnionCampsiteData(player.username)]).toEqual([other.id, null]);
  // His client hears of the own guild while he looks at this one.
  await ask(Cmd.unionMoveCampsite, [foreign.point]);
  expect(map.getMapGridDataByPoint(foreign.point)?.key).toBe(foreign.guid);

  SLGVisitMgr.ins.sendGetOtherGuildData(own);
  const { point } = map.selfCampData!;
  expect(map.getAreaByPoint(point)?.length).toBe(4);
  expect(map.getMapGridDataByPoint(point)).toMatchObject({ key: player.username });
  leaveGuild(player);
  await play();
  expect([map.isHasGuildData, map.events, map.selfCampData]).toEqual([false, [], null]);
});
