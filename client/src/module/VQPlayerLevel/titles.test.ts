/*
 * Plays the title pages as a player would, by taps on the running client, and checks the screen,
 * the client's data and the player that the server holds. A test starts with openTitle, which
 * brings the sample player in at a chosen title, and then lets time pass with play or until.
 * Raising a title sets off a chain of its view, the functions it opens and the pack it offers, so
 * dismissLevelUp, untilTold and untilOffered walk that chain in order.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { count, giveTitleTasks, refreshPower } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { enumStatus, PlayerAction, ServerCounter } from "../../../message/enums";
import { GetPlayerLevelTaskC2GS, PlayerMsg } from "../../../message/game/PlayerLevelMsg";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  VQFunctionOpenTbl,
  VQPlayerlevelTaskTbl,
  VQPlayerLevelTbl,
  VQRechargeTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { GoalState } from "../VQTask/rules";
import { LevelClaim, levelTaskState } from "./rules";

const { VQPlayerLevelViewNew, VQPlayerLevelLvUpViewNew } = UINameConst;

/** The sample player meets the tasks of every title below his tenth. */
async function openTitle(options: StartOptions) {
  const game = await startOnMainScreen(options);
  tap(game.main.ui.m_function.m_playerLv);
  return { game, page: await opened(VQPlayerLevelViewNew) };
}

/**
 * The item that the rise from the third title to the fourth puts into the stock once.
 */
const GIFT_BOX = 333;
const tapBeside = () => stage.input.tap(20, 20);

/**
 * Waits for the hint to close before it taps, because an earlier tap would not be heard, and
 * returns only when the view is gone.
 */
async function dismissLevelUp(): Promise<void> {
  await until("点击空白处继续");
  const view = await opened(VQPlayerLevelLvUpViewNew);
  tapBeside();
  await until(() => view.destroyed);
}

test("one tap claims and raises the title; its view shows the gain that was foretold, and the pack follows", async () => {
  const { game, page } = await openTitle({ cLv: 3 });
  // A task's 前往 has led him to his pets and back.
  game.player.data.deputyData.deputyPosArr[0].deputy.lv += 5;
  // The pet's levels were changed directly in the server's data, so the power has to be worked out
  // again before the client is brought up to date.
  refreshPower(game.player);
  game.server.settle(game.player);
  await play();
  const { GOLD } = DC.selfVo.currency;
  // Without its prefix the label is the bare gain, which is compared as text with the view and as
  // a number with the real rise in power.
  const foretold = page.ui.m_gain.text.replace("晋升 ", "");
  const power = DC.selfVo.combatPower;
  const said = notices();
  // The second task is claimed by hand, so that the tap on the big button finds a gap in the list.
  tap(page.ui.m_list_task.cells[1].m_btn);
  await play();
  const sent: unknown[] = [];
  // The real method is bound before the spy takes its place; the spy passes each message on
  // through it, so the game goes on as usual while the claims and level-ups are noted.
  const send = GSMIns.sendServer.bind(GSMIns);
  vi.spyOn(GSMIns, "sendServer").mockImplementation((record) => {
    if (record instanceof GetPlayerLevelTaskC2GS || record instanceof PlayerMsg)
      sent.push(record.copyOne());
    return send(record);
  });
  // Drops what the first claim may have said, so that the check below hears the level-up alone.
  said.length = 0;
  tap(page.ui.m_btn_up);
  const view = await opened(VQPlayerLevelLvUpViewNew);
  // Index 1 is claimed already, so one claim carries the two that are left, counted over the whole
  // list, and the level-up from title 3 follows without a second tap.
  expect(sent).toMatchObject([
    { index: [0, 2], invZ7Z8Str: "PLWaitLvUp" },
    { type: 3, val: 3 },
  ]);
  expect(view.ui.m_power.m_txt_power_add.text).toBe(foretold);
  // What the title opens may bring power of its own.
  expect(DC.selfVo.combatPower - power).toBeGreaterThanOrEqual(Number(foretold));
  expect(said).toEqual([]);

  // One privilege and four functions; a tap in the first second is not heard.
  tapBeside();
  await play(3000);
  tapBeside();
  // The second tap starts the unlocking. After 250 + 4 x 300 + 900 = 2350 ms the view must still
  // be open, and 200 ms later, at 2550, it must have closed by itself.
  await play(250 + 4 * 300 + 900);
  expect(view.isOpening).toBe(true);
  await play(200);
  expect(view.isOpening).toBe(false);
  // The flag is back on, so later gains of power are told again.
  expect([DC.selfVo.cLv, DC.getItemCostNum(GIFT_BOX), DC.isShowPowerChange]).toEqual([4, 1, true]);

  await untilOffered();
  await tapThrough("去看看");
  await tapThrough("购买");
  // GOLD was read before the rise, so the pack's 60 is the whole difference since then.
  expect(DC.selfVo.currency.GOLD).toBe(GOLD - 60);
  // A restarted server must still know both the title and the purchase, and its stock must agree
  // with the client's.
  const { player } = await restartServer(game);
  expect(player.data.cLv).toBe(4);
  expect(textsOnScreen()).toContain("已售完");
  expectSameStock(player);
});

// The sample player stands at title 10 here, as no other is asked for.
test("with a task open the button is grey, the server refuses, and 前往 leads back to the exploration with its aim", async () => {
  const { page, game } = await openTitle({});
  expect(page.ui.m_btn_up.grayed).toBe(true);
  // Both requests go out past the grey button, so it is the server that has to turn them down;
  // neither the title nor the first task's status may move.
  GSMIns.sendServer(PlayerMsg.with({ type: PlayerAction.LevelUp, val: 10 }));
  GSMIns.sendServer(GetPlayerLevelTaskC2GS.with({ cfgId: [30101], index: [0] }));
  await play();
  expect(game.player.data.cLv).toBe(10);
  expect(game.player.data.playerData.taskArr[0].status).toBe(enumStatus.def0);
  const said = notices();
  tap(page.ui.m_list_task.cells[0].m_btn);
  await until(() => page.destroyed);
  expect(said).toEqual(["击败大鼓肚金蟾"]); // there nothing else would tell him
});

/** The functions that a title opens come ahead of what else it brings. */
async function untilTold(words: string): Promise<void> {
  // Each turn closes whichever of the two popups is open and waits 500 ms, so the loop gives up
  // after 30 turns, or 15 seconds. The last until then fails if the words never came.
  for (let turn = 0; turn < 30 && !textsOnScreen().includes(words); turn++) {
    const { VQFunctionOpenView, VQGetRewardView } = UINameConst;
    FGUIManager.ins.getActivePanel(VQFunctionOpenView.uiName)?.onClosePanel();
    FGUIManager.ins.getActivePanel(VQGetRewardView.uiName)?.onClosePanel();
    await play(500);
  }
  await until(words);
}

/**
 * The offer has to be the end of the chain: once it shows, no telling of new functions may still
 * be running.
 */
async function untilOffered(): Promise<void> {
  await untilTold("去看看");
  expect(VQFunctionOpenMgr.ins.startExecute, "functions that are told after it").toBe(false);
}

test("a page that is closed before the answer leaves the reward to the usual popup, and the pack follows; an open window tells the new title", async () => {
  const { page } = await openTitle({ cLv: 3 });
  // The window is loaded ahead so that show puts it up at once; the panel is read right after it,
  // without a wait.
  await FGUIManager.ins.preload(UINameConst.VQToStrongPowerView);
  tap(page.ui.m_btn_up);
  page.close();
  FGUIManager.ins.show(UINameConst.VQToStrongPowerView);
  const advice = FGUIManager.ins.getActivePanel(UINameConst.VQToStrongPowerView.uiName)!;
  const shown = () => advice.ui.m_lvName.text;
  // No time has passed since the tap, so the window still names the old title. It has to change to
  // the new one while it stays open.
  expect(shown()).toBe(VQPlayerLevelTbl.getCfg(3)!.lv_name);
  await until(() => shown() === VQPlayerLevelTbl.getCfg(4)!.lv_name);
  advice.close();
  // With the page gone there is no level-up view, and the reward comes in the general popup
  // instead.
  await until("恭喜获得");
  expect([DC.selfVo.cLv, DC.isShowPowerChange]).toEqual([4, true]);
  await untilOffered();
});

test("a level-up that is lost with the line leaves gains of power to be told, and the next tap brings it; what it opens is no gain of the title after it", async () => {
  const { game, page } = await openTitle({ cLv: 3 });
  // The request is held back and the line cut before it is let go, so the server never gets it.
  // The client must then turn the telling of power on again and stay at title 3.
  game.network.isHeld = true;
  tap(page.ui.m_btn_up);
  game.network.cut();
  game.network.isHeld = false;
  await until(() => DC.isShowPowerChange);
  expect(DC.selfVo.cLv).toBe(3);
  tap(page.ui.m_btn_up);
  await dismissLevelUp();
  expect(DC.selfVo.cLv).toBe(4);

  await untilOffered();
  tapBeside();
  await play(600);
  // The functions of title 4 have added their power by now. The gain foretold for title 5 and the
  // one its view shows must agree, which they would not if that power were counted in one of them.
  const foretold = page.ui.m_gain.text.replace("晋升 ", "");
  tap(page.ui.m_btn_up);
  const { ui } = await opened(VQPlayerLevelLvUpViewNew);
  expect(ui.m_power.m_txt_power_add.text).toBe(foretold);
});

test("once a title has unlocked what it brings, a tap closes it at once", async () => {
  const { page } = await openTitle({ cLv: 3 });
  tap(page.ui.m_btn_up);
  await until("点击空白处继续");
  const view = await opened(VQPlayerLevelLvUpViewNew);
  tapBeside();
  // The last function cell turns to its unlocked state at the end of the row, so from here nothing
  // is left to play and the next tap may close the view.
  await until(() => view.ui.m_list_fun.cells.at(-1)?.m_c1.selectedIndex === 1);
  await play(320);
  tapBeside();
  await play(500);
  expect([view.destroyed, DC.isShowPowerChange]).toEqual([true, true]);
});

test("levels that have waited for a title tell their power in their own window after it", async () => {
  const { page } = await openTitle({ cLv: 2, shipGrade: 9 });
  tap(page.ui.m_btn_up);
  await opened(VQPlayerLevelLvUpViewNew);
  const risen = () => textsOnScreen().filter((text) => text.startsWith("战力 +"));
  // The ship's grade has risen already behind the title's view, yet no gain of power may be on
  // screen until the window for levels comes.
  expect([DC.selfVo.shipGrade > 9, risen()]).toEqual([true, []]);
  await dismissLevelUp();
  await until("新功能开启");
  expect(risen()).toEqual([]);
  await untilTold("等级提升");
  const { ui } = await opened(UINameConst.VQTipsLvUpView);
  // Exactly one gain is shown, and it is the one in that window, so it is not told twice.
  expect(risen()).toEqual([ui.m_power.text]);
});

test("the star page waits for the title's day, then raises it without a claim", async () => {
  const { game } = await openTitle({ cLv: 4 });
  const next = VQPlayerLevelTbl.getCfg(5)!;
  // The day is written into the shared table row, two days after today, and is put back to 0 when
  // the test ends because other tests read the same row.
  next.unlock_time = DateUtil.getKFDay() + 2;
  onTestFinished(() => void (next.unlock_time = 0));
  await tapThrough("星级");
  await until("下一头衔开放还需");
  // Sent directly, since the page offers no button yet; the server has to hold to the day as well.
  GSMIns.sendServer(PlayerMsg.with({ type: PlayerAction.LevelUp, val: 4 }));
  await play();
  expect(DC.selfVo.cLv).toBe(4);

  await moveClock(game.server, 2 * SECONDS_PER_DAY);
  // A little over a second lets the page notice by itself that the day has come.
  await play(1100);
  await tapThrough("晋升");
  await dismissLevelUp();
  expect(textsOnScreen()).toContain("二星探路人");
  expect(DC.isShowPowerChange).toBe(true);
});

test("the star page counts the pieces that a title asks for", async () => {
  await openTitle({ cLv: 21 });
  await tapThrough("星级");
  // The sample player wears one such piece out of the four, and the page has to show the count
  // beside the goal.
  await until("四个部位穿上奇品装备（当前 1/4）");
});

test("the earlier view claims first and raises with the next tap", async () => {
  const { network } = (await openTitle({ cLv: 3 })).game;
  await tapThrough("一览", "最终形象");
  const view = await opened(UINameConst.VQPlayerLevelView);
  // The fraction is cut off and not rounded: 150.7 shows as 150.
  expect(view.convertProp(["ATK", 150.7])).toBe("攻击+150");
  const told = notices();
  // While the answer to the first claim is held, the button is tapped too. A second claim that
  // named the same task would be refused as a whole, so there must be one finished task and no
  // complaint.
  network.isHeld = true;
  tap(view.ui.m_list_task.cells[0]);
  await play(400);
  tap(view.ui.m_btn_lvUp);
  await play(400);
  network.isHeld = false;
  await play();
  expect([view.getCompletedCount(), told]).toEqual([1, []]);
  tap(view.ui.m_btn_lvUp);
  await play();
  // The first tap claims what is left; the second comes too soon and must not raise the title,
  // which stays at 3 with the red dot on.
  tap(view.ui.m_btn_lvUp); // of a double tap
  await play(300);
  expect([DC.selfVo.cLv, view.ui.m_red.visible]).toEqual([3, true]);
  tap(view.ui.m_btn_lvUp);
  await opened(VQPlayerLevelLvUpViewNew);
  // It shows the new title also if that view is swept away.
  FGUIManager.ins.closePanel(VQPlayerLevelLvUpViewNew.uiName);
  await until(() => view.ui.m_name.text === VQPlayerLevelTbl.getCfg(4)!.lv_name);
  const shines = () => view.ui.m_list.cells.map(({ m_t0 }) => m_t0.playing);
  await until(() => shines()[0]);
  await untilOffered();
  await until(() => !shines()[0]);
  // The event alone, with no new title behind it, must not start the shine again.
  E.ins.event(EventName.ON_PLAYER_LV_UP);
  await play(50);
  expect(shines()).not.toContain(true);
});

test("a title's own task counts and pays, and its free pack and reward clear their dots", async () => {
  const { game, page } = await openTitle({ cLv: 2 });
  DataCenter.autoShowSettlementView = false;
  const doors = [page.ui.m_btn_titles, page.ui.m_btn_tasks, page.ui.m_btn_gift];
  count(game.player, ServerCounter.Explorations, 99);
  await play();
  // Of 99 explorations the record keeps 25, where the count for this task stops. Values are held
  // as text, which levelTaskProgress turns into numbers.
  expect(DC.selfVo.playerData.getPLOne(2)?.[0].taskDic).toEqual({ 201: "25" });
  expect(doors.map((door) => door.m_red.visible)).toEqual([true, true, true]);
  tap(doors[0]);
  const { ui } = await opened(UINameConst.VQPlayerLevelMainView);
  // Each tab has one thing to take, and taking it must put out the dot on the matching button of
  // the first page.
  for (const tab of [ui.m_tab_titles, ui.m_tab_tasks, ui.m_tab_gifts]) {
    tap(tab);
    await tapThrough("领取");
  }
  expect(doors.map((door) => door.m_red.visible)).toEqual([false, false, false]);
  expectSameStock(game.player);

  // Two titles ahead and no further.
  const packs = textsOnScreen().filter((text) => /^..[随大小]礼$/.test(text));
  expect([...new Set(packs)]).toEqual(["提灯随礼", "提灯大礼", "探路小礼"]);
  tapText("探路小礼");
  await until("晋升为探路人后开启");
});

test("a deed that can be done once only counts for a title's own task also when it was done before", async () => {
  const { player } = await startOnMainScreen({ cLv: 8 });
  // The deed is counted under title 8, before the tasks of title 9 are given. Only the second task
  // may take it over; the others start from nothing.
  count(player, ServerCounter.Idols);
  player.data.cLv = 9;
  giveTitleTasks(player);
  const states = VQPlayerlevelTaskTbl.getAllCfg(9).map((task) => levelTaskState(player.data, task));
  const { GoTo, CanReceive } = GoalState;
  expect(states).toEqual([GoTo, CanReceive, GoTo, GoTo]);
});

test("a free pack is claimed; one that is paid for while another tab shows is sold out on the way back", async () => {
  const { game, page } = await openTitle({ cLv: 3 });
  DataCenter.autoShowSettlementView = false;
  tap(page.ui.m_btn_gift);
  const { ui } = await opened(UINameConst.VQPlayerLevelMainView);
  await tapThrough("提灯随礼", "领取");
  await until("已领取");
  tapText("提灯大礼");
  expect(textsOnScreen()).not.toContain("已售完");
  // The pack's list is hidden while the payment arrives, so it has to be drawn afresh when the tab
  // is opened again.
  tap(ui.m_tab_titles);
  const { id, price } = VQRechargeTbl.getCfg(3561)!;
  // The payment is settled in hundredths of the table's price: a price of 30 would be paid as
  // 3000.
  settleOrder(game.server, openOrder(game.player, id), price * 100);
  await play();
  tap(ui.m_tab_gifts);
  await until("已售完");
});

test("the first title has no packs to open", async () => {
  await openTitle({ cLv: 1 });
  const said = notices();
  await tapThrough("礼包");
  expect(said).toEqual(["头衔进阶后开启"]);
  // The refusal comes before the window is made, so not even a hidden panel may exist.
  expect(FGUIManager.ins.getPanel(UINameConst.VQPlayerLevelMainView.uiName)).toBeUndefined();
});

// Each value is kind, level and id as the client would send them. An arrival reward is noted with
// id 0, as 500000; under id 1 it would be noted as 500001, and arrivalState would still offer it.
test.each([
  { what: "a pack that costs money", value: [LevelClaim.Gift, 3, 3] },
  { what: "a pack of a title ahead", value: [LevelClaim.Gift, 11, 11] },
  { what: "that pack under a title held", value: [LevelClaim.Gift, 2, 11] },
  { what: "a task that is not done", value: [LevelClaim.Task, 2, 201] },
  { what: "a reward under another id", value: [LevelClaim.Arrival, 2, 1] },
])("the server does not give $what", async ({ value: [kind, level, id] }) => {
  const { player } = await startOnMainScreen();
  await ask(eCmdType.playerlevel_2, [kind, level, id]);
  // Records of all levels are looked through, so a reward noted under the wrong level would show
  // as well.
  expect(player.data.playerData.plArr.flatMap((one) => one.rewardArr)).toEqual([]);
});

test("a title's task whose place is still closed says what opens it", async () => {
  await openTitle({ player: "created", cLv: 2, chapter: 4, pointsCleared: 3 });
  const said = notices();
  await tapThrough("历练", "未开启");
  await until(() => said.length > 0);
  // The words depend on which function is closed, so any of the table's own messages will do.
  expect(VQFunctionOpenTbl.getAllCfg().map(({ error }) => error)).toContain(said[0]);
});
