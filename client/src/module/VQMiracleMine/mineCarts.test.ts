/*
 * Plays the mine carts through the real screens against a test server, then checks the run and
 * load rules on bare data. The first four tests start on the main screen, act by taps, sent
 * records or settled orders, and wait on the record, a text or a stretch of played time before
 * they compare screen, stock and record. The client's record is read through `record()`, the
 * server's side through `player.data`, and some tests need the moment at which the two differ. The
 * two tables at the end need no screen.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { ActivityMineCarLayerData } from "../../../message/game/ActivityMineCarMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivityMineCarTbl } from "../../tbl";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { loadsOf } from "./rules/loads";
import { VQMiracleMineMgr } from "./VQMiracleMineMgr";

const POS = 206;
const DAY = 57;
const oil = () => DC.getItemCostNum(2710);
/**
 * Looked up anew at each call, so that a condition inside `until` sees the record as it stands
 * then and not as it stood when the wait began.
 */
const record = () => DC.selfVo.activityMineCarUserData;

/** Until the carts have come back; a run's reward is put away. */
async function sendRow(): Promise<void> {
  // Kept from before the press. Read afterwards, it could already be the new id, and the wait for
  // a change would not end.
  const { carId } = record();
  tapText("放车");
  await until(() => record().carId !== carId);
  await comeBack();
}

/**
 * Closes the reward panel without asking whether the row held a run, so callers need not know what
 * chance has drawn.
 */
async function comeBack(): Promise<void> {
  await play(4000);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);
}

test("from the menu: six rows, a goal, the next layer, and all of it after a restart", async () => {
  // Sixteen is enough for the whole way: the stock falls to 4 over the six rows and to 3 with the
  // step to the next layer.
  const game = await startOnMainScreen({ serverDay: DAY, stock: { 2710: 16 } });
  await tapThrough("菜单", "活动");
  await opened(UINameConst.VQActivityEntranceView);
  await tapThrough("奇迹矿车");
  const view = await opened(UINameConst.VQMiracleMineView);
  tap(view.ui.m_btn_info);
  const chances = await opened(UINameConst.VQGachaAntiqueProbabilityView);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["30%", "20%"]));
  chances.close();
  for (let row = 0; row < 6; row++) await sendRow();
  // Six rows take `carId` from 1 to 7 and leave one layer entry each.
  expect([oil(), record().carId, record().layerDataArr.length]).toEqual([4, 7, 6]);
  // Read before the goal is claimed, since the rows sent so far may have changed the jade as well.
  const jade = DC.getItemCostNum("GOLD");
  const said = notices();
  tap(view.ui.m_target.cells[0]);
  tap(view.ui.m_target.cells[0]); // falls into the lock
  await play(600);
  // One goal pays 5. A second claim let through by the double tap would show here as more jade or
  // a second id, and a refused one as a notice in `said`.
  expect([record().standardIdArr, DC.getItemCostNum("GOLD")]).toEqual([[1], jade + 5]);
  expect(said).toEqual([]);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);
  tapText("往深处开一层");
  await until(() => record().layer === 2);
  // The full carts roll out before the new layer shows, and nothing is sent meanwhile.
  await play(100);
  // The record says layer 2 already while the screen still names the first, so this is the moment
  // in which a press must do nothing.
  expect(textsOnScreen()).toContain("第 1 层");
  tap(view.ui.m_btn_go);
  await until("第 2 层");
  await play(100);
  expect(view.ui.m_floors.cells[0].m_in.playing).toBe(true);
  // Only the step down has counted, from 7 to 8. Had the press during the roll-out sent a row, the
  // id would be higher.
  expect(record().carId).toBe(8);
  expectSameStock(game.player);

  await restartServer(game);
  // The old record says layer 2 even before the line is back, so the layer alone would end the
  // wait too early.
  await until(() => !GameSocketManager.ins.isReconnecting && record().layer === 2);
  expect([oil(), record().standardIdArr]).toEqual([3, [1]]);
});

test("a lost press is free again, a closed screen shows what was won, unclaimed goals come by mail", async () => {
  const game = await startOnMainScreen({ serverDay: DAY, stock: { 2710: 5 } });
  VQActivityManager.ins.openActivity(POS);
  const view = await opened(UINameConst.VQMiracleMineView);
  tapText("放车");
  // Cut in the same breath as the press, so that the request is lost and not its answer. The stock
  // must still be 5 afterwards, and the button must work again for the next press.
  game.network.cut();
  await until(() => game.player.connection && !GameSocketManager.ins.isReconnecting);
  await play(600);
  expect(oil()).toBe(5);
  // Here the carts have left, and only the answer is lost: they come in with the line.
  tapText("放车");
  // Waits on the server's own data, because the client must not have the answer yet. Cutting
  // before this point would repeat the first case.
  await until(() => game.player.data.activityMineCarUserData.carId === 2);
  game.network.cut();
  await until(() => record().carId === 2);
  expect(VQMiracleMineMgr.ins.getPosData(0, 0)?.spotId).toBeGreaterThan(0);
  await comeBack();
  await sendRow();
  // Pressed without `sendRow`, which would wait for the carts and put the reward away. The view
  // has to close while they are still under way.
  tapText("放车");
  await play(800);
  expect(textsOnScreen()).not.toContain("恭喜获得");
  view.close();
  await until("恭喜获得");
  expectSameStock(game.player);
  // Three rows have counted, from 1 to 4; the press that was lost has left no trace.
  expect(record().carId).toBe(4);
  // The clock takes seconds, so this is seven days. No goal was claimed before, and the mail has
  // to bring what was left.
  await moveClock(game.server, 7 * 86_400);
  await until(() => DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 3600));
});

test("where no layer is below, none is promised", async () => {
  const { player } = await startOnMainScreen({ serverDay: DAY });
  VQActivityManager.ins.openActivity(POS);
  await opened(UINameConst.VQMiracleMineView);
  const { id: carId, layer } = VQActivityMineCarTbl.getAllCfg().at(-1)!;
  // Writes the last row into the server's own record and sends that same object, so both sides
  // agree without playing through all the layers.
  player.send(Object.assign(player.data.activityMineCarUserData, { carId, layer }));
  await until("换一批空车");
  // Asked only after the new state is on the screen; before that the text would be missing for the
  // wrong reason.
  expect(textsOnScreen()).not.toContain("这一层的车都上来了，底下还有");
});

test("a shelf that is sold for money is delivered once, and bought twice pays in jade", async () => {
  const { server, player } = await startOnMainScreen({ serverDay: DAY });
  const orders = [5303, 5303].map((product) => openOrder(player, product));
  const jade = DC.getItemCostNum("GOLD");
  // The first order is settled twice and the second once, which tells a repeated settlement apart
  // from a real second purchase.
  for (const order of [orders[0], orders[0], orders[1]]) settleOrder(server, order, 600);
  await play(600);
  // Shelf 2 is noted once and its 6 oil come once. The repeat of the first order adds nothing, and
  // the second order pays 120 jade instead.
  expect([record().shopIdArr, oil(), DC.getItemCostNum("GOLD")]).toEqual([[2], 6, jade + 120]);
  expect(() => openOrder(player, 5304)).toThrow("3095");
  expectSameStock(player);
});

// A run may start behind other carts, as at column 2 in the second case. Four sevens parted by a 0
// are none, and neither are five zeros, though they are alike.
test.each([
  { spots: [7, 7, 7, 7, 3], runs: [[0, 1, 2, 3]] },
  { spots: [7, 7, 3, 3, 3], runs: [[2, 3, 4]] },
  { spots: [7, 7, 0, 7, 7], runs: [] },
  { spots: [0, 0, 0, 0, 0], runs: [] },
  { spots: [5, 5, 5, 5, 5], runs: [[0, 1, 2, 3, 4]] },
])("carts $spots have the runs $runs", ({ spots: spotIdArr, runs }) => {
  const { ins } = VQMiracleMineMgr;
  // Stands in front so that the row under test lies at y 1. Its own cell must read 0 at the end,
  // although its data says 9.
  const refill = ActivityMineCarLayerData.with({ carId: 1, spotIdArr: [9, 9, 9, 9, 9] });
  const row = ActivityMineCarLayerData.with({ carId: 3, spotIdArr });
  record().layerDataArr = [refill, row];
  // Has to follow the new `layerDataArr` and come before the cells are read.
  ins.initPos();
  const cells = spotIdArr.map((_, x) => ins.getPosData(x, 1)!);
  expect(ins.getSameSlotByRow(cells).map((run) => run.map(({ x }) => x))).toEqual(runs);
  expect(ins.getPosData(0, 0)?.spotId).toBe(0);
});

// Upgrades pick the load and doubles multiply it: none gives 3, one upgrade 5, two upgrades 8. One
// double with one upgrade gives 5 × 2 = 10, whichever carts they fell on.
test.each([
  { eventIdArr: [0, 0, 0], gold: 3 },
  { eventIdArr: [2, 0, 0], gold: 5 },
  { eventIdArr: [1, 2, 0], gold: 10 },
  { eventIdArr: [2, 0, 2], gold: 8 },
])("the events $eventIdArr make 3 jade $gold in each cart of a run", ({ eventIdArr, gold }) => {
  // Column 0 lies outside `xArr` and keeps its first load of 6, untouched by the events. Spot 0
  // has no row in the table and brings an empty list.
  const loads = loadsOf({ spotIdArr: [1, 3, 3, 3, 0], xArr: [1, 2, 3], eventIdArr });
  expect(loads).toEqual([[[501, 6]], [["GOLD", gold]], [["GOLD", gold]], [["GOLD", gold]], []]);
});
