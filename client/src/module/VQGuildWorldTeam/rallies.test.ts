import { expect, test } from "vitest";
import { tap as tapNode, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { addEvent, removeEvent } from "../../../../server/features/guildWorld";
import { worldOf } from "../../../../server/features/guildWorld/state";
import { appoint, guildOf, joinGuild } from "../../../../server/guilds";
import { eCmdType as Cmd } from "../../../message/commands";
import { eUnionJob, unionSLGType } from "../../../message/enums";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { timeOfDay } from "../../utils/calendar";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";

const GREAT_ONE = 21;

/** Taps it once it is there and has come to rest. */
async function tap(title: string): Promise<void> {
  await until(title);
  await play(600);
  tapText(title);
  await play();
}

test("a rally is called from the hall, told in the chat, joined, kept over a restart, and pays", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  const guild = guildOf(game.player)!;
  const rival = connectRival(game.server, { account: "石敢" });
  joinGuild(rival.player, guild);
  for (const { guid } of Object.values(worldOf(guild).events)) removeEvent(guild, guid);
  addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await tap("集结");
  await tap("找个大家伙");
  const tip = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTip2.uiName),
  );
  await play(600);
  tapText("集结", tip.ui);
  await tap("喊人");
  const rally = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  await tap("邀请");
  const { ui: guests } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTeamList.uiName),
  );
  const { nickname } = rival.player.data;
  const mark = () =>
    guests.m_list.cells.find(({ m_name }) => m_name.text === nickname)?.m_c1.selectedIndex;
  expect(mark()).toBe(0);
  expect(rival.ask(Cmd.unionSLGMassJoin, [1], [rally.guid]).value2).toEqual([1, 1]);
  await play();
  expect(mark()).toBe(1);
  await tap("团聊");
  await tap("发布招募");
  tapNode(guests.m_btn_close);
  expect(SLGMassMgr.ins.getSelfMassInfo()?.joinUsernames).toEqual([rival.player.username]);

  const { server, player } = await restartServer(game);
  expect(SLGMassMgr.ins.getSelfMassInfo()?.guid).toBe(rally.guid);
  await moveClock(server, 200);
  expect(SLGMassMgr.ins.getSelfMassInfo()).toBeNull();
  expect(VQGuildFightInfoMgr.ins.statistic.rewardCount).toBe(1);
  await until(() => FakePlaySLGMgr.ins.running);
  await tap("集结");
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.unionActivityAssmbly);
  expect(calls()).toBe(1);
  await tap("领取");
  expect(calls()).toBe(0);
  expect(VQGuildSLGDataMgr.ins.selfCampData).toMatchObject({ massCount: 1, massRewards: [1] });
  expectSameStock(player);
});

test("who leads chooses when the guild gathers by itself; while nobody gathers any more a monster is near", async () => {
  const { player, server } = await startOnMainScreen({
    inGuild: true,
    settings: { idleResidents: true },
  });
  const guild = guildOf(player)!;
  appoint(guild, player, eUnionJob.president);
  VQGuildMgr.ins.selfUserData!.position = eUnionJob.president;
  for (const { guid } of Object.values(worldOf(guild).events)) removeEvent(guild, guid);
  const near = addEvent(guild, { type: unionSLGType.monster, cfgid: 1, spots: 1 })!;
  const great = addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 })!;
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guild);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await tap("集结");
  await tap("鼓点");
  rival.ask(Cmd.unionSLGMass, [0, 0, 0], [great.guid]);
  await until("加入");
  const [rally] = Object.keys(worldOf(guild).rallies);
  rival.ask(Cmd.unionSLGDisMass, [], [rally, rival.player.username]);
  await play(1500);
  await tap("12:30");
  expect(worldOf(guild).rallyTimes).toEqual([timeOfDay(20, 30)]);
  await tap("22:00");
  expect(worldOf(guild).rallyTimes).toEqual([timeOfDay(20, 30), timeOfDay(22)]);
  await tap("找一只");
  const tip = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTip2.uiName),
  );
  expect(tip.evtData?.guid).toBe(near.guid);
});
