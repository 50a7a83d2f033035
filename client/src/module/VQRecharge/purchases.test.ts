/*
 * Plays purchases through from the tap to the goods, with the real client and server in one
 * process. Orders are made either by pressing the buttons or directly with openOrder and
 * settleOrder, and the results are read on both sides: DC for what the client knows, player.data
 * for what the server holds. Holding or cutting the network and moving the clock bring about the
 * cases that depend on time. Each test starts a game of its own.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType } from "../../../message/commands";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { openOrder, settleOrder } from "../../../../server/orders";
import { play, reloadPage, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn } from "../../../../testing/startGame";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQMonthCardTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

const have = (key: string | number) => DC.getItemCostNum(key);
/**
 * Waits until the window is the active panel and hands it over, so callers can use its ui right
 * away.
 */
const opened = <V>(view: UIInfo<V>) => until(() => FGUIManager.ins.getActivePanel(view.uiName));

/**
 * Also serves as a check: it waits for the reward window, so a purchase that brings none does not
 * get past it.
 */
async function closeReward(): Promise<void> {
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
}

/**
 * Waits for the text, then lets time pass before and after the tap, so that windows can come in
 * and go out.
 */
async function press(text: string): Promise<void> {
  await until(text);
  await play(400);
  tapText(text);
  await play(300);
}

test("the purse's plus sells jade: a cancelled and a failed payment give nothing, a paid one all, once", async () => {
  const game = await startOnMainScreen();
  const jade = have("GOLD");
  VQCurrencyBar.onClickAddBtn("GOLD");
  const { ui } = await opened(UINameConst.VQRechargeView);
  const buy = async (choice: string) => {
    await play(500);
    tap(ui.m_list.cells[0].m_btn_buy);
    await press(choice);
  };
  await buy("不买了");
  await buy("试试付款失败");
  expect(have("GOLD")).toBe(jade);
  await buy("付款");
  await closeReward();
  // 60 jade and 60 more for the first purchase, the same on the client and on the server.
  expect([have("GOLD"), stockOf(game.player.data, "GOLD")]).toEqual([jade + 120, jade + 120]);
  expect(ui.m_list.cells[0].m_jade.text).toBe("60");

  // Until the goods are here he is not asked for the money again.
  tap(ui.m_list.cells[0].m_btn_buy);
  await until("付款");
  // Held before he pays, so that the goods are still under way at the next tap, which follows the
  // release at once.
  game.network.isHeld = true;
  await press("付款");
  game.network.isHeld = false;
  tap(ui.m_list.cells[0].m_btn_buy);
  await closeReward();
  expect(textsOnScreen()).not.toContain("付款");

  const { player } = await restartServer(game);
  // 120 from the first purchase and 60 from the second, still there after a restart. The product
  // is noted once although it was bought twice.
  expect(stockOf(player.data, "GOLD")).toBe(jade + 180);
  expect(player.data.vipData.firstIdArr).toEqual([3501]);
});

test("goods are given for the paid price only, once, and by mail when the page was closed", async () => {
  const { server, player, network } = await startOnMainScreen();
  const jade = stockOf(player.data, "GOLD");
  const order = openOrder(player, 3502);
  // A wrong price and an unknown order both throw, and neither uses the order up: it is settled
  // with the right price below.
  expect(() => settleOrder(server, order, 1)).toThrow();
  expect(() => settleOrder(server, "guess", 1200)).toThrow();
  network.cut();
  // The server now has nobody to tell, so the goods must wait in the mail and the jade stays as it
  // was.
  player.connection = undefined;
  settleOrder(server, order, 1200);
  // Paying the same order twice raises no error, but the single mail at the end shows that it
  // counted once.
  settleOrder(server, order, 1200);
  expect(stockOf(player.data, "GOLD")).toBe(jade);
  await until(() => player.connection);
  await until(() => DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 3500));
  expect(DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 3500)).toHaveLength(1);
});

test.each([
  { page: "the same page", mails: 0 },
  { page: "a new page", mails: 1 },
])("goods that a lost line has kept from the buyer are told on $page", async ({ page, mails }) => {
  const { server, player, network } = await startOnMainScreen();
  // Settled while he is still connected, and cut right after. The same page gets its reward window
  // once the line is back; a new page has lost that, so a mail tells him.
  settleOrder(server, openOrder(player, 3502), 1200);
  network.cut();
  if (page === "the same page") {
    await closeReward();
  } else {
    reloadPage(server);
    await logIn();
  }
  const told = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 3500);
  expect(told).toHaveLength(mails);
});

test("an outfit that has been paid for hangs in the wardrobe at once, not after his next request", async () => {
  const { server, player } = await startOnMainScreen();
  const pieces = () => player.data.fashionData.fashion_clothes.length;
  const before = pieces();
  settleOrder(server, openOrder(player, 2307), 1800);
  // Read right after the payment with nothing awaited, so no later request can have brought the
  // two pieces.
  expect(pieces()).toBe(before + 2);
});

test("a second order for what can be had once pays its money back in jade", async () => {
  const { server, player } = await startOnMainScreen();
  // Both are opened before either is paid, as the last line shows that no order can be opened once
  // he has it.
  const [first, second] = [openOrder(player, 3513), openOrder(player, 3513)];
  const jade = stockOf(player.data, "GOLD");
  settleOrder(server, first, 9800);
  settleOrder(server, second, 9800);
  // 300 are the goods of the first order, and 980 the price of the second given back, a tenth of
  // 9800.
  expect(stockOf(player.data, "GOLD")).toBe(jade + 300 + 980);
  await until(() => DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 3505));
  expect(() => openOrder(player, 3513)).toThrow();
});

test("a voucher pays for an order by itself, and is offered for no other meanwhile", async () => {
  const { network, player } = await startOnMainScreen({ stock: { 2621: 1 } });
  const jade = have("GOLD");
  RechargeMgr.ApplyGameOrderIdMSG(3501);
  // Held before he answers, so the order paid by voucher is still open when the next one is asked
  // for.
  network.isHeld = true;
  await press("用券");
  RechargeMgr.ApplyGameOrderIdMSG(3515);
  await play(500);
  expect(textsOnScreen()).not.toContain("用券");
  network.isHeld = false;
  // The second order goes straight to the payment window, where he declines, so the 120 jade below
  // come from the first alone.
  await press("不买了");
  await closeReward();
  expect([have("GOLD"), have(2621), stockOf(player.data, 2621)]).toEqual([jade + 120, 0, 0]);
});

test("the seal opens the double reward anew, and is not wasted", async () => {
  const { server, player } = await startOnMainScreen({ stock: { 2620: 1 } });
  const seal = () => RechargeMgr.decompose(ItemGS2C.of(2620, have(2620)));
  // No first purchase has been made yet, so there is nothing to open anew, and the seal must stay
  // in the bag.
  seal();
  await until("不需要重置奖励");
  settleOrder(server, openOrder(player, 3501), 600);
  await closeReward();
  seal();
  await until(() => have(2620) === 0);
  expect(DC.selfVo.vipData.firstIdArr).toEqual([]);
  settleOrder(server, openOrder(player, 3502), 1200);
  await closeReward();
  // 3502 has been bought by now, so there would be something to reset; what is lacking this time
  // is the seal.
  seal();
  await until("道具不足");
});

test("a month card pays daily, for which the menu calls, and by mail what was not fetched", async () => {
  const { server, player, main } = await startOnMainScreen();
  const { m_red: call } = main.ui.m_menuComp.m_content.m_btnMonthCard;
  settleOrder(server, openOrder(player, 3512), 3000);
  await closeReward();
  JumpView.jump(1341);
  const { ui } = await opened(UINameConst.VQMonthCardView);
  await play(500);
  const jade = have("GOLD");
  expect(call.visible).toBe(true);
  tap(ui.m_list.cells[0].m_btn_get);
  await closeReward();
  expect([have("GOLD"), call.visible]).toEqual([jade + 30, false]);
  // A second claim on the same day is refused with 3018.
  expect((await ask(eCmdType.receiveMonthCard, [1])).refusal).toBe(3018);
  await press("我的特权");
  await until("挂机多攒2小时，快速挂机多1次（60玉币），多2个拍卖台位，寻宝8折");

  await moveClock(server, 3 * SECONDS_PER_DAY);
  await play(1500);
  const missed = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 3502);
  // One mail for the days he missed, and today's share can still be fetched by hand.
  expect(missed).toHaveLength(1);
  expect((await ask(eCmdType.receiveMonthCard, [1])).refusal).toBe(0);
  // 43 days after the purchase in all, the card pays no more and the claim is refused with 3019.
  await moveClock(server, 40 * SECONDS_PER_DAY);
  await play(1500);
  expect((await ask(eCmdType.receiveMonthCard, [1])).refusal).toBe(3019);
});

test("a week card's first week has its own product, once", async () => {
  const { server, player } = await startOnMainScreen();
  const card = VQMonthCardTbl.getCfg(3)!;
  JumpView.openNamed("VQWeekCardView");
  const { ui } = await opened(UINameConst.VQWeekCardView);
  await play(500);
  tap(ui.m_card0.m_btn_buy);
  await press("付款");
  await closeReward();
  expect(player.data.vipData.mcIdArr).toEqual([card.first_rechargeid]);
  // While the first week runs, the regular product cannot be ordered either.
  expect(() => openOrder(player, card.rechargeid)).toThrow();
  expect(ui.m_says.visible).toBe(true);
  tap(ui.m_card1.m_btn_buy);
  await press("付款");
  await closeReward();
  expect(ui.m_says.visible).toBe(false);
  // Eight days later the week is over: the first product stays closed to him, and the regular one
  // takes its place.
  await moveClock(server, 8 * SECONDS_PER_DAY);
  await play(1500);
  expect(() => openOrder(player, card.first_rechargeid!)).toThrow();
  expect(openOrder(player, card.rechargeid)).toBeTruthy();
});
