/*
 * Shows one item and its amount, both handed over by whoever opens the window; the button merely
 * closes it and requests nothing.
 */
import { UI_VQCSTeamCFreeCoinGetView } from "../../../../../res/ui/VQTeamChallenge";
import { FUIBase } from "../../../../manager/FGUI";
import { ItemMgr } from "../../../item/ItemMgr";

/** Shows what has come already. */
export class VQCSTeamCFreeCoinGetView extends FUIBase<UI_VQCSTeamCFreeCoinGetView> {
  static override ui = UI_VQCSTeamCFreeCoinGetView;
  override closesOnMask = true;
  override drawCallOptimize = true;

  override onAwake(): void {
    this.ui.makeFullScreen();
    this.ui.m_btn_get.onClick(this, this.onClosePanel);
  }

  /**
   * Opened with [7, 100], it shows the icon of item 7 and "+100".
   */
  override onEnable([item, amount]: readonly [item: number, amount: number]): void {
    this.ui.m_icon.url = ItemMgr.getItemIcon(item);
    this.ui.m_txt_num.text = `+${amount}`;
  }
}
