/*
 * Opens the change panel without destroying others, passing `isAni` as its argument.
 */
import { FGUIManager, UINameConst } from "../../../manager/FGUI";

export function openElements(isAni: boolean): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleTalentChangeNewView, {
    args: isAni,
    destroyOther: false,
  });
}
