/*
 * Plays the team chapters from the invitation to the rewards, mostly by tapping the screens, and
 * compares what the client holds with what the server has kept. The first test is one long run
 * whose steps build on each other: its win brings the rewards, and these, the purchase and the
 * team must outlast a restart. Others break something off: the line, the team, the loading of a
 * screen. The rules currentChapter and dueTask are asked directly with made-up data, without
 * starting a game.
 */
import { expect, test, vi } from "vitest";
import { canTap, tap, tapText, textsOnScreen } from "../../../../engine";
import { befriend } from "../../../../server/features/friends/ties";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import {
  fightUntil,
  openBattleScreen,
  openSettlement,
  skipFight,
} from "../../../../testing/fights";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import {
  eShopType,
  eTeamtype,
  FightEndCode,
  ServerCounter,
  TeamChapterRewardType,
} from "../../../message/enums";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst as views } from "../../manager/FGUI";
import { VQTeamChapterTaskTbl, VQTeamChapterTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { sendPurchase } from "../VQShop/purchase";
import { checkCanFight, LINE_CUT_NOTICE } from "../combat/fightFlow";
import { objects } from "../fakeWorld/scope";
import { storyAfter } from "../VQLevel/rules";
import { currentChapter, dueTask } from "./rules";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

/**
 * Waits until the panel is active, then lets another 700 ms pass before the test goes on to tap
 * it. The view's type comes from the UIInfo handed in; the cast is needed because the panel is
 * looked up by its name alone.
 */
const opened = async <View>({ uiName }: UIInfo<View>) => {
  const view = (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;
  await play(700);
  return view;
};
/**
 * A function, so that `ins` is read at each use and not once while the module loads.
 */
const chapters = () => VQTeamChapterMgr.ins;

test("from the play hub to the last reward, with a friend's shadow and a resident's", async () => {
  const game = await startOnMainScreen({ cLv: 12, shipGrade: 40, friends: 20 });
  const friend = connectRival(game.server, { account: "柳青", cLv: 12, shipGrade: 40 });
  befriend(game.player, friend.player);
  const said = notices();

  tapText("玩法");
  await until("组队");
  await play(600);
  tapText("组队");
  await until("组队篇章");
  await play(600);
  tapText("组队篇章");
  const stage = await opened(views.VQTeamChapterMainView);
  // With nothing won yet, currentChapter stays at the first chapter however far the exploration
  // has come. The second one is therefore locked, and asking for a team there gives only the
  // notice.
  tap(stage.ui.m_btn_next);
  await play();
  tap(stage.ui.m_btn_team);
  expect(said.at(-1)).toBe("通关前一章首领解锁");
  tap(stage.ui.m_btn_prev);
  await play(500); // or it is the second tap of a double one
  tap(stage.ui.m_btn_team);
  await play(300);
  tap(stage.ui.m_btn_fight);
  expect(said.at(-1)).toBe("需组齐队员，才可以开始挑战");
  tap(stage.ui.m_slot1);
  const list = await opened(views.VQTeamChapterInvitationListView);
  await until(() => list.userInfos.length > 0);
  await play();
  // Residents stand in the same list, so the friend is looked up by username. His cell is then
  // taken by the same index: the cells must lie in the order of userInfos.
  const at = list.userInfos.findIndex(({ username }) => username === friend.player.username);
  tap(list.ui.m_list.cells[at].m_btn_invite);
  await until(() => chapters().teamates.length === 1);
  list.close();
  await play(600);
  // The friend has one of the two places beside the player; this button fills the other without a
  // choice from the list.
  tap(stage.ui.m_btn_invite);
  await until(() => chapters().teamates.length === 2);
  await play(600);
  // What can be done with a mate goes away with a tap beside it.
  tap(stage.ui.m_slot1);
  expect(textsOnScreen()).toContain("换一位");
  await play(300);
  tap(stage.ui.m_slot0);
  expect(textsOnScreen()).not.toContain("换一位");

  tap(stage.ui.m_btn_fight);
  const battle = await opened(views.VQBattleTeamView);
  expect(FGUIManager.isFight()).toBe(true); // so that no match calls him out of it
  await fightUntil(() => battle.ui.m_btn_skip.visible);
  tap(battle.ui.m_btn_skip);
  const settled = await opened(views.VQTeamChapterSettlementView);
  expect(settled.ui.m_isWin.selectedIndex).toBe(1);
  tap(settled.ui.m_btn_ok);
  // Two wins pay on a day, so one is left after this fight. The stage moves on to chapter 2,
  // because chapter 1 now stands in `first`.
  await until(() => chapters().winsLeft === 1);
  await play(900);
  expect(stage.getCurConfig().id).toBe(2);
  // The friend tapped nothing himself, yet his own record on the server has changed as well.
  expect(friend.player.data.vq_teamChapterData.count).toBe(1);
  expect(game.player.data.activeData.numArr[ServerCounter.BossesBeaten]).toBe(1);

  tap(stage.ui.m_btn_reward);
  const gifts = await opened(views.VQTeamChapterRewardView);
  // The two tabs hold different rewards: one for the first win of a chapter, one for the number of
  // wins. Each claim opens the reward view, which has to be tapped away before the next tab can be
  // used.
  for (const tab of [0, 1]) {
    gifts.ui.m_tab.selectedIndex = tab;
    await play(300);
    tap(gifts.ui.m_list.cells[0].m_claim);
    tap((await opened(views.VQGetRewardView)).ui.m_mask);
    await play(600);
  }
  expect(DC.selfVo.vq_teamChapterData).toMatchObject({
    ...{ first: [1], firstReward: [1], times: 1, timesReward: [1] },
  });
  // Two more are due by now, and one tap takes both.
  for (const one of [DC.selfVo, game.player.data]) one.vq_teamChapterData.times = 6;
  E.ins.event(EventName.VQ_TEAM_CHAPTER_CHANGED);
  await play();
  tap(gifts.ui.m_list.cells[2].m_claim);
  await until(() => DC.selfVo.vq_teamChapterData.timesReward.length === 3);
  // The first win of chapter 1 has been paid above. A refusal of 0 means that a command was
  // accepted, so a second claim has to bring some other number.
  expect((await ask(Cmd.teamChapterReward, [TeamChapterRewardType.FirstTime, 1])).refusal).not.toBe(
    0,
  );

  // Bought before the restart, so that the comparison of the stock afterwards covers a purchase
  // too. The wait makes sure that the client has heard of it first.
  sendPurchase(eShopType.teamChapter, 1);
  await until(() => DC.selfVo.shopData.getOne(eShopType.teamChapter, 1));

  const { player, server } = await restartServer(game);
  // The team is kept over the restart, and so are the win already used and the chapter that comes
  // next.
  await until(() => chapters().teamates.length === 2);
  expect([chapters().winsLeft, chapters().lastCFG?.id]).toEqual([1, 2]);
  expect(player.data.vq_teamChapterData.firstReward).toEqual([1]);
  expectSameStock(player);

  // A win belongs to the day on which its fight was opened.
  const team = [player.username, ...chapters().teamates.map(({ username }) => username)];
  expect((await ask(Cmd.teamChapterFight, [1], [toJson(team)])).refusal).toBe(0);
  // The fight was opened with one win left, and its end is reported a day later. The new day still
  // has both of its wins, so this one was charged to the day before; the total goes from 6 to 7
  // all the same.
  await moveClock(server, SECONDS_PER_DAY);
  server.act(player, Cmd.teamFightEnd, [eTeamtype.teamInstance, 1, FightEndCode.Skip], []);
  await play();
  expect([chapters().winsLeft, DC.selfVo.vq_teamChapterData.times]).toEqual([2, 7]);
  await ask(Cmd.teamDismiss, [eTeamtype.teamInstance]);
});

test.each(["half way", "at its end"])(
  "a line cut %s breaks the fight off; nothing is used up",
  async (when) => {
    const { network, player } = await startOnMainScreen({ cLv: 12, shipGrade: 40 });
    FGUIManager.ins.createOrOpenPanel2(views.VQTeamChapterMainView);
    const { ui } = await opened(views.VQTeamChapterMainView);
    tap(ui.m_btn_team);
    await play(300);
    tap(ui.m_btn_invite);
    await until(() => chapters().teamates.length === 2);
    await play(600);
    tap(ui.m_btn_fight);
    const battle = await opened(views.VQBattleTeamView);
    const said = notices();
    // Runs the battle to its end on the client just before the line goes, so the cut comes when
    // the result is there but the fight has not been closed in the usual way.
    if (when === "at its end") battle._world.skip();
    network.cut();
    // Both sides must be back: the server has a connection for the player again, and the client
    // has stopped reconnecting.
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await play(600);
    expect(said).toContain(LINE_CUT_NOTICE);
    // The player is free to fight again at once, and both wins of the day are still there.
    expect([checkCanFight(), canTap(ui.m_btn_fight), chapters().winsLeft]).toEqual([true, true, 2]);
  },
);

test("two who are asked at once both come, but nobody once the team is given up", async () => {
  await startOnMainScreen({ cLv: 12, shipGrade: 40 });
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamChapterInvitationListView);
  const list = await opened(views.VQTeamChapterInvitationListView);
  await until(() => list.userInfos.length > 1);
  await play();
  // Both taps fall in one go, with no wait between them, so the second invitation goes out before
  // the first has been answered.
  for (const cell of list.ui.m_list.cells.slice(0, 2)) tap(cell.m_btn_invite);
  await until(() => chapters().teamates.length === 2);
  chapters().dismiss();
  // The invitation is followed at once by the second dismissal. If its mates were still let in
  // when the answer comes, they would turn up in the team that is expected to be empty below.
  chapters().sendAutoInvite();
  chapters().dismiss();
  await play();
  expect(chapters().teamates).toEqual([]);
  list.close();

  // Also a fight whose screen does not come is fought, and tells what it has brought.
  chapters().sendAutoInvite();
  await until(() => chapters().teamates.length === 2);
  // `view` is optional in the type of the entry, and spyOn wants a member that is surely there;
  // hence the Required.
  const screen = views.VQBattleTeamView as Required<typeof views.VQBattleTeamView>;
  vi.spyOn(screen, "view").mockRejectedValue(new Error("no line"));
  vi.spyOn(console, "error").mockImplementation(() => {});
  const team = [DC.selfVo, ...chapters().teamates].map(({ username }) => username);
  // Started at the manager, with the player himself first in the team. As no battle screen can
  // open, the notice of the merits gained is the sign that the fight was carried through.
  chapters().fight(VQTeamChapterTbl.getCfg(1)!, team);
  await until(() => textsOnScreen().some((text) => text.startsWith("组队功绩  +")));
});

test("the boss of the main line, once beaten and talked round, calls for three", async () => {
  const { main } = await startOnMainScreen({
    ...{ cLv: 12, shipGrade: 60, chapter: 8, pointsCleared: 59 },
  });
  await untilRest();
  const button = main.ui.m_midBtns.m_tanbao;
  const called = () => FGUIManager.ins.getActivePanel(views.VQTeamChapterYellingView.uiName);
  // The array is also handed over as the owner of the listener, in the place where a view passes
  // `this`.
  const told: number[] = [];
  E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, told, (groupId) => void told.push(groupId));
  // First the boss of the square, then that of the chapter.
  for (let step = 0; step < 80 && !called(); step++) {
    // Each turn deals with whatever lies on the screen: a settlement is closed, a battle skipped,
    // a waiting challenge taken up. Only when none of them is there are popups cleared away and
    // the exploration tapped on.
    const settlement = openSettlement();
    if (settlement) settlement.close();
    else if (openBattleScreen()) await skipFight();
    else if (textsOnScreen().includes("再准备一下")) tapText("挑战");
    else {
      dismissPopups();
      objects().tapInstead?.();
      if (canTap(button)) tap(button);
    }
    await play(1500);
  }
  await play(600);
  expect(told.at(-1)).toBe(storyAfter(9001));
  // He goes by himself after a while: what has been won must not lie over him.
  expect(FGUIManager.ins.topPageName).toBe(views.VQTeamChapterYellingView.uiName);
  tapText("叫上两个人");
  const stage = await opened(views.VQTeamChapterMainView);
  // The view that called him has noted the opening of chapter 1 in its onEnable; the stage must
  // still know of it after the change of screens.
  expect(chapters().getChapterOpenDeltaTime(1)).toBeGreaterThan(0);
  expect([stage.getCurConfig().id, stage.ui.m_opens.visible]).toEqual([1, true]);
});

test("who still owes earlier bosses a visit is led to the first of them, where he can form his team", async () => {
  await startOnMainScreen({ cLv: 12, shipGrade: 60, chapter: 22 });
  // Chapter 3 calls, but nothing has been won, so lastCFG is chapter 1. As 1 < 3, the button leads
  // there and not to the caller.
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamChapterYellingView, { args: 3 });
  await opened(views.VQTeamChapterYellingView);
  tapText("叫上两个人");
  const stage = await opened(views.VQTeamChapterMainView);
  tap(stage.ui.m_btn_team);
  await play(300);
  expect([stage.getCurConfig().id, stage.ui.m_btn_fight.isShowing]).toEqual([1, true]);
});

test.each([
  { first: [], opened: 7, current: 1 },
  { first: [3, 4], opened: 7, current: 5 },
  { first: [3, 4], opened: 5, current: 5 },
  { first: [3, 4], opened: 4, current: 4 },
  { first: [3, 4], opened: 0, current: undefined },
])("with $first won and $opened open, chapter $current is next", ({ first, opened, current }) => {
  const data = new UserDataGS2C();
  // `opened` is turned into the boss that opens that chapter. For 0 there is no row, and the 1
  // used instead is too low to open any. With 3 and 4 won, 7 open gives 5, since 4 + 1 < 7; with 4
  // open, 5 is out of reach and it stays at 4.
  data.vq_exploreChapterData.maxBossId = VQTeamChapterTbl.getCfg(opened)?.opencondition ?? 1;
  data.vq_teamChapterData.first = first;
  expect(currentChapter(data)?.id).toBe(current);
});

test("whoever has deleted his role leaves his place to somebody else", async () => {
  const { server } = await startGame({ cLv: 12, shipGrade: 40 });
  const { player: friend } = connectRival(server, { account: "柳青", cLv: 12, shipGrade: 40 });
  await ask(Cmd.teamSelect, [eTeamtype.teamInstance], [friend.username]);
  expect(chapters().teamates.map(({ username }) => username)).toEqual([friend.username]);
  server.release(friend);
  await ask(Cmd.teamBossInvite, [eTeamtype.teamInstance]);
  // Both places are filled after the invitation: the one that was still free, and the one the
  // friend had held.
  const names = chapters().teamates.map(({ username }) => username);
  expect([names.length, names.includes(friend.username)]).toEqual([2, false]);
});

test("counted rewards come in their order, once the count is there", () => {
  const { times } = VQTeamChapterTaskTbl.getCfg(3)!;
  const all = VQTeamChapterTaskTbl.ARRAY.map(({ id }) => id);
  // The next reward is the one after the last taken: after [1, 2] it is the third, due at exactly
  // its count and not one win earlier. After the last row there is no next one, however high the
  // count.
  const due = (timesReward: number[], count: number) => dueTask({ timesReward, times: count })?.id;
  expect([due([1, 2], times), due([1, 2], times - 1), due(all, 999)]).toEqual([
    3,
    undefined,
    undefined,
  ]);
});
