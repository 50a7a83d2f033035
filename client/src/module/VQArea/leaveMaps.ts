import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** Closes the area window and every map that may lie under it. */
export function leaveMaps(): void {
  const { VQAreaMainTabView, VQExploreMapView, VQMapView, VQMapJumpView, VQBigWorldMapMainView } =
    UINameConst;
  for (const { uiName } of [
    VQAreaMainTabView,
    VQExploreMapView,
    VQMapView,
    VQMapJumpView,
    VQBigWorldMapMainView,
  ])
    FGUIManager.ins.closePanel(uiName);
}
