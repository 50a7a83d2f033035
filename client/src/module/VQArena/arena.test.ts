/*
 * Drives the arena through the running client against a server in the same process, tapping what a
 * player would tap and then comparing screen, client data and server data. Most tests enter by
 * `inArena`, which can shape the player beforehand through `prepare` or `stock`. From there they
 * open windows with `tapThrough` and `opened`, let time pass with `play` or `moveClock`, and read
 * the outcome from `DC.selfVo`, the open views or the server's own records. Client and server hold
 * separate copies of the arena data, so a test that bends one by hand may have to bend the other
 * as well.
 */
import { expect, test } from "vitest";
import { ListEvent, tap, textsOnScreen } from "../../../../engine";
import { chance } from "../../../../engine/core";
import { keepReplay, settleBout } from "../../../../server/features/arena/duels";
import { deedsOf, placesOf } from "../../../../server/features/arena/standing";
import { challenge } from "../../../../server/features/arena/visitors";
import { findFightRecord } from "../../../../server/features/fights";
import { foundGuild } from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  openBattleScreen,
  startFighter,
} from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { FightRecordType, MainBottomBtnEm, PopupType, ServerCounter } from "../../../message/enums";
import {
  ArenaFightEnd,
  ArenaFightLogC2GS,
  ArenaFightLogGS2C,
  ArenaSceneUserListGS2C,
  ArenaUserData,
} from "../../../message/game/ArenaMsg";
import { fromJson } from "../../../message/json";
import { sampleRewards } from "../../debug/samples";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { abortFight, LOAD_FAILED_NOTICE } from "../combat/fightFlow";
import { isBlueWin } from "../combat/logic";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { isOnTop } from "../VQNoviceGuide/data/guideScreens";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ArenaMgr } from "./ArenaMgr";
import { ArenaPage, VQArenaMainCtrl } from "./VQArenaMainCtrl";
import { VQArenaHeadState } from "./VQArenaVenueHead";
import type { VQArenaView } from "./VQArenaView";
import type { VQArenaViewNew } from "./VQArenaViewNew";

const { VQArenaMainView, VQArenaChallengeListViewNew, VQArenaDialogView } = UINameConst;
const {
  VQArenaSettlementView,
  VQArenaSettlementCardView,
  VQArenaFirstRewardView,
  VQArenaLevelUpShowView,
} = UINameConst;
/**
 * The first two are targets for `JumpView.jump`, the last two are item keys to look up in the
 * stock.
 */
const [ARENA, DICE_BOARD, HONOUR, TICKET] = [1230, 1246, 230, 205];
/**
 * In seconds, the unit that `moveClock` takes here.
 */
const DAY = 86_400;

const isOpen = ({ uiName }: UIInfo) => Boolean(FGUIManager.ins.getActivePanel(uiName));

/**
 * Given options are spread last, so a test that passes its own `settings` replaces the idle
 * residents altogether. The page inside the main view may come later than the view itself, hence
 * the second wait.
 */
async function inArena(options?: Parameters<typeof startGame>[0]) {
  const running = await startFighter({ settings: { idleResidents: true }, ...options });
  JumpView.jump(ARENA);
  const main = await opened(VQArenaMainView);
  const venue = await until(() => VQArenaMainCtrl.ins.pageView(ArenaPage.Venue) as VQArenaViewNew);
  return { ...running, main, venue };
}

test("from the main screen: challenge, cards, settlement, targets, and all is there after a restart", async () => {
  const running = await startFighter({ settings: { idleResidents: true } });
  // Taken before the fight, because the expectations below speak of what was gained and not of
  // what is owned.
  const honour = DC.getItemCostNum(HONOUR);
  await tapThrough("玩法", "切磋", "竞技场", "找人切磋", "切磋");
  await until(openBattleScreen);
  expect(isOpen(VQArenaChallengeListViewNew)).toBe(false);
  // A popup raised in the middle of the fight: it has to be gone by the time the settlement stands
  // there, or it would lie over the result.
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, sampleRewards(1)]);
  // Either view will do, for the cards may already have given way to the settlement between two
  // looks.
  await fightUntil(() => isOpen(VQArenaSettlementCardView) || isOpen(VQArenaSettlementView));
  // Nobody taps: the cards open by themselves.
  await opened(VQArenaSettlementView);
  expect(PopupCtrl.ins.isShowing).toBe(false);
  // Has to be read before the player goes back, since `arenaData` is expected to be null from then
  // on.
  const { opponent } = VQFightMgr.arenaData!;
  const { skinCloth, skinWeapon } = running.server.findPlayer(opponent.username)!.seen;
  expect(ArenaMgr.inst.lookOf(opponent)).toMatchObject({ skinCloth, skinWeapon });
  await tapThrough("回擂台");
  await opened(VQArenaMainView);
  await tapThrough("点击空白处关闭");
  expect(textsOnScreen()).toContain(`还能打 ${ArenaMgr.ticketCount} 场`);
  const { arenaData, achieveData } = DC.selfVo;
  expect(VQFightMgr.arenaData).toBe(null);
  expect([arenaData.challengeTimes, arenaData.dayFights, arenaData.seasonFights]).toEqual([
    4, 1, 1,
  ]);
  expect(arenaData.rank).toBeGreaterThan(0);
  expect(achieveData.getType1One(ServerCounter.ArenaFights, 0)?.[0].val).toBe(1);
  // 4 for the fight. The day's target claimed below brings 2 more, which makes the 6 expected
  // there.
  expect(DC.getItemCostNum(HONOUR) - honour).toBe(4);

  await tapThrough("目标", "领取");
  expect([arenaData.dayTargets, DC.getItemCostNum(HONOUR) - honour]).toEqual([[1], 6]);
  // Noted before the restart, so that the values loaded afterwards are measured against the old
  // ones and not against themselves.
  const { score, rank } = arenaData;
  const { player } = await restartServer(running);
  // Goes through `DC.selfVo` anew instead of using the `arenaData` taken above, which belongs to
  // the time before the restart.
  expect(DC.selfVo.arenaData).toMatchObject({ score, rank, dayTargets: [1], challengeTimes: 4 });
  expectSameStock(player);
  for (const view of [UINameConst.VQGetRewardView, UINameConst.VQPlayMainList, VQArenaMainView])
    FGUIManager.ins.closePanel(view.uiName);
  FGUIManager.ins.closePanel("VQArenaTargetRewardView");
  FGUIManager.ins.closePanel("VQPlayMain");
  await expectBackOnMainScreen();
});

test("a season's box calls while it can be claimed, and the bar has reached just that one", async () => {
  const { venue } = await inArena({ prepare: ({ data }) => (data.arenaData.seasonFights = 10) });
  // A function, so that each look reads the cells as they are now; a stored array would still show
  // the dot after the claim.
  const calling = () => venue.ui.m_list_target.cells.map((cell) => cell.m_red.isShowing);
  // An empty list would give an empty array, so the cells must be there before their dots are
  // compared.
  await until(() => calling().length > 0);
  expect(calling()).toEqual([true, false, false, false]);
  const { m_bar, m_list_target: boxes } = venue.ui;
  // Where the filled part ends on the screen: a bar 400 wide with value 1 of 4 ends 100 from its
  // left edge. Both points are made global because bar and boxes have different parents, and two
  // pixels are left for rounding.
  const end = m_bar.localToGlobal((m_bar.width * m_bar.value) / m_bar.max, 0).x;
  const middle = boxes.cells[0].localToGlobal(boxes.cells[0].width / 2, 0).x;
  expect(Math.abs(end - middle)).toBeLessThan(2);
  tap(venue.ui.m_list_target.cells[0]);
  // The dot goes out when the claim has come back from the server, not at the tap, so this has to
  // wait.
  await until(() => !calling()[0]);
});

test("one tap takes the gifts of all tiers that he has reached, in one list", async () => {
  // Enough points for three tiers, none of them claimed yet; a single tap on one row must then
  // bring three entries into `duanReward`.
  await inArena({ prepare: ({ data }) => (data.arenaData.score = 1300) });
  await tapThrough("初到礼", "领取");
  const { ui } = await opened(UINameConst.VQGetRewardView);
  expect(DC.selfVo.arenaData.duanReward).toHaveLength(3);
  tap(ui);
  // A second list would have opened within this second. That none is there shows that the three
  // answers were told together.
  await play(1000);
  expect(isOpen(UINameConst.VQGetRewardView)).toBe(false);
});

test("a resident's attack lights the log; its replay comes once over the wire, plays again, and leads back", async () => {
  const { server, player } = await inArena({
    prepare(one) {
      deedsOf(one).fights = 5;
      one.data.arenaData.seasonFights = 5;
    },
  });
  // A tip on the dice board may have led him here.
  JumpView.jump(DICE_BOARD);
  await opened(UINameConst.ExpeditionMainView);
  JumpView.jump(ARENA);
  // Looks the node up each time and gives undefined where there is none, so the comparison with 0
  // also proves that the node exists.
  const dot = () => VQReddotManager.ins.findNode(VQReddotConst.playArenaCommonLog)?.count;
  expect(dot()).toBe(0);
  challenge(player);
  await play(300);
  expect(dot()).toBe(1);
  await tapThrough("战报");
  const log = await opened(VQArenaDialogView);
  // Opening the log clears both the dot and the flag in the player's data; either left standing
  // would light the dot again.
  expect([dot(), DC.selfVo.arenaData.hasNewLog]).toEqual([0, false]);
  // He reads, and the next one comes.
  challenge(player);
  await play(300);
  // With the log open, the new fight joins the list at once and counts as read.
  expect([dot(), log.ui.m_list.numItems]).toEqual([0, 2]);
  expect(DC.selfVo.arenaData.rank).toBe(placesOf(server).get(player.username));

  const asked: unknown[] = [];
  // Bound to its owner, since it is called as a bare function from the wrapper. Requests still go
  // out; the wrapper merely notes which replays were asked for.
  const send = GSMIns.sendServer.bind(GSMIns);
  GSMIns.sendServer = (record) => {
    if (record instanceof ArenaFightLogC2GS) asked.push(record.fightuuid);
    return send(record);
  };
  // Entry and cell are both the first of their lists, so the scores of this entry are those which
  // the replay must show.
  const [entry] = DC.selfVo.arenaData.logUserList;
  const { m_btn_replay: first } = log.ui.m_list.cellAt(0)!;
  tap(first);
  // It comes in pieces, and an impatient thumb falls between two.
  GSMIns.onRecord(ArenaFightLogGS2C, first, () => {
    // Taken off before the tap, so that the pieces still to come do not tap again. The second tap
    // thus falls exactly once, while the replay is half there.
    GSMIns.offAllCaller(first);
    tap(first);
  });
  await until(openBattleScreen);
  // He was attacked, so he stands on the red side.
  expect([ArenaMgr.inst.blueArenaScore, ArenaMgr.inst.redArenaScore]).toEqual([
    entry.score,
    entry.selfScore,
  ]);
  await battleScreen();
  // Plays from what has been received already: the count of requests is still expected to be 1
  // further down.
  await tapThrough("退出", "再看一遍");
  await battleScreen();
  await tapThrough("退出", "离开");
  const back = await opened(VQArenaDialogView);
  const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName);
  // One request for two taps and two showings, and no battle left behind under the log.
  expect([asked.length, openBattleScreen()]).toEqual([1, undefined]);
  // The dice board from which he jumped is still open beneath, and the bottom bar still marks its
  // tab.
  expect([isOpen(UINameConst.ExpeditionMainView), bar?.getSelectIdx()]).toEqual([
    true,
    MainBottomBtnEm.TanBao,
  ]);

  back.closePanel();
  // Waits for the main view each time, as it may have been covered or rebuilt since the last turn.
  const turnTo = async (page: ArenaPage) => {
    const { m_tab0, m_tab1 } = (await opened(VQArenaMainView)).ui;
    tap(page === ArenaPage.Ranking ? m_tab1 : m_tab0);
  };
  await turnTo(ArenaPage.Ranking);
  await tapThrough("巅峰");
  const peak = await opened(UINameConst.VQArenaTopReplayView);
  // An eighth of a day is 10,800 seconds, which the list must tell as three hours.
  await moveClock(server, DAY / 8);
  await until(() => textsOnScreen(peak.ui.m_list).includes("3小时前"));
  const watched = await until(() => peak.ui.m_list.cellAt(0));
  const { m_btn_replay: replay } = watched;
  // The mark says which side won, and the name is taken from that side before the list can change.
  const { m_name } = watched.m_mark.title === "左胜" ? watched.m_left : watched.m_right;
  // Cuts the place off the name, so that "12. Anna" becomes "Anna", as the settlement writes it.
  const winner = m_name.text.replace(/^\d+\. /, "");
  for (const button of [replay, replay]) tap(button); // an impatient thumb asks twice
  await battleScreen();
  await tapThrough("退出", "再看一遍");
  await battleScreen();
  await tapThrough("退出");
  // He has neither won nor lost.
  const end = await opened(UINameConst.VQArenaSettlementReplayView);
  // A mere watcher has no side, so the result names the winner and offers no reward.
  expect(textsOnScreen(end.ui)).toEqual(["胜利", `${winner}赢了`, "离开", "再看一遍"]);
  await tapThrough("离开");
  const left = await opened(UINameConst.VQArenaTopReplayView);
  // Leaving a replay leads back to the page from which it was started, not to the venue.
  expect(VQArenaMainCtrl.ins.currentPageIndex).toBe(ArenaPage.Ranking);
  // Asks for another replay and closes the list before the answer can arrive; the late answer must
  // not throw a battle over whatever he has turned to.
  tap(left.ui.m_list.cellAt(1)!.m_btn_replay);
  left.close(); // what comes now, nobody waits for
  await turnTo(ArenaPage.Venue);
  await tapThrough("战报");
  expect(openBattleScreen()).toBeUndefined();

  // Of many that he has watched ten are kept, and always the last.
  for (let id = 20; id > 0; id--)
    player.send(ArenaFightLogGS2C.with({ fightuuid: `${id}`, fightData: "{}" }));
  await play();
  // Keys that look like whole numbers are listed in rising order, whatever the order of arrival.
  // They were sent from 20 down to 1, so "1" is the newest and also the first key: dropping by key
  // order would have thrown away just the one that came last.
  const kept = Object.keys(ArenaMgr.inst.arenaReplayMap);
  expect([kept.length, kept[0]]).toEqual([10, "1"]);

  const said = notices();
  // A minute beyond `REPLAY_LIFE`, which is three days.
  await moveClock(server, 3 * DAY + 60);
  const again = await opened(VQArenaDialogView);
  const { m_btn_replay: past } = again.ui.m_list.cellAt(0)!;
  expect(past.grayed).toBe(true);
  // The grey button still takes the tap, so that the player is told why nothing plays.
  tap(past);
  expect(said).toContain("战斗录像已过期");
});

test("whoever has just been beaten is left alone in the log, open or opened anew, where his card tells of his guild now", async () => {
  const { server, player } = await inArena();
  challenge(player);
  await tapThrough("战报");
  let { ui } = await opened(VQArenaDialogView);
  // Reads the variable `ui`, not the view of this moment; once `ui` is assigned anew below, the
  // same function looks at the reopened log.
  const state = () => ui.m_list.cellAt(0)?.m_state.selectedIndex;
  // Equal to `LOG_PROTECTION`. At exactly 300 seconds `protectionLeft` gives 300 - 300 = 0, so not
  // one second more is needed.
  await moveClock(server, 300);
  await until(() => state() === 3);
  const [{ username }] = DC.selfVo.arenaData.logUserList;
  const rival = server.findPlayer(username)!;
  // The rival has to be beaten by somebody else, so that the change reaches this player's log
  // without a fight of his own.
  const [another] = server.residents.filter((one) => one !== rival);
  settleBout(another, rival, true, "");
  await until(() => state() === 5);
  FGUIManager.ins.closePanel(VQArenaDialogView.uiName);
  await tapThrough("战报");
  ({ ui } = await opened(VQArenaDialogView));
  // The open log was told of the defeat, whereas the reopened one has to know it from the data:
  // two ways that must agree.
  expect(state()).toBe(5);
  // Founded after the fight was logged, so the entry cannot contain the guild; the card must fetch
  // what holds now.
  const { name } = foundGuild(rival, "点灯人").data;
  tap(ui.m_list.cellAt(0)!.m_head);
  await until(name);
});

test("a fight that was broken off costs no challenge, not even the last", async () => {
  const { player } = await inArena({ stock: { [TICKET]: 0 } });
  // Set on both sides, because the client judges whether he may fight and the server counts the
  // challenge. With no ticket in stock this one is all he has.
  player.data.arenaData.challengeTimes = DC.selfVo.arenaData.challengeTimes = 1;
  await tapThrough("找人切磋", "切磋");
  await battleScreen();
  // Spent as soon as the fight runs, which is why breaking it off has to give it back.
  expect(ArenaMgr.ticketCount).toBe(0);
  abortFight(LOAD_FAILED_NOTICE);
  await until("还能打 1 场");
  await tapThrough("找人切磋", "切磋");
  await battleScreen();
});

test.each([
  ["a head", "before"],
  ["a head", "after"],
  ["the rewards", "after"],
])("%s tapped %s the challenge leaves no window under the fight", async (what, when) => {
  const { network } = await inArena();
  await tapThrough("找人切磋");
  const { ui } = await opened(VQArenaChallengeListViewNew);
  const [first, second] = ui.m_list.cells;
  // The head belongs to the first card and the challenge to the second, so the window that might
  // remain is about another player than the one fought.
  const taps = [what === "a head" ? first.m_head : ui.m_btn_info, second.m_btn_fight];
  // What lay open beneath the list. The list itself is left out, for it must be gone when the
  // fight begins.
  const windows = FGUIManager.ins.pageNameOrderList.filter((name) => name !== ui.name);
  // Holds the answers back until both taps are made, so that they arrive together and a window
  // could open late over the starting fight.
  network.isHeld = true;
  for (const node of when === "before" ? taps : taps.reverse()) {
    tap(node);
    await play(400);
  }
  network.isHeld = false;
  const { uiName } = UINameConst.VQCombat;
  await battleScreen();
  await play(500);
  // The battle is on top by now and is taken out, which leaves just what lies under it.
  const left = FGUIManager.ins.pageNameOrderList.filter((name) => name !== uiName);
  expect(left).toEqual(windows);
});

test("refresh and protection keep their times; tickets rise in price until the day's are sold", async () => {
  const { server, player } = await inArena({ stock: { GOLD: 1000, [TICKET]: 0 } });
  await tapThrough("找人切磋");
  const { ui } = await opened(VQArenaChallengeListViewNew);
  tap(ui.m_btn_refresh);
  await play(1200);
  expect(ui.m_btn_refresh.grayed).toBe(true);
  // A little over a second has passed since the tap, so a minute's wait shows 59 or 58 seconds.
  expect(ui.m_btn_refresh.title).toMatch(/^00:5[89]$/);
  await moveClock(server, 60);
  await play(1100);
  expect([ui.m_btn_refresh.grayed, ui.m_btn_refresh.title]).toEqual([false, "换一批"]);

  // Changed in the client alone: the price is asked for before anything is sent, and the test
  // cancels there.
  DC.selfVo.arenaData.challengeTimes = 0;
  tap(ui.m_list.cellAt(0)!.m_btn_fight);
  await until("今天的次数用完了，这一场花15玉币");
  await tapThrough("取消");

  const rival = server.findPlayer(DC.selfVo.arenaData.fightUserList[0].username)!;
  // Beaten 30 seconds ago, set on the server and in the client's list alike. Of the 60 seconds of
  // `LIST_PROTECTION` 30 are left, so his card shows him protected.
  deedsOf(rival).beatenAt = server.now - 30;
  DC.selfVo.arenaData.fightUserList[0].protectTime = server.now - 30;
  await play(1000);
  expect(ui.m_list.cellAt(0)?.m_state.selectedIndex).toBe(1);

  const said = notices();
  const gold = DC.getItemCostNum("GOLD");
  tap(ui.m_btn_buy);
  await play(500);
  expect(textsOnScreen()).toContain("今日剩余可购买次数:5/5");
  await tapThrough("确定");
  // Mutes the question for the taps to come; without this each of them would stop at the
  // confirmation and nothing would be bought.
  DontShowWarnMgr.inst.setLayerShow(WarnLayerEm.ArenaBuyTicket, false);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // Counted after the first purchase, so just the four that follow show up in the difference.
  const tickets = DC.getItemCostNum(TICKET);
  // Five more taps after the first purchase make six, one beyond the day's limit; the last must
  // cost nothing and bring the notice.
  for (let more = 0; more < 5; more++) {
    await play(500);
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    await play(500);
    tap(ui.m_btn_buy);
  }
  await play(300);
  // The sum is 100, and the gold was counted before the first purchase, so all five prices are in
  // it.
  expect(gold - DC.getItemCostNum("GOLD")).toBe(15 + 15 + 20 + 20 + 30);
  expect([DC.getItemCostNum(TICKET) - tickets, said.at(-1)]).toEqual([4, "今日购买次数已用完"]);
  expectSameStock(player);
});

test("the ranking comes by pages until everybody is there once, though they fight meanwhile", async () => {
  const { server } = await inArena();
  await tapThrough("排行");
  const { arenaInfo } = ArenaMgr.inst;
  expect(arenaInfo.rankList.length).toBe(20);
  const listed = new Set(arenaInfo.rankList.map(({ username }) => username));
  // Somebody beyond the first page who has points. With 60,000 he jumps to the front on the server
  // and pushes the others down by one: whoever was 20th is now 21st and would come a second time
  // with the next page.
  const climber = server.residents.find(
    ({ username, data }) => data.arenaData.score > 0 && !listed.has(username),
  );
  climber!.data.arenaData.score = 60_000;
  const page = VQArenaMainCtrl.ins.pageView(ArenaPage.Ranking) as VQArenaView;
  const asked: number[] = [];
  const pages = Math.ceil(arenaInfo.total / 20);
  // Two pulls more than there are pages: with 45 players there are 3 pages and 5 pulls, and those
  // past the end must add nobody.
  for (let pull = 0; pull < pages + 2; pull++) {
    page.ui.m_ranks.m_list.event(ListEvent.PULL_UP_RELEASE);
    await play(100);
    asked.push(ArenaMgr.inst.arenaInfo.rankList.length);
  }
  const names = ArenaMgr.inst.arenaInfo.rankList.map(({ username }) => username);
  // The length alone would not do, since one name missing and another doubled give the same
  // number; the set finds the double.
  expect([names.length, new Set(names).size]).toEqual([arenaInfo.total, arenaInfo.total]);
  expect(asked.slice(0, 2)).toEqual([40, 60]);
});

test("a new season draws new opponents into the open list, with their new points and no refresh spent", async () => {
  const { server } = await inArena();
  await tapThrough("找人切磋");
  const listed = () => DC.selfVo.arenaData.fightUserList;
  const before = listed().map(({ username }) => username);
  // One second past the end of the season, reckoned from the server's clock since `moveClock`
  // takes a distance and not a time.
  await moveClock(server, ArenaMgr.inst.season.weekEndTime + 1 - server.now);
  expect(listed()).toHaveLength(before.length);
  // The list stayed open meanwhile, so these names can have come only with the change of season.
  expect(listed().filter(({ username }) => before.includes(username))).toEqual([]);
  for (const { username, arenaScore } of listed())
    expect(arenaScore).toBe(server.findPlayer(username)!.data.arenaData.score);
  // Still 0, so the new draw has not started the waiting time of the player's own refresh.
  expect(DC.selfVo.arenaData.lastRefreshTime).toBe(0);
});

test("the venue takes twenty; two duel on the stage by turns, and of equals neither wins", async () => {
  const { venue } = await inArena();
  // The heads arrive by and by, so the full number has to be waited for.
  await until(() => venue.venueHeads.length === 20);
  expect(isOnTop("VQArenaViewNew")).toBe(true); // the guide's step waits for the page
  const crowd = ArenaSceneUserListGS2C.with({
    userList: [ArenaUserData.with({ username: "x" })],
  });
  // Handed straight to the client's listeners without the server, as if one more visitor had been
  // announced.
  GSMIns.event(ArenaSceneUserListGS2C.KEY, crowd);
  await play(1500);
  expect(venue.venueHeads.length).toBe(20);

  // The array holds places in `venueHeads`, not heads. They are resolved now because the two
  // places pass to others after the duel.
  const fighters = venue.fightHeadIdxArr.map((index) => venue.venueHeads[index]);
  expect(new Set(fighters).size).toBe(2);
  // Equal power, so that neither side can come out as the winner.
  for (const fighter of fighters) fighter.power = 7;
  const strikes: number[] = [];
  fighters.forEach((fighter, side) => {
    const attack = fighter.attack.bind(fighter);
    // Notes the side and then strikes as before; the comma hands back what the real `attack`
    // returns.
    fighter.attack = () => (strikes.push(side), attack());
  });
  await fightUntil(() => strikes.length === 10);
  expect(strikes).toEqual([0, 1, 0, 1, 0, 1, 0, 1, 0, 1]);
  // Long enough for a winner's animation to have begun after the tenth strike. The 1.1 seconds
  // that follow take the two off the stage.
  await play(2100);
  expect(fighters.map(({ ui }) => ui.m_t_win.playing)).toEqual([false, false]);
  await play(1100);
  // They leave the stage to the next two.
  for (const { state } of fighters) expect(state).toBe(VQArenaHeadState.move);

  // One who has stopped at the stage's edge finds a way along it, or stays: he never crosses it.
  const [head] = fighters;
  const middle = venue.ui.m_venue.width / 2;
  head.ui.setXY(middle - 450, venue.ui.m_venue.height / 2);
  // The places are drawn by chance, so one good draw proves little; 200 of them would hardly miss
  // a path across the middle.
  for (let draw = 0; draw < 200; draw++) expect(head.randomMovePos().x).toBeLessThan(middle);

  // Nobody stops where one of the two would hide the other's face.
  const { x, y } = head.ui;
  const newcomer = fighters[1];
  // Narrowed to these two, so that the one who stays is the single obstacle for the newcomer.
  newcomer.crowd = [head, newcomer];
  head.toStay();
  for (let draw = 0; draw < 200; draw++) {
    const place = newcomer.randomPos();
    // The greater of the two distances counts: 60 aside and 10 down is far enough, but 40 aside
    // and 45 down would still cover the face.
    expect(Math.max(Math.abs(place.x - x), Math.abs(place.y - y))).toBeGreaterThan(50);
  }
});

test.each([
  ["a win over a much stronger rival", 1.4, true],
  ["a defeat by a much weaker one", 0.7, false],
])("%s has its replay, too, and it ends like that", async (_, share, isWin) => {
  const { server, player } = await inArena();
  // How far a rival's power, as a share of the player's, lies from the share wanted. Against
  // 10,000 with a share of 1.4, one of 14,000 gives 0 and one of 12,000 gives 0.2.
  const gap = ({ seen }: Player) => Math.abs(seen.combatPower / player.data.combatPower - share);
  // Takes the nearest there is, for no resident need have exactly that power; of two equally near
  // the earlier stays.
  const rival = server.residents.reduce((best, one) => (gap(one) < gap(best) ? one : best));
  const record = keepReplay(player, rival, isWin);
  const { turns } = fromJson(findFightRecord(server, FightRecordType.Arena, record));
  // The last command of the last turn decides the fight. The player was handed over first and
  // stands on the blue side, so blue must win exactly when he does.
  expect(isBlueWin(turns.at(-1)!.at(-1))).toBe(isWin);
});

test("who waits gets one of the first two cards; a rise of the tier offers its gift", async () => {
  const { player } = await inArena({ prepare: ({ data }) => (data.arenaData.score = 1110) });
  const picks = new Set<number>();
  for (let seed = 0; seed < 6; seed++) {
    // Fixes the draw for this round, so that six rounds give the same cards on every run and both
    // are seen among them.
    chance.seed(seed);
    player.send(
      ArenaFightEnd.with({ win: true, score: 1110, scoreChange: 20, rank: 3, lastRank: 5 }),
    );
    const cards = await opened(VQArenaSettlementCardView);
    const open = cards.onOpenCard.bind(cards);
    // Notes the card that opens and then opens it as before, whether by a tap or by the countdown.
    cards.onOpenCard = (index) => (picks.add(index), open(index));
    await tapThrough("夺宝");
    expect(cards.ui.m_txt_time.text).toMatch(/^[45]s后自动选择一份夺宝$/);
    const settlement = await opened(VQArenaSettlementView);
    tap(settlement.ui.m_btn_exit);
    await opened(VQArenaLevelUpShowView);
    // The gift lies ready beneath the rise, so the player meets the rise first and the gift when
    // he closes it.
    expect(isOpen(VQArenaFirstRewardView)).toBe(true);
    expect(FGUIManager.ins.topPageName).toBe(VQArenaLevelUpShowView.uiName);
    // Both must be gone before the next round, or its checks would find the windows of this one.
    for (const view of [VQArenaLevelUpShowView, VQArenaFirstRewardView])
      FGUIManager.ins.closePanel(view.uiName);
  }
  expect([...picks].sort()).toEqual([0, 1]);
  // Points fall at a season's end, and he rises once more: his gift does not come again.
  DC.selfVo.arenaData.duanReward = [2];
  FGUIManager.ins.createOrOpenPanel2(VQArenaLevelUpShowView, { args: [1, 2] });
  // Tier 2 counts as claimed here, so the rise is shown without anything to take.
  expect((await opened(VQArenaLevelUpShowView)).ui.m_rewards.numItems).toBe(0);
  FGUIManager.ins.closePanel(VQArenaLevelUpShowView.uiName);
  const events = heard(EventName.VQ_BACKGROUND_AUTO_TB_END);
  // From 1110 down to 1102: a defeat that stays within the tier, so leaving leads straight back to
  // the arena and signals the end once.
  player.send(ArenaFightEnd.with({ score: 1102, scoreChange: -8 }));
  tap((await opened(VQArenaSettlementView)).ui.m_btn_exit);
  await play(600);
  expect([events.length, isOpen(VQArenaMainView), isOpen(VQArenaLevelUpShowView)]).toEqual([
    1,
    true,
    false,
  ]);
});
