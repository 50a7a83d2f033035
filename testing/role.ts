import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { tap } from "../engine";
import { opened, tapThrough } from "./walking";

/** From the main screen: the player's head, then these texts. */
export async function enterByHead(...texts: string[]): Promise<void> {
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_function.m_head);
  await opened(UINameConst.VQRoleView);
  await tapThrough(...texts);
}
