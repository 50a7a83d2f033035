import type { UIComponent } from "../../../../engine";
import { UI_VQDailyMainView } from "../../../res/ui/VQDaily";
import { FUIBase } from "../../manager/FGUI";
import { PageMgr } from "../PageMgr";

/** With one page it has no tabs, and the page brings its own frame. */
export class VQDailyMainView extends FUIBase<UI_VQDailyMainView> {
  static override ui = UI_VQDailyMainView;

  override closesOnMask = true;

  override onEnable(): void {
    PageMgr.ins.dailyCtrl.attach(this, 0);
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
  }
}
