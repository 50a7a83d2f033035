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

/** What the hero picks up rises over the scene alone: it would cover the title of a window, also of a rival's. */
export function isSceneInFront(): boolean {
  const { VQMainView, VQTreasureBattleView } = UINameConst;
  const main = FGUIManager.ins.getActivePanel(VQMainView.uiName);
  const isChallenged = !!FGUIManager.ins.getActivePanel(VQTreasureBattleView.uiName);
  return isSceneSeen() && !isChallenged && !(main && FGUIManager.ins.hasOpenedOver(main.ui));
}
