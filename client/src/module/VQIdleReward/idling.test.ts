/*
 * Checks idling in all its places: the road's reward, quick claims, the kitchen's stamina, meals,
 * the cave and the experience camp. Most tests start a client with a server, move the server's
 * clock, claim by tapping and compare the stock before and after. Some send a claim a second time
 * by hand, to see that the server pays once whatever the page allows. A few call the rules
 * directly with a bare record, and those load the tables themselves first.
 */
import { expect, test } from "vitest";
import { canTap, tap, tapText, textsOnScreen } from "../../../../engine";
import { LONG_FRAME_MS, play, reloadPage, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { moveClock, restartServer } from "../../../../testing/server";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn, startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { standAt } from "../../../../server/players";
import { loadTables } from "../../../../tables";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType } from "../../../message/commands";
import { OutPutKind, ServerCounter } from "../../../message/enums";
import { OneMonthCard } from "../../../message/game/RechargeMsg";
import { GetOutPutMsg } from "../../../message/game/TaskMsg";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQIdleExpTbl, VQidleMainLvTbl, VQMonthCardTbl } from "../../tbl";
import { DISPLAY_ZONE, wallClock } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { HOUR, isBetweenHours } from "../VQHangeUp/rules";
import { VQHangUpCtr } from "../VQHangeUp/VQHangUpCtr";
import { mainLevelOf } from "../VQHangUpCave/rules";
import { VQHangUpCaveCtr } from "../VQHangUpCave/VQHangUpCaveCtr";
import { hourly } from "../VQHangUpCave/VQHangUpCaveItemData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { LIFE_CARD, MONTH_CARD } from "../VQWelfare/rules/cards";
import { foundBetween, hasMonthCard, idleRatesOf, quickClaimsADay } from "./rules";
import { VQIdleRewardData } from "./VQIdleRewardData";

/** The row of `VQMonthCard` that brings more experience for a week. */
const EXPERIENCE_CARD = 4;

const have = (key: string | number) => DC.getItemCostNum(key);
/**
 * Undefined when there is no such node, which differs from 0, a node that does not call.
 */
const dot = (name: string) => VQReddotManager.ins.findNode(name)?.count;

/**
 * Waits for the reward's page, closes it and leaves half a second for whatever follows it. A test
 * that expects no payment must not call this, as it waits for the page to open.
 */
async function closeReward(): Promise<void> {
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(500);
}

test("the idle reward grows across a restart up to its cap, and is paid once", async () => {
  const game = await startOnMainScreen({ cLv: 8 });
  await tapThrough("挂机", "领取");
  // Just after the start less than the shortest time has passed, so the claim is refused with a
  // text instead of a reward.
  expect(textsOnScreen()).toContain("距离上次奖励领取时间不足1分钟，无法领取");

  const { server, player } = await restartServer(game);
  // Far beyond the cap, so that the amount below depends on the cap and not on the exact time
  // away.
  await moveClock(server, 30 * HOUR);
  await play(1500);
  // Read before the claim, because the second request below has to repeat the value of the first.
  const { idleTime } = DC.selfVo.opData;
  const before = have("MONEY");
  const hours = VQIdleRewardData.ins.getMaxTime() / HOUR;
  // Takes the first pair for MONEY, whose stock is compared below.
  const [[, perHour]] = VQIdleRewardData.ins.getReward();
  tapText("领取");
  await closeReward();
  // The same claim once more, past the button. If it were paid too, the difference below would be
  // about twice as large.
  GSMIns.sendServer(GetOutPutMsg.with({ type: OutPutKind.Idle, val: idleTime }));
  await play(500);
  // The stock grows by whole pieces while hours times rate may be broken, so less than one piece
  // of difference is allowed.
  expect(Math.abs(have("MONEY") - before - hours * perHour)).toBeLessThan(1);
  expect([stockOf(player.data, "MONEY"), VQIdleRewardData.ins.canReceive]).toEqual([
    have("MONEY"),
    false,
  ]);
});

test("a card that ends while he is away still counts for what has gathered since he left", async () => {
  const { server } = await startOnMainScreen({
    // Both cards end one hour from now, and he stays away for thirty.
    prepare({ data, server: { now } }) {
      for (const card of [MONTH_CARD, EXPERIENCE_CARD])
        data.vipData.mcDic[card] = OneMonthCard.with({ eT: now + HOUR, rT: now });
    },
  });
  const { bunData } = VQHangUpCtr.ins;
  const caps = () => [VQIdleRewardData.ins.getMaxTime() / HOUR, bunData.getMaxTime()];
  const promised = caps();
  // Taken while the cards are still running. Asked after the clock has moved, the rates would be
  // those without them.
  const rates = Object.fromEntries(VQIdleRewardData.ins.getReward());
  await moveClock(server, 30 * HOUR);
  await play(1500);
  // What waits is gathered under the privileges of its beginning, so the caps must not shrink with
  // the end of the cards.
  expect(caps()).toEqual(promised);
  const before = ["MONEY", 101].map(have);
  await tapThrough("挂机", "领取");
  await closeReward();
  for (const [at, key] of ["MONEY", 101].entries())
    expect(Math.abs(have(key) - before[at] - promised[0] * rates[key])).toBeLessThan(1);
  // With the claim a new span begins, now without the cards, and the cap is 2 hours lower.
  expect(VQIdleRewardData.ins.getMaxTime() / HOUR).toBe(promised[0] - 2);
});

test.each([
  { view: "VQIdleRewardView", says: ["挂机多攒2小时", "每天15玉币"] },
  { view: "VQHangUpBunView", says: ["每天30玉币", "体力上限多20点"] },
  { view: "VQHangUpExpView", says: ["每天30玉币", "每天15玉币"] },
])("the cards in $view name what they bring there", async ({ view, says }) => {
  await startOnMainScreen({ cLv: 8 });
  JumpView.openNamed(view);
  // Waits for the first text only; the page is then up, and the rest is checked together.
  await until(says[0]);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(says));
});

test("whoever has walked on and comes back another day hears what the new road brings", async () => {
  const { server, player } = await startGame({ cLv: 24, chapter: 22 });
  // Moves him on in the server's record; the page is then loaded anew, so that he logs in from the
  // new place.
  standAt(player, 26, 1);
  reloadPage(server);
  await logIn();
  await moveClock(server, 2 * HOUR);
  // Both times are kept before either claim is sent, as each request has to name the time of its
  // own source.
  const { t1, idleTime } = DC.selfVo.opData;
  // The kitchen's stamina does not come from the road.
  GSMIns.sendServer(GetOutPutMsg.with({ type: OutPutKind.Stamina, val: t1 }));
  await closeReward();
  await play(1000);
  // Claiming from the kitchen must not use up the news, which belongs to the road's claim that
  // follows.
  expect(textsOnScreen()).not.toContain("路更远了");
  GSMIns.sendServer(GetOutPutMsg.with({ type: OutPutKind.Idle, val: idleTime }));
  await closeReward();
  await opened(UINameConst.VQHookRewardUpView);
  // As much as before is nothing new.
  expect(textsOnScreen()).not.toContain("2/时");
});

test("claiming often loses nothing of what is found seldom", () => {
  // Sixty spans of a minute that join without a gap, from second 7 to second 3607. At 2 an hour
  // two of them hold one piece each; the other 58 are empty and disappear in flat().
  const minutes = Array.from({ length: 60 }, (_, at) =>
    foundBetween(at * 60 + 7, at * 60 + 67, [[501, 2]]),
  );
  expect(minutes.flat()).toEqual([
    [501, 1],
    [501, 1],
  ]);
});

test("a few per cent more of what is found slowly bring more", () => {
  loadTables();
  // A day's finds for a bare record with the given privileges and no raises from elsewhere.
  const dayWith = (privilegeIds: Record<number, number>) =>
    foundBetween(0, 24 * HOUR, idleRatesOf(new UserDataGS2C(), { privilegeIds }, {}));
  const experience = (found: ItemPair[]) => found.find(([key]) => key === 101)?.[1];
  const card = VQMonthCardTbl.getCfg(4)!.privilegeid;
  // 384 in a day is 16 an hour, and 396 is 16.5. If the hourly rate were cut to whole pieces, the
  // card would bring nothing.
  expect([experience(dayWith({})), experience(dayWith({ [card]: 1 }))]).toEqual([384, 396]);
});

test("the month card brings one quick idling more, beside the card for life too", () => {
  loadTables();
  const claimsWith = (...cards: number[]) => {
    const ud = new UserDataGS2C();
    // The cards end at 2 and are judged at time 1, so both are still running.
    for (const id of cards) ud.vipData.mcDic[id] = OneMonthCard.with({ eT: 2 });
    return quickClaimsADay(hasMonthCard(ud, 1), { privilegeIds: {} });
  };
  expect([claimsWith(LIFE_CARD), claimsWith(LIFE_CARD, MONTH_CARD)]).toEqual([3, 4]);
});

test("quick idling is free once, which calls, then costs jade, once more with a title's privilege", async () => {
  const { main } = await startOnMainScreen({ cLv: 15 });
  // The stock before the first claim; the amounts below are sums since then and not single prices.
  const jade = have("GOLD");
  const { m_red } = main.ui.m_midBtns.m_btn_hangUp;
  expect(m_red.visible).toBe(true);
  await tapThrough("挂机", "快速挂机");
  expect(textsOnScreen().join()).toContain("最多攒13小时40分，");
  const { ui } = await opened(UINameConst.VQFastIdleView);
  const paid = [];
  for (let claim = 0; claim < 4; claim++) {
    // Read before the tap, because the claim changes the title to that of the next one.
    const { title } = ui.m_receiveBtn;
    tap(ui.m_receiveBtn);
    await closeReward();
    paid.push([title, jade - have("GOLD")]);
  }
  // The fifth tap finds no claim left and must end in the message, without a reward page.
  tap(ui.m_receiveBtn);
  await until("本日剩余快速挂机次数不足！");
  // The sums 0, 30, 90 and 150 mean prices of 0, 30, 60 and 60.
  expect(paid).toEqual([
    ["领取", 0],
    ["再催一次", 30],
    ["再催一次", 90],
    ["再催一次", 150],
  ]);
  // The dot stands for the free claim, so it is gone although paid ones were offered after it.
  expect(m_red.visible).toBe(false);
});

test("stamina grows only in the kitchen, and the time of an unfinished point is kept", async () => {
  const { server } = await startOnMainScreen({ stock: { POWER: 40 } });
  await tapThrough("领体力");
  const { ui } = await opened(UINameConst.VQHangUpBunView);
  // 270 seconds are not enough for one point, so the claim is refused and the time must go on
  // counting.
  await moveClock(server, 270);
  tap(ui.m_btn_award);
  await until("距离上次奖励领取时间不足");

  await moveClock(server, 450);
  // Points that wait are not in the stock yet; only the claim adds them.
  expect(have("POWER")).toBe(40);
  tap(ui.m_btn_award);
  await closeReward();
  expect(have("POWER")).toBe(42);
  // 270 and 450 seconds make 720. Two points of 300 seconds each were paid, and the 120 left over
  // stay on the clock.
  expect(VQHangUpCtr.ins.bunData.getCurTime()).toBeGreaterThanOrEqual(120);

  tapText("添柴");
  await closeReward();
  // Adding wood brings 24 at once, from 42 to 66, and leaves two more for the day.
  expect([have("POWER"), VQHangUpCtr.ins.bunData.fastLeft]).toEqual([66, 2]);
  expect(ui.m_btn_award.m_red.visible).toBe(false);
  await moveClock(server, HOUR);
  await play(1000);
  expect([dot(VQReddotConst.hangUpBun), ui.m_btn_award.m_red.visible]).toEqual([1, true]);
});

test("the camp calls for stamina only once its entrance stands there; the purse and the idle reward's screen do before", async () => {
  const { main, server } = await startOnMainScreen({ cLv: 2, chapter: 4 });
  await moveClock(server, 2 * HOUR);
  await play(10_500, LONG_FRAME_MS); // the dots follow every ten seconds
  // The purse and the dot of the camp are judged apart: the first cell calls here, while the node
  // below still stands at 0.
  expect(main.ui.m_top.cells.map((cell) => cell.m_red.visible)).toEqual([true, false, false]);
  await tapThrough("挂机");
  const { ui } = await opened(UINameConst.VQIdleRewardView);
  expect([dot(VQReddotConst.hangUpBun), ui.m_btn_stamina.m_red.visible]).toEqual([0, true]);
});

// The first hour counts and the last does not: 12:00 is served, 14:00 no longer.
test.each([
  [11, 59, false],
  [12, 0, true],
  [13, 59, true],
  [14, 0, false],
])("a meal from 12 to 14 at %i:%i: %s", (hour, minute, isServed) => {
  // The hour is meant in the zone of display, so the zone is taken off to get UTC. Date.UTC also
  // accepts an hour below zero and goes back to the day before.
  expect(isBetweenHours(Date.UTC(2026, 0, 5, hour - DISPLAY_ZONE, minute), 12, 14)).toBe(isServed);
});

test("the open kitchen serves on the stroke of twelve", async () => {
  const { server } = await startOnMainScreen({ cLv: 8 });
  // Leads to six seconds before the next day's noon. At 15:20 it adds 21 hours less 20 minutes and
  // 6 seconds, which ends at 11:59:54.
  await moveClock(server, (36 - wallClock(server.now).hour) * HOUR - (server.now % HOUR) - 6);
  JumpView.jump(1319);
  const [noon] = (await opened(UINameConst.VQHangUpBunView)).ui.m_list_reward.cells;
  const served = [noon.m_btn_award.grayed];
  // Plays the rest of the hour and 1.1 seconds more: with six seconds left, 7100 milliseconds. The
  // button has to change by itself while the page is open.
  await play((HOUR - (server.now % HOUR)) * 1000 + 1100);
  served.push(noon.m_btn_award.grayed);
  // closeTo with 0 digits allows less than half a second around 1, so the page is seen right after
  // the stroke.
  expect([served, server.now % HOUR]).toEqual([[true, false], expect.closeTo(1, 0)]);
});

test("a meal and the secret place pay once a day", async () => {
  const { player, server } = await startOnMainScreen({ cLv: 8, stock: { POWER: 40 } });
  // Full hours only, so the minutes stay: 15:20 becomes 12:20 on the next day, in the middle of
  // the noon meal.
  await moveClock(server, (36 - wallClock(server.now).hour) * HOUR);
  JumpView.jump(1319);
  const [noon, evening] = (await opened(UINameConst.VQHangUpBunView)).ui.m_list_reward.cells;
  // The evening meal is tapped first, at a time when it is not served, and must add nothing to the
  // 60 of the noon meal.
  tap(evening.m_btn_award);
  tap(noon.m_btn_award);
  await closeReward();
  // Asks for the meal again past the button, which is already shut.
  VQHangUpCtr.ins.getOutPutMsg(OutPutKind.Meal, 0);
  await play(500);
  expect([have("POWER"), canTap(noon.m_btn_award), dot(VQReddotConst.hangUpSjBoss)]).toEqual([
    100,
    false,
    1,
  ]);

  FGUIManager.ins.closePanel(UINameConst.VQHangUpBunView.uiName);
  JumpView.openNamed("VQHangUpSecretPlaceView");
  await opened(UINameConst.VQHangUpSecretPlaceView);
  await tapThrough("领取");
  await closeReward();
  expect(dot(VQReddotConst.hangUpSecret)).toBe(0);
  // The counter on the server shows that the claim was booked there, and once only.
  expect(player.data.activeData.numArr[ServerCounter.IdleClaims]).toBe(1);
});

test("one who comes back without stamina is shown the kitchen, and the popups go on after it", async () => {
  const { server, player } = await startOnMainScreen({ stock: { POWER: 3 } });
  await moveClock(server, 24 * HOUR);
  const kitchen = await opened(UINameConst.VQHangUpBunView);
  // The next day begins over it, and does not show it once more.
  await moveClock(server, 24 * HOUR);
  // The kitchen is still open from the day before, so the new day must not queue another popup
  // behind it.
  expect(PopupCtrl.ins.hasNext).toBe(false);
  tap(kitchen.ui.m_btn_award);
  await opened(UINameConst.VQGetRewardView);
  expect(have("POWER")).toBe(stockOf(player.data, "POWER"));
  // He had 3, so at least 144 points must have come from the kitchen.
  expect(have("POWER")).toBeGreaterThanOrEqual(147);
});

test("a cave's line is started, fills up to its cap, is collected and raised", async () => {
  const { server, player } = await startOnMainScreen({ stock: { MONEY: 5000, 411: 7 } });
  const ctr = VQHangUpCaveCtr.ins;
  const [coins, food, stones] = ctr.data.getArrCave();
  JumpView.openNamed("VQHangUpCaveView");
  const { ui } = await opened(UINameConst.VQHangUpCaveView);
  for (const at of [1, 3]) tap(ui.m_list_reward.cells[at].m_btn_start);
  // Gives the two requests time to be answered, so that the lines run before the clock is moved.
  await play(300);
  await moveClock(server, 11 * HOUR);
  // Longer than the ten seconds in which the dots are renewed.
  await play(11_000);
  // After 11 hours the first line still has room, although others already tell that they are full.
  expect([ctr.getIdleProgress(0) < 1, textsOnScreen()]).toEqual([
    true,
    expect.arrayContaining(["有几样已经装满了"]),
  ]);
  // Makes 40 hours in all, by which the first line has reached its cap.
  await moveClock(server, 29 * HOUR);
  await play(11_000);
  expect([ctr.getIdleProgress(0), dot(VQReddotConst.campsiteCaveAward), stones.waiting]).toEqual([
    1, 1, 0,
  ]);

  // Worked out before the tap, because collecting empties the lines. The food is expected at its
  // cap, the coins at what they show as waiting.
  const due = [
    have("MONEY") + coins.waiting,
    have(501) + food.getIdleSpawnPerHourAndMaxNum().maxNum,
  ];
  tapText("全部收取");
  await closeReward();
  expect([have("MONEY"), have(501), dot(VQReddotConst.campsiteCaveAward)]).toEqual([...due, 0]);

  // The first tap chooses the line, and the button in the panel then raises it.
  tap(ui.m_list_reward.cells[0].m_btn_up);
  await play(300);
  tap(ui.m_comp_panel.m_btn_up);
  await play(300);
  // The step to level 2 uses up all 7 of 411, and the MONEY on screen must agree with the server's
  // record.
  expect([coins.info?.level, have(411), have("MONEY")]).toEqual([
    2,
    0,
    stockOf(player.data, "MONEY"),
  ]);
});

test("a part is told by the span of its whole, and hundreds without a tenth", () => {
  // 0.2 an hour is told as 4.8 a day, and 8 as 192 a day. With 29.8 as the whole, the same 8 stays
  // by the hour, so that both parts use one span. 454.5 is rounded to 455.
  expect([hourly(0.2), hourly(8), hourly(8, 29.8), hourly(454.5)]).toEqual([
    "4.8/天",
    "192/天",
    "8/小时",
    "455/小时",
  ]);
});

test("the last boss, who has no land behind him, brings the fire to its last level", () => {
  loadTables();
  const record = new UserDataGS2C();
  const last = VQidleMainLvTbl.rows.at(-1)!;
  record.vq_exploreChapterData.maxBossId = last.eventId;
  // Compares by identity: it has to be the very row of the table, not one that looks like it.
  expect(mainLevelOf(record)).toBe(last);
});

test("the experience camp is collected, and sped up once a day", async () => {
  const { server, player } = await startOnMainScreen();
  JumpView.openNamed("VQHangUpExpView");
  const view = await opened(UINameConst.VQHangUpExpView);
  await tapThrough("收取");
  // Nothing has gathered yet, so the first tap is refused and pays nothing.
  await until("距离上次奖励领取时间不足");
  await moveClock(server, 2 * HOUR);
  await tapThrough("收取");
  // The time starts again from 0 once the camp is collected.
  expect(view.ui.m_txt_time.text).toMatch(/^0\//);

  const jade = have("GOLD");
  tapText("加练");
  // The page closes itself after the speeding up, which shows that the answer has arrived.
  await until(() => view.destroyed);
  // The price comes from the table's first row, the day's counter stands at 1, and the experience
  // on screen equals that of the server.
  expect([jade - have("GOLD"), DC.selfVo.opData.campCount, have(101)]).toEqual([
    VQIdleExpTbl.rows[0].fastCost[0][1],
    1,
    stockOf(player.data, 101),
  ]);
});

test.each([
  { shipGrade: 89, refusal: 0 },
  { shipGrade: 90, refusal: 3028 },
])("at level $shipGrade of 90 experience calls and is sold, or not", async (grown) => {
  const { server } = await startOnMainScreen({ shipGrade: grown.shipGrade });
  const isUseful = grown.refusal === 0;
  await moveClock(server, 2 * HOUR);
  // Sent by hand, so that the dot is worked out now instead of at its next regular turn.
  E.ins.event(EventName.VQ_HANGUP_TIME_CHANGED);
  await play();
  expect(dot(VQReddotConst.campsiteExpAward)).toBe(Number(isUseful));
  const jade = have("GOLD");
  // 0 means that the purchase was accepted. At level 90 the server itself has to refuse it,
  // whatever a page would offer.
  expect((await ask(eCmdType.campFast, [VQIdleExpTbl.rows[0].id])).refusal).toBe(grown.refusal);
  // Jade may go down only when the experience was really sold.
  expect(have("GOLD") < jade).toBe(isUseful);
});
