/*
 * Stages the games in which lines are drawn or keys are used. open wraps the panel manager's
 * callback in a promise, so a scene gets the view itself and can call its methods. For the lantern
 * boards, joinLanterns works out the lines from a map in the tables and drawLine draws them with
 * the pointer. The map read from the table has to be the one the view shows, otherwise the lines
 * would not fit the board.
 */
import { stage } from "../../engine";
import { joinLanterns } from "../../testing/joinLanterns";
import { drawLine } from "../../testing/lanternBoard";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { VQActivityMiniGameYuansuTbl, VQMiniGameYuansuTbl } from "../src/tbl";
import { film, inGame, play, until } from "./scene";

async function open<V>(view: UIInfo, args?: number): Promise<V> {
  // The promise settles with whatever the panel passes to its completeCallback. V is the caller's
  // word for that type and is not checked, because the cast to never silences the compiler.
  const opened = await new Promise<V>((completeCallback) =>
    FGUIManager.ins.createOrOpenPanel2(view, { args, completeCallback: completeCallback as never }),
  );
  await play(600);
  return opened;
}

/** Some of its lanterns are joined, and the finger draws the next line. */
export const VQElementConnectView = inGame(async () => {
  await open(UINameConst.VQElementConnectView, 807);
  const lines = joinLanterns(VQMiniGameYuansuTbl.getCfg(8)!.map);
  for (const line of lines.slice(0, 2)) drawLine(line);
  // Dropping the last point stops the line one step short: a line of five points is drawn through
  // four. The map must yield at least three lines for this.
  drawLine(lines[2].slice(0, -1), false);
  await play(900);
});
export const lanternsJoined = inGame(async () => {
  await open(UINameConst.VQElementConnectView);
  for (const line of joinLanterns(VQMiniGameYuansuTbl.getCfg(1)!.map)) drawLine(line);
  await film(10, 220);
});

export const VQActivityMiniGame3View = inGame(
  async () => {
    VQActivityManager.ins.openNamed("VQActivityMiniGame3View");
    await until("第1天");
    await play(1500);
    drawLine(joinLanterns(VQActivityMiniGameYuansuTbl.getCfg(1)!.map)[0]);
    await play(900);
  },
  { serverDay: 59, stock: { 2705: 3 } },
);

/** From the antique to the panel with its figure, and the finger that shows the way. */
export const VQMiniGameConnectView = inGame(async () => {
  const view = await open<{ onPutAntique(): void }>(UINameConst.VQMiniGameConnectView, 2);
  await play(500);
  view.onPutAntique();
  await film(12, 330);
});
export const figureTraced = inGame(async () => {
  const view = await open<{ onPutAntique(): void }>(UINameConst.VQMiniGameConnectView, 10);
  view.onPutAntique();
  // The figure is looked up only after this wait, since putting the antique in place is what leads
  // to the panel that holds it.
  await play(3200);
  const { m_figure } = FGUIManager.ins.getActivePanel(UINameConst.VQMiniGameConnectView.uiName)!.ui
    .m_content.m_panel;
  const at = (x: number, y: number) => m_figure.localToGlobal(x, y);
  // The corners are given in the figure's own coordinates and converted, so the trace follows the
  // figure wherever the panel lies.
  const way = [at(390, 80), at(520, 560), at(80, 270), at(300, 270)];
  stage.input.press(way[0].x, way[0].y);
  // The first move repeats the point of the press. No release follows, so the picture shows the
  // line while it is still held.
  for (const { x, y } of way) stage.input.move(x, y);
  await play(300);
});

export const VQOpenTheDoorView = inGame(async () => {
  const view = await open<{ onUseKey(index: number): void }>(UINameConst.VQOpenTheDoorView, 10);
  view.onUseKey(3);
  await play(900);
  view.onUseKey(0);
  await play(900);
});
export const doorOpens = inGame(async () => {
  const view = await open<{ onUseKey(index: number): void }>(UINameConst.VQOpenTheDoorView, 2);
  view.onUseKey(0);
  view.onUseKey(2);
  await play(900);
  // The last key is used only after the first two have had time to act, and filming starts at once
  // to catch what it sets off.
  view.onUseKey(1);
  await film(12, 220);
});
