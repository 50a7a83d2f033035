/*
 * Draws two lists in one go: the sell orders that already stand, and the goods of which the player
 * owns at least one group. Both are read afresh from DataCenter and DC on each redraw, so the page
 * keeps no state of its own that could go stale. Tapping an order opens the market in Own mode,
 * tapping goods opens it in Sell mode.
 */
import { UI_VQExchangeCompanyContent2 } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExchangeCompanySettingTbl, VQExchangeCompanyTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { MarketMode, openMarket } from "./openMarket";

/** The player's sell orders, and what he has a whole group of. */
export class VQExchangeCompanyContent2 extends FUIBase<UI_VQExchangeCompanyContent2> {
  static override ui = UI_VQExchangeCompanyContent2;

  protected override readonly follows = [
    EventName.VQ_EX_MYSHOW_UPDATE,
    EventName.VQ_EX_ONE_HANDLER_UPDATE,
    EventName.STOCK_CHANGED,
    EventName.VQ_REFRESH_RECHARGE_INFO, // the month card has slots of its own
  ];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const orders = DataCenter.exMyShowACArr;
    const icon = ItemMgr.getItemIcon(VQExchangeCompanySettingTbl.auction_currency ?? "");
    ui.m_count.setVars({ count: orders.length, most: DataCenter.exLaunchCount });
    ui.m_noSale.visible = orders.length === 0;
    ui.m_list_sale.setData(orders, (order, cell) => {
      const row = VQExchangeCompanyTbl.getCfg(order.cfgId);
      // An order whose cfgId has no row is still listed, but its button then does nothing.
      const open = () => row && openMarket(MarketMode.Own, row, order);
      cell.m_item.setData(order.cfgId, row?.first_number);
      cell.m_name.text = ItemMgr.getItemName(order.cfgId);
      cell.m_count.text = `还剩${order.num}/${order.allNum}组`;
      cell.m_time.until(order.eT);
      cell.m_icon.url = icon;
      cell.m_price.text = String(order.price);
      cell.m_btn.title = "看看";
      cell.m_btn.setClick(open);
    });
    // With a first_number of 10, goods of which he has 9 are left out and those of which he has 10
    // are listed.
    const bag = DataCenter.exShowCfgs.filter(({ id, first_number }) => {
      return DC.getItemCostNum(id) >= first_number;
    });
    ui.m_noBag.visible = bag.length === 0;
    ui.m_list_bag.setData(bag, (row, cell) => {
      cell.showTips = false;
      cell.setData(row.id, DC.getItemCostNum(row.id));
      cell.setClick(() => openMarket(MarketMode.Sell, row));
    });
  }
}
