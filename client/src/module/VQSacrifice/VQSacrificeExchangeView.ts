import { enumShopLimitType, eShopType } from "../../../message/enums";
import { UI_VQSacrificeExchangeView } from "../../../res/ui/VQSacrifice";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueSacrificeExchangeTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQSacrificeHelper } from "./VQSacrificeHelper";

const PERIODS: Partial<Record<number, string>> = {
  [enumShopLimitType.day]: "今日",
  [enumShopLimitType.week]: "本周",
  [enumShopLimitType.month]: "本月",
  [enumShopLimitType.season]: "本季",
};

/** What fragments that fit every lingbao are worth. */
export class VQSacrificeExchangeView extends FUIBase<UI_VQSacrificeExchangeView> {
  static override ui = UI_VQSacrificeExchangeView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_REFRESH_SHOP, this, this.refresh);
    E.ins.on(EventName.CHANGEITEM_COUNT, this, this.refresh);
    E.ins.on(EventName.VQ_SACRIFICE_REFRESH_LV, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const rows = VQAntiqueSacrificeExchangeTbl.getArr();
    const [[currency]] = rows[0].cost;
    ui.m_icon.url = ItemMgr.getItemIcon(currency);
    ui.m_count.text = `${ItemMgr.getItemName(currency)} ${DC.getItemCostNum(currency)}`;
    ui.m_list.setData(rows, (row, cell) => {
      const [[key, count]] = row.itemid;
      const isLocked = VQSacrificeHelper.data.lv < row.unlock_lv;
      const held = DC.selfVo.shopData.getOne(eShopType.sacrifice, row.id)?.[0].count ?? 0;
      const left = row.purchase_limit ? row.purchase_limit - held : Infinity;
      cell.m_title.text = ItemMgr.getItemName(key);
      cell.m_item.setData(key, count);
      cell.m_limit.text = isLocked
        ? `祭祀${row.unlock_lv}级可换`
        : left === Infinity
          ? "不限"
          : `${PERIODS[row.limit_type] ?? ""}还剩${left}`;
      cell.m_btn_buy.show(row.cost[0]);
      cell.m_btn_buy.grayed = isLocked || left <= 0;
      cell.m_btn_buy.setClick(() => {
        if (isLocked) return FloatEffect.upItems(`祭祀${row.unlock_lv}级可换`);
        if (left <= 0) return FloatEffect.upItems("换完了，下回再来");
        if (DC.chkItemCostEnough(row.cost))
          DC.shopBuyMsg(eShopType.sacrifice, row.id, [], 1, row.cost);
      });
    });
  }
}
