/*
 * Plays through the activity pages as a player would, with taps, payments, cut lines and moves of
 * the server's clock. Each test starts a game of its own, mostly through `atOffer`, and works on
 * the page that `pageInHall` finds by name. Outcomes are read from the screen, from the notices
 * and from the client's own data, by `bought` and `DC`. The order of steps counts: a reward window
 * has to be closed before the next tap on the page beneath it.
 */
import { expect, test } from "vitest";
import { findNodes, tap, tapText, textsOnScreen, type UIButton } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { count, grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { isBack } from "../../../../testing/windows";
import type { ExchangeRow } from "../../../res/ui/VQOffers";
import { eCmdType } from "../../../message/commands";
import { enumStatus, ServerCounter } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQRechargeTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { dealTime } from "./VQActivityDailyOptimizationView2";

const view = UINameConst;
/**
 * `at` is the position among the activity's children, from 0, not an id. An activity that isn't
 * there throws here.
 */
const bought = (activity: number, at: number) =>
  VQActivityManager.ins.getNodeByCfgId(activity)!.activityData.children[at].count;

/** The page that a hall shows. */
async function pageInHall<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V["ui"]> {
  // The page is awaited by its node name. The type comes from `UIInfo` alone, so the cast below
  // checks nothing.
  const ui = await until(() => findNodes(({ name }) => name === uiName).at(0));
  await play(600);
  return ui as V["ui"];
}

async function atOffer<V extends FUIBase>(pos: number, page: UIInfo<V>, options?: StartOptions) {
  // The options are spread last, so a test's own `serverDay` replaces day 1.
  const game = await startOnMainScreen({ serverDay: 1, ...options });
  VQActivityManager.ins.openActivity(pos);
  return { ...game, ui: await pageInHall(page), said: notices() };
}

/** A thumb that is quicker than the window with what it has bought. */
async function tapAgain(button: UIButton, isBought: () => boolean): Promise<void> {
  // While popups are held back the reward window can't cover the button, so the further tap lands
  // after the purchase has been counted. They are released afterwards, or `closeReward` would wait
  // in vain.
  PopupCtrl.ins.setCanPop(false, "thumb");
  await until(isBought);
  tap(button);
  PopupCtrl.ins.setCanPop(true, "thumb");
}

async function closeReward(): Promise<void> {
  // The text is awaited first, because closing by name before the window is there would leave it
  // to open over the next step.
  await until("恭喜获得");
  await play(900);
  FGUIManager.ins.closePanel(view.VQGetRewardView.uiName);
  await play(600);
}

test("from the menu: goods for jade up to their limit, a pack for money once, and so after a restart", async () => {
  const game = await startOnMainScreen({ serverDay: 1, stock: { GOLD: 5000 } });
  const said = notices();
  await tapThrough("菜单", "活动", "新服特惠");
  const ui = await pageInHall(view.VQXinFuTeHuiView);
  expect(ui.m_list.cellAt(0)!.m_new.visible).toBe(true);
  expect(ui.m_list.cellAt(2)!.m_discount.title).toBe("7.5折"); // 45 for 60
  // Each round taps three times: twice in a row, and once more when the count has risen past
  // `time`. Only one purchase may come of it.
  for (let time = 0; time < 2; time++) {
    tap(ui.m_list.cellAt(0)!.m_btn);
    tap(ui.m_list.cellAt(0)!.m_btn);
    await tapAgain(ui.m_list.cellAt(0)!.m_btn, () => bought(120, 0) > time);
    await closeReward();
  }
  // Six taps made two purchases at 240 each, so 4520 of 5000 are left.
  expect([DC.getItemCostNum("GOLD"), bought(120, 0)]).toEqual([5000 - 2 * 240, 2]);
  tap(ui.m_list.cellAt(0)!.m_btn); // a thumb that goes on finds no other goods
  // `splice(0)` empties the list as it reads it, so the later check for no notices covers only
  // what came after this one.
  expect(said.splice(0)).toEqual(["购买次数已达上限"]);
  const pack = ui.m_list.cells.find(({ m_title }) => m_title.text === "新鞋一双")!;
  // The pack is found by its title and scrolled into view, since its button can only be tapped
  // where it is on screen.
  ui.m_list.scrollToView(ui.m_list.cells.indexOf(pack));
  await play(300);
  tap(pack.m_btn);
  await tapThrough("付款");
  await closeReward();
  expect(bought(120, 6)).toBe(1);
  expect(said).toEqual([]);
  expectSameStock(game.player);

  FGUIManager.ins.closePanel(view.VQActivityHallView2.uiName);
  await restartServer(game);
  VQActivityManager.ins.openActivity(104);
  const again = await pageInHall(view.VQXinFuTeHuiView);
  // The count of 2 has to outlive the restart, or the limit could be used up a second time.
  expect([bought(120, 0), again.m_list.cellAt(0)!.m_new.visible]).toEqual([2, false]);
});

test("a stall of tomorrow is locked, and opens with the day", async () => {
  const { ui, said, server } = await atOffer(109, view.VQXinFuTeHui3View);
  tapText("第2天");
  // The refused tap must also put the selection back on the first tab, not just give the notice.
  expect([said.at(-1), ui.m_dayList.selectedIndex]).toEqual(["未开启", 0]);
  // One day on, the open day passes the `startday` of the second tab, and the same tap now leads
  // to its goods.
  await moveClock(server, SECONDS_PER_DAY);
  await play(600);
  tapText("第2天");
  await until("一碗热面");
});

test("goods of a later day are new on that day", async () => {
  const { ui, server } = await atOffer(104, view.VQXinFuTeHuiView);
  const isNew = ({ m_list }: typeof ui) =>
    m_list.cells.find(({ m_title }) => m_title.text === "一车兽粮")!.m_new.visible;
  // The count covers more than this stall, so the test compares it with the value from before the
  // clock moves.
  const dots = () => VQReddotManager.ins.getReddotCount(VQReddotConst.kaiFuTeHui);
  const before = dots(); // of other stalls
  expect(isNew(ui)).toBe(false);
  FGUIManager.ins.closePanel(view.VQActivityHallView2.uiName);
  await moveClock(server, SECONDS_PER_DAY);
  // Read while the hall is closed, so the dot has to come from the change of day and not from
  // opening the page.
  expect(dots()).toBe(before + 1);
  VQActivityManager.ins.openActivity(104);
  expect(isNew(await pageInHall(view.VQXinFuTeHuiView))).toBe(true);
});

test("a cut line leaves him at the day that he has chosen", async () => {
  const game = await atOffer(109, view.VQXinFuTeHui3View, { serverDay: 3 });
  tapText("第3天");
  await play(600);
  game.network.cut();
  await until(() => isBack(game));
  const { m_dayList } = await pageInHall(view.VQXinFuTeHui3View);
  // The third day has index 2. The page is looked up anew once the line is back, and it must not
  // have fallen back to the first tab.
  expect(m_dayList.selectedIndex).toBe(2);
});

test("an exchange gives once what it takes; a flagged one lights the entrance until it is muted", async () => {
  // A cake costs 3 of 902 and 2 of 906, so this stock pays for exactly one and leaves 2 and 0.
  const stock = { 902: 5, 906: 2, 908: 0 };
  const { ui, player, said } = await atOffer(105, view.VQActivityDuiHuanView, { stock });
  const node = VQActivityManager.ins.getNodeByCfgId(121)!;
  const dot = () => VQActivityManager.ins.getActivityReddotCount(node);
  const cake = () => ui.m_list.cellAt(2)!;
  tap(cake().m_btn_tip);
  // Flagged and affordable, the cake makes the activity call once. Muting brings that to 0 for the
  // day without removing the flag.
  expect(dot()).toBe(1);
  tap(ui.m_btn_day);
  expect(dot()).toBe(0);
  tap(cake().m_btn);
  tap(cake().m_btn);
  await tapAgain(cake().m_btn, () => DC.getItemCostNum(902) === 2);
  expect(said).toEqual([]); // he doesn't lack what the first tap has spent
  await closeReward();
  expect([DC.getItemCostNum(902), DC.getItemCostNum(906), bought(121, 2)]).toEqual([2, 0, 1]);
  tap(cake().m_btn);
  // Now he really lacks the goods, so this tap is the first to bring a notice.
  expect(said).toHaveLength(1);
  // The exploration behind the page brings what is lacking.
  expect(cake().m_btn.m_red.visible).toBe(false);
  // Two more of each make at least 4 and 2, which covers the price of 3 and 2. The mark on the
  // button returns although the activity is still muted for today.
  player.send(
    grant(player, [
      [902, 2],
      [906, 2],
    ]),
  );
  await until(() => cake().m_btn.m_red.visible);
  expectSameStock(player);
});

// Without a flag an exchange calls only when a day or less remains, so the same stock gives 0 on
// day 6 and 1 on day 7.
test.each([
  [6, 0],
  [7, 1],
])("on day %i of seven an exchange without a flag calls %i times", async (serverDay, calls) => {
  await startOnMainScreen({ serverDay, stock: { 902: 5, 906: 2 } });
  const node = VQActivityManager.ins.getNodeByCfgId(121)!;
  expect(VQActivityManager.ins.getActivityReddotCount(node)).toBe(calls);
});

test("who could have several is asked how many, as far as all that they cost and the limit reach", async () => {
  const stock = { 902: 30, 906: 9, 908: 30 };
  const { network, ui, player } = await atOffer(105, view.VQActivityDuiHuanView, { stock });
  // `most` is the number the dialog must show. For 1 its starting number is left alone; for more
  // the maximum button is tapped first.
  const exchange = async (most: number) => {
    const dialog = await opened(view.VQRedeemShopBuyView);
    await play(600);
    if (most > 1) tapText("最大");
    expect([dialog.selectNum, dialog.ui.m_costs.isEnough]).toEqual([most, true]);
    tapText("兑换", dialog.ui);
  };
  // Holding the network keeps the first exchange unanswered, so the second tap comes while the
  // client can't yet know the remaining stock and limit.
  network.isHeld = true;
  tap(ui.m_list.cellAt(2)!.m_btn);
  await exchange(1);
  await play(600);
  tap(ui.m_list.cellAt(2)!.m_btn); // how many are left is not known yet
  await play(600);
  expect(FGUIManager.ins.getActivePanel(view.VQRedeemShopBuyView.uiName)).toBeUndefined();
  network.isHeld = false;
  await closeReward();
  // No tap comes between the release and this dialog: it is the earlier tap that opens it, after
  // the answer. 27 and 7 are left by then, and 7 of 906 at 2 each allow 3.
  await exchange(3);
  await closeReward();
  // Four exchanges in all: 30 − 4 × 3 = 18 and 9 − 4 × 2 = 1.
  expect([DC.getItemCostNum(902), DC.getItemCostNum(906), bought(121, 2)]).toEqual([18, 1, 4]);
  expectSameStock(player);
});

test("a festival's stall that opens tomorrow takes nothing today, and opens before his eyes", async () => {
  const { ui, server, said } = await atOffer(119, view.VQActivityDuiHuan2View, {
    serverDay: 43,
    stock: { 903: 10 },
  });
  // Folding the first branch takes its rows out of the list, which is what brings the wanted row
  // to index 3.
  ui.m_tree.rootNode.children[0].expanded = false;
  await play(300);
  const row = () => ui.m_tree.cells[3] as ExchangeRow; // below both names: ten cakes for a ticket
  tap(row().m_btn_tip);
  await play(300);
  // The row is flagged and can be paid for, yet it shows no mark, because the stall hasn't opened.
  expect([row().m_btn.grayed, row().m_btn.m_red.visible]).toEqual([true, false]);
  tap(row().m_btn);
  expect([said.splice(0), DC.getItemCostNum(903)]).toEqual([["未解锁"], 10]);

  await moveClock(server, SECONDS_PER_DAY);
  // The mark appears on the page that is already open; nothing is closed or reopened in between.
  await until(() => row().m_btn.m_red.visible);
  await play(300); // no double tap
  tap(row().m_btn);
  await until(() => bought(3650, 1) === 1);
  expect(DC.getItemCostNum(903)).toBe(0);
});

test("fireworks go into the bonfire as many at a time as the player likes, and who gives his first has a place, until the last day", async () => {
  const { player, server } = await startOnMainScreen({ serverDay: 50, stock: { 908: 8 } });
  VQActivityManager.ins.openActivity(102);
  await tapThrough("添柴");
  expect(textsOnScreen()).toContain("未上榜");
  const { ui } = await opened(view.VQActivityReLiDonateView);
  tap(ui.m_list.cells[0].m_btn);
  // The maximum is the whole stock of 8, given in one go, so none of 908 is left below.
  await tapThrough("最大");
  tap((await opened(view.VQRedeemShopBuyView)).ui.m_btn_ok);
  await until("火势 80");
  await until(() => !textsOnScreen().includes("未上榜"));
  expect(DC.getItemCostNum(908)).toBe(0);
  expectSameStock(player);
  await closeReward();
  await moveClock(server, 6 * SECONDS_PER_DAY);
  // Nobody closes this view here. It has to go by itself when the day comes, and the tap after it
  // must not bring it back.
  await until(() => ui.isDisposed);
  tapText("添柴");
  await play(600);
  expect(FGUIManager.ins.getActivePanel(view.VQActivityReLiDonateView.uiName)).toBeUndefined();
});

test("the guilds' bonfire tells what its places pay before any guild has the points", async () => {
  await startOnMainScreen({ serverDay: 50 });
  VQActivityManager.ins.openActivity(102);
  await tapThrough("探宝团热力", "奖励");
  // Nothing has been given in this test, so the threshold has to be shown without any guild's
  // points to go by.
  await until("需达到 8000");
});

test("the day's basket is bought once a day, and not beside the week's", async () => {
  const { ui, said, server } = await atOffer(101, view.VQActivityDailyOptimizationView2);
  const { m_today, m_week } = ui;
  tap(m_today.m_btn);
  await tapThrough("付款");
  await closeReward();
  // Still the same day, so this tap is refused as already bought.
  tap(m_today.m_btn);
  await moveClock(server, SECONDS_PER_DAY);
  await play(600);
  tap(m_week.m_btn);
  await tapThrough("付款");
  await closeReward();
  // A new day has made the basket available again, but the week's purchase now stands in its way.
  // Hence a different notice from the first.
  tap(m_today.m_btn);
  expect(said).toEqual(["已购买", "今日无法购买"]);
  // The cases lie at the borders of the units: 90000 is 86400 + 3600, a full hour still shows
  // hours, and one second less turns to minutes and seconds.
  expect([90000, 3600, 3599].map(dealTime)).toEqual(["1天1时", "1时0分", "59分59秒"]);
});

test("whoever buys the old box late is told which layers open at once, and has them", async () => {
  const game = await atOffer(111, view.VQActivityMiBaoView, { serverDay: 18 });
  tap(game.ui.m_btn_price);
  await opened(view.VQActivityMiBaoBuyView);
  await until("前4层当场开，剩下的一天一层");
  await tapThrough("30元", "付款");
  await closeReward();
  const { children } = VQActivityManager.ins.getNodeByCfgId(3604)!.activityData;
  // The number that can be claimed right after the payment must match the four that the buying
  // window promised.
  expect(children.filter(({ status }) => status === enumStatus.kelingqu)).toHaveLength(4);
});

test("the old box opens a layer for each day once it is bought; the shelf opens with the steps", async () => {
  const stock = { 907: 3 };
  const game = await atOffer(111, view.VQActivityMiBaoView, { serverDay: 15, stock });
  const { ui, server, player } = game;
  tap(ui.m_btn_price);
  const offer = await opened(view.VQActivityMiBaoBuyView);
  // The line is cut with the buying window open. The payment then goes on without opening it
  // again, so the window must outlast the reconnection.
  game.network.cut();
  await until(() => isBack(game));
  await tapThrough("30元", "付款");
  await closeReward();
  expect(offer.isOpening).toBe(false);
  tap(ui.m_dayList.cellAt(0)!.m_claim.m_claim);
  await closeReward();
  const states = () =>
    VQActivityManager.ins.getNodeByCfgId(3604)!.activityData.children.map(({ status }) => status);
  // The first cell belongs to child 1, which is now claimed, while child 2 waits for the next day.
  expect(states().slice(1, 3)).toEqual([enumStatus.yilingqu, enumStatus.def0]);
  await moveClock(server, SECONDS_PER_DAY);
  expect(states()[2]).toBe(enumStatus.kelingqu);

  FGUIManager.ins.closePanel(view.VQActivityHallView2.uiName);
  VQActivityManager.ins.openActivity(112);
  const shelf = await pageInHall(view.VQRareTreasureLevelView);
  expect(shelf.m_level.text).toBe("宝藏等级  1/5");
  tap(shelf.m_list.cellAt(0)!.m_btn);
  await closeReward();
  expect([DC.getItemCostNum(907), bought(3605, 0)]).toEqual([2, 1]);
  // No exploration is played: the counter is raised on the player directly, and the clock step and
  // the request give the client occasion to learn of it.
  count(player, ServerCounter.Explorations, 70);
  await moveClock(server, 1);
  await ask(eCmdType.mainTowerInfo);
  await until("宝藏等级  2/5");
  // The mark of the newly opened level stays until its tab is tapped.
  expect(shelf.m_tabList.cellAt(1)!.m_red.visible).toBe(true);
  tap(shelf.m_tabList.cellAt(1)!);
  expect(shelf.m_tabList.cellAt(1)!.m_red.visible).toBe(false);
  // The next opens before his eyes.
  tap(shelf.m_tabList.cellAt(2)!);
  count(player, ServerCounter.Explorations, 70);
  await moveClock(server, 1);
  await ask(eCmdType.mainTowerInfo);
  await until("宝藏等级  3/5");
  // He is already on this tab when level 3 opens, so unlike the second tab it gets no mark.
  expect(shelf.m_tabList.cellAt(2)!.m_red.visible).toBe(false);
  expectSameStock(player);
});

test("the carnival: offers one by one, each with its limit; the day's login reward beside them", async () => {
  const options = { serverDay: 8 };
  const { ui, said, player, main } = await atOffer(110, view.VQActivityHuanLeTeHuiView, options);
  const { m_red: call } = main.ui.m_menuComp.m_content.m_tianTianFanLi2;
  // The title is kept because this offer has to stand first again after the change of day.
  const free = ui.m_panel.m_title.text;
  expect(ui.m_arrows.selectedIndex).toBe(2);
  tap(ui.m_btn_buy);
  await closeReward();
  tap(ui.m_btn_buy);
  expect(said).toEqual(["今日购买次数已达上限"]);
  tap(ui.m_btn_right);
  expect([ui.m_arrows.selectedIndex, ui.m_panel.m_title.text]).toEqual([3, "三块体力糕"]);
  await tapThrough("三日连充");
  const days = await pageInHall(view.VQActivitySanRiLianChongView);
  // The entrance calls for the login reward and falls silent once that is claimed, although the
  // three days of payment are still open.
  expect(call.visible).toBe(true); // in the menu
  tap(days.m_login.m_claim.m_claim);
  await closeReward();
  expect(call.visible).toBe(false);
  expect(days.m_progress.text).toBe("累充：0/3");
  expect(days.m_dayList.cellAt(0)!.m_red.visible).toBe(false);
  expectSameStock(player);
  // Of the three days one is reached a day: who has paid today is not sent to pay again.
  const { id, price } = VQRechargeTbl.getAllCfg().find((row) => row.price >= 6 && row.type === 1)!;
  // The order is settled without the payment window, with the amount in hundredths of the row's
  // price.
  settleOrder(player.server, openOrder(player, id), price * 100);
  await play(600);
  FGUIManager.ins.closePanel(view.VQGetRewardView.uiName);
  tap(days.m_dayList.cellAt(1)!);
  tap(days.m_recharge.m_claim.m_claim);
  expect(said.at(-1)).toBe("今天充过了，明天再来");

  await tapThrough("欢乐特惠");
  expect(ui.m_arrows.selectedIndex).toBe(3); // he finds the offer that he had turned to

  // What is taken comes last from now on, and first again on the next day.
  FGUIManager.ins.closePanel(view.VQActivityHallView2.uiName);
  VQActivityManager.ins.openActivity(110);
  const { m_panel } = await pageInHall(view.VQActivityHuanLeTeHuiView);
  expect(m_panel.m_title.text).toBe("三块体力糕");
  // The page stays open over the change of day, so it has to put the free offer back in front
  // without being reopened.
  await moveClock(player.server, SECONDS_PER_DAY);
  await play(600);
  expect(m_panel.m_title.text).toBe(free);
});
