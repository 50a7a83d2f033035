/*
 * Opens the purchase window of the exploration's pass through the activity manager, with the node
 * both as its owner and as its argument.
 */
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

export function openPassPurchase(node: VQActivityNode): void {
  VQActivityManager.ins.openOver(node, UINameConst.VQExplorationBattlePassPurchaseView, {
    args: node,
    showAni: enumWindowAniType.Scale,
  });
}
