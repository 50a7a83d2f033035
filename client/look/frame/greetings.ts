/** What comes by itself when a player enters. It would lie over whatever a scene or a bench opens. */
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { crossOut, owedPopups } from "../../src/module/popup/ledger";
import { VQFloatPromptCtrl } from "../../src/module/VQFloatPromptItem/VQFloatPromptCtrl";
import { VQGuildGVGMgr } from "../../src/module/VQGuildGVG/VQGuildGVGMgr";

export function putGreetingsAway(): void {
  FGUIManager.ins.closePanel(UINameConst.VQGuildMiragePreView.uiName);
  forgetOwed();
  VQGuildGVGMgr.ins.hasSeenPreview();
  dropPrompts();
}

/** What a scene has closed unseen does not come again over its picture. */
export function forgetOwed(): void {
  for (const [type, key] of owedPopups()) crossOut(type, key);
}

/** What he was given as he came in, or for what a scene did ahead of its picture, floats over none. */
export function dropPrompts(): void {
  const { itemArr, item2Arr, item3Arr, _item2DataArr } = VQFloatPromptCtrl.ins;
  _item2DataArr.splice(1); // the first is on screen already
  for (const list of [itemArr, item2Arr, item3Arr])
    for (const { item } of list.splice(0)) item.dispose();
}
