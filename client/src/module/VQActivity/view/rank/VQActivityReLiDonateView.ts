/*
 * Lists what can be given to one bonfire and lets the player buy it. The opener passes the node's
 * id with its data, but each redraw looks the node up by that id and takes entries and totals from
 * there. The window closes itself when the node is gone, the guild is left or the activity is
 * over.
 */
import type { Activity1Data, Activity2Data } from "../../../../../message/game/ActivityMsg";
import { UI_VQActivityReLiDonateView } from "../../../../../res/ui/VQActivityRank";
import { DC } from "../../../../manager/DataCenter";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import type { VQActivity2Tbl } from "../../../../tbl";
import { ServerTime } from "../../../../utils/ServerTime";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { PurchaseForm } from "../../../kit/VQPurchaseButton";
import { VQGuildMgr } from "../../../VQGuild/VQGuildMgr";
import { isOfGuilds, isSoldOut } from "../../rules";
import { entriesOfNode } from "../../entries";
import { buySome } from "../../page/buySome";
import { VQActivityManager } from "../../VQActivityManager";

interface Donation {
  data: Activity2Data;
  config: VQActivity2Tbl;
}

type Args = [id: number, entries: readonly Donation[], activity: Activity1Data];

/** What can be given to a bonfire. */
export class VQActivityReLiDonateView extends FUIBase<UI_VQActivityReLiDonateView> {
  static override ui = UI_VQActivityReLiDonateView;

  declare data: Args;
  protected override readonly follows = [EventName.ACTIVITY_DATA_CHANGE];

  override onEnable(_args: Args): void {
    this.redraw();
  }

  protected override redraw(): void {
    // Only the id is used, since the entries and the activity passed at the opening may have been
    // overtaken by newer data.
    const [id] = this.data;
    const node = VQActivityManager.ins.getNodeById(id);
    // Whoever is put out of his guild has no part in its fire any more.
    if (!node || (isOfGuilds(node.config) && !VQGuildMgr.ins.inGuild)) return this.close();
    const { activityData: activity } = node;
    // The last day only shows the ranking.
    if (ServerTime.serverTime >= activity.eT) {
      FloatEffect.upItems("活动已结束");
      return this.close();
    }
    this.ui.m_heat.text = `火势 ${activity.allCount}`;
    this.ui.m_list.setData(entriesOfNode(node), (entry, cell) => {
      const { data, row: config } = entry;
      const isOut = isSoldOut(config, data);
      cell.m_title.text = config.title;
      cell.m_note.text = `火势 +${config.score ?? 0}`;
      cell.m_rewards.show(config.bonus);
      if (isOut) cell.m_btn.setType(PurchaseForm.Purchased);
      else cell.m_btn.setType(PurchaseForm.Cost, config.cost?.[0]);
      // The tap works with the state of the last redraw for the sold out check, but reads the
      // clock again: the window can stay open past the end. The cost is checked last, just before
      // the purchase.
      cell.m_btn.setClick(() => {
        if (isOut) return FloatEffect.upItems("购买次数已达上限");
        if (ServerTime.serverTime >= activity.eT) return FloatEffect.upItems("活动已结束");
        if (!DC.chkItemCostEnough(config.cost)) return;
        buySome(this, entry, "添");
      });
    });
  }
}
