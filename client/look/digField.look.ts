/*
 * Stages the digging map, its loot and find panels, and the map editor. onMap prepares a partly
 * dug map by sending real dig commands, waits until the counts show that all of them have been
 * answered, and only then opens the view. Scenes that need such a map call it first; the others
 * open their panel by name with ready arguments. The scenes share one player.
 */
import { stage, tap } from "../../engine";
import { eCmdType } from "../message/commands";
import { GSMIns } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { totalOf } from "../src/module/VQWaBao/rules";
import { VQWaBaoHelp } from "../src/module/VQWaBao/VQWaBaoHelp";
import { dropPrompts, film, inGame, play, settle, stopAfter, until } from "./scene";

const DIG = 1363;
const player = { cLv: 14, chapter: 30, stock: { 214: 80, 215: 12, DRAGON: 90, WBB: 40 } };

const view = () => FGUIManager.ins.getActivePanel(UINameConst.VQWaBaoView.uiName);

/** Map 1 with some of it dug: a box, a plot that is done, one half way. */
async function onMap(
  digs: [grid: number, times: number][] = [
    [6, 4],
    [1, 3],
    [3, 2],
    [2, 1],
  ],
) {
  // One message stands for one dig, so [6, 4] sends four for grid 6. The default list makes 4 + 3
  // + 2 + 1 = 10 messages.
  for (const [grid, times] of digs)
    for (let dig = 0; dig < times; dig++) GSMIns.send(eCmdType.wabaoWa, [1, grid]);
  // An answer that came later would be told on the map.
  const sent = digs.reduce((sum, [, times]) => sum + times, 0);
  // The comparison is exact, so map 1 has to start undug: with 2 earlier digs the total would pass
  // from 2 to 12 and rest there, not at 10.
  await until(() => totalOf(VQWaBaoHelp.countsOf(1)) === sent);
  await settle();
  dropPrompts();
  JumpView.jump(DIG);
  // The panel can be active before its grids are built, so its presence alone is not enough. While
  // there is no panel the size counts as 0.
  await until(() => (view()?._bigGridMap.size ?? 0) > 0);
  await settle();
}

export const VQWaBaoView = inGame(() => onMap(), player);
export const VQWaBaoAreaView = inGame(async () => {
  await onMap();
  tap(view()!.ui.m_btn_map);
  await play(900);
}, player);
export const digTurn = inGame(async () => {
  JumpView.openNamed("VQWaBaoView", 6);
  await until("点一下就到");
  await stopAfter(700);
}, player);
export const digging = inGame(async () => {
  await onMap();
  // Grid 3 is the half-dug one, with two digs in the default list, so there is still something to
  // dig there.
  const { ui, record } = view()!._bigGridMap.get(3)!;
  const [x, y] = record.offset0;
  // The tap lands 60 left of and 60 below the grid's first offset: an offset of (200, 300) gives
  // (140, 360), converted to the stage.
  const at = ui.localToGlobal(x - 60, y + 60);
  stage.input.tap(at.x, at.y);
  await film(12, 80, { x: 140, y: 560, width: 800, height: 900 });
}, player);
export const VQWaBaoLootView = inGame(async () => {
  JumpView.openNamed("VQWaBaoLootView", [1, 6]);
  await play(900);
}, player);
export const VQWaBaoFindView = inGame(async () => {
  JumpView.openNamed("VQWaBaoFindView", {
    story: 3,
    rewards: [
      ["GOLD", 80],
      [303, 1],
    ],
  });
  await play(900);
}, player);
export const VQWaBaoEditorView = inGame(async () => {
  JumpView.openNamed("VQWaBaoEditorView");
  const editor = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQWaBaoEditorView.uiName),
  );
  editor.ui.m_mapId.text = "1";
  // Loading reads the map id from the text field, so the field is set first, and the load is
  // awaited because the next line takes a grid from its result.
  await editor._onClickLoadMap();
  editor._selectBigGrid(editor._bigGridArr[5]);
  await play(400);
  tap(editor.ui.m_btn_export);
  await play(300);
}, player);
