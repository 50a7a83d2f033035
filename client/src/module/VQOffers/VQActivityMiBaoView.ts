/*
 * Shows a box with its price and the layers that open by day. The row that has a product stands
 * for the box, and the rest are drawn as layers whose state comes from their own status. The price
 * button does not order anything itself but opens `VQActivityMiBaoBuyView` with this page's node,
 * and the order goes out from there.
 */
import { enumStatus } from "../../../message/enums";
import { type LayerCell, UI_VQActivityMiBaoView } from "../../../res/ui/VQOffers";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { remainTime } from "../VQActivity/page/remainTime";
import { productOf } from "../VQActivity/rules";

/** An old box that is bought whole and opens a layer a day. */
export class VQActivityMiBaoView extends ActivityPage<UI_VQActivityMiBaoView> {
  static override ui = UI_VQActivityMiBaoView;
  protected override remainText = remainTime.short;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_price.onClick(this, this.clickPrice);
  }

  protected show(): void {
    const { ui } = this;
    const entries = this.entriesOf();
    const whole = entries.find(({ row }) => productOf(row));
    const isBought = (whole?.data.count ?? 0) > 0;
    ui.m_awards.show(whole?.row.bonus, { claimed: isBought });
    ui.m_whole.text = isBought ? "归你了" : "买下就得";
    // Without a box row there is nothing to sell, so the button takes the purchased form then,
    // too, and `clickPrice` ignores it.
    if (isBought || !whole) ui.m_btn_price.setType(PurchaseForm.Purchased);
    else ui.m_btn_price.setType(PurchaseForm.Price, productOf(whole.row));
    ui.m_dayList.setData(
      entries.filter((entry) => entry !== whole),
      (entry, cell) => this.listDayRender(entry, cell, isBought),
    );
  }

  /**
   * `isBought` changes just the reason given for a closed layer: buy the box first, or wait for
   * the day. Whether the layer can be claimed is up to `data.status`.
   */
  private listDayRender(entry: PageEntry, cell: LayerCell, isBought: boolean): void {
    const { row, data } = entry;
    const isClaimed = data.status === enumStatus.yilingqu;
    const isFresh = data.status === enumStatus.kelingqu;
    cell.m_title.text = row.title;
    const day = `第${row.value ?? 1}天`;
    cell.m_note.text = day;
    cell.m_state.selectedPage = isClaimed ? "done" : isFresh ? "fresh" : "open";
    cell.m_rewards.show(row.bonus, { claimed: isClaimed });
    cell.m_claim.show(data.status, () => this.claimReached(entry), {
      why: isBought ? `这一层${day}打开` : "先买下整只箱子",
    });
  }

  private clickPrice(): void {
    // Relies on the form that `show` gave the button, so the two must stay in step.
    if (this.ui.m_btn_price.form === PurchaseForm.Purchased) return;
    this.openWindow(UINameConst.VQActivityMiBaoBuyView, {
      args: this._node,
      showAni: enumWindowAniType.Scale,
    });
  }
}
