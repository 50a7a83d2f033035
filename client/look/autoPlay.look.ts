import { tap } from "../../engine";
import { GM_Ctr } from "../src/module/GM/GM_Ctr";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { inGame, settle, until } from "./scene";

export const VQGMGView = inGame(async () => {
  GM_Ctr.ins.canUseGM = true;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGMGView);
  await until("一键执行");
  const { m_list_oneKey } = FGUIManager.ins.getActivePanel(UINameConst.VQGMGView.uiName)!.ui;
  for (const at of [0, 2]) tap(m_list_oneKey.cells[at]);
  await settle();
});
