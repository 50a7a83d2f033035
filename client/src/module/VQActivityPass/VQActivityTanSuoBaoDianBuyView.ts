import { UI_VQActivityTanSuoBaoDianBuyView } from "../../../res/ui/VQActivityPass";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { TrackPurchaseView } from "../VQBattlePass/track/TrackPurchaseView";
import { offerOf, type PassRow } from "./passRows";

/** Sells the paid track of a festival's pass. */
export class VQActivityTanSuoBaoDianBuyView extends TrackPurchaseView {
  static override ui = UI_VQActivityTanSuoBaoDianBuyView;

  refresh(node: VQActivityNode, rows: readonly PassRow[]): void {
    const { activityData, config } = node;
    this.ui.m_ribbon.title = config.name;
    this.showOffer(offerOf(rows, activityData.allCount, Number(config.value)));
  }
}
