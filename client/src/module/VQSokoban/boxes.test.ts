/*
 * Checks the box puzzle from its rules up to the two windows that offer it. The first tests need
 * no running game: a solver goes through the level tables, and short texts try single steps and
 * refused levels. The later ones start a player on the main screen, tap through a side line and
 * the teahouse activity, and compare the client's record with the expected rewards, also after a
 * server restart. They share a spy on `createMap`, through which `board()` finds the controller
 * laid out last and `push()` solves it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { findNodes, NodeEvent, stage, tap, TextEvent } from "../../../../engine";
import { loadTables } from "../../../../tables";
import { play } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { solveBoxes } from "../../../../testing/solveBoxes";
import { opened, tapThrough } from "../../../../testing/walking";
import { ActivityMSG } from "../../../message/game/ActivityMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivityMiniGameTXZTbl, VQMiniGameTXZTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { GM_Ctr } from "../GM/GM_Ctr";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { levelFrom } from "./levels";
import { type Level, MoveDir, readLevel, StepKind, stepKind } from "./rules";

import { VQSokobanCtrl } from "./VQSokobanCtrl";

/**
 * Side lines and the teahouse draw on separate tables, so both are joined for the solver.
 */
const levels = () => [...VQMiniGameTXZTbl.getAllCfg(), ...VQActivityMiniGameTXZTbl.getAllCfg()];

test("every level can be solved, and none is at its start", () => {
  loadTables();
  // A level without a solution counts as 0 pushes, so a single one pulls the minimum down to 0 and
  // fails the test.
  const pushes = levels().map(({ level }) => solveBoxes(readLevel(level) as Level)?.pushes ?? 0);
  expect(Math.min(...pushes)).toBeGreaterThan(0);
});

// In a row, W is wall, P the player, B a box and - bare floor. For "WPBBW" to the right, the next
// cell holds a box and the one beyond it another, so the step is blocked; in "W-PBW" a wall stands
// beyond the box instead.
test.each([
  { row: "WPB-W", dir: MoveDir.Right, kind: StepKind.Push },
  { row: "WPBBW", dir: MoveDir.Right, kind: StepKind.Blocked },
  { row: "WPB-W", dir: MoveDir.Left, kind: StepKind.Blocked },
  { row: "W-PBW", dir: MoveDir.Right, kind: StepKind.Blocked },
  { row: "W-PBW", dir: MoveDir.Left, kind: StepKind.Walk },
])("in $row a step to $dir is $kind", ({ row, dir, kind }) => {
  // The row below supplies two marks, because `readLevel` refuses a level with fewer marks than
  // boxes, and "WPBBW" has two boxes. Walls all round keep it from being refused for a gap.
  const level = readLevel(`WWWWW/${row}/W-ooW/WWWWW`) as Level;
  expect(stepKind(level, level.boxes, level.start, dir)).toBe(kind);
});

test("a level that cannot be played is reported, and the next one comes", () => {
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  // The first fails on the unknown letter x, the second on having one box and no mark, which is
  // checked before gaps in the wall. The third has one of each and is closed, so two errors are
  // logged before it is returned.
  const rows = ["WWW/WPx/WWW", "WWWW/WPB_/WWWW", "WWWWW/WPBoW/WWWWW"];
  expect(
    levelFrom(
      rows.map((level, id) => ({ id, level })),
      0,
    ),
  ).toBe(rows[2]);
  expect(error).toHaveBeenCalledTimes(2);
});

// The spy still runs the real `createMap` and records its `this`. `void` matters: Vitest takes a
// function returned from `beforeEach` as a cleanup, and a spy is a function.
beforeEach(() => void vi.spyOn(VQSokobanCtrl.prototype, "createMap"));

/** That of the puzzle which was laid out last. */
const board = () =>
  vi.mocked(VQSokobanCtrl.prototype.createMap).mock.contexts.at(-1) as VQSokobanCtrl;

/** Pushes by the buttons, as the solver has found it. */
async function push(): Promise<void> {
  // The solver starts from the level's text, not from where the boxes stand now, so the board must
  // be at its start when this runs.
  const { steps } = solveBoxes(readLevel(board()._initStr) as Level)!;
  for (const dir of steps) {
    // The names stand in the order of `MoveDir`, so direction 3 taps `btn_right`.
    const name = `btn_${["up", "down", "left", "right"][dir]}`;
    tap(findNodes((node) => node.name === name && node.onStage).at(0)!);
    await play(20);
  }
}

test("boxes on a side line: the map, the buttons, the reward; testers' levels are theirs alone", async () => {
  const game = await startOnMainScreen({});
  VQBigWorldMapMgr.ins.goMapByEvtId(207);
  await tapThrough("解谜");
  const view = await opened(UINameConst.VQSokobanView);
  const { m_edit, m_map, m_state } = view.ui.m_table;
  expect(m_edit.visible).toBe(false);
  m_edit.text = "WWWWWW/WP-BoW/WWWWWW";
  m_edit.m_input.event(TextEvent.BLUR);
  // Leaving the field changes nothing until `canUseGM` is set; the board still holds the level
  // from the table.
  expect(board()._initStr).toBe(VQMiniGameTXZTbl.getCfg(1)?.level);
  GM_Ctr.ins.canUseGM = true;
  m_edit.m_input.event(TextEvent.BLUR);
  // In "WP-BoW", the second row of the typed text, the box is the letter at index 3, hence x 3 and
  // y 1.
  expect(board()._boxPosList).toEqual([[3, 1]]);
  m_edit.text = "1";
  m_edit.m_input.event(TextEvent.BLUR);

  stage.setSize(1440, 2160); // the phone is unfolded, and the board goes on in its middle
  await play(20);
  const onScreen = m_map.localToGlobalRect();
  // Left and right edge add up to the stage's width only if the map is centred: both margins are
  // then equal.
  expect(onScreen.x + onScreen.right).toBeCloseTo(1440);
  const [x, y] = board().startPos!;
  stage.event(NodeEvent.KEY_DOWN, { key: "ArrowRight" });
  expect(board().startPos).toEqual([x + 1, y]);
  tap(m_map);
  await play(1000);
  expect(board().startPos).toEqual([3, 3]);
  // The walk has moved the player, so the board goes back to its start before the solver's steps
  // are used.
  tap(view.ui.m_table.m_btn_reset);
  const gold = DC.getItemCostNum("GOLD");
  await push();
  expect(m_state.selectedPage).toBe("solved");
  tap(view.ui.m_table.m_btn_up);
  tap(view.ui.m_btn_back); // before the dialog has come: solved is solved
  await tapThrough("确定");
  (await opened(UINameConst.VQGetRewardView)).close();
  expect(DC.getItemCostNum("GOLD") - gold).toBe(16);
  expectSameStock(game.player);
  // The finished side line must come from the server's saved state, not merely from the client's
  // memory.
  await restartServer(game);
  expect(VQBigWorldMapMgr.ins.getMapDataByMapId(2)?.subLineFinishArr).toContain(207);
});

test("in the teahouse a level comes a day; solved or skipped, it pays once", async () => {
  // One piece of item 2705 is in stock; skipping the second level later uses it up.
  const game = await startOnMainScreen({ serverDay: 58, stock: { 2705: 1 } });
  const node = () => VQActivityManager.ins.getNodeByPage("VQActivityMiniGameSokobanView")!;
  const claim = (valStr: string) => {
    const { id, activityData } = node();
    const activity2CfgId = activityData.children[0].cfgId;
    // Claims made here go straight to the server, without the checks of the window.
    return game.server.act(game.player, ActivityMSG.with({ id, activity2CfgId, type: 1, valStr }));
  };
  await tapThrough("菜单", "活动", "茶馆谜局", "推箱子");
  await play(600);
  await push();
  await tapThrough("第2天", "确定"); // the solved level stays on the table
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(600);
  expect(node().activityData.numArr).toEqual([1]);

  await tapThrough("茶馆谜局", "推箱子");
  await play(600);
  // Ways lead from here to the map, and to the puzzle of a side line over this one.
  const own = board();
  // `move` replaces the box list instead of changing it, so this reference keeps the positions as
  // they are now.
  const boxes = own._boxPosList;
  VQBigWorldMapMgr.ins.goMapByEvtId(207);
  await tapThrough("解谜");
  await opened(UINameConst.VQSokobanView);
  expect(own._boxPosList).toEqual(boxes);
  // With both windows closed, the skip button found on the stage below is that of the teahouse.
  for (const { uiName } of [UINameConst.VQSokobanView, UINameConst.VQBigWorldMapMainView])
    FGUIManager.ins.closePanel(uiName);
  await play(600);
  tap(findNodes(({ name, onStage }) => name === "skip" && onStage).at(0)!);
  await tapThrough("确定");
  (await opened(UINameConst.VQGetRewardView)).close();
  expect([node().activityData.numArr, DC.getItemCostNum(2705)]).toEqual([[1, 2], 0]);
  // These claims name a level already paid for and others not earned by play. The lists checked
  // below still read [1, 2], so none of them adds a level.
  expect(["1,2", "1,3", "1,99", "7,1"].map((text) => claim(text) !== undefined)).toEqual([
    true,
    true,
    true,
    true,
  ]);
  expectSameStock(game.player);

  // Open over the day's end, the solved level stays until he comes back to it.
  await tapThrough("茶馆谜局", "推箱子");
  await moveClock(game.server, SECONDS_PER_DAY);
  await tapThrough("连连看灯", "推箱子");
  await play(600);
  // A day later, coming back to the tab lays out level 3 in place of the solved one.
  expect(board()._initStr).toBe(VQActivityMiniGameTXZTbl.getCfg(3)!.level);
  await restartServer(game);
  expect(node().activityData.numArr).toEqual([1, 2]);
});
