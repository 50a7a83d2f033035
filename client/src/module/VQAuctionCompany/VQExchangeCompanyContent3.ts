/*
 * Lists the player's buy orders with the groups still wanted, the time left and the price, and
 * lets him take an order down. The orders are read from DataCenter.exMyPurchaseACArr on each
 * redraw, and nothing is kept here.
 */
import { ExchangeSide } from "../../../message/enums";
import { UI_VQExchangeCompanyContent3 } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExchangeCompanySettingTbl, VQExchangeCompanyTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

/** The player's buy orders, one an item. */
export class VQExchangeCompanyContent3 extends FUIBase<UI_VQExchangeCompanyContent3> {
  static override ui = UI_VQExchangeCompanyContent3;

  protected override readonly follows = [
    EventName.VQ_EX_MYPURCHASE_UPDATE,
    EventName.VQ_EX_ONE_HANDLER_UPDATE,
  ];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const orders = DataCenter.exMyPurchaseACArr;
    const icon = ItemMgr.getItemIcon(VQExchangeCompanySettingTbl.auction_currency ?? "");
    ui.m_count.setVars({ count: orders.length });
    ui.m_empty.visible = orders.length === 0;
    ui.m_list.setData(orders, (order, cell) => {
      // The row may be missing, hence the optional first_number; name and price do not depend on
      // it.
      const row = VQExchangeCompanyTbl.getCfg(order.cfgId);
      cell.m_item.setData(order.cfgId, row?.first_number);
      cell.m_name.text = ItemMgr.getItemName(order.cfgId);
      cell.m_count.text = `还差${order.num}/${order.allNum}组`;
      cell.m_time.until(order.eT);
      cell.m_icon.url = icon;
      cell.m_price.text = String(order.price);
      cell.m_btn.title = "揭下";
      // Nothing is removed from the list here. The order is gone once exMyPurchaseACArr has
      // changed and the page is redrawn.
      cell.m_btn.setClick(() => DataCenter.reqEXSellaskend(ExchangeSide.Ask, order.guid));
    });
  }
}
