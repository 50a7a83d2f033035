/*
 * Opens the player's lucky bag panel with the scaling window animation.
 */
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";

export function openLuckyBags(): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMyLuckyBagView, {
    showAni: enumWindowAniType.Scale,
  });
}
