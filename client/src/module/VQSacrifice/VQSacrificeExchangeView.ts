/*
 * Lists what can be bought in the sacrifice's shop and shows how much of the currency the player
 * holds. Each redraw reads the table, the stock, the purchases and the sacrifice's level afresh,
 * so three events share one handler and the view keeps no state.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQSacrificeExchangeView } from "../../../res/ui/VQSacrifice";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueSacrificeExchangeTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { buyExchange, showExchange } from "../VQShop/pointGoods";
import { VQSacrificeHelper } from "./VQSacrificeHelper";
import { StringUtils } from "../../utils/StringUtils";

/** What fragments that fit every lingbao are worth. */
export class VQSacrificeExchangeView extends FUIBase<UI_VQSacrificeExchangeView> {
  static override ui = UI_VQSacrificeExchangeView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_REFRESH_SHOP, this, this.refresh);
    E.ins.on(EventName.STOCK_CHANGED, this, this.refresh);
    E.ins.on(EventName.VQ_SACRIFICE_REFRESH_LV, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const rows = VQAntiqueSacrificeExchangeTbl.getArr();
    // The heading takes its currency from the first cost of the first row, so the table must not
    // be empty.
    const [[currency]] = rows[0].cost;
    ui.m_icon.url = ItemMgr.getItemIcon(currency);
    ui.m_count.text = `${ItemMgr.getItemName(currency)} ${StringUtils.convertNum(DC.getItemCostNum(currency))}`;
    ui.m_list.setData(rows, (row, cell) => {
      const held = DC.selfVo.shopData.getOne(eShopType.sacrifice, row.id)?.[0].count ?? 0;
      // Reaching the level is enough: at level 3 a row with `unlock_lv` 3 is open, and one with 4
      // gets the lock text.
      const lock =
        VQSacrificeHelper.data.lv < row.unlock_lv ? `祭祀${row.unlock_lv}级可换` : undefined;
      showExchange(cell, row, held, lock, (count) => buyExchange(eShopType.sacrifice, row, count));
    });
  }
}
