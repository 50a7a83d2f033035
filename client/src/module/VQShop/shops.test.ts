/*
 * Plays the shops through the client's windows and through direct purchases, and compares the
 * player's record with what the screen says. All tests but the one on `canBuyTimes` start a game
 * first. A purchase shows in `DC.selfVo` only after its answer, so the checks wait for it with
 * `until`. Holding the network keeps a purchase unanswered while more taps follow, and moving the
 * server's clock carries a test over a daily or weekly reset.
 */
import { expect, test, vi } from "vitest";
import { findNodes, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { Refused } from "../../../../server/refuse";
import { play, reloadPage, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn, startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eShopType, ServerCounter } from "../../../message/enums";
import type { Tab } from "../../../res/ui/VQCommon";
import { GoodsCard } from "../../../res/ui/VQShop";
import { AdvManager } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  VQArenaShopTbl,
  VQModuleTbl,
  VQRechargeTbl,
  VQShopDailyRefreshTbl,
  VQShopDailyTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { TABS } from "../VQRedeemShop/tabs";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { canBuyTimes, leftOf, lockOf, offerOf, shelfOf, SPENT } from "./rules";
import { buyOffer } from "./purchase";
import { ownBuyer } from "./ownBuyer";
import { ShopPage } from "./VQBlackMarketCtrl";
import type { VQCycleShopView } from "./VQCycleShopView";
import { VQShopItem } from "./VQShopItem";

const { VQBlackMarketView, VQRedeemShopBuyView } = UINameConst;
/**
 * Takes the first node of that name, so `btn_buy` means the button of whichever card comes first
 * in the tree.
 */
const button = (name: string) => findNodes((node) => node.name === name)[0];
const bought = () => DC.selfVo.shopData.dailyArr.filter(({ count }) => count > 0).length;
/**
 * A running total, so the tests compare it with its value before. It counts pieces and not
 * messages: a purchase of two adds two.
 */
const purchases = () =>
  DC.selfVo.achieveData.getType1One(ServerCounter.ShopPurchases, 0)?.[0].val ?? 0;

test("from the main screen: one good, all the others, new ones for a rising price, and all is there after a restart", async () => {
  const running = await startOnMainScreen({ stock: { GOLD: 9000, MONEY: 900_000 } });
  const before = purchases();
  tapText("商店");
  await opened(VQBlackMarketView);
  await until("全买了");
  running.network.isHeld = true;
  tap(button("btn_buy"));
  await play(600);
  // `spend` asks only where the price holds GOLD and the question is not muted, so it may not come
  // up.
  if (textsOnScreen().includes("确定")) tapText("确定");
  await play(400);
  await tapThrough("全买了", "确定"); // the first is on its way to him, and not among them
  running.network.isHeld = false;
  await until(() => bought() === DC.selfVo.shopData.dailyArr.length);
  // A piece paid for both alone and with the whole shelf would push this difference above the
  // shelf's length.
  expect(purchases() - before).toBe(DC.selfVo.shopData.dailyArr.length);
  // Two purchases went out, the single piece and the rest of the shelf, and each brings its own
  // reward window.
  for (let rewards = 0; rewards < 2; rewards++) {
    (await opened(UINameConst.VQGetRewardView)).close();
    await play(500);
  }

  const gold = DC.getItemCostNum("GOLD");
  // One row for each refresh that a day allows. The loop pays them all, and the tap after it is
  // one too many.
  const prices = VQShopDailyRefreshTbl.getCfgs().map(({ cost }) => cost[0][1]);
  for (let times = 1; times <= prices.length; times++) {
    tapText("换一批");
    tapText("全买了"); // what he sees is as good as gone
    // `drc` counts the day's refreshes. It must survive the restart below and fall back to 0 when
    // the day turns.
    await until(() => DC.selfVo.shopData.drc === times);
    await play(100);
    tapText("换一批"); // a double tap pays for one shelf
    await play(600);
  }
  expect([bought(), gold - DC.getItemCostNum("GOLD")]).toEqual([
    0,
    prices.reduce((sum, price) => sum + price, 0),
  ]);
  tapText("换一批");
  await until("今日刷新次数已用完");

  // The ids are kept in their order, so a shelf laid out anew by the restart would show up as a
  // difference.
  const shelf = DC.selfVo.shopData.dailyArr.map(({ cfgId }) => cfgId);
  const { server } = await restartServer(running);
  expect(DC.selfVo.shopData).toMatchObject({ drc: prices.length });
  expect(DC.selfVo.shopData.dailyArr.map(({ cfgId }) => cfgId)).toEqual(shelf);
  await moveClock(server, SECONDS_PER_DAY);
  await until(() => DC.selfVo.shopData.drc === 0);
});

test("what he buys in the black market counts as bought in the shop", async () => {
  await startOnMainScreen({ stock: { GOLD: 9000, MONEY: 900_000 } });
  const before = purchases();
  tapText("商店");
  await opened(VQBlackMarketView);
  await tapThrough("黑市");
  await play(300);
  tap(button("btn_buy"));
  await play(600);
  if (textsOnScreen().includes("确定")) tapText("确定");
  await until(() => purchases() === before + 1);
});

test("what is spent at a land's stalls opens their next level; its goods were refused before", async () => {
  await startOnMainScreen({ stock: { MONEY: 900_000 } });
  JumpView.openNamed("VQExploreSideEventShopView", 1);
  const view = await opened(UINameConst.VQExploreSideEventShopView);
  // Sent without the window, while the land's score is still below what this row's level asks for.
  // Nothing may be entered in the record.
  DC._shopBuyMsg(eShopType.sideEvent, 5);
  await play();
  expect(DC.selfVo.shopData.sideEventArr).toEqual([]);
  // Listening begins after the refused purchase, so that a notice about it cannot be mistaken for
  // one about the closed tab.
  const told = notices();
  tapText("2级");
  await play();
  expect([view.ui.m_list_tab.selectedIndex, told]).toEqual([0, []]);
  for (let id = 1; id <= 4; id++) {
    const offer = offerOf(eShopType.sideEvent, id)!;
    // Buys each of the four rows up to its limit in one message.
    DC._shopBuyMsg(eShopType.sideEvent, id, [], offer.limit!);
  }
  await play();
  const land = DC.selfVo.exploreMapUserData.exploreMapList.find((one) => one.exploreMapId === 1);
  // Each product is one row bought out: 4800 + 3600 + 3600 + 3600 = 15600. `lockOf` compares this
  // score with `openingScore` to open a level.
  expect(land?.shopBuyScore).toBe(2 * 2400 + 2 * 1800 + 2 * 1800 + 3 * 1200);
});

test("a shop for points calls until it is looked at; its dialog buys as many as the purse allows, and spending opens dearer goods", async () => {
  await startOnMainScreen({ stock: { 230: 50 } });
  // Any row that asks for earlier spending will do; its lock is read before and after the
  // purchase.
  const row = VQArenaShopTbl.getAllCfg().find(({ need_cost }) => need_cost)!;
  const needed = lockOf(eShopType.jinjichang, row.id, ownBuyer());
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playArenaCommonShop);
  await until(() => calls() === 1);
  JumpView.openNamed("VQRedeemShopView", [1, true]);
  await until("竞技场");
  await until(() => calls() === 0);
  await play(900);
  tap(button("btn_buy"));
  const dialog = await opened(VQRedeemShopBuyView);
  await play(600);
  const chosen = ["最大", "最小", "最大"].map((word) => {
    tapText(word);
    return dialog.selectNum;
  });
  // At 16 each, 50 points pay for three: 48 are spent and 2 remain, as the checks below expect.
  expect(chosen).toEqual([3, 1, 3]);
  tapText("购买");
  await until(() => DC.getItemCostNum(230) === 2);
  expect(DC.selfVo.shopData.getOne(eShopType.jinjichang, SPENT)?.[0].count).toBe(48);
  // Only a lock that names the missing points changes by spending: 再花100可买 would turn into 再花52可买.
  // `lockOf` looks at opening days and standing first, and such a reason stays the same here.
  expect(lockOf(eShopType.jinjichang, row.id, ownBuyer())).not.toBe(
    needed?.includes("再花") ? needed : "",
  );
});

test("a look into a shop for points quiets it for that day only, and on the next visit too", async () => {
  const { server } = await startOnMainScreen({ stock: { 230: 50 }, soulLamps: [[5201, 1]] });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playArenaCommonShop);
  await until(() => calls() === 1);
  JumpView.openNamed("VQRedeemShopView", [1, true]);
  const shop = await opened(UINameConst.VQRedeemShopView);
  await until(() => calls() === 0);
  shop.close();
  await play(600);
  // The client starts anew and logs in again, so a look remembered only by the old page would be
  // lost and the shop would call again.
  reloadPage(server);
  await logIn();
  await play(600);
  expect(calls()).toBe(0);
  await moveClock(server, SECONDS_PER_DAY);
  await until(() => calls() === 1);

  // The window of the souls has these shops too, and its purse goes with them.
  JumpView.openNamed("VQHQMainView", 3);
  const { ui } = await opened(UINameConst.VQHQMainView);
  await tapThrough("竞技场");
  // Nothing has been bought in this test, so the purse still holds the 50 it began with.
  expect(ui.m_top.cells.map(({ m_count }) => m_count.text)).toContain("50");
});

test("the purse of a shop for points shows all that its goods cost", async () => {
  await startGame();
  const unseen = Object.values(TABS).flatMap(({ shop, module }) => {
    const shown = VQModuleTbl.getCfg(module)?.resource_bar?.map(([key]) => String(key)) ?? [];
    // For a redeem shop `shelfOf` keeps locked rows in the list, so a new player's shelf also
    // covers the prices of goods he cannot have yet.
    const costs = shelfOf(shop, ownBuyer()).flatMap(({ cost }) => cost.map(([key]) => String(key)));
    // Shop and item are put into the text so that a failure names what the purse leaves out.
    return costs.filter((key) => !shown.includes(key)).map((key) => `${eShopType[shop]} ${key}`);
  });
  expect(unseen).toEqual([]);
});

test("the shop for the boxes' points asks how many, up to the purse and the limit", async () => {
  const { network, player } = await startOnMainScreen({ stock: { 233: 70 } });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBoxShopView);
  const shop = await opened(UINameConst.VQBoxShopView);
  const [first] = await until(() => shop.ui.m_list.cells.length > 0 && shop.ui.m_list.cells);
  const before = purchases();
  const buy = async (chosen: number, left: number) => {
    const dialog = await opened(VQRedeemShopBuyView);
    await play(600);
    // The picker starts at one, so 最大 is tapped only where more is expected.
    if (chosen > 1) tapText("最大");
    expect([dialog.selectNum, dialog.ui.m_limit.text]).toEqual([chosen, `还能买${left}份`]);
    tap(dialog.ui.m_btn_ok);
    await play(600);
  };
  network.isHeld = true;
  tap(first.m_btn_buy);
  await buy(1, 5);
  // `openHowMany` finds the first purchase under way and opens nothing. It keeps `again`, which
  // fires the button once the answer is there; that is why no tap comes before the second dialog.
  tap(first.m_btn_buy); // how many are left is not known yet
  await play(600);
  expect(FGUIManager.ins.getActivePanel(VQRedeemShopBuyView.uiName)).toBeUndefined();
  network.isHeld = false;
  // One at 20 has left 50 of the 70 points, which pay for two more, while the limit of 5 still
  // allows 4.
  await buy(2, 4);
  await until(() => first.m_limit.text.endsWith("2/5"));
  // Three at 20 leave 10 of 70.
  expect([DC.getItemCostNum(233), purchases() - before]).toEqual([10, 3]);
  expectSameStock(player);
});

test("the most that an empty purse allows to choose is one, and the dialog tells what is lacking; without room no jade is asked for", async () => {
  await startOnMainScreen({ cLv: 20, stock: { 230: 0, GOLD: 900 } });
  const told = notices();
  buyOffer(eShopType.jinjichang, offerOf(eShopType.jinjichang, 1)!);
  const { ui } = await opened(VQRedeemShopBuyView);
  await play(600);
  tapText("最大");
  // The picker does not go below one, so the purchase can still be tried and the notice says what
  // is missing.
  expect(ui.m_amount.value).toBe(1);
  tap(ui.m_btn_ok);
  await until(() => told.some((words) => words.includes("不足")));

  // With 900 GOLD the price is no obstacle, so `spend` gets as far as the check for room. That
  // check comes before the question about jade, hence no 确定.
  DC.getBagData().equBagCount = 0;
  buyOffer(eShopType.heishi, offerOf(eShopType.heishi, 1)!);
  expect([told.at(-1), textsOnScreen().includes("确定")]).toEqual(["背包满了", false]);
});

test("the dialog that asks how many counts anew with the goods' period", async () => {
  const { server } = await startOnMainScreen({ cLv: 20, stock: { 230: 9000 } });
  const { jinjichang: shop } = eShopType;
  const weekly = offerOf(shop, 1)!;
  DC._shopBuyMsg(shop, weekly.id, [], 4);
  await until(() => leftOf(shop, weekly, DC.selfVo) === weekly.limit! - 4);
  FGUIManager.ins.closePanel("VQGetRewardView");
  buyOffer(shop, weekly);
  const { ui } = await opened(VQRedeemShopBuyView);
  // Four of the week's ten are bought.
  expect(ui.m_limit.text).toBe("还能买6份");
  await moveClock(server, 7 * SECONDS_PER_DAY);
  // The dialog stays open over the reset. Its `max` is a getter that asks `leftOf` each time; a
  // number copied at opening would stay at 6.
  await until(() => ui.m_limit.text === "还能买10份");
});

test("goods that are sold out tell when to come back, but for those of the daily shelf: another batch may hold them", async () => {
  await startGame();
  const card = GoodsCard.create();
  const told = [1, 3, 5].map((id) => {
    // A lock is passed as well, to show that being sold out outranks it in the card's words.
    new VQShopItem(card).show(offerOf(eShopType.jinjichang, id)!, { left: 0, lock: "锁" });
    return card.m_limit.text;
  });
  expect(told).toEqual(["周一再来", "下月再来", "明天再来"]);
  const [{ id }] = VQShopDailyTbl.getAllCfg();
  const words = [1, 0].map((left) => {
    new VQShopItem(card).show(offerOf(eShopType.daily, id)!, { left });
    return card.m_limit.text;
  });
  // A daily offer has no period, so 限购 gets no word before it and the sold-out card has nothing to
  // promise.
  expect(words).toEqual(["限购1", ""]);
});

test("a double tap on the last of some goods does not tell that there are none", async () => {
  await startGame();
  const said = notices();
  const card = stage.addChild(GoodsCard.create());
  const item = new VQShopItem(card);
  // The first purchase puts in a handler with none left, as a redraw does after the last piece is
  // sold.
  item.onBuy({ left: 1 }, () => item.onBuy({ left: 0 }, () => {}));
  tap(card.m_btn_buy);
  tap(card.m_btn_buy);
  expect(said).toEqual([]);
  // `BuyTaps` is taken for the card before the stock is looked at, so the second tap is swallowed
  // in silence. After this pause the lock is free, and the third tap gets its answer.
  await play(400);
  tap(card.m_btn_buy);
  expect(said).toEqual(["卖完了，下回早点来"]);
});

// 12 at 5 each pays for two. A price of 0 leaves the limit as it is, without dividing by zero, and
// 4 does not reach for one at 5.
test.each([
  [10, 5, 12, 2],
  [3, 0, 0, 3],
  [10, 5, 4, 0],
])("a limit of %i at %i with %i in the purse allows %i", (max, price, held, times) => {
  expect(canBuyTimes(max, price, held)).toBe(times);
});

test("a pack for money is on sale again when its day or week is over", async () => {
  const { server, player } = await startGame({ settings: { idleResidents: true } });
  // Opens and settles an order on the server at once, without any window.
  const order = (product: number) => {
    const { price } = VQRechargeTbl.getCfg(product)!;
    settleOrder(server, openOrder(player, product), price * 100);
  };
  for (const [product, days] of [
    [3551, 1],
    [3554, 7],
  ]) {
    order(product);
    expect(() => order(product)).toThrow(String(Refused.SoldOut));
    // A whole day or week crosses the pack's reset, whatever hour or weekday the test begins at.
    await moveClock(server, days * SECONDS_PER_DAY);
    order(product);
  }
});

test("the cycle shop tells days, or seconds on the last one", async () => {
  await startOnMainScreen();
  JumpView.openNamed(VQBlackMarketView.uiName, 2);
  await until("每日一匣");
  const page = (await opened(VQBlackMarketView)).mainCtrl;
  const view = Reflect.get(page!, "_ctrlDic").get(2).view as VQCycleShopView;
  // 90061 is a day, an hour, a minute and a second, and the second is dropped. 86400 and 86399
  // stand on either side of the change from days to seconds.
  const shown = [90_061, 3725, 86_400, 86_399].map((seconds) => {
    view.setRemainTime(seconds);
    return view.ui.m_time.text;
  });
  expect(shown).toEqual(["1天01时01分", "01时02分05秒", "1天00时00分", "23时59分59秒"]);
});

test("where adverts are off, the tab of each period calls until its free pack is taken", async () => {
  await startOnMainScreen();
  // The red dot of the cycle shop is counted only while `isOpen` is false.
  vi.spyOn(AdvManager.ins, "isOpen").mockReturnValue(false);
  JumpView.openNamed(VQBlackMarketView.uiName, ShopPage.Cycle);
  await until("每日一匣");
  const calls = () => ["tab_day", "tab_week"].map((name) => (button(name) as Tab).m_red.visible);
  await play(600);
  expect(calls()).toEqual([true, true]);
  tapText("领取");
  await until(() => !calls()[0]);
  // Taking the day's pack must not quiet the week's tab, which has its own pack.
  expect(calls()).toEqual([false, true]);
  await until("明天再来");
});

test("the treasury sells the goods of the weekday, also to whoever stands there as the day turns", async () => {
  const { server } = await startOnMainScreen({ stock: { GOLD: 9000 } });
  JumpView.openNamed(VQBlackMarketView.uiName, ShopPage.Treasury);
  await until("今天这几样打折");
  const { baoku } = eShopType;
  // Asks with a fresh buyer at each call, because `lockOf` goes by the weekday of the buyer's
  // `now`.
  const shelf = () => shelfOf(baoku, ownBuyer()).map(({ id }) => id);
  const today = shelf();
  expect(today).toHaveLength(3);
  DC._shopBuyMsg(baoku, today[0]);
  await until(() => DC.selfVo.shopData.baokuArr.length === 1);
  expect(DC.getItemCostNum("GOLD")).toBe(9000 - offerOf(baoku, today[0])!.cost[0][1]);

  await moveClock(server, SECONDS_PER_DAY);
  expect(shelf()).not.toEqual(today);
  const [next] = shelf();
  // Waits for the new goods' name on the page that was left open, so it must have been drawn anew
  // by itself.
  await until(ItemMgr.getItemName(offerOf(baoku, next)!.goods[0][0]));
  // Yesterday's row goes out first. Once the purchase of `next` is in the record, the earlier
  // request has had its turn, and a null for it means refused rather than still on its way.
  DC._shopBuyMsg(baoku, today[1]);
  DC._shopBuyMsg(baoku, next);
  await until(() => DC.selfVo.shopData.getOne(baoku, next) !== null);
  expect(DC.selfVo.shopData.getOne(baoku, today[1])).toBeNull();
});
