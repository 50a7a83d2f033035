/*
 * Shows a merchant's wares with a countdown and sends a purchase request for the chosen one.
 * onEnable keeps the guid, and redraw looks up the hint and its table row by it afresh each time,
 * so it can be run again after a purchase. Once either is gone, or the countdown ends, leave
 * closes the tip.
 */
import { eCmdType } from "../../../../../message/commands";
import { UI_VQBigWorldShopTip } from "../../../../../res/ui/VQFastBoomEventType";
import { ask } from "../../../../manager/ask";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { showSK } from "../../../../utils/VQViewUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ItemMgr } from "../../../item/ItemMgr";
import { personURL } from "../../../VQHangeUp/HangUpSource";
import { VQCurrencyBar } from "../../VQCurrencyBar";
import { priceOfGoods } from "../rules";
import { VQFastBommCtr } from "../VQFastBommCtr";

/** `discount` 8000 reads "8折". */
const TENTH = 1000;

/** A merchant whom quick exploration has turned up. He sells each of his goods once. */
export class VQBigWorldShopTip extends FUIBase<UI_VQBigWorldShopTip> {
  static override ui = UI_VQBigWorldShopTip;

  protected override readonly follows = [EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW];

  private guid = "";

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    void showSK(personURL("货郎商人"), this.ui.m_merchant, { aniName: "idle_a", scale: 1.1 });
  }

  override onEnable(guid: string): void {
    this.guid = guid;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, guid } = this;
    // The empty object lets a missing hint and a missing row take the same way out below.
    const { hint, row } = VQFastBommCtr.ins.getHint(guid) ?? {};
    if (!hint || !row) return this.leave();
    ui.m_lab_name.title = row.npc_name ?? row.name;
    ui.m_lab_desc.text = row.desc;
    ui.m_lab_cd.until(hint.eT, { onEnd: () => this.leave() });
    ui.m_list_goods.setData(row.goods ?? [], (goods, cell, index) => {
      cell.m_item.setData(...goods);
      cell.m_lab_name.text = ItemMgr.getItemName(goods[0]);
      // The label is hidden when the row has no discount or a discount of 0; otherwise 8500 gives
      // 8500 / 1000 = 8.5.
      cell.m_lab_sell.set({
        visible: Boolean(row.discount),
        title: `${(row.discount ?? 0) / TENTH}折`,
      });
      // boughtArr is searched for the position in row.goods, the same index that the purchase
      // sends, so the order of the goods must be kept.
      cell.m_isBuy.selectedIndex = Number(hint.boughtArr.includes(index));
      cell.m_btn_buy.show(priceOfGoods(row, index));
      cell.m_btn_buy.setClick(
        () =>
          cell.m_btn_buy.check() &&
          ask(this, eCmdType.boomBuy, { value: [index], strvalue: [guid] }),
      );
    });
  }

  private leave(): void {
    FloatEffect.upItems("货郎收摊了");
    this.close();
    E.ins.event(EventName.VQ_FAST_BOOM_CHECK, this.guid);
  }
}
