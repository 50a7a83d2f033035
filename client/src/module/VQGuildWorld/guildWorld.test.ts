/*
 * Plays the guild's map as a member would and checks that client and server agree, with both
 * running in one process. Server helpers put monsters, reports and camps straight into the world,
 * `play` and `until` let the news through, and then the client's managers, windows and texts are
 * read. A game has to be started first, except for the last test, which only does sums on a
 * report. The managers are singletons reached through `ins`, so what they hold has to be read
 * again after a wait. Cutting the line and moving the clock let things happen that the client
 * learns of only later.
 */
import { expect, test } from "vitest";
import { canTap, pathOf, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap, opened } from "../../../../testing/walking";
import { keepPace } from "../../../../server/features/chat/pace";
import { gainGuildExp, stockOf } from "../../../../server/features/guild/treasury";
import { addEvent, removeEvent, report, tellEvent } from "../../../../server/features/guildWorld";
import { freeSpot, Spots } from "../../../../server/features/guildWorld/cells";
import { tellRadar } from "../../../../server/features/guildWorld/radar";
import { explorerOf, spendAttacks, worldOf } from "../../../../server/features/guildWorld/state";
import { allGuilds, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import { grant } from "../../../../server/players";
import type { Player } from "../../../../server/Player";
import { Refused } from "../../../../server/refuse";
import { eCmdType as Cmd } from "../../../message/commands";
import {
  FakeSLGGridTypeEm,
  GuildFightInfoActionCode,
  unionSLGState,
  unionSLGType,
} from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { type ItemPair, VQGuildLevelTbl } from "../../tbl";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { openFightInfo } from "../VQGuildWorldInfo/openFightInfo";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import type { VQReddotNode } from "../VQReddot/VQReddotNode";
import { reportLook } from "../VQGuildWorldInfo/reportLook";
import { linesOf } from "../VQGuildWorldInfo/VQGuildWorldViewUtils";
import { SLGArmyMgr } from "./mgr/SLGArmyMgr";
import { SLGEventMgr } from "./mgr/SLGEventMgr";
import { SLGMassMgr } from "./mgr/SLGMassMgr";
import { SLGVisitMgr } from "./mgr/SLGVisitMgr";
import { VQGuildFightInfoMgr } from "./mgr/VQGuildFightInfoMgr";
import { VQGuildMapObjInfo } from "./mgr/VQGuildMapObjInfo";
import { VQGuildSLGDataMgr } from "./mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "./rules/grid";
import { CAMP_RANGE } from "./rules/targets";
import { shareEvent } from "./tips/shareEvent";
import { levelUpMails } from "./view/levelUpMails";

const { monster, jijie, ewaijiangli, xiezhu } = unionSLGType;
const { fighting, gohome, marching, goMass } = unionSLGState;
const idle = { idleResidents: true };

/** Of the chat. */
const GUILD_TAB = 3;
/** The weakest stray. */
const SNAKE = 1;
/**
 * Goes with `jijie` in these tests, for which `meet` asks for the spots of kind 3 instead of 2. It
 * covers more than one cell, which the test of the tap on its outer cell relies on.
 */
const GREAT_ONE = 21;
const IN_MIST = 92;
/** Somebody wants help with it. */
const CART = 23;
/** A cell at the edge of the country. */
const SOUTH_EAST = 80 * 53;

/** A monster that stands where the guild's monsters stand. */
const meet = (player: Player, type = monster, cfgid = SNAKE) =>
  addEvent(guildOf(player)!, { type, cfgid, spots: type === jijie ? 3 : 2 })!.guid;

/**
 * The armies as the client knows them, each as its state and whether it has won. An empty list
 * means that none is under way, which several tests take as the sign that an army is home.
 */
const states = () =>
  VQGuildSLGDataMgr.ins.getUnionSLGUserDataList().map(({ state, isWin }) => [state, isWin]);

/** Of what was shared far away. */
const notice = () => VQGuildMapObjInfo.ins.boxContainer!.children.find(({ visible }) => visible);

/**
 * Taps the middle of the notice through the stage's input, so a notice that something covers would
 * not answer. One must be visible already, or reading its position throws. Press and release share
 * one point, so that it counts as a tap and not as a drag.
 */
function follow(): void {
  const { x, y, width, height } = notice()!;
  stage.input.press(x + width / 2, y + height / 2);
  stage.input.release(x + width / 2, y + height / 2);
}

// Ten marches are to be had at first, so 9 are left once the army has set out.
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

  // The restart gives a new server and a new player. From here on only these may be asked, as
  // those in `game` belong to the server that has stopped.
  const { server, player } = await restartServer(game);
  expect(states()).toEqual([[marching, false]]);
  // The line is cut before the clock moves, so the fight and the way home pass with no client
  // listening. The two `undefined` show that nobody was connected at the end and that the monster
  // is gone from the server's world.
  game.network.cut();
  server.moveClock(600);
  expect([player.connection, worldOf(guildOf(player)!).events[target]]).toEqual([
    undefined,
    undefined,
  ]);
  await until(() => player.connection);
  await play(600);
  // Kept and read again after the claim below without being fetched anew, so the manager has to
  // change this very object. If it put a new one in its place, the old figures would still stand
  // here.
  const { statistic } = VQGuildFightInfoMgr.ins;
  expect([states(), statistic]).toEqual([[], { unreadCount: 1, rewardCount: 1 }]);

  // Read before the claim, as the spoils differ from fight to fight and only a rise can be asked
  // for.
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
  // The client has fetched the reward already. The same claim sent once more by hand must be
  // refused by the server itself, or the spoils could be had twice.
  expect((await ask(Cmd.slgFightInfoReward, again, [report.guid])).refusal).toBe(
    Refused.AlreadyClaimed,
  );

  // The window with the spoils has to go first, since it opened over the list whose first report
  // is tapped next.
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  const reports = () => FGUIManager.ins.getActivePanel(views.VQGuildWorldInfoView.uiName);
  tap(reports()!.ui.m_list.cells[0]);
  await until("回放");
  await play(600);
  tapText("回放");
  // A replay passes through stages that have to be awaited in order: the fight begins, its opening
  // window goes, the button to skip appears, and the fight ends. After that the report from which
  // it was started must be on top again.
  await until(() => FGUIManager.isFight());
  await until(() => !FGUIManager.ins.getPanel(views.VQCombatStart.uiName));
  await until("跳过");
  tapText("跳过");
  await until(() => !FGUIManager.isFight());
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(views.VQGuildWorldInfoContentView4.uiName);
});

test("what he has claimed a moment ago is thrown away with the rest", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  // One report has a reward and the other has none, so both buttons find something to do.
  for (const reward of [[["MONEY", 5]] as ItemPair[], null])
    report(player, { type: monster, cfgID: SNAKE, isWin: true, reward });
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldInfoView);
  const { ui } = (await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildWorldInfoView.uiName),
  ))!;
  await until(() => ui.m_list.numItems === 2);
  await play(600);
  // Has to be taken before the taps, because it gathers only what is said from now on. It must
  // stay empty: a refused claim or deletion would show up here.
  const said = notices();
  // Both taps come without a wait between them, so the deletion is asked for before the claim has
  // been answered. The claimed report must be gone all the same, on the client and on the server.
  for (const button of [ui.m_btn_get, ui.m_btn_del]) tap(button);
  await play(600);
  expect([ui.m_list.numItems, explorerOf(player).reports, said]).toEqual([0, [], []]);
});

test("what a mate shares has a notice at the edge of the screen and a card in the chat, and both lead there; what he finds for all is picked up the same way", async () => {
  const { server, player } = await startOnMainScreen({ inGuild: true, settings: idle });
  const guild = guildOf(player)!;
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guild);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await until(() => !FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName));
  const owner = rival.player;
  // Puts the find on the other side of cell 3200 from the player's camp: a camp at 5000 gives 165,
  // one at 1000 gives 6236. Were it near the camp, it would be in sight and need no notice at the
  // edge.
  const far = worldOf(guild).camps[player.username].point > 3200 ? 165 : 6236;
  // A whole day, so that the find outlasts the 4000 seconds by which the clock is moved further
  // down.
  const at = { owner, point: far, seconds: 86_400 };
  const find = addEvent(guild, { type: ewaijiangli, cfgid: 30, ...at })!;
  await play(300);
  // He has talked so much that the chat takes no card from him: nothing is shared, and he may try again.
  for (let line = 0; line < 5; line++) keepPace(owner);
  rival.ask(Cmd.unionExtraEventShare, [], [find.guid]);
  await play(300);
  expect(notice()).toBeUndefined();
  // Ten seconds are enough for the chat to listen to him again. The failed attempt must not have
  // started the wait between two shares, or the next one would be refused as well.
  await moveClock(server, 10);
  rival.ask(Cmd.unionExtraEventShare, [], [find.guid]);
  await play(300);
  // Following the notice has to open the find's tip and also use the notice up, which is why none
  // may be visible afterwards.
  follow();
  const tip = () => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip9.uiName);
  await until(tip);
  expect(notice()).toBeUndefined();
  const { m_top: purse } = (await opened(views.VQMainView)).ui;
  expect(purse.visible).toBe(false); // the tip lies there
  tip()!.close();

  await play(600);
  FakePlaySLGMgr.ins.goMyCamp(0);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildMapView);
  await play(600);
  // The second way there, called directly instead of by a tap on the card. The window with the
  // whole map was opened on purpose just before, and it must be closed when the tip appears.
  SLGEventMgr.ins.follow(find.guid);
  await until(tip);
  expect(FGUIManager.ins.getActivePanel(views.VQGuildMapView.uiName)).toBeUndefined();
  tip()!.close();
  FakePlaySLGMgr.ins.goMyCamp(0);

  // The line on the card is known by its ending, as its time changes from run to run.
  const isCards = (text: string) => text.endsWith("为止");
  // Opens the chat anew for each reading and closes it again, so that the map is free for the next
  // step. The card has to show the present number of companions, not the one from when it was
  // shared.
  const cardSays = async () => {
    FGUIManager.ins.show(views.VQChatView, GUILD_TAB);
    await until(() => textsOnScreen().some(isCards));
    await play(600);
    const figures = textsOnScreen().find(isCards)!;
    FGUIManager.ins.closePanel(views.VQChatView.uiName);
    return figures.slice(0, figures.indexOf("到"));
  };
  const company = [await cardSays()];
  rival.ask(Cmd.unionSLGDispatch, [], [find.guid]);
  await play();
  company.push(await cardSays());
  expect(company).toEqual(["", "1 人同去　"]);
  await moveClock(server, 4000);
  // The mate's army went, yet the reward waits for the player too. Following its notice below
  // fetches it, after which the list is empty.
  expect(VQGuildFightInfoMgr.ins.getInfos(true)).toHaveLength(1);
  await play(600);
  follow();
  await until(() => VQGuildFightInfoMgr.ins.getInfos(true).length === 0);

  // What his own radar has brought while he was away calls him there too.
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildMapReward);
  // No event with this guid exists, just as when the radar's find is already gone from the map.
  // The notice must therefore work from the report alone, by its point.
  const brought = { type: unionSLGType.shiqu, eventGuid: "gone", isPrivate: true };
  report(player, { ...brought, point: SOUTH_EAST, reward: [["MONEY", 10]] });
  await until(() => calls() === 1);
  await play(600);
  follow();
  await until(() => calls() === 0);
  await play(600);
  // Many such lie there: no window tells of each.
  expect(FGUIManager.ins.getActivePanel(views.VQGetRewardView.uiName)).toBeUndefined();
  expectSameStock(player);
});

test("whoever has told the guild of a find reads how long he waits until he may again", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const find = { type: ewaijiangli, cfgid: 30, owner: player, seconds: 86_400 };
  const { guid, point } = addEvent(guildOf(player)!, find)!;
  await play();
  const said = notices();
  const { ins } = VQGuildSLGDataMgr;
  // The waits add up to 0, 20, 60 and 61 seconds after the first share. At 20 there are 40 left;
  // at 60 the count reads 0 and the share is still refused; at 61 it is taken again. So the wait
  // of 60 seconds includes its last moment.
  for (const seconds of [0, 20, 40, 1]) {
    await moveClock(server, seconds);
    // The event is looked up anew in each round, because the time of the last share reaches the
    // client with the news of the event.
    shareEvent(ins.getUnionSLGEventData(guid), ins.getMapGridDataByPoint(point));
    await play();
  }
  expect(said).toEqual(["分享成功", "40秒后可分享", "0秒后可分享", "分享成功"]);
});

test("from the login on a member knows what is left of his marches, his calls and his radar's charges", async () => {
  await startOnMainScreen({
    ...{ inGuild: true, settings: idle },
    prepare(player) {
      const { now } = player.server;
      const held = explorerOf(player);
      // Set on the server before the player is on the main screen, so the client can know it only
      // from the login. The second value is the present moment, so nothing has grown back yet. The
      // counts 3, 1 and 4 all differ, so one taken for another would be noticed.
      Object.assign(held, { attacks: [3, now], summons: [1, now] });
      held.radar.charges = [4, now];
    },
  });
  const [armies, radar] = [SLGArmyMgr.ins, SLGEventMgr.ins];
  expect([armies.fightCount, armies._zhaohuanCount, radar.radarCharges]).toEqual([3, 1, 4]);
});

test("whose find the busy chat did not take tells of it again, and then sets out without a word about waiting", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const find = { type: ewaijiangli, cfgid: 30, owner: player, seconds: 86_400 };
  const { guid, point } = addEvent(guildOf(player)!, find)!;
  await play();
  const { ins } = VQGuildSLGDataMgr;
  // Builds the tip's arguments from what the client knows at that moment. They are fixed as a
  // tuple, hence the copy into a plain array when the panel is opened.
  const args = () =>
    [
      gridDataOf(point)!,
      ins.getMapGridDataByPoint(point)!,
      ins.getUnionSLGEventData(guid),
    ] as const;
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldTip9, { args: [...args()] });
  const { ui } = await opened(views.VQGuildWorldTip9);
  await play(600);
  const said = notices();
  // Uses up the player's own pace in the chat, so the first tap on share is turned down there. Ten
  // seconds later the second is taken, though a successful share would have cost a wait of 60.
  for (let line = 0; line < 5; line++) keepPace(player);
  tap(ui.m_btn_share);
  await play(600);
  await moveClock(server, 10);
  tap(ui.m_btn_share);
  await play(600);
  tap(ui.m_btn_search);
  await play();
  // Exactly two notices, one for each share. The march that follows adds none, although the find
  // was shared only just before.
  expect([said, states()]).toEqual([["说得太快啦，喝口茶再说", "分享成功"], [[marching, false]]]);
});

test("what each new level of the guild brings every member is offered on the map in one window, until it is fetched", async () => {
  const { main, player } = await startOnMainScreen({ inGuild: true, settings: idle });
  const guild = guildOf(player)!;
  // Sets the guild one point short of the next level and then adds that point. If a level needs
  // 100, it starts with 99 and the gain of 1 completes it. The calls have to go 1, 2, 3, as each
  // sets the level outright and leaves the guild one higher.
  const riseFrom = (level: number) => {
    guild.data.level = level;
    Object.assign(stockOf(guild), { exp: VQGuildLevelTbl.getCfg(level)!.upgrade - 1, dayExp: 0 });
    gainGuildExp(guild, 1);
  };
  riseFrom(1);
  riseFrom(2);
  await play();
  // On a phone the map often stands later than its controls.
  const map = FakePlaySLGMgr.ins;
  const { play: begin } = map;
  // Holds the map back until the window with its controls is open, so that the offer has to cope
  // with this order. `begin` was taken off its object, so it needs `call` to get the map back as
  // `this`.
  map.play = async () => {
    await opened(views.VQGuildWorldView);
    await begin.call(map);
  };
  main.openGuildActivity();
  await until(() => map.running);
  // The guild rose twice, to 2 and then to 3, and the one window names the last level. One tap has
  // to fetch the mails of both.
  await until("升到3级");
  await until("收下");
  await play(600);
  tapText("收下");
  await until(() => levelUpMails().length === 0);
  await play(600);
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  // The window must not come back once the spoils are closed, for no mail is left to offer.
  expect(FGUIManager.ins.getActivePanel(views.VQGuildLvupView.uiName)).toBeUndefined();
  (await opened(views.VQGuildWorldModuleView)).close();
  expectSameStock(player);
  riseFrom(3);
  await until("4级团");
});

test("a member applies to a rally, is let in, and shares the march and the spoils; another who quits sends nobody astray", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const guild = guildOf(player)!;
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guild);
  await play();
  const target = meet(player, jijie, GREAT_ONE);
  // Listening starts before the rally is called, or the first change would be missed. The fourth
  // value of each entry tells whether the rally is new.
  const changes = heard(EventName.VQ_SLG_MASS_CHANGE);
  SLGMassMgr.ins.sendUnionSLGMassRequire(target, 0);
  await play();
  const rally = SLGMassMgr.ins.getSelfMassInfo()!;
  expect(changes.map(([, , , isNew]) => isNew)).toEqual([true]);
  expect(rival.ask(Cmd.unionSLGMassJoin, [1], [rally.guid]).value2).toEqual([1, 0]);
  await play();
  const { username } = rival.player;
  expect(SLGMassMgr.ins.getMassApplyList()).toEqual([[rally.guid, username]]);
  // Until this consent the mate stands only in the list of applications. Afterwards he is among
  // those who have joined.
  SLGMassMgr.ins.sendUnionSLGMassApplyAgree(rally.guid, username, 1);
  await play();
  expect(SLGMassMgr.ins.getSelfMassInfo()?.joinUsernames).toEqual([username]);
  expect([states(), guild.data.usernames.length]).toEqual([[[goMass, false]], 14]);

  // After 61 seconds the rally has set off, and from then on it can no longer be called off, not
  // even by the mate for himself.
  await moveClock(server, 61);
  expect(rival.ask(Cmd.unionSLGDisMass, [], [rally.guid, username]).refusal).toBe(
    "队伍正在行动中.",
  );
  await moveClock(server, 60);
  expect(SLGMassMgr.ins.getSelfMassInfo()).toBeNull();
  const together = { isWin: true, usernames: [player.username, username] };
  // Each has exactly one report, since the match also compares the length of the list. Both names
  // stand in it, the caller's first.
  for (const one of [player, rival.player])
    expect(explorerOf(one).reports).toMatchObject([together]);

  const next = meet(player, jijie, GREAT_ONE);
  const started = rival.ask(Cmd.unionSLGMass, [0, 0, 1], [next]);
  const { guid } = JSON.parse(started.value1[1]) as { guid: string };
  // With this the rally takes whoever comes, so the player's request below makes him a member at
  // once, with no consent to wait for.
  rival.ask(Cmd.unionSetNoApplyJoin, [1], [guid]);
  SLGMassMgr.ins.sendUnionSLGMassJoin(guid, 1);
  await play();
  expect(SLGMassMgr.ins.getSelfMassInfo(true)?.guid).toBe(guid);
  // The rally is already under way when its caller leaves the guild. The player who joined it must
  // end up with neither a rally nor an army, instead of one that waits for an answer that will not
  // come.
  await moveClock(server, 62);
  leaveGuild(rival.player);
  await moveClock(server, 120);
  expect([SLGMassMgr.ins.getSelfMassInfo(true), states()]).toEqual([null, []]);

  SLGMassMgr.ins.sendUnionSLGMassRequire(meet(player, jijie, GREAT_ONE), 0);
  await play();
  const counted = () => worldOf(guild).camps[player.username].massCount;
  // The 1 comes from the first rally, which the player called and which set off. The second was
  // the mate's, and this third one has not left yet, so breaking it up changes nothing.
  const called = counted();
  await ask(Cmd.unionSLGDisMass, [], [SLGMassMgr.ins.getSelfMassInfo()!.guid, player.username]);
  // Only those that have set off count.
  expect([called, counted()]).toEqual([1, 1]);

  const last = meet(player, jijie, GREAT_ONE);
  SLGMassMgr.ins.sendUnionSLGMassRequire(last, 0);
  await until(() => SLGMassMgr.ins.getSelfMassInfo());
  // The target goes while the rally is still gathering, and the rally has to go with it on the
  // client too.
  removeEvent(guild, last);
  await until(() => !SLGMassMgr.ins.getSelfMassInfo());
});

test("what has changed while the line was cut is seen afterwards: a fetched reward is gone, a beaten monster's tip closes, and that of the ground where his tent now stands", async () => {
  const { player, network } = await startOnMainScreen({ inGuild: true, settings: idle });
  const guild = guildOf(player)!;
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  const target = meet(player);
  await play();
  const { point } = VQGuildSLGDataMgr.ins.getUnionSLGEventData(target)!;
  report(player, { type: monster, cfgID: SNAKE, point, reward: [["MONEY", 10]] });
  FakePlaySLGMgr.ins.onClickMap(point);
  const tip = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip2.uiName));
  const { fightInfos, statistic } = VQGuildFightInfoMgr.ins;
  expect([fightInfos.length, statistic.rewardCount]).toEqual([1, 1]);
  openFightInfo(fightInfos[0]);
  const read = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildWorldInfoContentView4.uiName),
  );
  // Sent and cut off at once, so that only the next connection can bring it. It has no reward,
  // which keeps the count of rewards apart from that of unread reports.
  report(player, { type: monster, cfgID: SNAKE, point });
  network.cut(); // the second report is owed still
  explorerOf(player).reports[0].isGet = 1; // his claim arrived, its answer did not
  removeEvent(guild, target);
  await until(() => player.connection);
  await until(() => tip.destroyed);
  // The first report was read when its window opened and is claimed on the server, so it counts
  // nowhere. The second arrived with the new connection, unread and without a reward: hence 1 and
  // 0.
  expect(statistic).toEqual({ unreadCount: 1, rewardCount: 0 });
  // The report he is reading must stay open when the list is brought up to date. Only what no
  // longer holds true on the map is closed.
  expect(read.destroyed).toBe(false);
  read.close();

  const free = freeSpot(guild, Spots.Camps, CAMP_RANGE)!;
  FakePlaySLGMgr.ins.onClickMap(free);
  const ground = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip1.uiName));
  SLGArmyMgr.ins.sendUnionMoveCampsiteRequire(free);
  // Just long enough for the request to get there. The camp has moved on the server while the
  // client still shows the tip of free ground, and the next connection has to settle that.
  await play(1); // the request has arrived
  network.cut();
  await until(() => player.connection);
  await until(() => ground.destroyed);
  expect(VQGuildSLGDataMgr.ins.selfCampData?.point).toBe(free);
});

test("a fight that somebody else ends is neither won nor lost", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const map = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName));
  const near = () =>
    addEvent(guildOf(player)!, { type: monster, cfgid: SNAKE, owner: player })!.guid;
  // Sends an army and counts the badges on the map at the moment it turns home. The monster may be
  // taken away only while the fight is on, for the question is what a fight without an end of its
  // own shows.
  const badgesAfter = async (target: string, isTaken: boolean) => {
    await ask(Cmd.unionSLGDispatch, [], [target]);
    await until(() => states()[0]?.[0] === fighting);
    if (isTaken) removeEvent(guildOf(player)!, target);
    await until(() => states()[0]?.[0] === gohome);
    return map.ui.m_box_title.children.length;
  };
  expect(await badgesAfter(near(), false)).toBe(1);
  // The first army must be home before the second leaves, because `badgesAfter` looks at the first
  // entry of the list and would otherwise read the old army's state.
  await until(() => states().length === 0);
  expect(await badgesAfter(near(), true)).toBe(0);
});

test("a tap on any cell of a great monster leads to it, and its tip goes as the army sets out", async () => {
  const { network, player } = await startOnMainScreen({ inGuild: true, settings: idle });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  const target = meet(player, jijie, GREAT_ONE);
  await play();
  const map = VQGuildSLGDataMgr.ins;
  const area = map.getAreaByPoint(map.getUnionSLGEventData(target)!.point)!;
  FakePlaySLGMgr.ins.onClickMap(area.at(-1)!);
  const tip = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip2.uiName));
  await play(600);
  // With a single cell the tap would have hit the monster's own point, and the test would prove
  // nothing.
  expect(area.length).toBeGreaterThan(1);
  // So does the call for others that he thinks of ahead of the answer.
  network.isHeld = true;
  // While the answers are held back, he sends his army and at once opens the window to call
  // others. When the answers come, both windows have to close, and the army alone is under way.
  tap(tip.ui.m_btn_attck2);
  tap(tip.ui.m_btn_mass2);
  const call = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildWorldTeamCreate.uiName),
  );
  network.isHeld = false;
  await until(() => tip.destroyed && call.destroyed);
  expect(states()).toEqual([[marching, false]]);
});

test("the radar finds something for its charge; what it brings lies on the map until it is fetched", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const charges = SLGEventMgr.ins.radarCharges;
  let found = undefined;
  // A search may bring nothing that lies on the map, so it is repeated until one does. How many
  // charges this takes is open, hence the check for fewer and not for an exact number.
  while (!found) {
    await ask(Cmd.unionSLGExplore);
    found = Object.values(VQGuildSLGDataMgr.ins._radarEventMap).at(0);
  }
  expect(SLGEventMgr.ins.radarCharges).toBeLessThan(charges);
  const { point, guid } = found;
  const kindThere = () => VQGuildSLGDataMgr.ins.getMapGridDataByPoint(point)?.type;
  expect(kindThere()).toBe(FakeSLGGridTypeEm.Radar);
  // Nobody puts his tent over it, and a fight lost there keeps nothing from whoever comes back.
  expect((await ask(Cmd.unionMoveCampsite, [point])).refusal).toBe("这里搭不下帐篷");
  // A report without a win or a reward from the very same cell and event. The army sent next must
  // still be able to go there, and its reward must not be mixed up with this report.
  report(player, { type: found.type, cfgID: found.cfgid, eventGuid: guid, point });
  SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(guid);
  await play();
  await moveClock(server, 4000);
  // The find has left the map while its reward waits there, so the cell reads as empty and the
  // count of the radar's rewards is above zero.
  expect([kindThere(), DC.radarCount > 0]).toEqual([FakeSLGGridTypeEm.None, true]);
  const [reward] = VQGuildFightInfoMgr.ins.getInfos(true);
  expect(reward).toMatchObject({ eventGuid: guid, point });
  VQGuildMapObjInfo.ins.onRadarRewardCB(guid);
  await play();
  expect(VQGuildFightInfoMgr.ins.getInfos(true)).toEqual([]);
  expectSameStock(player);

  // The oldest make room for the newest, and what they hold is fetched with that.
  const coins: ItemPair[] = [["MONEY", 10]];
  // More reports than are kept. The client has to drop the same ones as the server and keep the
  // rest in the same order, and the money of those dropped has to arrive in both stocks.
  for (let at = 0; at < 62; at++) report(player, { type: monster, cfgID: SNAKE, reward: coins });
  await play();
  const known = VQGuildFightInfoMgr.ins.fightInfos.map((one) => one.guid);
  expect(known).toEqual(explorerOf(player).reports.map((one) => one.guid));
  expectSameStock(player);

  // Whoever has called for help reads who came, and nobody has won anything there.
  const mate = guildOf(player)!.members.find((one) => one !== player)!;
  report(player, { type: xiezhu, cfgID: CART, usernames: [mate.username], helpReward: coins });
  await play();
  const { desc, result } = reportLook(VQGuildFightInfoMgr.ins.fightInfos.at(-1)!);
  expect([desc.includes(mate.data.nickname), result]).toEqual([true, ""]);

  // The sandworm stays where it is, and a great one may give way to a single player.
  report(player, { type: monster, cfgID: 82, mowuId: 82, isWin: true, reward: coins });
  const alone = { usernames: [player.username], cfgID: GREAT_ONE, mowuId: GREAT_ONE, isWin: true };
  report(player, { ...alone, type: jijie, reward: coins });
  await play();
  // The last two reports in the order they were sent: the sandworm by its `mowuId`, then the great
  // one beaten by a single name. Both are wins, yet each has words of its own.
  const words = VQGuildFightInfoMgr.ins.fightInfos.slice(-2).map((one) => reportLook(one).desc);
  expect(words).toEqual([
    "翻身赤沙虫打了个滚，还趴在原地，不记仇。",
    "一个人使劲，叫不动的大家伙也挪了窝。",
  ]);
});

test("what a better radar brings shows first, and then the radar", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  await enterGuildMap();
  player.send(grant(player, [["GOLD", 5]]));
  // Raised directly on the server and told right after the gold, so that two windows want to open
  // together. The one for the radar has to wait until the one for the gold is closed.
  explorerOf(player).radar.level++;
  tellRadar(player);
  await opened(views.VQGetRewardView);
  const { uiName } = views.VQGuildWorldRaderUp;
  expect(FGUIManager.ins.getPanel(uiName)).toBeUndefined();
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  await opened(views.VQGuildWorldRaderUp);
});

test("however much is under way and found, no way out of the map is covered", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  const targets = [1, 2, 3, 4].map(() => meet(player));
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  for (const guid of targets) {
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
    SLGEventMgr.ins.sendUnionSLGExplore();
    await play();
  }
  await play(600);
  const { ui } = FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName)!;
  // Makes sure that the list really is long, for a short one would cover nothing.
  expect(ui.m_list_rader.numItems).toBeGreaterThan(2);
  const ways = [ui.m_btn_report, ui.m_btn_mass, ui.m_btn_gvg, ui.m_btn_mirage, ui.m_btn_camp];
  expect(ways.every(canTap)).toBe(true);

  // What calls him to the page calls on it too, but for what lies on the map itself.
  const callsHere = ({ reddotArr, parents }: VQReddotNode): boolean =>
    reddotArr.some(
      ({ parent }) => parent && pathOf(parent).includes(views.VQGuildWorldView.uiName),
    ) || parents.some(callsHere);
  // Goes downward and gives the nodes that have none below them. A node without children stands
  // for itself.
  const leavesOf = (node: VQReddotNode): VQReddotNode[] =>
    node.childs.size > 0 ? [...node.childs.values()].flatMap(leavesOf) : [node];
  const calling = leavesOf(VQReddotManager.ins.findNode(VQReddotConst.guildCamp)!);
  expect(calling.filter((leaf) => !callsHere(leaf)).map(({ name }) => name)).toEqual([
    VQReddotConst.guildMapReward,
  ]);
  // The guild's plays call here as in the play hub.
  VQReddotManager.ins.setReddotCount(VQReddotConst.playBtn0, 1);
  expect(ui.m_btn_module.m_red.visible).toBe(true);

  const shared = addEvent(guildOf(player)!, { type: monster, cfgid: SNAKE, point: SOUTH_EAST })!;
  // A time other than zero marks the monster as shared. It was added without one, so the changed
  // event has to be told once more before a notice can appear.
  shared.sharedAt = 1;
  tellEvent(guildOf(player)!, shared);
  await until(notice);
  follow();
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip2.uiName));
});

test("a monster's tip counts the marches that are left, and when none is, the time until the next", async () => {
  const { player, server } = await startOnMainScreen({ inGuild: true, settings: idle });
  const target = meet(player);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  FakePlaySLGMgr.ins.onClickMap(VQGuildSLGDataMgr.ins.getUnionSLGEventData(target)!.point);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip2.uiName));
  expect(ui.m_lab_place.text).toMatch(/公里，还能打10次$/);
  spendAttacks(player, "attacks", 10);
  // The wait lets the tip count on. Two hours begin with the last march, so the text stands a few
  // seconds below 02:00:00, and the pattern leaves the final digit open.
  await play(1500);
  expect(ui.m_lab_place.text).toMatch(/^打累了，还要歇 01:59:5\d$/);
  // Two hours bring back one march, not all ten, so the tip changes from the waiting time to 1.
  await moveClock(server, 2 * 3600);
  await play(1500);
  expect(ui.m_lab_place.text).toMatch(/，还能打1次$/);
});

test("who the radar finds in need of help stands in the player's list until somebody has come", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  const { ui } = await enterGuildMap();
  const guild = guildOf(player)!;
  const call = addEvent(guild, { type: xiezhu, cfgid: CART, owner: player, seconds: 600 })!.guid;
  await until(() => ui.m_list_rader.cells.some(({ guid }) => guid === call));
  removeEvent(guild, call);
  await until(() => ui.m_list_rader.numItems === 0);
});

test("who has an army in the mist is told why neither the mirage nor the list of plays opens", async () => {
  const { player } = await startOnMainScreen({ inGuild: true, settings: idle });
  const { ui } = await enterGuildMap();
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(meet(player, monster, IN_MIST));
  await until(() => states().length > 0);
  const told = notices();
  for (const button of [ui.m_btn_mirage, ui.m_btn_module]) tap(button);
  // Each of the two taps has to give the same reason, so the sentence is expected twice.
  expect(told).toEqual(Array(2).fill("雾里的队伍还没回来"));
});

test("a mate who changes his tent, and later his clothes, has a new tent on the map once", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: idle });
  const mate = connectRival(server, { account: "石敢" });
  joinGuild(mate.player, guildOf(player)!);
  await play();
  const changes = heard(EventName.VQ_SLG_MEMBER_SKIN_CHANGE);
  // The look is written into the server's data, and the answer to the request that follows is not
  // looked at. The player has to hear of both changes, with the third value true for the tent and
  // false for the clothes.
  for (const look of [{ skinTent: 7302 }, { skinCloth: 7001 }]) {
    Object.assign(mate.player.data, look);
    mate.ask(Cmd.teamHistory);
    await play();
  }
  expect(changes.map(([, , isTentChanged]) => isTentChanged)).toEqual([true, false]);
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
  // A camp covers four cells, so the one next to the mate's point is his as well. The request must
  // be refused and the player's camp stay where it was.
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
  // Read without a wait, so the own guild's data must have been kept while he visited the other
  // and be at hand at once.
  const { point } = map.selfCampData!;
  expect(map.getAreaByPoint(point)?.length).toBe(4);
  expect(map.getMapGridDataByPoint(point)).toMatchObject({ key: player.username });
  leaveGuild(player);
  await play();
  expect([map.isHasGuildData, map.events, map.selfCampData]).toEqual([false, [], null]);
});

test("a report counts what a hero's treasures and summons do for him, and his life as it is", () => {
  const hero = { uid: 7 } as ActorInitParams;
  // Three fighters make one line. The one with uid -7 belongs to hero 7, and summon 12 leads to
  // him through its summoner -7. Damage is 10 + 5 + 3 = 18 and healing 0 + 2 + 0 = 2. The 8 that
  // the summon suffered are left out, so `beDamage` stays 4, and the life is the hero's own, 3 of
  // 9. The empty place in the team gives no line.
  const own = { uid: 7, damage: 10, beDamage: 4, heal: 0, lastHP: 3, maxHP: 9 };
  const cast = { uid: -7, damage: 5, beDamage: 0, heal: 2, lastHP: 1, maxHP: 1 };
  const summon = { ...cast, uid: 12, summoner: -7, damage: 3, beDamage: 8, heal: 0 };
  expect(linesOf([hero, null], [{ blue: [own, cast, summon], red: [] }], "blue")).toEqual([
    { unit: hero, damage: 18, beDamage: 4, heal: 2, lastHP: 3, maxHP: 9 },
  ]);
});
