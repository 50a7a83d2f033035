/*
 * Lists the gift packs of the land on show and lets the player buy them. The list is drawn whole
 * when the page opens, when another land is chosen and when an order ends. Whether a pack is sold
 * is read from the player's record each time, so a purchase shows once the record holds it.
 */
import { UI_VQHuoShopGiftView } from "../../../res/ui/VQHuoShop";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { giftsOf } from "./rules";
import { VQHuoShopData } from "./VQHuoShopData";

/** The pack that a land has sent. */
export class VQHuoShopGiftView extends FUIBase<UI_VQHuoShopGiftView> {
  static override ui = UI_VQHuoShopGiftView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_HUO_SHOP_SWITCH_MAINLAND, this, this.refresh);
    E.ins.on(EventName.ON_ORDER_END, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const gifts = giftsOf(VQHuoShopData.mainlandId);
    // Exactly one of the two is visible: the empty note for a land without packs, the parcel
    // otherwise.
    ui.m_empty.visible = gifts.length === 0;
    ui.m_parcel.visible = gifts.length > 0;
    ui.m_list.setData(gifts, (row, cell) => {
      // The record keeps the pack's own id, while the order below goes by rechargeID; the two must
      // not be mixed up.
      const isSold = DC.selfVo.shopData.huoGiftArr.includes(row.id);
      cell.m_state.selectedPage = isSold ? "sold" : "open";
      cell.m_title.text = row.name;
      cell.m_note.text = `装在${row.box}里`;
      cell.m_rewards.show(row.reward, { claimed: isSold });
      cell.m_worth.set({ visible: !isSold, text: `超值${row.times}%` });
      if (isSold) cell.m_btn_buy.setType(PurchaseForm.Purchased);
      else cell.m_btn_buy.setType(PurchaseForm.Price, row.rechargeID);
      // The click handler is set for sold packs as well, and the check of isSold keeps them from
      // being ordered again.
      cell.m_btn_buy.setClick(() => isSold || RechargeMgr.ApplyGameOrderIdMSG(row.rechargeID));
    });
  }
}
