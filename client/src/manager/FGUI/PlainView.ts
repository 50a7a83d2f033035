import { component, stack, type UI } from "../../../../engine";
import { emptyList, note, windowFrame } from "../../../res/ui/VQCommon";
import { FUIBase } from "./FUIBase";

const UI_PlainView = component(
  "VQCommon",
  "PlainView",
  windowFrame(
    { title: "敬请期待", height: 760 },
    {
      middle: stack(
        { grow: 1, fillX: true },
        { m_empty: emptyList("这里还没有开放", "先去别处逛逛吧") },
      ),
      m_name: note("", { fillX: true, align: "center" }),
    },
  ),
);

/** Opens for every entry of the table that names no view of its own. */
export class PlainView extends FUIBase<UI<typeof UI_PlainView>> {
  static override ui = UI_PlainView;

  override onAwake(): void {
    this.ui.m_name.text = this.ui.name;
    this.ui.m_btn_close.onClick(this, this.onClosePanel);
    this.ui.m_mask.onClick(this, this.onClosePanel);
  }
}
