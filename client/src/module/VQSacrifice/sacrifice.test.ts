/*
 * Plays the sacrifice through the real screens against a test server: drawing, buying, claiming,
 * exchanging, leaving early and looking at levels. Most tests start at the altar with a given
 * stock, tap buttons by their text and move the game's clock on with play. They compare what the
 * screen shows with the stock and the counters behind it. Two tests open no screen: one compares
 * the drop weights with the odds shown, the other draws on the server directly.
 */
import { expect, test, vi } from "vitest";
import { clock, sound, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType, toJson } from "../../../message/commands";
import { SacrificeAction, ServerCounter } from "../../../message/enums";
import type { UI_VQSacrificeExchangeView } from "../../../res/ui/VQSacrifice";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAntiqueSacrificeExpTbl, VQAntiqueSacrificeRateshowTbl, VQLingBaoTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { drawsTowards, sacrificeOf } from "./rules";
import { VQSacrificeHelper } from "./VQSacrificeHelper";

/**
 * Item ids for the stock, except ALTAR, which is the target given to JumpView.
 */
const [ALTAR, CANDLE, FRAGMENT, PIECE] = [1320, 204, 620, 5501];
const { VQSacrificeMainView, VQSacrificeLotteryView, VQSacrificeInfoView } = UINameConst;
const SPRING = 635;
const WHOLE_REVEAL_MS = 3500;

/**
 * These are functions because panel, counter and stock change during a test and have to be read
 * afresh each time.
 */
const result = () => FGUIManager.ins.getActivePanel(VQSacrificeLotteryView.uiName);
const draws = () => VQSacrificeHelper.data.oneDic[1]?.allCount ?? 0;
const candles = () => DC.getItemCostNum(CANDLE);

async function atAltar(stock: Record<string, number>) {
  const running = await startOnMainScreen({ stock });
  JumpView.jump(ALTAR);
  const view = await opened(VQSacrificeMainView);
  // The altar counts as ready once its draw button carries its text.
  await until("祭祀1次");
  return { ...running, view };
}

test("from the lingbao's tree: ten candles, the next ten from the result, points, and all is there after a restart", async () => {
  const running = await startOnMainScreen({
    stock: { [CANDLE]: 25 },
    // With no lingbao owned, the first one drawn is sure to be new, and the 灵宝心得 text awaited
    // below depends on that.
    prepare: ({ data }) => void (data.bagData.lingbaoArr = []),
  });
  JumpView.openNamed("VQLingBaoMainView");
  const { view: fetch } = VQSacrificeLotteryView;
  let arrive = () => {};
  // The result screen's loading is held up until arrive is called, which makes the time between
  // payment and result long enough to look at.
  vi.spyOn(
    VQSacrificeLotteryView as Required<typeof VQSacrificeLotteryView>,
    "view",
  ).mockReturnValue(new Promise((resolve) => (arrive = () => resolve(fetch!()))));
  await tapThrough("祭祀", "祭祀10次");
  await until("加载中……"); // he has paid, and would pay again
  expect(textsOnScreen().join()).not.toContain("灵宝心得"); // it comes with a new one, and would tell of it
  arrive();
  const shown = await until(result);
  await until(() => textsOnScreen().some((text) => text.startsWith("另得灵宝心得")));
  await play(WHOLE_REVEAL_MS);
  expect([shown._dataArr.length, shown._maxQuality >= 4]).toEqual([10, true]);
  expect(sound.history.at(-1)).toMatch(/gain_(new|great)/);
  expect([draws(), candles()]).toEqual([10, 15]);
  // From the result screen, by its own buttons; then it can pay for five.
  await tapThrough("祭祀10次");
  await play(WHOLE_REVEAL_MS);
  // The second ten leave 5 of the 25 candles, and so the button now offers five draws.
  expect([draws(), candles()]).toEqual([20, 5]);
  tapText("祭祀5次");
  // This tap comes while the last draw is still under way, so it must not close the screen; the
  // same tap below, after the reveal, does.
  tap(shown.ui.m_btn_back); // too late: what has been asked for is shown first
  await play(WHOLE_REVEAL_MS);
  expect([draws(), candles()]).toEqual([25, 0]);
  tap(shown.ui.m_btn_back);
  await play(1200);

  const { ui } = FGUIManager.ins.getActivePanel(VQSacrificeMainView.uiName)!;
  // Both were blocked during the draw. They come back at the end of the background's zoom, which
  // the 1200 ms leave room for.
  expect([ui.m_top.touchable, ui.m_deck.touchable]).toEqual([true, true]);
  const [first] = VQAntiqueSacrificeExpTbl.getAllCfg();
  const spring = DC.getItemCostNum(first.reward[0][0]);
  // The label sets the 25 points of 25 draws against the first reward's 10.
  await tapThrough("25/10");
  await until(() => VQSacrificeHelper.data.scoreTaken === 1);
  expect(DC.getItemCostNum(first.reward[0][0]) - spring).toBe(first.reward[0][1]);

  // After this the values come from what the server has saved, not from the client's memory.
  await restartServer(running);
  const { oneDic, scoreTaken } = VQSacrificeHelper.data;
  expect([oneDic[1].allCount, scoreTaken]).toEqual([25, 1]);
  expect(DC.selfVo.achieveData.getType1One(ServerCounter.Sacrifices, 0)?.[0].val).toBe(25);
});

test("who lacks candles is offered them, and the page takes taps again", async () => {
  await atAltar({ GOLD: 1000, [CANDLE]: 4 });
  tapText("祭祀4次");
  await until(result);
  await play(WHOLE_REVEAL_MS);
  // The four candles are used up by now, so one draw lacks one candle and the shop opens instead
  // of a request.
  tapText("祭祀1次");
  const shop = await opened(UINameConst.VQGoldExchangeView);
  expect(shop.ui.m_left.text).toBe("一次最多换100份"); // as often as he likes
  tap(shop.ui.m_btn_ok);
  await play(600);
  // One portion costs 60 gold here. The candle is still there, because buying doesn't draw by
  // itself.
  expect([candles(), DC.getItemCostNum("GOLD")]).toEqual([1, 940]);
  await until("祭祀1次");
});

test.each([
  { left: "before the answer", afterMs: 0 },
  { left: "as the candle flares up", afterMs: 200 },
])("an altar left $left shows at once what the draw has brought", async ({ afterMs }) => {
  const { view } = await atAltar({ [CANDLE]: 1 });
  tapText("祭祀1次");
  await play(afterMs);
  view.close(); // as another mode does
  const reward = await opened(UINameConst.VQGetRewardView);
  // The result screen never opened, the candle is paid, and the popup lists the one prize.
  expect([result(), candles(), reward.ui.m_list_reward.numItems]).toEqual([undefined, 0, 1]);
});

test("a fragment of the rarest lingbao shines no brighter than the odds show fragments", async () => {
  await atAltar({});
  const results = toJson([{ id: VQLingBaoTbl.getCfg(5005)!.fragId, num: 1 }]);
  // A made-up reply opens the result screen directly, with the drawn items in the fourth place of
  // value1; nothing is drawn for it.
  FGUIManager.ins.createOrOpenPanel2(VQSacrificeLotteryView, {
    args: { value2: [1, SacrificeAction.Draw], value1: ["", "", "", results] } as never,
  });
  const { ui } = await until(result);
  expect(ui.m_light.quality).toBe(VQAntiqueSacrificeRateshowTbl.dataByType[1]![0].qua);
});

test("a hundred come in a list, one after the other; a guarantee is never later than it says", async () => {
  const altar = await atAltar({ [CANDLE]: 100, [SPRING]: 7 });
  const purse = () => altar.view.ui.m_top.cells.map(({ m_count }) => m_count.text);
  tapText("祭祀100次");
  // A rise in the stock means that the grant has been booked. The purse must still show the old 7,
  // as the prizes are held back until the result screen has shown them.
  await until(() => DC.getItemCostNum(SPRING) > 7);
  expect(purse()).toContain("7"); // the candle still flares up
  const view = await until(result);
  const cell = (row: number) => view.ui.m_list.cellAt(row)!;
  await play(400);
  // After 400 ms the reveal has begun in the first row but has not come to the end of the third.
  expect([cell(0).m_item0.visible, cell(2).m_item2.visible]).toEqual([true, false]);
  const begin = clock.now;
  await until(() => view.ui.m_btn_back.visible);
  expect(clock.now - begin).toBeGreaterThan(8000);
  // Scrolling back must not hide again what has already been revealed.
  view.ui.m_list.scrollPane.scrollTop();
  await play(50);
  expect(cell(0).m_item0.visible).toBe(true);

  const row = VQSacrificeHelper.getCfg(1)!;
  row.count.forEach((most, tier) => {
    // The counter has to stay below the guarantee, because a prize of that tier sets it back.
    expect(drawsTowards(VQSacrificeHelper.data.oneDic[1], tier)).toBeLessThan(most);
    const star = [4, 5][tier];
    // Measures the runs of draws without such a prize: false, false, true, false joins to one
    // string, splits at "true" into "falsefalse" and "false", and gives gaps of 2 and 1. The
    // longest must be shorter than the guarantee.
    const gaps = view._dataArr
      .map(({ isLingBao, quality }) => isLingBao && quality >= star)
      .join("")
      .split("true")
      .map((gap) => gap.length / "false".length);
    expect(Math.max(...gaps)).toBeLessThan(most);
  });
});

test.each([1, 2])("the chances of kind %i are those that the screen shows", (kind) => {
  const { drop } = sacrificeOf(kind)!;
  const sum = drop.reduce((all, weight) => all + weight, 0);
  // The drop weights begin with the rarest and the table of odds ends with it, so one is reversed.
  // A weight of 5 in a sum of 200 must be shown as 2.5.
  const shown = VQAntiqueSacrificeRateshowTbl.dataByType[kind]!.toReversed();
  expect(drop.map((weight) => (100 * weight) / sum)).toEqual(shown.map((row) => row.rate_show));
});

test.each([1, 2])("the first candle of kind %i is never lit in vain", async (kind) => {
  const { player, server } = await startGame({ stock: { [CANDLE]: 2 } });
  player.data.bagData.lingbaoArr = [];
  // Chance is fixed near its upper end, so luck brings no lingbao in either draw. The one that is
  // found at the end comes from the guarantee of the first candle.
  vi.spyOn(player.chance, "random").mockReturnValue(0.9999);
  const light = () =>
    server.act(player, eCmdType.antiqueSacrifice, [kind, 1, SacrificeAction.Draw]);
  expect([light(), light()]).toEqual([undefined, undefined]);
  expect(player.data.bagData.lingbaoArr).toHaveLength(1);
});

test("levels can be looked at one ahead; what they bring is marked until it has been seen", async () => {
  const { player } = await atAltar({ [CANDLE]: 1, [FRAGMENT]: 3 });
  await until("良品灵宝"); // the guarantee goes by the names of the odds
  expect(VQSacrificeHelper.newLingBao).toBe(true);
  const told = notices();
  await tapThrough("等级与概率");
  const info = await until(() => FGUIManager.ins.getActivePanel(VQSacrificeInfoView.uiName));
  const lv = VQSacrificeHelper.getCurrentLevel();
  expect(info._selectedIndex).toBe(lv - 1);
  // Items are counted from 0, so index lv + 1 is level lv + 2. At level 3 that is level 5, two
  // ahead: the choice stays, and the notice asks for level 4.
  info._onClickItem(lv + 1);
  expect([info._selectedIndex, told.at(-1)]).toEqual([lv - 1, `祭祀等级提升至${lv + 1}级后可查看`]);
  info._onClickItem(lv);
  expect(info._selectedIndex).toBe(lv);
  // Goes back to the first level, so that the move to the new level below can be noticed.
  info._onClickItem(0);
  const risen = player.data.vq_antique.sacrifice;
  risen.lv++; // in mid-reading
  player.send(risen.copyOne());
  await play();
  // The level has risen by one, so its index is now the old lv, and the open screen has moved
  // there by itself.
  expect(info._selectedIndex).toBe(lv);
  info.onClosePanel();
  await play(600);
  // Closing the screen clears the mark and remembers the new level as seen.
  expect([VQSacrificeHelper.newLingBao, VQSacrificeHelper.seenLevels]).toEqual([false, [lv + 1]]);

  await tapThrough("兑换");
  const held = DC.getItemCostNum(PIECE);
  const main = FGUIManager.ins.getActivePanel(VQSacrificeMainView.uiName)!;
  // This is SacrificeGround.Exchange, not the page number, which is 1.
  expect(main.ui.m_c1.selectedIndex).toBe(2);
  const page = main.ui.m_loadPos.getChildAt(0) as UI_VQSacrificeExchangeView;
  tap(page.m_list.cellAt(0)!.m_btn_buy);
  await tapThrough("购买");
  await until(() => DC.getItemCostNum(PIECE) > held);
  expect(DC.getItemCostNum(FRAGMENT)).toBe(2);
});

test("what is still closed says so, and leaves kind and tab as they were", async () => {
  await startOnMainScreen({ cLv: 5, shipGrade: 15, stock: { [CANDLE]: 0 } });
  FGUIManager.ins.createOrOpenPanel2(VQSacrificeMainView, { showAni: 0 });
  const { ui } = await opened(VQSacrificeMainView);
  const told = notices();
  await tapThrough("奇迹祭祀", "兑换");
  // Each of the two closed buttons gives one notice, while kind 1 and the altar's tab stay chosen.
  expect([VQSacrificeHelper.type, ui.m_tab.selectedIndex, told.length]).toEqual([1, 0, 2]);
  await tapThrough("等级与概率");
  const info = await until(() => FGUIManager.ins.getActivePanel(VQSacrificeInfoView.uiName));
  // At level 0 even the second entry is two levels on from the current one, so it is refused until
  // level 1.
  info._onClickItem(1);
  expect([info._selectedIndex, told.at(-1)]).toEqual([0, "祭祀等级提升至1级后可查看"]);
});
