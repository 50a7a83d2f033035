/*
 * Shows the offer of the exploration's pass, built on each enable from the entries and points of
 * the node that the window is opened with.
 */
import { UI_VQExplorationBattlePassPurchaseView } from "../../../res/ui/VQActivityPass";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { entriesOfNode } from "../VQActivity/entries";
import { TrackPurchaseView } from "../VQBattlePass/track/TrackPurchaseView";
import { isPassBought, offerOf, passRowsOf } from "./passRows";

export class VQExplorationBattlePassPurchaseView extends TrackPurchaseView {
  static override ui = UI_VQExplorationBattlePassPurchaseView;

  /**
   * `declare` only gives the type and creates no field, so a value set by a base constructor is
   * not overwritten with undefined.
   */
  declare data: VQActivityNode;

  protected get isBought(): boolean {
    return isPassBought(this.data);
  }

  override onEnable(node: VQActivityNode): void {
    const rows = passRowsOf(entriesOfNode(node));
    this.showOffer(offerOf(rows, node.activityData.allCount, Number(node.config.value)));
  }
}
