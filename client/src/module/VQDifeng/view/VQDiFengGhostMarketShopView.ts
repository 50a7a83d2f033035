/*
 * Shows the goods with a buy button priced by the first cost entry, and answers the event when the
 * button's check passes; answerAndClose then closes the view once the event is completed.
 */
import { UI_VQDiFengGhostMarketShopView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import { VQDifengDialogTbl, type VQDifengEventTbl } from "../../../tbl";
import { answerAndClose, showScene } from "./eventLook";

/** The ghost market's stall. */
export class VQDiFengGhostMarketShopView extends FUIBase<UI_VQDiFengGhostMarketShopView> {
  static override ui = UI_VQDiFengGhostMarketShopView;

  override onEnable(event: VQDifengEventTbl): void {
    const { ui } = this;
    showScene(ui, event);
    ui.m_icon.offsetX = -170;
    // Has to follow showScene, which writes event.desc into the same field.
    ui.m_desc.text = VQDifengDialogTbl.getCfg(event.id)?.dialog ?? event.desc;
    ui.m_item.show(event.reward);
    ui.m_btn_buy.show(event.cost?.[0]);
    ui.m_btn_buy.setClick(() => ui.m_btn_buy.check() && answerAndClose(this, event));
  }
}
