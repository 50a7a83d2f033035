/*
 * Plays rallies from the call to the reward, with the client's screens and the server's state in
 * one process. The player acts by taps and manager calls, his guild mates by requests over a
 * connection of their own, and the scene is set by changing the guild's world directly. Answers
 * take time to arrive, so the tests let the game play on or wait for a condition before they look,
 * and moving the clock carries rallies past gathering and marching. The later tests take their
 * start from one helper that brings a player, a mate and a target together.
 */
import { expect, test } from "vitest";
import {
  NodeEvent,
  placeOfText,
  stage,
  tap as tapNode,
  tapText,
  textsOnScreen,
  uiRoot,
} from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { addEvent, removeEvent } from "../../../../server/features/guildWorld";
import { worldOf } from "../../../../server/features/guildWorld/state";
import { allGuilds, appoint, guildOf, joinGuild } from "../../../../server/guilds";
import { eCmdType as Cmd } from "../../../message/commands";
import { eUnionJob, MainBottomBtnEm, UILayerType, unionSLGType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { timeOfDay } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../jump/JumpView";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { endOf } from "./rallyLook";

const GREAT_ONE = 21;
const PIG = 61;

/** Taps it once it is there and has come to rest. */
async function tap(title: string): Promise<void> {
  await until(title);
  await play(600);
  tapText(title);
  // Lets the tap take effect before the caller looks at anything.
  await play();
}

test("a rally is called from the hall, told in the chat, joined, kept over a restart, and pays", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  const guild = guildOf(game.player)!;
  const rival = connectRival(game.server, { account: "石敢" });
  joinGuild(rival.player, guild);
  // Whatever the world has put on the map goes first, so that the hall's search can find nothing
  // but the target added next.
  for (const { guid } of Object.values(worldOf(guild).events)) removeEvent(guild, guid);
  addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const { VQGuildWorldModuleView: places, VQGuildWorldTeamView2: hall } = UINameConst;
  await tap("去处");
  await until(() => FGUIManager.ins.getActivePanel(places.uiName));
  JumpView.openNamed(hall.uiName);
  await tap("找个大家伙");
  const tip = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTip2.uiName),
  );
  // Being led to the target has to clear the way: the panel of places was open under the hall and
  // must be gone.
  expect(FGUIManager.ins.getActivePanel(places.uiName)).toBeUndefined();
  await play(600);
  // Looks for the word within the tip, since it may stand elsewhere on the screen too.
  tapText("集结", tip.ui);
  await until("喊人");
  await play(600);
  // The spot is measured once, before the first tap, so the second lands on the same place even if
  // the screen has changed by then.
  const { x, y } = placeOfText("喊人")!;
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(x, y); // the rally comes with a tick under the thumb
    await play(150);
  }
  const rally = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  await tap("邀请");
  const { ui: guests } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTeamList.uiName),
  );
  const { nickname } = rival.player.data;
  // Finds the row afresh at each call, as the list is sorted and drawn again whenever something
  // changes; 0, 1 and 2 are free, invited and joined.
  const mark = () =>
    guests.m_list.cells.find(({ m_name }) => m_name.text === nickname)?.m_c1.selectedIndex;
  expect(mark()).toBe(0);
  // The mate joins by his own request and uses no invitation, which is what the mark of 2 below
  // depends on.
  expect(rival.ask(Cmd.unionSLGMassJoin, [1], [rally.guid]).value2).toEqual([1, 1]);
  await play();
  expect(mark()).toBe(2); // he is there, and was never invited
  await tap("团聊");
  await tap("发布招募");
  tapNode(guests.m_btn_close);
  expect(SLGMassMgr.ins.getSelfMassInfo()?.joinUsernames).toEqual([rival.player.username]);

  // The arrow beside his waiting army sends all of them home, and the map stays where it is.
  FGUIManager.ins.closePanel(UINameConst.VQGuildWorldTeamInfo.uiName);
  // Listening starts before the tap on the arrow, so a move of the map caused by that tap would be
  // caught; the list must still be empty after the cancel.
  const led = heard(EventName.VQ_SLG_SET_MAP_POS_BY_POINT);
  const { m_list_team } = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)!.ui;
  const arrow = () => m_list_team.cells[0].m_list.cells[0].m_btn_back;
  tapNode(arrow());
  await until("是否确认解散本次集结?");
  // Cancelled, not confirmed, because the same rally has to live through the restart.
  await tap("取消");
  expect(led).toEqual([]);

  // From here on the server and the player are those of the restarted game; the ones in game
  // belong to the time before.
  const { server, player } = await restartServer(game);
  expect(SLGMassMgr.ins.getSelfMassInfo()?.guid).toBe(rally.guid);
  expect(arrow().visible).toBe(true);
  const guestList = UINameConst.VQGuildWorldTeamList;
  // The rally handed over is the record from before the restart. The panel uses its guid to find
  // the current one.
  FGUIManager.ins.createOrOpenPanel2(guestList, { args: [rally], isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(guestList.uiName));
  // 65 is enough for the rally to set off. The arrow goes, and the guest list has to close by
  // itself.
  await moveClock(server, 65);
  await until(() => !arrow().visible); // nobody leaves it on the way, or comes to it
  await until(() => !FGUIManager.ins.getActivePanel(guestList.uiName));
  // Notices are gathered from here on, so this has to come before the tap whose refusal is
  // awaited.
  const told = notices();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamInfo, { args: rally });
  await tap("解散");
  await until(() => told.includes("队伍正在行动中."));
  const { ui: info } = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTeamInfo.uiName)!;
  // Once under way the rally cannot be dissolved: the button is greyed, and the time line speaks
  // of the road.
  expect([info.m_btn_del.grayed, info.m_lab_time.text]).toEqual([
    true,
    expect.stringMatching("路上"),
  ]);
  FGUIManager.ins.closePanel(UINameConst.VQGuildWorldTeamInfo.uiName);
  FGUIManager.ins.createOrOpenPanel2(hall, { isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(hall.uiName));
  // The hall has to be open before the clock moves, because it is the hall that listens for the
  // report and puts the result into words.
  await moveClock(server, 135);
  await until(() => told.some((words) => /^2个人一起使劲，.+挪了窝。$/.test(words)));
  FGUIManager.ins.closePanel(hall.uiName);
  expect(SLGMassMgr.ins.getSelfMassInfo()).toBeNull();
  expect(VQGuildFightInfoMgr.ins.statistic.rewardCount).toBe(1);
  await until(() => FakePlaySLGMgr.ins.running);
  await tap("集结");
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.unionActivityAssmbly);
  // The red mark counts the one reward that is reached and not yet fetched; fetching it below
  // brings the count to 0.
  expect(calls()).toBe(1);
  await tap("领取");
  // One rally called and none joined makes 1, and with the first reward fetched the next asks for
  // 2.
  expect(textsOnScreen()).toContain("今天集结 1 趟，满 2 趟有礼");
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
  // The appointment is made in the server's guild, while the view takes his right from the
  // client's own data, so both are set.
  VQGuildMgr.ins.selfUserData!.position = eUnionJob.president;
  for (const { guid } of Object.values(worldOf(guild).events)) removeEvent(guild, guid);
  // One target of each kind: the rival's rally needs the great one, and the search at the end has
  // to find the small one.
  const near = addEvent(guild, { type: unionSLGType.monster, cfgid: PIG, spots: 1 })!;
  const great = addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 })!;
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guild);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await tap("集结");
  await tap("鼓点");
  rival.ask(Cmd.unionSLGMass, [0, 0, 0], [great.guid]);
  await until("申请"); // a player leads it, who has a say
  const [rally] = Object.keys(worldOf(guild).rallies);
  // Naming the leader himself dissolves the whole rally. With none left the view turns to its
  // search page, where the last part of the test taps.
  rival.ask(Cmd.unionSLGDisMass, [], [rally, rival.player.username]);
  await play(1500);
  // Two quick taps: the first is not answered yet.
  tapText("12:30");
  tapText("22:00");
  await play();
  // The first tap takes 12:30 out and the second adds 22:00. Each sends the whole set, so had the
  // boxes been drawn back in between, 12:30 would be in the second set again.
  expect(worldOf(guild).rallyTimes).toEqual([timeOfDay(20, 30), timeOfDay(22)]);
  await tap("找一只");
  const tip = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTip2.uiName),
  );
  // The great one is still on the map, yet this search asks for the other kind and must lead to
  // the near one.
  expect(tip.evtData?.guid).toBe(near.guid);
  await play(600);
  tapText("集结", tip.ui);
  await until("喊人");
  const { ui } = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTeamCreate.uiName)!;
  expect(textsOnScreen(ui)).toContain("最多"); // it pays by how hard it is patted
});

/** The player, and a mate who can call a rally against one of the great ones. */
async function twoMates() {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  const guild = guildOf(game.player)!;
  const mate = connectRival(game.server, { account: "石敢" });
  joinGuild(mate.player, guild);
  const great = addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 })!;
  // Returns the guid of the guild's first rally, which is the new one only while no other is going
  // on.
  const call = () => {
    mate.ask(Cmd.unionSLGMass, [0, 0, 0], [great.guid]);
    return Object.keys(worldOf(guild).rallies)[0];
  };
  return { ...game, guild, mate, great, call };
}

test("an invitation to a rally waits over every screen until the rally sets off", async () => {
  const { server, player, mate, call } = await twoMates();
  mate.ask(Cmd.unionMassInvite, [], [call(), player.username]);
  // Looks the button up by its layer, directly under the root, and counts it only while visible; a
  // hidden one gives undefined.
  const button = () =>
    uiRoot.children.find(({ zOrder, visible }) => visible && zOrder === UILayerType.Hourse);
  tapNode(await until(button));
  const letters = () =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldMassInviteListView.uiName);
  await until(() => letters()?.ui.m_list.numItems === 1);
  // While the list of invitations is open the button is out of the way; closing the list without
  // an answer has to bring it back.
  expect(button()).toBeUndefined();
  letters()!.close();
  await until(button);
  // 400 takes the rally past its setting off, and with that the invitation has nothing left to
  // wait for.
  await moveClock(server, 400);
  await play();
  expect(button()).toBeUndefined();
});

test("in the hall he stands with those whom he has joined, also when others need people more", async () => {
  const { server, player, guild, mate, call } = await twoMates();
  const rally = call();
  // The mate opens his rally to all first, so the join that follows puts the player in without a
  // decision.
  mate.ask(Cmd.unionSetNoApplyJoin, [1], [rally]);
  SLGMassMgr.ins.sendUnionSLGMassJoin(rally, 1);
  await until(() => SLGMassMgr.ins.getSelfMassInfo(true));
  const { VQGuildWorldTeamView2: hall } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(hall);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(hall.uiName));
  const other = connectRival(server, { account: "石头" });
  joinGuild(other.player, guild);
  // A second target, because the first already has a rally against it.
  const goal = addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 })!;
  other.ask(Cmd.unionSLGMass, [0, 0, 0], [goal.guid]);
  await until(() => ui.m_list.numItems === 2);
  // Place 1 is the first behind the leader. The newer rally has nobody but its leader, so the
  // player's name here shows that the ground kept to his own rally.
  expect(ui.m_place1.m_name.text).toBe(player.data.nickname);
});

test("also where the server is a moment ahead, nobody reads that he waits longer than was chosen", async () => {
  const { call } = await twoMates();
  const guid = call();
  const rally = await until(() => VQGuildSLGDataMgr.ins.slgMassInfoMap?.[guid]);
  // Puts the start one second ahead of the client's clock. The end then lies 61 seconds off by
  // plain subtraction, and endOf has to bring that down to the chosen 60.
  const time = ServerTime.serverTime + 1;
  expect(endOf({ ...rally, time, endtime: time + 60 }) - ServerTime.serverTime).toBe(60);
});

test("on the map he hears of a rally that is called, but not of those that he has slept through", async () => {
  const { guild, mate, call } = await twoMates();
  await tap("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const told = notices();
  const news = async () => {
    const rally = call();
    await play(300);
    mate.ask(Cmd.unionSLGDisMass, [], [rally, mate.player.username]);
    await until(() => Object.keys(worldOf(guild).rallies).length === 0);
    // Hands over what was told and empties the same array, so the next round starts from nothing.
    return told.splice(0);
  };
  // Exactly one: the call is told, while the end of a rally that he was not in adds no second
  // notice.
  expect(await news()).toHaveLength(1);
  // From here on the page counts as hidden, and the same round must leave no notice.
  stage.event(NodeEvent.VISIBILITY_CHANGE, false);
  expect(await news()).toEqual([]);
});

test("what a captain decides about him, and that somebody else was faster, the player is told; what he does himself he knows", async () => {
  const { server, player, guild, mate, call } = await twoMates();
  const told = notices();
  const { username } = player;
  const apply = async (rally: string, answer: number) => {
    await moveClock(server, 5); // the army is home again
    SLGMassMgr.ins.sendUnionSLGMassJoin(rally, 1);
    // The decision has to find the application on the server, so the mate answers only once the
    // name is on the list.
    await until(() => worldOf(guild).rallies[rally].applyList.includes(username));
    mate.ask(Cmd.unionSLGMassApplyAgree, [answer], [rally, username]);
    await play();
  };
  const news = async (act: () => unknown) => {
    // Clears what earlier steps have told, so that each result holds only the notices of its own
    // act.
    told.length = 0;
    await act();
    await play(300);
    // The receipt for his own application is left out; what remains is what others have caused.
    return told.filter((text) => text !== "申请已送出");
  };
  const rally = call();
  expect(await news(() => apply(rally, 0))).toEqual(["队长回复[不好意思，不方便下次约。]"]);
  // Being accepted brings no notice, in contrast to the refusal above.
  expect(await news(() => apply(rally, 1))).toEqual([]);
  // The request names the player and not the leader, so it takes out this one member and the rally
  // goes on.
  const takeOut = () => mate.ask(Cmd.unionSLGDisMass, [], [rally, username]);
  expect(await news(takeOut)).toEqual(["您已被您的队长移出队伍"]);
  await apply(rally, 1);
  const { tagGuid } = worldOf(guild).rallies[rally];
  // The same request sent by the player about himself: he knows that he has left, so nothing is
  // told. The client call goes by the target's guid, not by the rally's.
  expect(await news(() => SLGMassMgr.ins.sendUnionSLGDisMass(tagGuid, username))).toEqual([]);
  await apply(rally, 1);
  const disband = () => mate.ask(Cmd.unionSLGDisMass, [], [rally, mate.player.username]);
  expect(await news(disband)).toEqual(["队长解散了队伍"]);
  // Leaves him with an application that nobody has answered, in a rally called for the purpose,
  // and returns that rally's guid.
  const ask = async () => {
    await moveClock(server, 5);
    const next = call();
    await play();
    SLGMassMgr.ins.sendUnionSLGMassJoin(next, 1);
    await until(() => worldOf(guild).rallies[next].applyList.includes(username));
    return next;
  };
  const unanswered = await ask();
  const giveUp = () => mate.ask(Cmd.unionSLGDisMass, [], [unanswered, mate.player.username]);
  // An applicant who is still waiting hears of the end just as a member does.
  expect(await news(giveUp)).toEqual(["队长解散了队伍"]);

  // With a rally of his own he waits for no other, whatever becomes of that.
  const given = await ask();
  const goal = addEvent(guild, { type: unionSLGType.monster, cfgid: 1, spots: 2 })!;
  await play();
  const callHisOwn = () => SLGMassMgr.ins.sendUnionSLGMassRequire(goal.guid, 2);
  expect(await news(callHisOwn)).toEqual([]);
  // Calling his own rally has taken his name off the other's list, which is why the end of that
  // one below tells him nothing.
  expect(worldOf(guild).rallies[given].applyList).toEqual([]);
  const end = () => mate.ask(Cmd.unionSLGDisMass, [], [given, mate.player.username]);
  expect(await news(end)).toEqual([]);
  // Ends his own rally so that he is free to apply again in the next step.
  SLGMassMgr.ins.sendUnionSLGDisMass(goal.guid, username);
  await play();

  await ask();
  // The rally sets off while his application is still open, and that is the answer he gets.
  expect(await news(() => moveClock(server, 100))).toEqual(["队伍正在行动中."]);

  const { guid } = addEvent(guild, { type: unionSLGType.monster, cfgid: 1, spots: 2 })!;
  await play();
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(guid);
  await play();
  // The target goes while his army is on the road, so the army finds nothing when the clock brings
  // it there.
  removeEvent(guild, guid);
  expect(await news(() => moveClock(server, 600))).toEqual(["来晚一步，那儿已经空了"]);

  // Of one under way he hears only when it does not get there.
  const setOut = async () => {
    const goal = addEvent(guild, { type: unionSLGType.jijie, cfgid: GREAT_ONE, spots: 3 })!;
    mate.ask(Cmd.unionSLGMass, [0, 0, 0], [goal.guid]);
    await apply(Object.keys(worldOf(guild).rallies)[0], 1);
    // 61 takes the rally past its gathering, so both cases below begin with it under way and him
    // in it.
    await moveClock(server, 61);
  };
  await setOut();
  // Other notices may come in that hour, such as the result of the fight, so only the absence of
  // this one is checked.
  expect(await news(() => moveClock(server, 3600))).not.toContain("队长解散了队伍");
  await setOut();
  // The leader leaves the guild halfway, so the rally does not arrive and its member has to be
  // told.
  expect(await news(() => mate.ask(Cmd.unionQuit, [0]))).toEqual(["队长解散了队伍"]);
});

test("who is in a rally comes into no other, by whichever way, and his friend reads no refusal", async () => {
  const { guild, mate, call } = await twoMates();
  const { username, data } = mate.player;
  const goal = addEvent(guild, { type: unionSLGType.monster, cfgid: 1, spots: 2 })!;
  await play();
  SLGMassMgr.ins.sendUnionSLGMassRequire(goal.guid, 2);
  const own = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  SLGMassMgr.ins.sendMassInvite(own.guid, username);
  await play();
  call();
  // The player's own rally was there first, so the mate's is taken from the end of the keys.
  const his = Object.keys(worldOf(guild).rallies).at(-1)!;
  const told = notices();
  mate.ask(Cmd.unionRemoveSelfFromMassInvite, [], [own.guid]); // as his list does with it
  await play();
  SLGMassMgr.ins.sendMassInvite(own.guid, username);
  await play();
  SLGMassMgr.ins.sendUnionSLGMassJoin(his, 1);
  // One notice for each attempt, in order: the withdrawn invitation, the second invitation, and
  // his own try to join. Nothing is awaited after that last try, so the client itself has to
  // refuse it.
  expect(told).toEqual([
    `${data.nickname}已经在别的队伍里了`,
    "他已经在别的队伍里了",
    "当前处于队伍中,无法加入",
  ]);
  // The server refuses too when the mate asks it directly, so the rule does not rest on the client
  // alone.
  expect(mate.ask(Cmd.unionSLGMassJoin, [1], [own.guid]).refusal).toBe("当前处于队伍中,无法加入");
});

test("a captain hears who will not come, and can dissolve his rally also as another guild's guest", async () => {
  const { server, guild, great, mate } = await twoMates();
  SLGMassMgr.ins.sendUnionSLGMassRequire(great.guid, 2);
  const rally = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  const told = notices();
  SLGMassMgr.ins.sendMassInvite(rally.guid, mate.player.username);
  await play();
  // The 0 turns the invitation down, where a 1 would have joined.
  mate.ask(Cmd.unionSLGMassJoin, [0], [rally.guid]);
  await play();
  expect(told).toEqual([`玩家${mate.player.data.nickname}回复[不好意思，不方便下次约。]`]);
  const { id } = allGuilds(server).find((one) => one !== guild)!;
  SLGVisitMgr.ins.sendGetOtherGuildData(id);
  await until(() => VQGuildSLGDataMgr.ins.curGuildId === id && FakePlaySLGMgr.ins.running);
  // The rally belongs to his own guild while the map shows another's; the panel has to work with
  // it all the same.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamInfo, { args: rally });
  // A tick that the server does not take goes back.
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTeamInfo.uiName),
  );
  const world = worldOf(guild);
  const { rallies } = world;
  // The server loses its rallies for a moment, so that it has to refuse the tick.
  world.rallies = {};
  tapNode(ui.m_free);
  // The tick shows at once, before any answer; only the refusal takes it back.
  expect(ui.m_free.selected).toBe(true);
  await play();
  expect(ui.m_free.selected).toBe(false);
  // The rallies are put back, since the dissolving that follows needs the server to know this one.
  world.rallies = rallies;
  await tap("解散");
  await tap("确定");
  expect(worldOf(guild).rallies).toEqual({});
  // The guild's page is his own guild's again, whenever he opens it next.
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.TanBao);
  await until(() => VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild());
});
