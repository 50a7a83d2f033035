/** What is bought once and pays by and by, each from its screen to the stock. */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  enumAdvKey,
  enumBPType,
  PopupType,
  ServerCounter,
} from "../../../message/enums";
import { deliverMails } from "../../../../server/features/mails";
import { openOrder, settleOrder } from "../../../../server/orders";
import { count, setCustomData } from "../../../../server/players";
import { play, reloadPage, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn } from "../../../../testing/startGame";
import { moveClock, restartServer } from "../../../../testing/server";
import { zvgameconfig } from "../../../loginmodule/login/zvgameconfig";
import { AdvManager } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQDynamicGiftTbl, VQGrowthFundTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { SDKUtils } from "../../utils/SDKUtils";
import { JumpView } from "../jump/JumpView";
import { toldKeys } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import { countdownText } from "../VQEndlessGift/VQEndlessGiftView";
import { VQFirstRechargeCtrl } from "../VQFirstRecharge/VQFirstRechargeCtrl";
import { claimFund } from "../VQGeneralFund/claimFund";
import { stretchProgress } from "../VQGeneralFund/rules";
import { VQPushGiftPackData } from "../VQPushGiftPack/VQPushGiftPackData";
import { privilegeTimeText } from "./PrivilegeItem";

/**
 * Reads the client's own stock, so a test that compares it also checks that the server's answer
 * has arrived on the page.
 */
const have = (key: string | number) => DC.getItemCostNum(key);
/**
 * Resolves with the panel itself once it is active, so callers can go straight on to its ui.
 */
const opened = <V>(view: UIInfo<V>) => until(() => FGUIManager.ins.getActivePanel(view.uiName));

/**
 * Waits for the reward window before closing it, so each call also asserts that a reward was
 * shown. Every expected reward needs its own call, or its window stays over the screen for the
 * next tap.
 */
async function closeReward(): Promise<void> {
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
}

/**
 * Goes through the payment screen as a player would. The pauses around the tap give the screens
 * time to move.
 */
async function payAtTill(): Promise<void> {
  await until("付款");
  await play(400);
  tapText("付款");
  await play(400);
}

test("a first recharge is bought in its turn, pays by titles, and then by days", async () => {
  const game = await startOnMainScreen();
  JumpView.jump(1235);
  const { ui } = await opened(UINameConst.VQFirstRechargeView);
  await play(500);
  // The order is refused on the server while its turn has not come, whatever the page shows.
  expect(() => openOrder(game.player, 3522)).toThrow();
  const jade = have("GOLD");
  tap(ui.m_btn_buy);
  await payAtTill();
  // The last tab with something to claim comes first: on this old server the welfare's.
  await until(() => ui.m_page.selectedPage === "welfare");
  tapText("第一档");
  await play(300);
  expect(VQFirstRechargeCtrl.getMaxUnlockIndex()).toBe(1);
  tap(ui.m_list.cells[0].m_claim);
  await closeReward();
  expect(have("GOLD")).toBe(jade + 30);
  // Asked for directly, past the screen: the reward just claimed there is refused a second time.
  expect((await ask(eCmdType.newFirstRecharge, [2, 1])).refusal).toBe(3018);

  expect(VQFirstRechargeCtrl.checkLeiChongReceive()).toBe(true);
  // Of the two requests of this kind the second step is refused while the first, sent right after,
  // goes through. A refusal of 0 means accepted.
  expect((await ask(eCmdType.newFirstRecharge, [3, 2])).refusal).toBe(3019);
  expect((await ask(eCmdType.newFirstRecharge, [3, 1])).refusal).toBe(0);
  const { player } = await restartServer(game);
  // Reading the player after a restart proves that both claims were saved and not merely held in
  // memory.
  expect(player.data.vq_sGift).toMatchObject({ frDic: { 1: { arr: [1] } }, frsDic: { 1: 1 } });
});

test("the first recharges come by themselves once, on the camp site", async () => {
  // Emptying this record makes the player one to whom the offer has not been shown.
  const { bar } = await startOnMainScreen({
    prepare: (player) =>
      setCustomData(player, CustomIndexEm.VQFirstRecharge, CustomKey.VQFirstRecharge, []),
  });
  const isOpen = () => FGUIManager.ins.getActivePanel(UINameConst.VQFirstRechargeView.uiName);
  // A reload while it still waits does not lose it.
  PopupCtrl.ins.setCanPop(false, "test");
  tapText("营地");
  await until(() => PopupCtrl.ins.isToCome(PopupType.VQFirstRecharge));
  // While popups are held back the offer is queued but not yet recorded as told. Recording it at
  // queueing would lose it on a reload.
  expect(toldKeys(PopupType.VQFirstRecharge)).toEqual([]);
  PopupCtrl.ins.setCanPop(true, "test");
  const offer = await opened(UINameConst.VQFirstRechargeView);
  await play(1000); // a glance
  tap(offer.ui.m_btn_close);
  await play(800);
  // Closing the offer must leave the main screen standing.
  expect(bar.destroyed).toBe(false);
  tapText("探险");
  await play(1500);
  tapText("营地");
  // Long enough for the offer to come back if the second visit to the camp queued it again.
  await play(2500);
  expect(isOpen()).toBeFalsy();
});

test("a fund pays what was reached before it was bought, each row once", async () => {
  const { network, player } = await startOnMainScreen();
  const [row] = VQGrowthFundTbl.getCfgAll(101);
  JumpView.openNamed("VQGrowthFundView");
  const { ui } = await opened(UINameConst.VQGrowthFundView);
  await play(500);
  const heightBefore = ui.m_list.height;
  tap(ui.m_btn_buy);
  await payAtTill();
  await closeReward();
  // Once the fund is bought the list takes up more room, by 229 in height.
  expect(ui.m_list.height - heightBefore).toBe(229);
  const jade = have("GOLD");
  const [cell] = ui.m_list.cells;
  tap(cell.m_paid);
  await closeReward();
  tap(cell.m_free);
  await closeReward();
  // A second tap on a claimed cell must add nothing, which the sum below checks by counting each
  // reward once. It opens a tip instead, closed further down.
  tap(cell.m_paid);
  await play(500);
  expect(have("GOLD")).toBe(jade + Number(row.reward1[0][1]) + Number(row.rewardNormal[0][1]));
  // A function, so that each check reads the server's record as it is at that moment.
  const fund = () => player.data.bpData.getFGByType(101)?.[0];
  expect(fund()).toMatchObject({ rnArr: [1], r1Arr: [1] });
  // What is taken tells what it was.
  (await opened(UINameConst.VQTipsNormalView)).close();
  await play(400);
  const told = notices();
  // With the network held, the second tap falls while the first claim is still unanswered. One
  // reward window and no notices show that the two did not collide.
  network.isHeld = true;
  tap(ui.m_btn_all);
  await play(400);
  tap(ui.m_list.cells[1].m_free); // it comes with all others
  await play(400);
  network.isHeld = false;
  await closeReward();
  claimFund(101); // as right after the last row's own claim
  await play(200);
  expect(told).toEqual([]);
  const reached = VQGrowthFundTbl.getCfgAll(101)
    .filter(({ typevalue2 }) => typevalue2 <= player.data.shipGrade)
    .map(({ typevalue }) => typevalue);
  // With a single reached row the comparison below would pass even if claiming all did nothing, as
  // row one was taken before.
  expect(reached.length).toBeGreaterThan(1);
  // The exact lists say that each reached row was claimed once on each track, without gaps or
  // repeats.
  expect(fund()).toMatchObject({ rnArr: reached, r1Arr: reached });
  expect(ui.m_btn_all.visible).toBe(false);
});

// A lone row is full at its own grade. Two rows of grade 8 leave a stretch of no length, which
// must still give 0 at grade 7 and not a broken number. Between 8 and 10, grade 9 gives (9 - 8) /
// (10 - 8) = 0.5.
test.each([
  { grades: [8], grade: 8, share: 1 },
  { grades: [8, 8], grade: 7, share: 0 },
  { grades: [8, 10], grade: 9, share: 0.5 },
])("the bar behind $grades at grade $grade is filled to $share", ({ grades, grade, share }) => {
  const rows = grades.map((typevalue2) => ({ typevalue2 }));
  expect(stretchProgress(rows, 0, grade)).toBe(share);
});

test("the chain of packs opens one by one, and lies out anew after a week", async () => {
  const { network, server, player } = await startOnMainScreen();
  JumpView.openNamed("VQEndlessGiftView");
  const { ui } = await opened(UINameConst.VQEndlessGiftView);
  await play(500);
  expect(textsOnScreen()).toContain("先拆上一个");
  tap(ui.m_list.cells[0].m_pack1.m_btn_buy);
  // Tapped out of turn, the second pack only says that it is locked.
  await until("未解锁");
  const told = notices();
  network.isHeld = true;
  tap(ui.m_list.cells[0].m_pack0.m_btn_buy);
  await play(400);
  tap(ui.m_list.cells[0].m_pack1.m_btn_buy); // its turn comes with the answer
  network.isHeld = false;
  // Two windows for two taps: the second pack, tapped before the first was answered, is claimed as
  // well, and without a notice.
  await closeReward();
  await closeReward();
  expect(told).toEqual([]);
  // The second row runs back.
  const jade = have("GOLD");
  tap(ui.m_list.cells[1].m_pack1.m_btn_buy);
  await payAtTill();
  await closeReward();
  expect(have("GOLD")).toBe(jade + 10);
  expect(() => openOrder(player, 3582)).toThrow();
  await moveClock(server, 7 * SECONDS_PER_DAY);
  await play(1500);
  // The open view closes when the week turns, rather than showing a chain that no longer holds.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQEndlessGiftView.uiName)).toBeFalsy();
  // The free pack that the bought one had opened.
  const iron = have(411);
  deliverMails(player, 3600);
  await until(() => have(411) === iron + 50);
  expect(() => openOrder(player, 3581)).toThrow();
});

test("a pack is offered when stamina runs out, sells out, and goes when its time is up", async () => {
  const { server, player } = await startOnMainScreen({ stock: { POWER: 3 } });
  RechargeMgr.GetGiftC2GS(3501);
  await closeReward();
  const [offer] = VQPushGiftPackData.getDataArr();
  const rows = VQDynamicGiftTbl.getAllCfg().filter(({ type }) => type === 2);
  // Settles the order on the server directly and leaves out the payment screen, which is not the
  // matter here.
  settleOrder(server, openOrder(player, rows[0].rechargeID), 100);
  await closeReward();
  expect(offer.info.buyDic).toEqual({ [rows[0].id]: 1 });
  // One row of this type is bought and others remain, so the offer as a whole is not sold out,
  // though the bought row itself refuses another order.
  expect(VQPushGiftPackData.checkAllPurchased(offer.info, rows)).toBe(false);
  expect(() => openOrder(player, rows[0].rechargeID)).toThrow();
  await moveClock(server, 3600);
  await play(1500);
  expect(VQPushGiftPackData.getDataArr(2)).toEqual([]);
  // This row was never bought, so the refusal comes from the time being up and not from the limit
  // on purchases.
  expect(() => openOrder(player, rows[1].rechargeID)).toThrow();
});

test("the pass sells after a question, and one tap takes all that is reached on both tracks", async () => {
  const { player } = await startOnMainScreen();
  count(player, ServerCounter.Explorations, 100); // the second level
  JumpView.openNamed("VQBattlePassView");
  const { ui } = await opened(UINameConst.VQBattlePassView);
  await play(500);
  tap(ui.m_btn_buy);
  await until("是否购买高级探索令牌？");
  await play(400);
  tapText("确定");
  await payAtTill();
  // Taken after the payment, so that the difference of 50 holds nothing but the claimed rewards.
  const jade = have("GOLD");
  tap(ui.m_list.cells[0].m_paid);
  await closeReward();
  expect(have("GOLD")).toBe(jade + 50);
  // One tap on a paid cell of the first level makes four claims: levels 1 and 2, each on the free
  // and the paid track.
  expect(player.data.bpData.getBPByType(enumBPType.def)![0]).toMatchObject({
    pay: 1,
    rnArr: [1, 2],
    r1Arr: [1, 2],
  });
});

test("the gifts of a feature's goals are claimed on its page, once", async () => {
  const game = await startOnMainScreen();
  JumpView.openNamed("VQEquipMainView", 1);
  await until("上路礼");
  const { ui } = await opened(UINameConst.VQEquipMainView);
  expect(ui.m_tab_present.m_red.visible).toBe(true);
  await play(900);
  tapText("领取");
  await closeReward();
  const { player } = await restartServer(game);
  expect(player.states).toBeTruthy();
  // The gifts are asked for again after a restart. At least one must be refused as already
  // claimed, which shows that the claim on the page was saved.
  const claimed = await Promise.all(
    [6, 7, 8, 9, 10].map(async (id) => (await ask(eCmdType.presentGift, [id])).refusal),
  );
  expect(claimed).toContain(3018);
});

test("a double tap plays one advert, however long the platform takes to begin", async () => {
  await startOnMainScreen();
  // The replacement does nothing and reports nothing, like a platform that has not begun yet. The
  // second tap, 150 ms later, must not ask for another advert.
  const shown = vi.spyOn(SDKUtils, "showAdvert").mockReturnValue();
  JumpView.openNamed("VQAdvertView");
  const { ui } = await opened(UINameConst.VQAdvertView);
  await play(500);
  for (let taps = 0; taps < 2; taps++) {
    tap(ui.m_btn_watch);
    await play(150);
  }
  expect(shown).toHaveBeenCalledOnce();
});

test("an advert that is watched to its end speeds up idling; one that is not pays nothing", async () => {
  const { server } = await startOnMainScreen();
  const coins = have("MONEY");
  // One from long ago is forgotten with the next.
  AdvManager.ins.getMsg(enumAdvKey.movie_gift).times.push(1);
  // Starts an advert, lets it run for the given time and leaves by whichever label fits the
  // pattern. The first pattern is open at its end as the label may go on; the second must match in
  // full, so it fits only when the advert is over.
  const watch = async (ms: number, button: RegExp) => {
    AdvManager.ins.toViewAdv(enumAdvKey.quick_cruise);
    await until("老秦汤铺");
    await play(ms);
    const label = await until(() => textsOnScreen().find((text) => button.test(text)));
    tapText(label);
    await play(500);
  };
  await watch(1500, /^不看了/);
  expect(have("MONEY")).toBe(coins);
  await watch(6000, /^看完了$/);
  await closeReward();
  expect(have("MONEY")).toBeGreaterThan(coins);
  // The entry pushed with time 1 is gone by now; had it been kept, there would be two.
  expect(AdvManager.ins.getMsg(enumAdvKey.movie_gift).times).toHaveLength(1);
  AdvManager.ins.claimDaily(1);
  await closeReward();
  reloadPage(server);
  await logIn();
  // The daily claim is still known after a reload and a new login, so it comes from the server and
  // not from the page.
  expect(AdvManager.ins.claimedToday).toEqual([1]);
});

test("a ticket stands for an advert, and the shop's free goods come at once", async () => {
  const { player } = await startOnMainScreen({ stock: { 2624: 2 } });
  const jade = have("GOLD");
  AdvManager.ins.toViewAdv(enumAdvKey.daily_free_gift);
  await until("用券");
  await play(400);
  tapText("用券");
  // Another advert that is tapped before the answer has no part in the ticket.
  AdvManager.ins.toViewAdv(enumAdvKey.weekly_free_gift);
  await closeReward();
  // One of the two tickets is spent and the daily gift adds 5 jade, though a second advert was
  // asked for before the answer came.
  expect([have(2624), have("GOLD") - jade]).toEqual([1, 5]);
  // It was watched while the question stood open.
  AdvManager.ins.viewAdvSucc(enumAdvKey.weekly_free_gift);
  await closeReward();
  tapText("用券");
  await until("这份已经看过了");
  // The question was still open when its advert was reported as watched. Choosing the ticket then
  // must neither pay again nor use up the last ticket.
  expect(have(2624)).toBe(1);
  AdvManager.ins.getRewardMsg(enumAdvKey.daily_free_gift);
  await until("已领取");
  // One entry for the daily and one for the weekly goods, with none for the refused attempts.
  expect(player.data.shopData.cycleArr).toHaveLength(2);
});

test("what was watched or used for an advert pays once, whatever the line does meanwhile", async () => {
  const game = await startOnMainScreen({ stock: { 2624: 1 } });
  const { network, player } = game;
  // Reads the server's own counter, which starts at 0 if absent, so lost answers on the page
  // cannot distort the count.
  const paid = () =>
    player.data.achieveData.getType1One(ServerCounter.QuickIdling, 0)?.[0].val ?? 0;
  // Both ends must agree: the server has a connection and the client has stopped reconnecting.
  const isBack = () => player.connection && !GameSocketManager.ins.isReconnecting;
  const begun = paid();

  AdvManager.ins.toViewAdv(enumAdvKey.quick_cruise);
  await until("用券");
  await play(400);
  tapText("用券");
  // The shortest step lets the request leave before the line is cut, so that only its answer is
  // lost.
  await play(1);
  network.cut();
  await until(isBack);
  await play(500);
  // Exactly one ticket is gone and exactly one payment made: the retry after reconnecting neither
  // drops the request nor repeats it.
  expect([have(2624), paid() - begun], "the ticket's answer was lost").toEqual([0, 1]);

  // A platform's film runs above the page, and ends whether there is a line or not.
  network.isUp = false;
  network.cut();
  await play(200);
  AdvManager.ins.viewAdvSucc(enumAdvKey.quick_cruise);
  await play(200);
  network.isUp = true;
  await until(isBack);
  await play(500);
  expect(paid() - begun, "it ended without a line").toBe(2);

  await moveClock(player.server, SECONDS_PER_DAY);
  // The boxes of his tasks and what the day's adverts have earned lie in one letter.
  const left = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 1200);
  expect(left).toHaveLength(1);
  AdvManager.ins.viewAdvSucc(enumAdvKey.quick_cruise);
  await play(1);
  network.cut();
  await until(isBack);
  await play(500);
  // The count is still measured from the start: one by ticket, one ended offline, and now one
  // whose answer was lost.
  expect(paid() - begun, "its answer was lost").toBe(3);
});

test.each([
  ["0,0,1", false],
  ["0,0,0,1,0", true],
  ["0,0,0,0", false],
])("adverts by the login's switches %s: %s, and so for the whole run", (clientStr, isOn) => {
  // The fourth switch decides: a list of three or a 0 in that place means off. The value is then
  // turned to its opposite, and the same manager must keep its first answer.
  zvgameconfig.LoginVo.clientStr = clientStr;
  const mgr = new AdvManager();
  expect(mgr.isOpen()).toBe(isOn);
  zvgameconfig.LoginVo.clientStr = isOn ? "" : "0,0,0,1";
  expect(mgr.isOpen()).toBe(isOn);
});

test("times are written as the screens say them", () => {
  expect([3600, 3599].map(countdownText)).toEqual(["1时0分", "59分59秒"]);
  // Hours are rounded down, so 7199 seconds still read as 1 hour. Below 3600 the text changes to
  // minutes and seconds with two digits each, and an end 9999 days away reads as lasting for good.
  expect([9999 * SECONDS_PER_DAY, 7199, 3600, 3599, 0].map(privilegeTimeText)).toEqual([
    "一直有效",
    "1小时后过期",
    "1小时后过期",
    "59分59秒后过期",
    "00分00秒后过期",
  ]);
});
