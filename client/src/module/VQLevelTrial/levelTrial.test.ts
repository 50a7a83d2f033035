/*
 * Plays the trials through client and server together: levels, claims, the end, mail, packs and a
 * lost connection. The tests set up a player on the main screen, change the server's record in
 * `player.data` or the clock, and then check what the client holds in `DC.selfVo` or shows in its
 * windows. Apart from the table of scores, they take ids and goals from the loaded tables rather
 * than writing them out.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { tap, textsOnScreen } from "../../../../engine";
import { openOrder } from "../../../../server/orders";
import { count } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock, skip } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { moveClock } from "../../../../testing/server";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { OneTrialData } from "../../../message/game/PlayModeMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { dueLevel, levelAt, packsOf, ReceiveStatus, tasksOf, taskStatus } from "./rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQLevelTrialHelper } from "./VQLevelTrialHelper";

// The rules under test look up their rows in these tables, so they have to be loaded before any
// test runs.
loadTables();

// The first trial's levels: 0-99, 100-249, 250-449, 450-699, 700-800.
test.each([
  { score: 0, taken: [], level: 1, due: 0 },
  { score: 99, taken: [], level: 1, due: 1 },
  { score: 150, taken: [], level: 2, due: 1 },
  { score: 300, taken: [1, 2], level: 3, due: 0 },
  { score: 449, taken: [1, 2], level: 3, due: 3 },
  { score: 2000, taken: [1, 2, 3, 4], level: 5, due: 5 },
])("with $score points one is on level $level, and $due is due", ({ score, taken, level, due }) => {
  // A level is due once its top is reached: 99 points are still level 1 but already earn its
  // reward. With 150 points and nothing taken, level 1 is due although the player stands on level
  // 2. Points beyond the last top, such as 2000, stay on level 5.
  expect(levelAt(1, score)?.level).toBe(level);
  expect(dueLevel(1, OneTrialData.with({ score, r1Arr: taken }))).toBe(due);
});

test("a trial counts from its first day; its end pays once, and the last trial stays in reach", async () => {
  const { server, player } = await startOnMainScreen({ cLv: 11 });
  const { trialId: trial } = VQLevelTrialHelper.trialStatus;
  const [task] = tasksOf(trial);
  await tapThrough("玩法", "赛季", "头衔试炼");
  const view = await opened(UINameConst.VQLevelTrialCurrentView);
  // It stays open under what its tasks lead to.
  count(player, task.mission, task.value1);
  // Gives the new count time to reach the client before the map is read.
  await play(50);
  expect(view._reddotMap.get(task.tab)).toBe(1);
  tap(view.ui.m_list.cellAt(0)!.m_claim);
  await until(() => VQLevelTrialHelper.getScore(trial) === task.exp);
  expectSameStock(player);
  const level = VQLevelTrialHelper.getScoreCfg(trial)!.ID;
  // The action 3 asks for the final reward, which is refused while the trial still runs.
  expect((await ask(eCmdType.trial_get, [3, level])).refusal).toBe(Refused.TooEarly);

  view.close();
  // A week brings the next trial, so the one played so far becomes the trial before.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  await play(500);
  expect(VQLevelTrialHelper.trialStatus.trialId).toBe(trial + 1);
  expect(VQLevelTrialHelper.getReceiveStatus(trial)).toBe(ReceiveStatus.CanReceive);
  await ask(eCmdType.trial_get, [3, level]);
  // `r2` keeps the ID of the level that was paid and not merely a mark, and a second claim is
  // refused because of it.
  expect(DC.selfVo.trialData.etd[trial].r2).toBe(level);
  expect((await ask(eCmdType.trial_get, [3, level])).refusal).toBe(Refused.AlreadyClaimed);
  // What he had done of its tasks is no longer counted, so none says that it was nothing.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelTrialCurrentView, { args: [trial] });
  const { ui } = await opened(UINameConst.VQLevelTrialCurrentView);
  expect(textsOnScreen(ui.m_list)).toContain(`${task.exp}分`);
});

test("what was done and not claimed at the end of a trial comes by mail, and nothing counts afterwards", async () => {
  const { server, player } = await startOnMainScreen({ cLv: 11 });
  const { trialId: trial } = VQLevelTrialHelper.trialStatus;
  const [done, late] = tasksOf(trial);
  // A function and not a value, so that each check reads the record as it stands after the clock
  // has moved.
  const record = () => player.data.trialData.etd[trial];
  const days = (count: number) => moveClock(server, count * SECONDS_PER_DAY);
  record().score = 300;
  count(player, done.mission, done.value1);
  await days(7);
  // The task was done but not claimed, so closing the trial enters it in the record and adds its
  // points to the 300.
  expect(record()).toMatchObject({ tasks: [done.ID], score: 300 + done.exp });
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.playLevelTrial)).toBe(1);
  count(player, late.mission, late.value1);
  // Its full goal was counted, but after the end, so the task still cannot be claimed.
  expect(taskStatus(late, record(), player.data.achieveData)).toBe(ReceiveStatus.NotReceived);
  // The final reward is taken, those of the levels are forgotten.
  await ask(eCmdType.trial_get, [3, VQLevelTrialHelper.getScoreCfg(trial)!.ID]);
  await days(8);
  // 300 points plus those of one task complete the first two levels, whose tops are 99 and 249.
  // Claiming the final reward did not undo their entries.
  expect(record().r1Arr).toHaveLength(2);
});

test("a further pack is sold as often as its row says; the list pays by place and points once the trial is over", async () => {
  const { server, player } = await startOnMainScreen({ cLv: 11, serverDay: 1 });
  const { trialId: trial } = VQLevelTrialHelper.trialStatus;
  await tapThrough("玩法", "赛季", "头衔试炼", "小灶");
  const gifts = await opened(UINameConst.VQLevelTrialGiftView);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playLevelTrial);
  // Nothing but the free gift is waiting on the first day, so the dot goes out once it is taken.
  expect(calls()).toBe(1);
  tap(gifts.ui.m_btn_free);
  (await opened(UINameConst.VQGetRewardView)).close();
  await until(() => calls() === 0);
  await play(600);
  // The bought gift has a share for him at once, and the button that leads to it calls.
  tap(gifts.ui.m_btn_buy);
  await tapThrough("付款");
  const { m_btn_gift } = (await opened(UINameConst.VQLevelTrialCurrentView)).ui;
  // The trial's window lies open beneath the gifts, and its button has to light up without being
  // opened again.
  await until(() => m_btn_gift.m_red.visible);
  await play(600);
  // Read before the pack is bought, so that the 60 it adds can be told from what was there.
  const jade = DC.getItemCostNum("GOLD");
  tap(gifts.ui.m_list_packs.cells[0].m_btn_buy);
  await tapThrough("付款");
  await until(() => DC.selfVo.trialData.etd[trial].packs.length === 1);
  expect(DC.getItemCostNum("GOLD")).toBe(jade + 60);
  expectSameStock(player);
  const [once, twice] = packsOf(trial);
  // The first pack has just been sold as often as its row permits, so a further order is thrown
  // out. The second has not been bought yet and can still be ordered.
  expect(() => openOrder(player, once.recharge_id)).toThrow();
  expect(() => openOrder(player, twice.recharge_id)).not.toThrow();

  player.data.trialData.etd[trial].score = 700;
  await moveClock(server, 7 * SECONDS_PER_DAY);
  const paid = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 4702);
  expect(paid).toHaveLength(1);
  // The same id that was refused above can be ordered again after the week. Packs sold are kept in
  // the record of a single trial.
  expect(openOrder(player, once.recharge_id)).toBeTruthy();
});

test("a place that asks for more points than he has pays what the next one does", async () => {
  const { server, player } = await startOnMainScreen({ cLv: 11, serverDay: 1 });
  const { trialId } = VQLevelTrialHelper.trialStatus;
  // Fewer points than the 700 of the test before, yet the same kind of mail has to come.
  player.data.trialData.etd[trialId].score = 300;
  await moveClock(server, 7 * SECONDS_PER_DAY);
  expect(DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 4702)).toBe(true);
});

test("once the last trial is over, its gift's window gives and sells nothing more", async () => {
  // Day 200 lies past every trial, so the status falls back on the last one that ended. Its gift
  // is still found, otherwise `buy` would return without the second notice.
  await startOnMainScreen({ cLv: 11, serverDay: 200 });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelTrialGiftView);
  const { ui } = await opened(UINameConst.VQLevelTrialGiftView);
  const said = notices();
  tap(ui.m_btn_free);
  tap(ui.m_btn_buy);
  expect(said).toEqual(["这一场已经交卷", "这一场已经交卷"]);
});

test("a trial ends also with the line down; of its gift the shares that are left come by mail, weeks later too", async () => {
  const { player, network } = await startOnMainScreen({ cLv: 11, serverDay: 1 });
  // Written on both sides, since a direct change of the server's data is not sent to the client.
  // The gift is bought, and the shares of days 1, 3 and 5 are taken.
  for (const { trialData } of [player.data, DC.selfVo])
    Object.assign(trialData, { gb1: 1, gr1: [1, 3, 5] });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelTrialGiftView);
  const { ui } = await opened(UINameConst.VQLevelTrialGiftView);
  // Set before the cut, so that the client cannot connect again while the days pass.
  network.isUp = false;
  network.cut();
  await skip(15 * SECONDS_PER_DAY);
  // Longer than a second, so the window's own loop runs at least once and notices the end without
  // word from the server.
  await play(1500);
  expect(ui.m_time.text).toBe("这一场已经交卷");
  network.isUp = true;
  const share = () => DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 4701);
  await until(() => share().length > 0);
  const { value1 } = await ask(eCmdType.mailDatas, [], [JSON.stringify([share()[0].mailId])]);
  const [{ bonus }] = JSON.parse(value1[2]);
  // What the one share not yet taken holds.
  expect(bonus.itemArr).toMatchObject([
    { id: 104, num: 2 },
    { id: 502, num: 30 },
  ]);
});
