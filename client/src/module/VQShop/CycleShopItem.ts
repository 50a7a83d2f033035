/*
 * Fills the card of one pack and decides what its button does. `setData` reads the purchases, the
 * lock and the advert once, and both the look of the card and the click handler rest on those
 * values. The handler therefore goes stale when they change, and the card must be given its row
 * again after a purchase or an advert.
 */
import { eShopType } from "../../../message/enums";
import { UI_CycleShopItem } from "../../../res/ui/VQShop";
import { AdvManager, AdvStatus } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import type { VQShopCycleTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { advertOf, isFreePackDue } from "./freePacks";
import { sendPurchase } from "./purchase";
import { ownBuyer } from "./ownBuyer";
import { comeBackWords, lockOf, periodWords } from "./rules";

/** A pack of the cycle shop: free, for an advert, or for money. */
export class CycleShopItem extends UI_CycleShopItem.Base {
  setData(row: VQShopCycleTbl): void {
    // No record yet means that nothing has been bought.
    const bought = DC.selfVo.shopData.getOne(eShopType.cycle, row.id)?.[0].count ?? 0;
    // A limit of 0 counts as no limit. With a limit of 3, one bought leaves 2, and four bought
    // leave 0 rather than -1.
    const left = Math.max(0, (row.limit_num || Infinity) - bought);
    const lock = lockOf(eShopType.cycle, row.id, ownBuyer());
    const isFree = !row.rechargeid;
    this.m_title.text = row.name;
    const stock = `${periodWords[row.limit_type] ?? ""}限购${left}`;
    this.m_limit.text = left > 0 ? (lock ?? stock) : (comeBackWords[row.limit_type] ?? "");
    this.m_rewards.show(row.bonus, { claimed: left === 0 });
    this.m_worth.set({ visible: Boolean(row.discost) && left > 0, text: `超值${row.discost}%` });
    const button = this.m_btn_buy;
    if (left === 0) button.setType(isFree ? PurchaseForm.Received : PurchaseForm.Purchased);
    else if (isFree) button.setType(PurchaseForm.Receive);
    else button.setType(PurchaseForm.Price, row.rechargeid);
    const advert = isFree ? advertOf(row.id) : undefined;
    const mustWatch = advert !== undefined && advert.getStatus() === AdvStatus.ToWatch;
    // Comes after `setType`, so that these words are the last to be set on the button.
    if (left > 0 && mustWatch) button.title = "看广告";
    const isDue = isFreePackDue(row.id);
    this.m_state.selectedPage = left === 0 ? "sold" : isDue ? "due" : "open";
    button.setRedVisible(isDue);
    // Grey but still clickable: the click tells him what the lock is.
    button.grayed = lock !== undefined;
    // The order decides: sold out and locked come before any payment, money before adverts, and an
    // advert still to be watched before the reward for one already seen. Only a free pack without
    // an advert is sent as a plain purchase.
    button.setClick(() => {
      if (left === 0) return;
      if (lock) FloatEffect.upItems(lock);
      else if (row.rechargeid) RechargeMgr.ApplyGameOrderIdMSG(row.rechargeid);
      else if (mustWatch) AdvManager.ins.toViewAdv(advert.getAdTbl(false).id);
      else if (advert) AdvManager.ins.getRewardMsg(advert.getAdTbl(false).id);
      else sendPurchase(eShopType.cycle, row.id);
    });
  }
}

UI_CycleShopItem.bind(CycleShopItem);
