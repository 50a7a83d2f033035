import { enumShopLimitType, eShopType } from "../../../message/enums";
import { UI_VQPetLotteryExchangeView } from "../../../res/ui/VQTreasureLottery";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPetshopTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";

const MARKS = 235;
const PERIODS: Partial<Record<number, string>> = {
  [enumShopLimitType.day]: "今日",
  [enumShopLimitType.week]: "本周",
  [enumShopLimitType.month]: "本月",
  [enumShopLimitType.season]: "本季",
};

/** What the marks of many calls are worth. */
export class VQPetLotteryExchangeView extends FUIBase<UI_VQPetLotteryExchangeView> {
  static override ui = UI_VQPetLotteryExchangeView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_REFRESH_SHOP, this, this.refresh);
    E.ins.on(EventName.CHANGEITEM_COUNT, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    ui.m_icon.url = ItemMgr.getItemIcon(MARKS);
    ui.m_count.text = `${ItemMgr.getItemName(MARKS)} ${DC.getItemCostNum(MARKS)}`;
    const rows = VQPetshopTbl.getAllCfg().filter(({ show }) => !show);
    ui.m_list.setData(
      rows.toSorted((a, b) => a.sort - b.sort),
      (row, cell) => {
        const [[key, count]] = row.itemid;
        const held = DC.selfVo.shopData.getOne(eShopType.gacha_petshop, row.id)?.[0].count ?? 0;
        const left = (row.purchase_limit ?? Infinity) - held;
        cell.m_title.text = ItemMgr.getItemName(key);
        cell.m_item.setData(key, count);
        cell.m_limit.text = row.purchase_limit
          ? `${PERIODS[row.limit_type ?? 0] ?? ""}还剩${left}`
          : "不限";
        cell.m_btn_buy.show(row.cost[0]);
        cell.m_btn_buy.grayed = left <= 0;
        cell.m_btn_buy.setClick(() => this.buy(row, left));
      },
    );
  }

  private buy(row: VQPetshopTbl, left: number): void {
    if (left <= 0) return FloatEffect.upItems("换完了，下回再来");
    if (DC.chkItemCostEnough(row.cost))
      DC.shopBuyMsg(eShopType.gacha_petshop, row.id, [], 1, row.cost);
  }
}
