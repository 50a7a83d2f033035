import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { until } from "./bench";
import { startGame, type StartOptions } from "./startGame";

/** The main screen and its bottom bar, once nothing covers them. */
export async function mainScreen() {
  const { VQMainView, VQMainBottomView, VQExploreLoadingView } = UINameConst;
  const main = await until(() => FGUIManager.ins.getActivePanel(VQMainView.uiName));
  const bar = await until(() => FGUIManager.ins.getActivePanel(VQMainBottomView.uiName));
  await until(() => !FGUIManager.ins.getPanel(VQExploreLoadingView.uiName));
  return { main, bar };
}

/** A fresh game, played until the main screen takes taps. */
export async function startOnMainScreen(options?: StartOptions) {
  return { ...(await startGame(options)), ...(await mainScreen()) };
}
