/*
 * Lists the properties handed over on opening, or an empty note if there are none; it follows no
 * events, so the opener must pass current values.
 */
import { UI_VQYaoMingLuTotalPropView } from "../../../../res/ui/VQYaoMingLu";
import { FUIBase } from "../../../manager/FGUI";
import type { AttrPair } from "../../../tbl";
import { showProps } from "../../VQProp/propText";

export class VQYaoMingLuTotalPropView extends FUIBase<UI_VQYaoMingLuTotalPropView> {
  static override ui = UI_VQYaoMingLuTotalPropView;

  override onEnable(props: AttrPair[] = []): void {
    showProps(this.ui.m_list, props);
    this.ui.m_empty.visible = props.length === 0;
  }
}
