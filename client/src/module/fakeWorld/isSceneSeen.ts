import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** False while the exploration goes on below what the player has opened over it, or behind a fight. */
export function isSceneSeen(): boolean {
  const { VQMainView, VQCombat } = UINameConst;
  const main = FGUIManager.ins.getActivePanel(VQMainView.uiName);
  if (!main) return true;
  return (
    !FGUIManager.ins.getActivePanel(VQCombat.uiName) && !FGUIManager.ins.isBelowHisOwn(main.ui)
  );
}
