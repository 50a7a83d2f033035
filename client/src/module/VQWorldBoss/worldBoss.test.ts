/*
 * Walks the world boss through the running client against a test server: fights, quick attempts,
 * buying, ranking, mails and the change of day. A last table of cases checks attemptsLeft and
 * attemptPrice alone. Most steps tap the labels a player sees, so a changed text on a button
 * breaks the walk.
 */
import { expect, test } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { abortFight, LOAD_FAILED_NOTICE } from "../combat/fightFlow";
import { JumpView } from "../jump/JumpView";
import { attemptPrice, attemptsLeft } from "./rules";

const { VQWorldBossView, VQWorldBossSettlementView, VQWorldBossRankView } = UINameConst;
/**
 * The jump that opens the boss view, the item in which the stages pay, and a day in seconds.
 */
const [BOSS, POINTS, DAY] = [1231, 243, 86_400];
const idle = { settings: { idleResidents: true } };

test("from the hub: a blow is weighed, pays its stages once, and is ranked and mailed", async () => {
  const running = await startFighter({ ...idle, stock: { GOLD: 100 } });
  const points = DC.getItemCostNum(POINTS);
  await tapThrough("玩法", "组队", "世界首领", "上秤");
  await fightUntil(() => FGUIManager.ins.getActivePanel(VQWorldBossSettlementView.uiName));
  const { userWorldBossData: day } = DC.selfVo;
  // After a single blow the last and the best must be the same.
  expect(day).toMatchObject({ dailyCount: 1, dailyMaxHarm: day.lastHarm });
  expect(day.lastHarm).toBeGreaterThan(30_000);
  expect(DC.getItemCostNum(POINTS) - points).toBe(4);
  await tapThrough("下秤", "快速过秤");
  expect(DC.selfVo.userWorldBossData.dailyCount).toBe(2);
  // Still 4 and not 8: the stages reached by the first blow do not pay a second time.
  expect(DC.getItemCostNum(POINTS) - points).toBe(4);
  await tapThrough("下秤");

  const { ui } = await opened(VQWorldBossView);
  // Must be called before the tap, so that the notice lands in the list that is compared
  // afterwards.
  const said = notices();
  tap(ui.m_fight);
  expect([ui.m_fight.grayed, said]).toEqual([true, ["挑战次数不足"]]);
  tap(ui.m_addTimes);
  await tapThrough("确定");
  // One attempt has been bought, so the gate opens again: both free ones are used, and 1 - (2 - 2)
  // leaves one.
  expect(ui.m_fight.grayed).toBe(false);
  expect(textsOnScreen()).toContain("还能过秤 1/2 次");
  await tapThrough("过秤榜");
  const ranking = await opened(VQWorldBossRankView);
  // Digits alone mean that the player has a place.
  expect(ranking.ui.m_myRank.m_rank.text).toMatch(/^\d+$/);
  ranking.ui.m_days.selectedIndex = 1;
  ranking.close();

  // The used and bought attempts and the stock must come back from what the server has saved.
  const { server, player } = await restartServer(running);
  expect(DC.selfVo.userWorldBossData).toMatchObject({ dailyCount: 2, dailyBuyCount: 1 });
  expectSameStock(player);
  const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  // Two days are sure to pass the end of a day, and eight in all the end of a week, whatever
  // weekday the test starts on.
  await moveClock(server, 2 * DAY);
  expect(mails()).toContain(3100);
  await moveClock(server, 6 * DAY);
  expect(mails()).toContain(3101);
  expect(DC.selfVo.userWorldBossData).toMatchObject({ dailyCount: 0, dailyMaxHarm: 0 });
  for (const name of [VQWorldBossView.uiName, "VQPlayMainList", "VQPlayMain"])
    FGUIManager.ins.closePanel(name);
  await expectBackOnMainScreen();
});

test("a fight that is broken off costs no attempt, and leads back to the boss", async () => {
  await startFighter(idle);
  JumpView.jump(BOSS);
  await tapThrough("上秤");
  await battleScreen();
  abortFight(LOAD_FAILED_NOTICE);
  await play(1000);
  // Beginning a fight takes nothing; a broken one must leave the count at 0.
  expect(DC.selfVo.userWorldBossData.dailyCount).toBe(0);
  (await opened(VQWorldBossView)).close();
  await expectBackOnMainScreen();
});

test("whoever taps on to the fight while a quick attempt is weighed sees what it weighed", async () => {
  const { network } = await startFighter({
    ...idle,
    // Starts from a day on which one attempt is used, so that the view opens in its second button
    // style.
    prepare: ({ data }) => void (data.userWorldBossData.dailyCount = 1),
  });
  JumpView.jump(BOSS);
  const { ui } = await opened(VQWorldBossView);
  // Holding the network keeps the quick attempt unanswered, so the tap on the fight meets the
  // isAsking check and must start nothing.
  network.isHeld = true;
  tap(ui.m_quick);
  await play(500);
  tap(ui.m_fight);
  network.isHeld = false;
  await opened(VQWorldBossSettlementView);
  await play(1000);
  expect(FGUIManager.ins.topPageName).toBe(VQWorldBossSettlementView.uiName);
});

test.each([
  { best: 20_000, words: /就有新的奖励$/ },
  { best: 10 ** 9, words: /再重就是名次$/ },
])("without a new reward, $best of harm leaves something to reach for", async ({ best, words }) => {
  await startFighter(idle);
  // Set on the client alone: the hint is made from this record, without a fight.
  DC.selfVo.userWorldBossData.dailyMaxHarm = best;
  FGUIManager.ins.createOrOpenPanel2(VQWorldBossSettlementView, { args: [] });
  const { ui } = await opened(VQWorldBossSettlementView);
  expect(ui.m_hint.text).toMatch(words);
});

test("a blow begun the day before takes no attempt of the new day", async () => {
  const { server } = await startFighter(idle);
  JumpView.jump(BOSS);
  await tapThrough("上秤");
  await battleScreen();
  // The day changes while the fight is still running.
  await moveClock(server, DAY);
  await fightUntil(() => FGUIManager.ins.getActivePanel(VQWorldBossSettlementView.uiName));
  const { dailyCount, dailyMaxHarm } = DC.selfVo.userWorldBossData;
  // The blow is weighed into the new day's best, yet its count stays at 0.
  expect([dailyCount, dailyMaxHarm > 0]).toEqual([0, true]);
});

// Three free attempts and two for sale. With 4 used and 1 bought, 1 - (4 - 3) leaves 0, and the
// next costs payCount[1], which is 30. With 2 bought there is no price any more.
test.each([
  { dailyCount: 1, dailyBuyCount: 0, left: 2, price: 20 },
  { dailyCount: 3, dailyBuyCount: 0, left: 0, price: 20 },
  { dailyCount: 3, dailyBuyCount: 1, left: 1, price: 30 },
  { dailyCount: 4, dailyBuyCount: 1, left: 0, price: 30 },
  { dailyCount: 4, dailyBuyCount: 2, left: 1, price: undefined },
])("$dailyCount used, $dailyBuyCount bought: $left left", ({ left, price, ...day }) => {
  const row = {
    freeTime: 3,
    payTime: 2,
    payCount: [
      ["GOLD", 20],
      ["GOLD", 30],
    ] as never,
  };
  expect([attemptsLeft(row, day), attemptPrice(row, day)?.[1]]).toEqual([left, price]);
});
