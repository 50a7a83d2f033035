/*
 * Shows what the paid track of a festival pass offers. The node and its rows come through refresh
 * after the window is complete, and until then isBought is false.
 */
import { UI_VQActivityTanSuoBaoDianBuyView } from "../../../res/ui/VQActivityPass";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { TrackPurchaseView } from "../VQBattlePass/track/TrackPurchaseView";
import { isPassBought, offerOf, type PassRow } from "./passRows";

/** Sells the paid track of a festival's pass. */
export class VQActivityTanSuoBaoDianBuyView extends TrackPurchaseView {
  static override ui = UI_VQActivityTanSuoBaoDianBuyView;

  private node: VQActivityNode | undefined;

  protected get isBought(): boolean {
    // isPassBought looks the node up by its id, so a purchase shows even when the manager has
    // replaced the node since refresh.
    return this.node !== undefined && isPassBought(this.node);
  }

  refresh(node: VQActivityNode, rows: readonly PassRow[]): void {
    this.node = node;
    const { activityData, config } = node;
    this.ui.m_ribbon.title = config.name;
    this.showOffer(offerOf(rows, activityData.allCount, Number(config.value)));
  }
}
