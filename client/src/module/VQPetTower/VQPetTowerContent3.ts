import { eCmdType } from "../../../message/commands";
import type { UI_VQPetTowerContent3 } from "../../../res/ui/PetTower";
import { ask } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { PetTowerShopTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/** By `limit_type`, from 1. */
const PERIODS = ["今日", "本周", "本月"];

/** The shop for the tower's coins. */
export class VQPetTowerContent3 extends FUIBase<UI_VQPetTowerContent3> {
  refresh(): void {
    this.ui.m_list.setData(PetTowerShopTbl.getAllCfg(), (row, cell) => {
      const [[key, count]] = row.itemid;
      const left = row.purchase_limit - (VQPetTowerUtils.ins.bought[row.id] ?? 0);
      cell.m_title.text = ItemMgr.getItemName(key);
      cell.m_item.setData(key, count);
      cell.m_limit.text = `${PERIODS[row.limit_type - 1]}剩余 ${left}/${row.purchase_limit}`;
      cell.m_btn_buy.show(row.cost[0]);
      cell.m_btn_buy.grayed = left <= 0;
      cell.m_btn_buy.setClick(() => {
        if (left <= 0) FloatEffect.upItems("已售完");
        else if (cell.m_btn_buy.check()) ask(this, eCmdType.petTowerShop, { value: [row.id] });
      });
    });
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_PET_TOWER_SHOP, this, this.refresh);
    this.refresh();
  }
}
