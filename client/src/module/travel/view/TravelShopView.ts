import { TravelRequest } from "../../../../message/enums";
import type { UI_TravelShopView } from "../../../../res/ui/VQTravel";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQTravelShopTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { TravelCtr } from "../TravelCtr";

/** By `limit_type`, from 1. */
const PERIODS = ["今日", "本周", "本月"];

/** What the trip's points buy. */
export class TravelShopView extends FUIBase<UI_TravelShopView> {
  override onEnable(): void {
    E.ins.on(EventName.TRAVEL_SHOP_DATA, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    this.ui.m_list.setData(VQTravelShopTbl.getShopArr(), (row, cell) => {
      const [[key, count]] = row.itemid;
      const left = row.purchase_limit - (TravelCtr.ins.bought[row.id] ?? 0);
      cell.m_title.text = ItemMgr.getItemName(key);
      cell.m_item.setData(key, count);
      cell.m_limit.text = `${PERIODS[row.limit_type - 1]}剩余 ${left}/${row.purchase_limit}`;
      cell.m_btn_buy.show(row.cost[0]);
      cell.m_btn_buy.grayed = left <= 0;
      cell.m_btn_buy.setClick(() => {
        if (left <= 0) FloatEffect.upItems("已售完");
        else if (cell.m_btn_buy.check()) TravelCtr.ins.TravelMsg(TravelRequest.Shop, row.id);
      });
    });
  }
}
