import { PageCtrlBase } from "../../manager/FGUI/PageCtrlBase";
import { UINameConst } from "../../manager/FGUI/UINameConst";
import type { VQPresentTabView } from "./VQPresentTabView";

/** A tab of gift packs in a feature's window. The feature may extend it. */
export class VQPresentTabCtr extends PageCtrlBase<VQPresentTabView> {
  override uiInfo = UINameConst.VQPresentTabView;
}
