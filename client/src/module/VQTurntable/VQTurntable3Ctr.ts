/*
 * Page controller that only names its view, `VQTurntable3View`.
 */
import { PageCtrlBase, UINameConst } from "../../manager/FGUI";

export class VQTurntable3Ctr extends PageCtrlBase {
  override uiInfo = UINameConst.VQTurntable3View;
}
