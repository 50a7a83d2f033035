/** The pipe circuit and the box puzzle. */
import { tap } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { WaterPipeCtrl } from "../src/module/waterpipe/WaterPipeCtrl";
import { film, inGame, play, settle, until, viewScene } from "./scene";

/**
 * Runs after a scene has asked for its panel: it polls until the manager reports that panel
 * active, so callers may read the panel with a non-null assertion afterwards. The last wait gives
 * an opening movement time to end.
 */
const opened = async ({ uiName }: { uiName: string }) => {
  await until(() => FGUIManager.ins.getActivePanel(uiName));
  await settle();
  await play(900);
};

export const VQSokobanView = viewScene("VQSokobanView", 207);
export const boxesPushed = inGame(
  async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSokobanView, { args: 1307 });
    await opened(UINameConst.VQSokobanView);
    const { m_table } = FGUIManager.ins.getActivePanel(UINameConst.VQSokobanView.uiName)!.ui;
    tap(m_table.m_btn_down);
    await film(6, 40);
  },
  { stock: { 216: 3 } },
);

export const Dianlu = inGame(async () => {
  WaterPipeCtrl.ins.openForSideLine(107);
  await opened(UINameConst.Dianlu);
});
export const pipesLarge = inGame(
  async () => {
    WaterPipeCtrl.ins.openOrCloseView(true, true, (view) => view.begin({ level: 22 }));
    await opened(UINameConst.Dianlu);
  },
  { stock: { 216: 3 } },
);
/** One turn is left to be made. */
export const pipesSolved = inGame(async () => {
  WaterPipeCtrl.ins.openOrCloseView(true, true, (view) => view.begin({ level: 10 }));
  await opened(UINameConst.Dianlu);
  const { ins } = WaterPipeCtrl;
  // The map needs a tile with stateMax 2, since the loop below reads last without checking it. Two
  // states mean that a tile off its answer is one turn away from it.
  const last = ins.mapdata.flat().find(({ stateMax }) => stateMax === 2)!;
  // The other tiles take their answers directly, without taps, so last alone decides whether the
  // circuit closes.
  for (const tile of ins.mapdata.flat())
    if (tile !== last) tile.tileId = ins.answerdata[tile.row][tile.col];
  // If last happens to lie on its answer already, taps turn it off again. The tap after the loop
  // is then the one that completes the circuit, and the film starts with it.
  while (last.tileId === ins.answerdata[last.row][last.col]) {
    tap(last);
    await play(200);
  }
  tap(last);
  await film(12, 90);
});

const teahouse = (page: string) =>
  inGame(
    async () => {
      // The hall's data has to be there before a page of it is opened by name.
      await until(() => VQActivityManager.ins.getHall(121));
      VQActivityManager.ins.openNamed(page);
      await settle();
      await play(900);
    },
    { serverDay: 59, stock: { 2705: 2 } },
  );
export const VQActivityMiniGameSokobanView = teahouse("VQActivityMiniGameSokobanView");
export const VQActivityDianluView = teahouse("VQActivityDianluView");
