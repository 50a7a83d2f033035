/*
 * Checks the circuit's rules first on bare boards, then in the running game against a test server.
 * The first two tests need nothing but the loaded tables: one judges each level's start and
 * answer, the other reads the colours of flows on small boards. The last two walk through the
 * screens by tapping, as a side line of the map and as an activity, and cut the connection at
 * chosen moments. Their steps build on each other: levels, gold, stock and the open panel carry
 * over from one to the next, so the order matters.
 */
import { expect, test } from "vitest";
import { findNodes, stage, tap, tapText } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { ActivityMSG } from "../../../message/game/ActivityMsg";
import type { UI_VQActivityDianluView } from "../../../res/ui/Dianlu";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { DianluLevelTbl } from "../../tbl";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { dianluOf } from "./rules/activity";
import { flowsFrom, PlainBoard, solves } from "./rules/flows";
import { readCircuit } from "./rules/pipes";
import { WaterPipeCtrl } from "./WaterPipeCtrl";

const ctrl = () => WaterPipeCtrl.ins;
const isOpen = () => Boolean(FGUIManager.ins.getActivePanel(UINameConst.Dianlu.uiName));

/** Turns every pipe into the answer, tap by tap. */
async function connect(): Promise<void> {
  // The loop ends only if turning leads to the answer's id, so it relies on a board whose answer
  // can be reached from where it stands.
  for (const tile of ctrl().mapdata.flat())
    while (tile.tileId !== ctrl().answerdata[tile.row][tile.col]) {
      tap(tile);
      // A tile takes its next id only when its turn ends. Compared any earlier, it would still
      // show the old id and be tapped once too often.
      await play(200);
    }
}

async function closeReward(): Promise<void> {
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(600);
}

test("every circuit's answer lights all lamps within the steps, and none is solved at its start", () => {
  loadTables();
  // `solves` accepts a board equal to the stored answer without following its flows, so a wrong
  // answer in the table would pass there. The last value therefore judges the answer by its flows
  // alone.
  const judged = DianluLevelTbl.rows.map((level) => [
    level.id,
    solves(level, readCircuit(level.circuit)),
    solves(level, level.answer),
    new PlainBoard(level.answer).isSolved,
  ]);
  expect(judged).toEqual(DianluLevelTbl.rows.map(({ id }) => [id, false, true, true]));
});

// Tiles: 3 and 11 blue and red with their spout to the right, 5 and 13 to the left; 39 lies across.
test.each([
  { title: "flows that meet share their colours", rows: "11,39,5", colours: ["br", "br"] },
  {
    title: "a lamp comes last, behind the other source",
    rows: "3,41,13/1,32,1",
    colours: ["br", "br"],
  },
  { title: "crossing strands do not mix", rows: "1,4,1/11,50,23/1,14,1", colours: ["b", "r"] },
])("$title", ({ rows, colours }) => {
  loadTables();
  const board = new PlainBoard(readCircuit(rows));
  // The tiles must come from the board, since a flow finds its neighbours through it; the second
  // reading only supplies rows and columns.
  const tiles = readCircuit(rows).flatMap((ids, row) =>
    ids.map((_, col) => board.getTile(row, col)!),
  );
  // Sources stand in reading order, which is also the order of the colours. In "11,39,5" the flow
  // from 5 runs through 39 to 11, so red and blue merge and both flows read "br".
  const flows = flowsFrom(tiles.filter(({ type }) => type === 1));
  expect(flows.map((flow) => flow.getColor())).toEqual(colours);
});

test("from the map to the lamps of a side line, which pays and stays done; a new board is playable", async () => {
  const game = await startOnMainScreen({});
  const music = SoundUtils.ins.curBgSoundId;
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_btn_map);
  const map = await opened(UINameConst.VQBigWorldMapMainView);
  tap(map.ui.m_list_maps.cells[0]);
  map.ui.m_map_scrollPanel.scrollPane.setPosX(0);
  await play(100);
  tap(map._evtObjs.get(107)!);
  await tapThrough("解谜");
  const view = await opened(UINameConst.Dianlu);
  const ownMusic = SoundUtils.ins.curBgSoundId;
  const fight = { winShell: { order: 1 } };
  SoundUtils.ins.enter(fight, 104); // the exploration goes on below
  expect([ownMusic, SoundUtils.ins.curBgSoundId]).toEqual([45201, 45201]);
  SoundUtils.ins.recoverChapterMusic(undefined, fight);
  // More than one state is asked for because a double straight has just one: a tap turns it, but
  // its id stays the same.
  const [pipe] = ctrl()
    .mapdata.flat()
    .filter(({ stateMax }) => stateMax > 1);
  // The second tap comes while the first turn is still running; it finishes that turn and counts
  // as well, which leaves 13 - 2 = 11.
  tap(pipe);
  tap(pipe);
  await play(200);
  expect([ctrl().step, view.ui.m_steps.title]).toEqual([2, "还能转 11 次"]);
  // With the two before, these make 13 and use up the limit.
  for (let turn = 0; turn < 11; turn++) tap(pipe);
  await tapThrough("取消");
  tap(pipe); // a board without a turn left asks again
  await tapThrough("确定");
  expect(view.ui.m_steps.title).toBe("还能转 13 次");
  tap(view.ui.m_btn_back);
  await play(600);
  expect([isOpen(), SoundUtils.ins.curBgSoundId]).toEqual([false, music]);

  VQBigWorldMapMgr.ins.goMapByEvtId(107);
  await tapThrough("解谜");
  const again = await opened(UINameConst.Dianlu);
  const gold = DC.getItemCostNum("GOLD");
  stage.setSize(1440, 2160); // the phone is unfolded, and the board goes on in its middle
  await play(20);
  // Left plus right edge is twice the middle, so a centred board gives 2 * 720 = 1440.
  const { x, right } = again.ui.m_board.localToGlobalRect();
  expect(x + right).toBeCloseTo(1440);
  await connect();
  // `connect` waits 200 ms after its last tap, well under the second before the dialog, so closing
  // has to bring it.
  tap(again.ui.m_btn_back); // before the dialog has come: solved is solved
  await until("解谜完成!");
  await play(400);
  game.network.cut(); // the report is lost, and goes out again
  tapText("确定");
  await closeReward();
  expect([isOpen(), DC.getItemCostNum("GOLD") - gold]).toEqual([false, 16]);
  expectSameStock(game.player);
  await restartServer(game);
  expect(VQBigWorldMapMgr.ins.getMapDataByMapId(1)?.subLineFinishArr).toContain(107);
});

test("the teahouse's circuits come one after another; the server looks at the board", async () => {
  const game = await startOnMainScreen({ serverDay: 57, stock: { 2705: 1 } });
  const node = () => VQActivityManager.ins.getNodeByPage("VQActivityDianluView")!;
  const level = () => dianluOf(node().activityData).level;
  // Goes straight to the server, past the screen. A truthy result is a refusal, undefined an
  // acceptance.
  const report = (valStr: string) => {
    const { id, activityData } = node();
    const activity2CfgId = activityData.children[0].cfgId;
    return game.server.act(game.player, ActivityMSG.with({ id, activity2CfgId, type: 2, valStr }));
  };
  expect(report(`1;1;${DianluLevelTbl.rows[0].circuit}`)).toBeTruthy();
  // A right answer, but level 1 is still open.
  expect(report(`1;2;${DianluLevelTbl.rows[1].answer.join("/")}`)).toBeTruthy();
  await tapThrough("菜单", "活动", "茶馆谜局", "接灯油", "接第1路");
  await opened(UINameConst.Dianlu);
  await connect();
  await until("解谜完成!");
  await play(400);
  game.network.isHeld = true;
  await tapThrough("确定", "接第2路"); // before the server has heard of the first
  game.network.isHeld = false;
  game.network.cut();
  await closeReward();
  expect(level()).toBe(1);

  // The note brings the answer.
  const view = await opened(UINameConst.Dianlu);
  tap(view.ui.m_skip);
  await tapThrough("确定");
  game.network.cut();
  await play(1200);
  // False from `checkStep` means that a tap turns a pipe again: the failed skip has left a
  // playable board.
  expect([isOpen(), ctrl().checkStep()]).toEqual([true, false]);
  await until(() => game.player.connection && !GameSocketManager.ins.isReconnecting);
  await play();
  tap(view.ui.m_skip);
  await tapThrough("确定");
  await until(() => !isOpen());
  await closeReward();
  // The single note is gone only now, after the second try.
  expect([level(), DC.getItemCostNum(2705), node().activityData.allCount]).toEqual([2, 0, 20]);
  expectSameStock(game.player);

  // Two more reach the first reward, and with it that of the bought track.
  for (const { id, answer } of DianluLevelTbl.rows.slice(2, 4)) {
    expect(report(`1;${id};${answer.join("/")}`)).toBeUndefined();
    await closeReward();
  }
  settleOrder(game.server, openOrder(game.player, 3645), 3000);
  await until(() => dianluOf(node().activityData).isVip);
  await play(600);
  const page = findNodes(({ name }) => name === "VQActivityDianluView")[0];
  const [first] = (page as UI_VQActivityDianluView).m_list.cells;
  for (const reward of [first.m_free, first.m_paid]) {
    tap(reward.cells[0]);
    await closeReward();
  }
  await restartServer(game);
  const { level: reached, milestoneReward } = dianluOf(node().activityData);
  // Both tracks of the first milestone must still be claimed after the restart.
  expect([reached, milestoneReward.map(([claimed]) => claimed)]).toEqual([4, [1, 1]]);
});
