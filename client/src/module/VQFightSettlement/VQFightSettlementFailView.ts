import { enter, motions } from "../../../res/ui/VQCommon";
import { UI_VQFightSettlementFailView } from "../../../res/ui/VQFightSettlement";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { initBeStrong } from "../../utils/VQViewUtils";
import type { FightSettlementData } from "../combat/FightSettlementData";
import { SettlementViewBase } from "./SettlementViewBase";

/** After a lost fight: the ways to grow stronger, each a tap away. */
export class VQFightSettlementFailView extends SettlementViewBase<UI_VQFightSettlementFailView> {
  static override ui = UI_VQFightSettlementFailView;

  override onAwake(): void {
    this.ui.m_mask.onClick(this, this.onClosePanel);
  }

  override onEnable(data?: FightSettlementData): void {
    if (data) this.take(data);
    initBeStrong(this.ui.m_list, () => this.close());
    enter(this.ui.m_list.cells, motions.row);
  }

  override onClosePanel(): void {
    this.close();
    E.ins.event(EventName.VQ_CLICK_CLOSE_VIEW);
  }
}
