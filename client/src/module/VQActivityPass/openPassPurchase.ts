import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

export function openPassPurchase(node: VQActivityNode): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExplorationBattlePassPurchaseView, {
    args: node,
    showAni: enumWindowAniType.Scale,
  });
}
