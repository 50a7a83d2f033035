/*
 * Shows the maze on a player of level 12 who is in a guild. openMaze jumps there and returns the
 * active view, which the scenes then tap or redraw. The walked layer and the shared map are made
 * from fixed data instead of being played, so they look the same on each run.
 */
import { tap } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQRestrictAreaCtrl } from "../src/module/VQRestrictArea/VQRestrictAreaCtrl";
import { film, type GameOptions, inGame, play, until, viewScene } from "./scene";

const MAZE = 1229;
const walker: GameOptions = { cLv: 12, inGuild: true };

const openMaze = async () => {
  JumpView.jump(MAZE);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRestrictAreaMainViewKey.uiName),
  );
  await play(600);
  return view;
};

/**
 * The view is dropped here, so the script resolves to nothing.
 */
export const VQRestrictAreaMainViewKey = inGame(async () => void (await openMaze()), walker);
/** A layer with both treasures found, and somebody whom the dog has just scared off. */
export const mazeWalked = inGame(async () => {
  const view = await openMaze();
  const layer = VQRestrictAreaCtrl.ins.data.layerData.get(0)!;
  // Keys are cell indexes and values their contents. Object.entries gives the keys as strings,
  // hence Number() when they are written.
  const opened = { 0: 0, 1: 1, 5: 0, 6: 0, 7: 4, 8: 1, 10: 1, 11: 3, 12: 2, 16: 0, 17: 1, 18: 4 };
  for (const [cell, content] of Object.entries(opened)) layer.openedGrid[Number(cell)] = content;
  // Cell 17 is among the opened ones above, so the walker stands on open ground.
  layer.currPosIndex = 17;
  layer.luckyUname = ["石敢"];
  // The layer was changed behind the view's back, so it has to be redrawn before the fight starts.
  view.refresh();
  // Left running on purpose: awaiting it would let the fight end before the filming begins.
  void view.playFight(true);
  await film(6, 220);
  await play(1000);
}, walker);
export const mazeStep = inGame(async () => {
  const view = await openMaze();
  tap(view.cells[1]);
  await film(12, 110);
}, walker);

export const VQRestrictAreaAchieveViewKey = viewScene("VQRestrictAreaAchieveViewKey", undefined, {
  cLv: 12,
  inGuild: true,
});

export const VQRestrictAreaShareMapViewKey = inGame(async () => {
  const cells = [
    [1, 1, 0],
    [2, 1, 1],
    [2, 2, 4],
    [3, 2, 3],
    [3, 3, 0],
    [4, 3, 2],
    [4, 4, 4],
  ];
  const { createTime } = VQRestrictAreaCtrl.ins.data;
  // The map is passed as a JSON string, together with the creation time of the present maze.
  VQRestrictAreaCtrl.ins.openOrCloseShareView(
    true,
    JSON.stringify({ layer: 2, cells }),
    createTime,
  );
  await until("去看看");
  await play(500);
}, walker);
