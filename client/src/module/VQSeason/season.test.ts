/** A season from its entrance to its end, on the real server. */
import { expect, test } from "vitest";
import { findNodes, tap, tapText, textsOnScreen } from "../../../../engine";
import { stockOf } from "../../../message/applyInventory";
import { type Commands, eCmdType } from "../../../message/commands";
import { eRankType, ServerCounter } from "../../../message/enums";
import { OneMailBase } from "../../../message/game/MailMsg";
import { count, grant } from "../../../../server/players";
import { openOrder, settleOrder } from "../../../../server/orders";
import { deliverMails } from "../../../../server/features/mails";
import { rankedScore } from "../../../../server/features/rankings";
import { loginDaysOf } from "../../../../server/features/season/claims";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import { JumpView } from "../jump/JumpView";
import {
  pointsOfKind,
  ScoreKind,
  scoreRulesOf,
  SEASON_DEED,
  seasonAt,
  SeasonState,
  trialStepState,
  TrialState,
} from "./rules";
import { giftTimeText } from "./VQSeasonGiftView";

const DAY = SECONDS_PER_DAY;
const GOALS_MAIL = 4905;
/**
 * Waits until the view is the active panel and hands it back, so a test can go on with its ui.
 */
const opened = <V>(view: UIInfo<V>) => until(() => FGUIManager.ins.getActivePanel(view.uiName));
/**
 * A function, so that each check reads the data as it is at that moment.
 */
const data = () => DC.selfVo.seasonData;

test("from the play hub to the trial's rewards, which are still claimed after a restart", async () => {
  const game = await startOnMainScreen({ serverDay: 3 });
  tapText("玩法");
  await until("赛季");
  await play(600);
  tapText("赛季");
  await until("每季都重新排座");
  await play(600);
  tapText("每季都重新排座");
  const yard = await opened(UINameConst.VQSeasonScoreOverviewView);
  await play(600);
  tap(yard.ui.m_btn_trial);
  const { ui } = await opened(UINameConst.VQSeasonTaskView);
  await play(600);

  // Raises the counter directly on the server instead of playing 2000 explorations; the client
  // does not know of it yet.
  count(game.player, ServerCounter.Explorations, 2000);
  // The server tells what was counted with the next answer.
  await ask(eCmdType.getRank, [eRankType.season]);
  expect(data().trial.mDic[ServerCounter.Explorations]).toBeGreaterThanOrEqual(2000);
  await play(400);
  tap(ui.m_list.cells[0].m_btn); // the highest step takes those before it along
  await until(() => data().trial.score === 60);
  await play(600);
  // Client and server hold separate copies, and both must have the 250 points: the client to offer
  // the steps, the server to grant them.
  for (const { trial } of [data(), game.player.data.seasonData]) trial.score = 250;
  // No message announced the new score, so the view has to be told to refresh.
  E.ins.event(EventName.VQ_SEASON_NET_DATA_CHANGED);
  const said = notices();
  await play(100);
  // The steps are tapped out of order and without a pause. Step 2 takes the ones before it along,
  // so the last tap, on step 1, asks for something already covered and must not bring up a
  // complaint.
  for (const step of [0, 2, 1]) tap(ui.m_scoreList.cells[step].m_item);
  await until(() => data().trial.rewardId === 3);
  await play(600);
  expect(said.join()).not.toContain("领过");
  // Sent past the view, whose own check would stop it: reward 1 is already covered by rewardId 3,
  // and the server has to refuse it itself.
  expect((await ask(eCmdType.season_trialTask, [3, 1, 0])).refusal).toBe(3018);
  expectSameStock(game.player);
  const { player } = await restartServer(game);
  expect(player.data.seasonData.trial).toMatchObject({ score: 250, rewardId: 3 });
});

test("the second half of a double tap on a trial's reward does not lead away to its next step", async () => {
  const { player } = await startOnMainScreen({ serverDay: 3 });
  count(player, ServerCounter.Explorations, 520);
  await ask(eCmdType.getRank, [eRankType.season]);
  JumpView.openNamed("VQSeasonTaskView");
  const { ui } = await opened(UINameConst.VQSeasonTaskView);
  await play(600);
  tap(ui.m_list.cells[0].m_btn);
  // Long enough for the claim to be answered, as the score of 10 shows, but short enough to pass
  // for a double tap.
  await play(150);
  expect(data().trial.score).toBe(10);
  // The row now shows the mission's next, unreached step, whose button would lead to another
  // screen. The lock of the first tap still holds and keeps the player here.
  tap(ui.m_list.cells[0].m_btn);
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQSeasonTaskView.uiName);
});

test("nor does one on the pass's tasks, all of which it takes", async () => {
  const { player } = await startOnMainScreen({ serverDay: 3 });
  // Makes tasks of two different counters due, so that one tap has more than one thing to take.
  count(player, ServerCounter.Bounties, 8);
  count(player, ServerCounter.BossesBeaten, 5);
  await ask(eCmdType.getRank, [eRankType.season]);
  JumpView.openNamed("VQSeasonBattlePassView");
  const { ui } = await opened(UINameConst.VQSeasonBattlePassView);
  await play(600);
  tapText("任务");
  await play(600);
  tap(ui.m_tasks.cells[0].m_btn);
  await play(150);
  tap(ui.m_tasks.cells[0].m_btn);
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQSeasonBattlePassView.uiName);
  expect(ui.m_tab_tasks.m_red.visible).toBe(false);
  // The 80 is the sum for all due tasks; together with the dark dot it shows that the first tap
  // left none behind.
  expect(data().bp.exp).toBe(80);
});

test.each([
  { view: "VQSeasonFundView", taken: () => data().fund.paidArr },
  { view: "VQSeasonLoginDayView", taken: () => data().logindayArr },
  { view: "VQSeasonGiftView", taken: () => data().giftDic[1].arr },
])("one tap takes all that waits in $view, and tells it in one list", async ({ view, taken }) => {
  const { player, server } = await startOnMainScreen({ serverDay: 3 });
  // The purchases are settled first, since the paid side of the fund and the packs stay closed
  // without them.
  for (const id of [4902, 4903]) settleOrder(server, openOrder(player, id), 3000);
  // Login days and the clock are advanced separately: the fund and the days' gifts go by days on
  // which the player came, the packs by days since the purchase.
  count(player, ServerCounter.LoginDays, 6);
  await moveClock(server, 5 * DAY);
  await play(600);
  // The purchases may have opened the reward window; it must be gone, or the wait below could find
  // that one instead of the claim's.
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  JumpView.openNamed(view);
  const { ui } = await until(() => FGUIManager.ins.getPanel<FUIBase>(view));
  await play(900);
  // Finds the second visible red dot and taps what it sits on, so the claim starts from something
  // other than the first due entry and still has to take everything.
  tap(findNodes(({ name, isShowing }) => name === "red" && isShowing, ui)[1].parent!);
  await until(() => taken().length > 3);
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(900);
  // A second window after closing the first would mean that the rewards were told in pieces.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)).toBeUndefined();
  expectSameStock(player);
});

test("levels of the pass are bought and claimed on the tracks that one has", async () => {
  const stock = { GOLD: 1000, [SEASON_DEED]: 1 };
  const { player, server } = await startOnMainScreen({ serverDay: 3, stock });
  JumpView.jump(4901);
  const { ui } = await opened(UINameConst.VQSeasonBattlePassView);
  await play(600);
  // The next great reward is kept in sight; beyond the last one there is none.
  expect([ui.m_c2.selectedIndex, ui.m_pinned.m_level.title]).toEqual([0, "5级"]);
  ui.m_list.scrollPane.scrollBottom();
  await play(600);
  expect(ui.m_c2.selectedIndex).toBe(1);
  ui.m_list.scrollPane.scrollTop();
  await play(600);
  tap(ui.m_btn_level);
  const popup = await opened(UINameConst.VQSeasonBattlePassLevelPurchaseView);
  await play(600);
  ItemUseMgr.ins.use(SEASON_DEED, 1); // as a task's answer that comes late
  await until(() => data().bp.lv === 1);
  await play();
  // The deed raised the pass to level 1 while the popup was open, so of 30 levels only 29 are left
  // to buy.
  expect(popup.ui.m_slider.max).toBe(29);
  // Two lines of rewards leave the buttons under the finger.
  const { m_btn_more, m_btn_less, m_list } = popup.ui;
  const places = new Set<number>();
  // Six taps up and five down leave the choice one above its start of 1, which makes two levels.
  // The button's height on the screen is noted after each tap, and a single value means that it
  // never moved.
  for (const button of [...Array(6).fill(m_btn_more), ...Array(5).fill(m_btn_less)]) {
    tap(button);
    await play(100);
    places.add(m_btn_more.localToGlobal(0, 0).y);
  }
  expect([places.size, m_list.numItems]).toEqual([1, 2]);
  await play(400);
  tap(popup.ui.m_btn_buy);
  // Level 1 and the two bought ones make 3, and the gold falls from 1000 to 900.
  await until(() => data().bp.lv === 3);
  expect(DC.getItemCostNum("GOLD")).toBe(900);
  await play(600);
  tap(ui.m_list.cells[0].m_free.cells[0]);
  await until(() => data().bp.rnLv === 3);
  // Without the paid track a claim moves only the free one.
  expect(data().bp.raLv).toBe(0);

  settleOrder(server, openOrder(player, 4901), 3000);
  await until(() => data().bp.pay === 1);
  // After the purchase the paid track catches up with level 3, though the free one was already
  // there.
  expect((await ask(eCmdType.season_bpExpGet)).value2).toEqual([1, 3, 3]);
  // The paid track can be bought only once in a season.
  expect(() => openOrder(player, 4901)).toThrow();
  expectSameStock(player);
});

test("of deeds used all at once, those that the pass has no more room for are kept", async () => {
  const stock = { GOLD: 5000, [SEASON_DEED]: 5 };
  const { player } = await startOnMainScreen({ serverDay: 3, stock });
  await ask(eCmdType.season_bpExpUpdate, [2, 28]);
  ItemUseMgr.ins.use(SEASON_DEED, 5);
  await until(() => data().bp.lv === 30);
  // From level 28 only two deeds fit before the pass is full at 30, so three of the five remain.
  expect(DC.getItemCostNum(SEASON_DEED)).toBe(3);
  expectSameStock(player);
});

test("a full pass calls for no more tasks", async () => {
  const { player } = await startOnMainScreen({ serverDay: 3, stock: { GOLD: 5000 } });
  count(player, ServerCounter.Bounties, 8);
  const callsAfter = async (levels: number) => {
    await ask(eCmdType.season_bpExpUpdate, [2, levels]);
    // Claims the level rewards, so that only the tasks can still light the dot.
    await ask(eCmdType.season_bpExpGet);
    await play(1000);
    return VQReddotManager.ins.getReddotCount(VQReddotConst.seasonPass) > 0;
  };
  // At level 29 the finished task still calls. One more level fills the pass, and the same task
  // falls silent.
  expect([await callsAfter(29), await callsAfter(1)]).toEqual([true, false]);
  expect(data().bp.lv).toBe(30);
});

test("the skill book calls while its next page can be paid for", async () => {
  const { player } = await startOnMainScreen({ serverDay: 3, stock: { 243: 23 } });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.seasonBook) > 0;
  expect(calls()).toBe(false);
  // The stock goes from 23 to 24, which is just enough for the first page. Only the stock changes
  // here, so the dot must react to that event as well.
  player.send(grant(player, [[243, 1]]));
  await until(calls);
  await ask(eCmdType.season_vqj, [1]);
  // Turning the page spends the items, and the dot has to go out again.
  await until(() => !calls());
});

test("the packs' sale takes their screen along; who comes later still finds the free one", async () => {
  const { server } = await startOnMainScreen({ serverDay: 14 });
  const dot = () => VQReddotManager.ins.getReddotCount(VQReddotConst.seasonGift);
  const said = notices();
  const { VQSeasonGiftView } = UINameConst;
  JumpView.openNamed("VQSeasonGiftView");
  await opened(VQSeasonGiftView);
  // Moves past the end of the sale while the screen is open; it has to close itself and say why.
  await moveClock(server, DAY);
  await until(() => said.includes("商品已下架"));
  await until(() => !FGUIManager.ins.getActivePanel(VQSeasonGiftView.uiName));
  // What still calls is the free gift, which does not depend on the sale.
  expect(dot()).toBe(1);
  JumpView.openNamed("VQSeasonGiftView");
  await opened(VQSeasonGiftView);
  await play(2000);
  tapText("见面礼");
  await until(() => dot() === 0);
});

test("on its last day nothing is sold, and its end sends what was left by mail", async () => {
  const { player, server } = await startOnMainScreen({ serverDay: 41, stock: { GOLD: 1000 } });
  // Day 41 still allows buying levels, so the refusal on the next day comes from the season's end
  // and not from the request.
  expect((await ask(eCmdType.season_bpExpUpdate, [2, 1])).refusal).toBe(0);
  JumpView.openNamed("VQSeasonBattlePassView");
  const { ui } = await opened(UINameConst.VQSeasonBattlePassView);
  await play(900);
  tapText("30元解锁");
  const offer = await opened(UINameConst.VQSeasonBattlePassPurchaseView);
  // The season turns to its last day while the purchase popup is open. The popup must go, and the
  // buttons behind it turn grey without the screen being opened anew.
  await moveClock(server, DAY);
  await until(() => offer.destroyed && ui.m_btn_buy.grayed && ui.m_btn_level.grayed);
  await play(600);
  expect((await ask(eCmdType.season_bpExpUpdate, [2, 1])).refusal).toBe("赛季已结束");
  expect(() => openOrder(player, 4901)).toThrow();
  const said = notices();
  const page = FGUIManager.ins.topPageName;
  for (const words of ["30元解锁", "买等级", "任务", "前往"]) {
    tapText(words);
    await play(900);
  }
  // Four taps give only three notices, because the one on the task tab merely switches the page.
  // None of them may lead to another screen.
  expect([FGUIManager.ins.topPageName, said]).toEqual([page, Array(3).fill("赛季已结束")]);
  expect(ui.m_tasks.cellAt(0)?.m_btn.grayed).toBe(true);
  const mails: number[] = [];
  const send = player.send.bind(player);
  // Notes the mails on their way out and still passes every record on, so the client is served as
  // usual.
  player.send = (record) => {
    if (record instanceof OneMailBase) mails.push(record.mailCfgId);
    return send(record);
  };
  tapText("等级");
  // The list is left at its end, so that the check below can tell whether the new season brought
  // it back to the top.
  ui.m_list.scrollPane.scrollBottom();
  await moveClock(server, DAY);
  await until(() => data().bp.exp === 0);
  await play(300);
  expect(ui.m_list.scrollPane.posY).toBe(0);
  expect(mails).toContain(4900);
});

test("who stays away has no points in the next season, and finds the days' gifts in his mails", async () => {
  const { player, server, network } = await startOnMainScreen({ serverDay: 41 });
  count(player, ServerCounter.Explorations, 2000);
  count(player, ServerCounter.LoginDays, 2);
  await ask(eCmdType.getRank, [eRankType.season]);
  const points = () => rankedScore(player, eRankType.season);
  expect(points()).toBeGreaterThan(0);
  // The network is down before the connection is cut, so the client cannot come straight back.
  network.isUp = false;
  network.cut();
  await play(100);
  // Day 41 becomes day 43, the first of the second season, so the player misses the whole last
  // day.
  server.moveClock(2 * DAY);
  expect(points()).toBe(0);
  const [[gift]] = loginDaysOf(1)[2].reward;
  network.isUp = true;
  await until(() => player.connection);
  // Read before the mails are delivered, as only the difference shows that the gift came with
  // them.
  const held = stockOf(player.data, gift);
  deliverMails(player, GOALS_MAIL);
  expect(stockOf(player.data, gift)).toBeGreaterThan(held);
});

test("a season that begins in mid-week counts none of the week's deeds before it", async () => {
  const { player, server } = await startOnMainScreen({ serverDay: 42 });
  const posters = async () => {
    count(player, ServerCounter.Bounties, 8);
    await ask(eCmdType.getRank, [eRankType.season]);
    return data().bp.tDic[ServerCounter.Bounties]?.[1]?.exp ?? 0;
  };
  // Day 42 is the last of the first season, on which deeds no longer count for the pass.
  expect(await posters()).toBe(0);
  await moveClock(server, DAY);
  expect(data().bp.tDic[ServerCounter.Bounties]).toBeUndefined();
  // Exactly 8 and not 16: the bounties of the day before belong to the same week but must not be
  // carried over.
  expect(await posters()).toBe(8);
});

test.each([
  { day: 1, id: 1, state: SeasonState.Running },
  { day: 41, id: 1, state: SeasonState.Running },
  { day: 42, id: 1, state: SeasonState.Ended },
  { day: 43, id: 2, state: SeasonState.Running },
  { day: 211, id: 1, state: SeasonState.Running }, // after the fifth the first again
])("day $day belongs to season $id", async ({ day, id, state }) => {
  const season = seasonAt(1_700_000_000, 1_700_000_000 + (day - 1) * DAY, 0);
  expect([season?.row.id, season?.state]).toEqual([id, state]);
});

test.each([
  { from: 1, seasons: [1, 2, 3, 4, 5, 6, 6] },
  { from: 170, seasons: [1, 2] },
  { from: 205, seasons: [1, 1, 2] },
])("who begins on day $from has the goals of growth of $seasons", ({ from, seasons }) => {
  const openedAt = 1_700_000_000;
  const createtime = openedAt + (from - 1) * DAY;
  const goals = seasons.map((_, later) => {
    const season = seasonAt(openedAt, createtime + later * 42 * DAY, 0)!;
    // The first row of the first branch is enough, because the rules are looked up for one season
    // at a time.
    const [[row]] = scoreRulesOf(season, ScoreKind.Progression, { createtime }).values();
    return row.season;
  });
  expect(goals).toEqual(seasons);
});

test.each([
  { seconds: 86_400, text: "1天0小时0分后结束" },
  { seconds: 86_399, text: "23小时59分59秒后结束" },
  { seconds: 61, text: "00小时01分01秒后结束" },
])("$seconds s of the packs' offer", ({ seconds, text }) => {
  expect(giftTimeText(seconds)).toBe(text);
});

test.each([
  { score: 59, rewardId: 0, state: TrialState.NoReceive },
  { score: 60, rewardId: 0, state: TrialState.CanReceive },
  { score: 60, rewardId: 3, state: TrialState.HasReceived },
])("a step at $score points after reward $rewardId", ({ score, rewardId, state }) => {
  expect(trialStepState({ score, rewardId }, { ID: 2, score: 60 })).toBe(state);
});

test("the shelf's points are those of its best day, however it stands now", async () => {
  const { player } = await startOnMainScreen({ serverDay: 3 });
  const { presetArr, curPresetId } = player.data.collectionUserData;
  const shelf = presetArr.find(({ presetId }) => presetId === curPresetId)!;
  const points = async (pieces: typeof shelf.presetArr) => {
    shelf.presetArr = pieces;
    await ask(eCmdType.getRank, [eRankType.season]);
    return pointsOfKind(data().scoreDic[1], ScoreKind.Collection);
  };
  // A copy, so that the full set of pieces stays at hand while the shelf's own list is swapped.
  const all = [...shelf.presetArr];
  const best = await points(all);
  expect(best).toBeGreaterThan(0);
  // The calls run one after another: a single piece, an empty shelf, then the full one. None may
  // lower the points, and putting everything back may not add to them.
  expect([await points(all.slice(0, 1)), await points([]), await points(all)]).toEqual([
    best,
    best,
    best,
  ]);
});

test("medals, scores, the book, the packs and the days' gifts pay once each", async () => {
  const stock = { 243: 30 };
  const { player, server } = await startOnMainScreen({ serverDay: 3, stock });
  count(player, ServerCounter.BossesBeaten, 30);
  count(player, ServerCounter.Explorations, 3000);
  for (const id of [4902, 4903]) settleOrder(server, openOrder(player, id), 3000);
  await ask(eCmdType.getRank, [eRankType.season]);
  const claims: [eCmdType & keyof Commands, number[]][] = [
    [eCmdType.season_medal, [2, 3]],
    [eCmdType.season_score, [2, 1, 0]],
    [eCmdType.season_score, [3, 2, 0]],
    [eCmdType.season_gift, [1]],
    [eCmdType.season_loginDay, [1]],
    [eCmdType.season_vqj, [1]],
  ];
  for (const [command, value] of claims) {
    expect([command, (await ask(command, value)).refusal]).toEqual([command, 0]);
    // The same request again must be refused. The command stands in the pair only so that a
    // failure tells which claim it was.
    expect([command, (await ask(command, value)).refusal]).not.toEqual([command, 0]);
  }
  expect(data()).toMatchObject({ vqjLv: 1, logindayArr: [1], giftDic: { 1: { arr: [1] } } });
  expect(data().medal.dataDic[1].getArr).toEqual([ServerCounter.BossesBeaten]);
  // Client and server must hold the same items after the refused repeats as well.
  expectSameStock(player);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSeasonScoreOverviewView);
  await until(() => textsOnScreen().some((text) => /^第\d+名$/.test(text)));
});
