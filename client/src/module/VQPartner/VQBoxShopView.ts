/*
 * Lists the goods of the box shop with the player's points and sends purchases. Asking and buying
 * share one command through `trade`, and either reply replaces `bought` and redraws.
 */
import { eCmdType, fromJson } from "../../../message/commands";
import { UI_VQBoxShopView } from "../../../res/ui/VQPartner";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQShopArtifactTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { showLimitedGoods } from "../VQShop/pointGoods";

const POINTS = 233;

/** What the points of opened boxes buy. */
export class VQBoxShopView extends FUIBase<UI_VQBoxShopView> {
  static override ui = UI_VQBoxShopView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  /** By row, in its period; nothing until the server has told it. */
  private bought: Readonly<Record<string, number>> | undefined;

  override onEnable(): void {
    this.inquire();
    // Draws at once without waiting for the answer: the points appear, the list stays empty.
    this.redraw();
  }

  protected override inquire(): void {
    this.trade(0);
  }

  protected override redraw(): void {
    const { ui, bought } = this;
    ui.m_points.text = `${ItemMgr.getItemName(POINTS)} ${StringUtils.convertNum(DC.getItemCostNum(POINTS))}`;
    // Until the counts are known no goods are shown, so none can appear as not yet bought by
    // mistake. The table itself is not reordered.
    const rows = bought ? VQShopArtifactTbl.getAllCfg().toSorted((a, b) => a.sort - b.sort) : [];
    ui.m_list.setData(rows, (row, cell) =>
      showLimitedGoods(cell, row, bought?.[row.id] ?? 0, (count) => this.trade(row.id, count)),
    );
  }

  /** Row 0 only asks. */
  private trade(row: number, count = 1): boolean {
    // The reply brings the whole record, not a difference, so it is not added to the old one.
    return ask(this, eCmdType.boxShop, { value: [row, count] }, ({ value1: [, bought] }) => {
      this.bought = fromJson(bought);
      this.redraw();
    });
  }
}
