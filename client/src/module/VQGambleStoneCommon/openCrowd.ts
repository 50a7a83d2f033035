import { FGUIManager, type FUIBase, MainViewData, UINameConst } from "../../manager/FGUI";
import type { VQGambleStoneBarrageView } from "./VQGambleStoneBarrageView";

/** The crowd is a view of its own, and comes in as its room does: else it would sit there ahead of that. */
export function openCrowd(
  { ui, uiData }: FUIBase,
  completeCallback: (crowd: VQGambleStoneBarrageView) => void,
): void {
  const { VQGambleStoneBarrageView } = UINameConst;
  const entrance = MainViewData.getFunctionCenterPoint(ui.name);
  if (entrance) MainViewData.setFunctionCenterPos(VQGambleStoneBarrageView.uiName, entrance);
  FGUIManager.ins.createOrOpenPanel2(VQGambleStoneBarrageView, {
    destroyOther: false,
    showAni: uiData?.showAni,
    completeCallback,
  });
}
