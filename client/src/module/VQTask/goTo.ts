import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQGamePanelTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { leadTo } from "../jump/leadTo";

/**
 * 前往. A window opens over the list, which is there again afterwards; for a page of the main
 * screen the lists, and the windows that lead to them, make way. `aim` says what to do there.
 */
export function goTo(jumpId: number | null, aim = ""): void {
  if (!jumpId) return;
  const row = VQGamePanelTbl.getCfg(jumpId);
  if (row?.mainv && isFunctionOpen(row.funid)) {
    const inTheWay: UIInfo[] = [
      UINameConst.VQTaskMainView,
      UINameConst.VQPlayerLevelView,
      UINameConst.VQPlayerLevelMainView,
      UINameConst.VQPlayerLevel3MainView,
      UINameConst.VQPlayerLevelViewNew,
      UINameConst.VQFormationView,
      UINameConst.VQRoleView,
    ];
    // The guild's own windows open over its yard.
    if (row.mainv !== "Guild" || row.data[0] === UINameConst.VQGuildWorldView.uiName)
      inTheWay.push(
        UINameConst.VQGuildTaskMainView,
        UINameConst.VQGuildGiftMainView,
        UINameConst.VQGuildNewMainView,
        UINameConst.VQGuildMapView,
      );
    for (const { uiName } of inTheWay) FGUIManager.ins.closePanel(uiName);
  }
  leadTo(jumpId, aim);
}
