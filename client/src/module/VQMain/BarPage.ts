import type { UIComponent } from "../../../../engine";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";

/** A page of the bottom bar. It lies just under the bar, whenever it opens. */
export abstract class BarPage<UI extends UIComponent> extends FUIBase<UI> {
  override isPage = true;

  override createWindowAniShell(order: number): void {
    const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName)?.winShell;
    super.createWindowAniShell(bar ? bar.order - 0.5 : order);
    this.toDefLayer();
  }
}
