/*
 * Lays out the contents of a box before the purchase: what comes at once, and what its layers hold
 * together. The one row with a product is the box itself, and the other rows are the layers. The
 * window redraws on changes of activity data and closes itself as soon as the box has been bought,
 * so it needs no answer to its own order.
 */
import { UI_VQActivityMiBaoBuyView } from "../../../res/ui/VQOffers";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { MsgLock } from "../../tools/MsgLock";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { mergePairs } from "../item/rules";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { entriesOfNode } from "../VQActivity/entries";
import { productOf } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

/** All that lies in the old box, and its price. */
export class VQActivityMiBaoBuyView extends FUIBase<UI_VQActivityMiBaoBuyView> {
  static override ui = UI_VQActivityMiBaoBuyView;

  private readonly lock = MsgLock.getOne();

  override onDestroy(): void {
    this.lock.clear();
  }

  refresh(node: VQActivityNode): void {
    const { ui } = this;
    const entries = entriesOfNode(node);
    const whole = entries.find(({ row }) => productOf(row));
    // This is also the way out after a purchase: the changed data brings `refresh` back here with
    // a count above 0.
    if (!whole || whole.data.count > 0) return this.close();
    const layers = entries.filter((entry) => entry !== whole);
    const parts = [
      { title: "买下就得", pairs: whole.row.bonus ?? [] },
      {
        title: openingOf(node, layers.length),
        pairs: mergePairs(layers.flatMap(({ row }) => row.bonus ?? [])),
      },
    ];
    ui.m_ribbon.title = node.config.name;
    ui.m_list.setData(parts, ({ title, pairs }, cell) => {
      cell.m_title.text = title;
      cell.m_rewards.show(pairs);
    });
    // Counts the reward entries shown in both parts, not the pieces in them: 2 entries at once and
    // 5 from the layers give 7, whatever their amounts.
    ui.m_amount.setVars({ count: parts.reduce((sum, { pairs }) => sum + pairs.length, 0) });
    ui.m_btn_price.setType(PurchaseForm.Price, productOf(whole.row));
    ui.m_btn_price.setClick(() => {
      if (this.lock.isLock) return;
      this.lock.addLock();
      RechargeMgr.ApplyGameOrderIdMSG(productOf(whole.row));
    });
  }

  /**
   * The listener keeps the node it was opened with, so later refreshes stay with that activity.
   */
  override onEnable(node: VQActivityNode): void {
    E.ins.on(EventName.ACTIVITY_DATA_CHANGE, this, () => this.refresh(node));
    this.refresh(node);
  }
}

/** Whoever buys it late opens the layers of the days gone by at once. */
function openingOf({ activityData: { sT } }: VQActivityNode, layers: number): string {
  // The day of the start is day 1, and both times are in seconds. Two and a half days after `sT`
  // this gives 3: of 7 layers the first 3 are promised at once, of 3 layers all of them.
  const days = Math.floor((ServerTime.serverTime - sT) / SECONDS_PER_DAY) + 1;
  if (days <= 1) return "一天开一层";
  return days < layers ? `前${days}层当场开，剩下的一天一层` : "每一层都当场开";
}
