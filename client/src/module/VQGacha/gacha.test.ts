/*
 * Plays the draw screens against a test server, from the tap to the stock that is left: the vault
 * for treasures, the pet pool's page and the reward view. `atVault` starts the client with a given
 * stock and jumps to the vault, and the expected amounts follow from that stock. Waits go by what
 * has appeared on the screen or by a stretch of played time, since an answer and its lights take a
 * while. The last test calls the manager directly, without a screen.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { PopupType } from "../../../message/enums";
import { LotteryMsg, OneLottery } from "../../../message/game/TreasureHuntMsg";
import { sampleRewards } from "../../debug/samples";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGachaGeneralTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { GachaMgr } from "./GachaMgr";
import { DrawKind, DrawPool, landReached } from "./rules";

const [TREASURES, LOT] = [1331, 202];
const FIRST_OF_A_LAND = 44;
const LAST_CHAPTER = 59;
const MONTH_CARD = 3512;
const LIGHTS_MS = 3500;
const { VQGachaAntiqueView, VQGachaRewardView, VQGachaView, VQMonthCardView } = UINameConst;

/**
 * Looked up anew on each call, so `until(results)` can wait for the view, and a closed one is not
 * found again.
 */
const results = () => FGUIManager.ins.getActivePanel(VQGachaRewardView.uiName);

async function atVault(stock: Record<string, number>, chapter?: number) {
  const running = await startOnMainScreen({ stock, chapter });
  JumpView.jump(TREASURES);
  const view = await opened(VQGachaAntiqueView);
  return { ...running, view };
}

test("the vault opens with the tab of the player's land in view", async () => {
  const { view } = await atVault({}, FIRST_OF_A_LAND);
  const { m_tab_lands: tabs } = view.ui;
  // In view means that both edges of the tab lie between `posX` and `posX` plus the width of the
  // list.
  const { x, width } = tabs.getChildAt(view._selectedIndex);
  const { posX } = tabs.scrollPane;
  expect([x >= posX, x + width <= posX + tabs.width]).toEqual([true, true]);
});

test("lots for treasures: paid, played, shown, and drawn again from the result", async () => {
  const { view, player } = await atVault({ [LOT]: 11 }, FIRST_OF_A_LAND);
  tapText("抽5次");
  tapText("抽5次"); // before the answer
  await until(() => !view._canClick);
  view.onDrawCardClick(2); // a second tap in the light does nothing
  // A popup asked for in the middle of the lights must not come between the draw and its result.
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, sampleRewards(1)]);
  await play(LIGHTS_MS);
  const shown = await until(results);
  expect(PopupCtrl.ins.isShowing).toBe(false); // the draw is seen to its end
  // One draw of 5 is paid from the 11 lots, which leaves 6: neither the doubled tap nor the call
  // in the light has cost anything.
  expect([view._canClick, view._tmpGacha, DC.getItemCostNum(LOT)]).toEqual([true, undefined, 6]);
  expect(shown.ui.m_list_reward.numItems).toBe(5);

  tapText("再抽1次");
  await until(() => view._tmpGacha);
  // Left in the light, the same reward is shown at once.
  view.onClosePanel();
  await until(results);
  // The single draw takes one more lot, 6 - 1 = 5, and the player's record now counts 5 + 1 = 6
  // draws.
  expect(DC.getItemCostNum(LOT)).toBe(5);
  expect(player.data.lotteryData.getOne(3)?.[0].allCount).toBe(6);
});

test("while auto exploration runs, the vault stands lit again as soon as a result has covered it", async () => {
  const { view } = await atVault({ [LOT]: 1 });
  // Only the getter is replaced, so auto exploration counts as running without being started.
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  tapText("抽1次");
  await until(results);
  // Checked on both sides of the wait: the deck is still hidden when the result opens, and back
  // shortly after.
  expect(view.ui.m_deck.visible).toBe(false);
  await play(400);
  expect(view.ui.m_deck.visible).toBe(true);
});

test("a land that is still far keeps the old choice; gold is asked about until it is muted", async () => {
  const { view } = await atVault({ [LOT]: 0, GOLD: 1000 });
  const heardNotices = notices();
  const reached = landReached(DC.selfVo);
  const land = view._selectedIndex;
  // Tabs count from 0 and lands from 1, so the index `reached` is the first land beyond the
  // furthest one.
  view.onClickTab(reached);
  view.onClickTab(99);
  expect([view._selectedIndex, heardNotices.length, heardNotices[1]]).toEqual([
    land,
    2,
    "敬请期待",
  ]);
  // Auto exploration comes there below the open window, and brings something.
  DC.selfVo.vq_exploreChapterData.maxBossId = LAST_CHAPTER * 1000;
  E.ins.event(EventName.STOCK_CHANGED);
  await play();
  view.onClickTab(reached);
  expect(view._selectedIndex).toBe(reached);
  view.onClickTab(0);
  expect(view._curLandId).toBe(1);

  tapText("抽1次");
  await until("是否使用玉币抽奖?");
  await tapThrough("今日不再提示", "确定");
  await until(() => view._tmpGacha);
  await play(LIGHTS_MS);
  // The question was muted above, so this draw has to go through without one.
  await tapThrough("再抽1次");
  await until(() => view._tmpGacha);
  // Two single draws at 80 each leave 1000 - 160 = 840.
  expect(DC.getItemCostNum("GOLD")).toBe(1000 - 2 * 80);
  view._isActive = true;
  view._v = 85;
  // Five draws at 80 make 400, and with `_v` at 85 that comes to 340.
  expect(view.getCost(1)).toEqual(["GOLD", 340]);
});

test("whoever has a month card pays less for treasures, and for a single one no part of a ticket", async () => {
  const { player, server, view } = await atVault({ [LOT]: 5 });
  // The purchase is settled on the server; the waits that follow show that the lower price reaches
  // the open screen.
  settleOrder(server, openOrder(player, MONTH_CARD), 3000);
  await until("抽5次 8折");
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await until("抽5次 8折");
  await play(400);
  tap(view.ui.m_btn_skip);
  tapText("抽5次 8折");
  await until(results);
  // At 80 percent the 5 draws cost 4 lots, so 1 of the 5 is left.
  expect([DC.getItemCostNum(LOT), results()!.ui.m_btn_one.title]).toEqual([1, "再抽1次"]);
  // Where nothing is played, the next tap of an impatient thumb meets what has come.
  tap(results()!.ui.m_btn_one);
  await play(50);
  // A tap this soon after the view has opened neither spends the last lot nor closes the view.
  expect([DC.getItemCostNum(LOT), results()?.destroyed]).toEqual([1, false]);
  const shown = results()!;
  await tapThrough("再抽1次");
  await until(() => shown.ui.m_list_reward.numItems === 1);
  // In the place of the last prizes: the vault does not flash between them.
  expect([DC.getItemCostNum(LOT), results()]).toEqual([0, shown]);
});

test("the pet pool's page presents results of any pool, and shows claims as plain gains", async () => {
  const { server, player, view } = await atVault({ 201: 10, 301: 20 });
  const calls = () => view.ui.m_btn_pet.m_red.visible;
  expect(calls()).toBe(true);
  await tapThrough("月卡");
  (await opened(VQMonthCardView)).close();
  await play(600);
  await tapThrough("招灵");
  await opened(VQGachaView);
  await until("抽10次");
  // The day's free draw comes before the tickets.
  expect(textsOnScreen()).toContain("免费");
  tapText("抽1次");
  await play(LIGHTS_MS);
  const first = await until(results);
  // All 10 tickets are still there, because the free draw has paid for this one.
  expect(DC.getItemCostNum(201)).toBe(10);
  tap(first.ui.m_mask);
  await until(() => first.destroyed);
  expect([textsOnScreen().includes("免费"), calls()]).toEqual([false, false]);
  // Sent through the manager, past any button: the pet page is open and has to present the 20
  // boxes, which use up the whole stock of 301.
  GachaMgr.drawCard(DrawKind.Boxes, 9, 2, 1, 1, 20);
  await play(LIGHTS_MS);
  const shown = await until(results);
  expect([DC.getItemCostNum(301), GachaMgr.getOneCanGet(9)]).toEqual([0, 11]);
  expect(shown.ui.m_btn_one.visible).toBe(false); // it was the last one
  tap(shown.ui.m_mask);
  await until(() => shown.destroyed);
  GachaMgr.drawCard(DrawKind.ExtraReward, 9, -1);
  await until("恭喜获得");
  // The claim appears as a plain gain, so no reward view may be open.
  expect(results()).toBeUndefined();

  // These go straight to the server, past the checks of the screens: a kind that does not fit the
  // pool, a count of 3, a land of 13, and a `val1` of 0. A truthy return from `act` counts as a
  // refusal.
  const refused = [
    { type: DrawKind.Boxes, cfgId: DrawPool.Pet, val1: 2, count: 3 },
    { type: DrawKind.Pool, cfgId: DrawPool.Pet, val1: 2, count: 3 },
    { type: DrawKind.Pool, cfgId: DrawPool.Treasure, val1: 1, count: 1, val3: 13 },
    { type: DrawKind.Pool, cfgId: DrawPool.Treasure, val1: 0, count: 1 },
  ].map((request) => server.act(player, LotteryMsg.with(request)));
  expect(refused.every(Boolean)).toBe(true);
});

test("a record of a draw is added once, and then updates every entry of its type", () => {
  const { arr } = DC.selfVo.lotteryData;
  // Emptied in place, because the manager works on this same array.
  arr.length = 0;
  GachaMgr.inst.onOneLottery(OneLottery.with({ type: 7, erCount: 1 }));
  // The second entry of the type is pushed by hand, since `onOneLottery` would only update the one
  // already held.
  arr.push(OneLottery.with({ type: 7 }));
  GachaMgr.inst.onOneLottery(OneLottery.with({ type: 7, erCount: 5 }));
  expect(arr.map(({ erCount }) => erCount)).toEqual([5, 5]);
  expect(VQGachaGeneralTbl.getCfgByType(7)).toBeUndefined();
});
