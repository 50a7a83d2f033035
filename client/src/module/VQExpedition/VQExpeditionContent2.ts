/*
 * Lists the rows of the expedition's shop with the number already bought of each, and asks the
 * server to sell. The list is filled on opening and again after changes of the expedition's data,
 * so a purchase shows once the manager has taken over the new numbers.
 */
import { eCmdType } from "../../../message/commands";
import type { UI_VQExpeditionContent2 } from "../../../res/ui/Expedition";
import { ask } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ExpdShopTbl } from "../../tbl";
import { showLimitedGoods } from "../VQShop/pointGoods";
import { VQExpeditionMgr } from "./VQExpeditionMgr";

/** The shop for the expedition's coins. */
export class VQExpeditionContent2 extends FUIBase<UI_VQExpeditionContent2> {
  protected override readonly follows = [EventName.VQ_EXPEDITION_DATA_CHANGED];

  refresh(): void {
    // A row not bought yet has no entry and counts as 0; a purchase without a count is for one.
    this.ui.m_list.setData(ExpdShopTbl.getAllCfg(), (row, cell) =>
      showLimitedGoods(cell, row, VQExpeditionMgr.ins.bought[row.id] ?? 0, (count = 1) =>
        ask(this, eCmdType.expeditionShop, { value: [row.id, count] }),
      ),
    );
  }

  override onEnable(): void {
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }
}
