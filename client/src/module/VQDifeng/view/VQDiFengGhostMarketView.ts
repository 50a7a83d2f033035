/*
 * Shows the cost and goods of an event with two choices: confirming opens the shop view for the
 * same event and closes this one, cancelling just closes. The event itself is answered in the shop
 * view, not here.
 */
import { UI_VQDiFengGhostMarketView } from "../../../../res/ui/VQDifeng";
import { FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQDifengDialogTbl, type VQDifengEventTbl } from "../../../tbl";
import { openEventScreen, showScene } from "./eventLook";

/** The ghost market's offer, before its stall. */
export class VQDiFengGhostMarketView extends FUIBase<UI_VQDiFengGhostMarketView> {
  static override ui = UI_VQDiFengGhostMarketView;

  override onEnable(event: VQDifengEventTbl): void {
    const { ui } = this;
    const talk = VQDifengDialogTbl.getCfg(event.id);
    showScene(ui, event);
    ui.m_cost.show(event.cost);
    ui.m_item.show(event.reward);
    // Each label has its own fallback, so a dialog row may name one button and not the other.
    ui.m_btn_confirm.title = talk?.button1Name ?? "逛逛";
    ui.m_btn_cancel.title = talk?.button2Name ?? "走了";
    ui.m_btn_cancel.setClick(() => this.close());
    ui.m_btn_confirm.setClick(() => {
      openEventScreen(UINameConst.VQDiFengGhostMarketShopView, event);
      this.close();
    });
  }
}
