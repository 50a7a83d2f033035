/*
 * Shows how much the player holds of two items and lists the pet shop's goods to exchange them
 * for. Opening the view, a refreshed shop and a changed stock all lead to the same redraw, which
 * reads everything anew and keeps no state of its own.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQPetLotteryExchangeView } from "../../../res/ui/VQTreasureLottery";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPetshopTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { buyExchange, showExchange } from "../VQShop/pointGoods";
import { StringUtils } from "../../utils/StringUtils";

const [MARKS, SEASON_POINTS] = [235, 243];

/** What the marks of many calls are worth, and the points of many seasons. */
export class VQPetLotteryExchangeView extends FUIBase<UI_VQPetLotteryExchangeView> {
  static override ui = UI_VQPetLotteryExchangeView;

  protected override readonly follows = [EventName.VQ_REFRESH_SHOP, EventName.STOCK_CHANGED];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    ui.m_icon.url = ItemMgr.getItemIcon(MARKS);
    ui.m_count.text = heldText(MARKS);
    ui.m_pointsIcon.url = ItemMgr.getItemIcon(SEASON_POINTS);
    ui.m_points.text = heldText(SEASON_POINTS);
    // Rows with a value in show are left out here. The filter gives a new array, so sorting does
    // not touch the table.
    const rows = VQPetshopTbl.getAllCfg().filter(({ show }) => !show);
    ui.m_list.setData(
      rows.toSorted((a, b) => a.sort - b.sort),
      (row, cell) => {
        // How many of this row were bought so far; a row without a record counts as 0.
        const held = DC.selfVo.shopData.getOne(eShopType.gacha_petshop, row.id)?.[0].count ?? 0;
        showExchange(cell, row, held, undefined, (count) =>
          buyExchange(eShopType.gacha_petshop, row, count),
        );
      },
    );
  }
}

const heldText = (item: number): string =>
  `${ItemMgr.getItemName(item)} ${StringUtils.convertNum(DC.getItemCostNum(item))}`;
