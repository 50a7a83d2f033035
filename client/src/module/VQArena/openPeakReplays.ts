/*
 * Reports the tap through `ArenaMgr`, then opens the window of peak replays with a scale
 * animation.
 */
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { ArenaMgr } from "./ArenaMgr";

export function openPeakReplays(): void {
  ArenaMgr.rArenaTrackingPoint("点击巅峰观战");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaTopReplayView, {
    showAni: enumWindowAniType.Scale,
  });
}
