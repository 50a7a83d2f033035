import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** For testers: the yard without its window. */
export class FilpDebug {
  static openView(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFlipFootballView);
  }
}
