import { eCmdType } from "../../../message/commands";
import type { UI_VQExpeditionContent2 } from "../../../res/ui/Expedition";
import { ask } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ExpdShopTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQExpeditionMgr } from "./VQExpeditionMgr";

/** By `limit_type`, from 1. */
const PERIODS = ["今日", "本周", "本月"];

/** The shop for the expedition's coins. */
export class VQExpeditionContent2 extends FUIBase<UI_VQExpeditionContent2> {
  refresh(): void {
    this.ui.m_list.setData(ExpdShopTbl.getAllCfg(), (row, cell) => {
      const [[key, count]] = row.itemid;
      const left = row.purchase_limit - (VQExpeditionMgr.ins.bought[row.id] ?? 0);
      cell.m_title.text = ItemMgr.getItemName(key);
      cell.m_item.setData(key, count);
      cell.m_limit.text = `${PERIODS[row.limit_type - 1]}剩余 ${left}/${row.purchase_limit}`;
      cell.m_btn_buy.show(row.cost[0]);
      cell.m_btn_buy.grayed = left <= 0;
      cell.m_btn_buy.setClick(() => {
        if (left <= 0) FloatEffect.upItems("已售完");
        else if (cell.m_btn_buy.check()) ask(this, eCmdType.expeditionShop, { value: [row.id] });
      });
    });
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_EXPEDITION_DATA_CHANGED, this, this.refresh);
    this.refresh();
  }
}
