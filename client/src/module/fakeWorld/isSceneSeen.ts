import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** False while the exploration goes on below what the player has opened over it. */
export function isSceneSeen(): boolean {
  const main = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);
  return !main || !FGUIManager.ins.isBelowHisOwn(main.ui);
}
