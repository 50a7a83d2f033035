/*
 * Fills the list with the rows of the travel shop, and draws it again whenever TRAVEL_SHOP_DATA
 * comes. Buying only sends a request; the counts shown are read from TravelCtr's bought.
 */
import { TravelRequest } from "../../../../message/enums";
import type { UI_TravelShopView } from "../../../../res/ui/VQTravel";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQTravelShopTbl } from "../../../tbl";
import { showLimitedGoods } from "../../VQShop/pointGoods";
import { TravelCtr } from "../TravelCtr";

/** What the trip's points buy. */
export class TravelShopView extends FUIBase<UI_TravelShopView> {
  override onEnable(): void {
    E.ins.on(EventName.TRAVEL_SHOP_DATA, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    // A row without an entry in bought counts as bought 0 times, and a purchase without a count
    // asks for one.
    this.ui.m_list.setData(VQTravelShopTbl.getShopArr(), (row, cell) =>
      showLimitedGoods(cell, row, TravelCtr.ins.bought[row.id] ?? 0, (count = 1) =>
        TravelCtr.ins.TravelMsg(TravelRequest.Shop, row.id, count),
      ),
    );
  }
}
