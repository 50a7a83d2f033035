/** What opens over both of the tomb's screens. */
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAncientTombExplorationTbl as Layers } from "../../tbl";

/** The `type` of its rows in `VQGameplayTutorial`. */
export const TUTORIAL = 18;
/** Of the great chests, from 1. */
export const CHEST_QUALITIES = "凡良精珍奇绝";

export function openRewards(layer: Layers): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombRewardView, {
    args: layer,
    showAni: enumWindowAniType.Scale,
  });
}
