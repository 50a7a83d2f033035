import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";

/** They, or their pages, play what has been drawn. */
const DRAW_WINDOWS = [
  UINameConst.VQGachaView.uiName,
  UINameConst.VQGachaAntiqueView.uiName,
  UINameConst.VQTreasureLotteryMainView.uiName,
  UINameConst.PartnerMainView.uiName,
];

/** Of several such windows that are open, only the topmost plays a result. */
export function playsDraws({ pageCtrl, ui }: FUIBase): boolean {
  const { pageNameOrderList: open } = FGUIManager.ins;
  const own = open.indexOf(pageCtrl?.mainView?.ui.name ?? ui.name);
  return !open.slice(own + 1).some((name) => DRAW_WINDOWS.includes(name));
}
