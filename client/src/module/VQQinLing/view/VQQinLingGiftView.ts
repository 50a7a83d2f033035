/*
 * Lists the packs on sale in the current activity week and starts an order for one that is not yet
 * bought out. Each redraw builds the whole list again from the gift table, the server's time and
 * the counts already bought.
 */
import { UI_VQQinLingGiftView } from "../../../../res/ui/VQQinLing";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { RechargeMgr } from "../../../manager/RechargeMgr";
import { VQQinlingGiftTbl } from "../../../tbl";
import { PurchaseForm } from "../../kit/VQPurchaseButton";
import { isOnSale } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { ServerTime } from "../../../utils/ServerTime";

/** The packs of a trial week. */
export class VQQinLingGiftView extends FUIBase<UI_VQQinLingGiftView> {
  static override ui = UI_VQQinLingGiftView;
  protected override readonly follows = [EventName.VQ_QIN_LING_INFO_UPDATE, EventName.ON_ORDER_END];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { info, activityWeek } = VQQinLingMgr.ins;
    const packs = VQQinlingGiftTbl.getAllCfg().filter((pack) =>
      isOnSale(pack, activityWeek, ServerTime.serverTime),
    );
    this.ui.m_isEmpty.selectedIndex = Number(packs.length === 0);
    this.ui.m_list.setData(packs, ({ id, chargeId, reward, limitcount }, cell) => {
      // A pack never bought has no entry and counts as 0. With a limit of 3 and one bought, 2 are
      // left.
      const left = limitcount - (info?.gifts[id] ?? 0);
      cell.m_rewards.show(reward);
      cell.m_left.setVars({ left });
      cell.m_btn_buy.setType(left > 0 ? PurchaseForm.Price : PurchaseForm.Purchased, chargeId);
      cell.m_btn_buy.setClick(() => {
        // Goes by the count of this drawing; a pack with none left orders nothing.
        if (left > 0) RechargeMgr.ApplyGameOrderIdMSG(chargeId);
      });
    });
  }
}
