/*
 * Lets the player pick one of the gifts that have no product, and hands it to the page that opened
 * the window. refresh has to be called after opening, as it brings both the gifts and the
 * callback; until then the list has nothing to confirm. The button is gray as long as nothing is
 * selected.
 */
import { NodeEvent } from "../../../../engine";
import { UI_VQActivityBaoZangSelectView } from "../../../res/ui/VQActivityDraws";
import { FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { productOf } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

/** The great gifts of the road, of which one is chosen. */
export class VQActivityBaoZangSelectView extends FUIBase<UI_VQActivityBaoZangSelectView> {
  static override ui = UI_VQActivityBaoZangSelectView;

  /**
   * In the order of the list, so the selected index points into it.
   */
  private gifts: PageEntry[] = [];
  private onChosen: (gift: PageEntry) => unknown = () => {};

  override onAwake(): void {
    this.ui.m_btn_sure.onClick(this, this.choose);
    this.ui.m_list.on(NodeEvent.CHANGED, this, this.showChoice);
  }

  override onEnable(_type = 1): void {
    this.showChoice();
  }

  refresh(node: VQActivityNode, onChosen: (gift: PageEntry) => unknown): void {
    this.onChosen = onChosen;
    const { m_list } = this.ui;
    this.gifts = entriesOfNode(node).filter(({ row }) => !productOf(row));
    m_list.setData(this.gifts, ({ row }, cell) => {
      const [key, count] = row.bonus?.[0] ?? ["GOLD", 0];
      cell.m_item.setData(key, count);
      cell.m_title.text = row.title;
      cell.m_note.text = `${ItemMgr.getItemName(key)} x${count}`;
    });
    const [chosen] = node.activityData.numArr;
    // Gives -1 if nothing was chosen before, which leaves the list without a selection.
    m_list.selectedIndex = this.gifts.findIndex(({ row }) => row.id === chosen);
    this.showChoice();
  }

  private showChoice(): void {
    this.ui.m_btn_sure.grayed = this.ui.m_list.selectedIndex < 0;
  }

  private choose(): void {
    // Without the lower bound, an index of -1 would make at() return the last gift. The next line
    // then turns that case away.
    const gift = this.gifts.at(Math.max(0, this.ui.m_list.selectedIndex));
    if (!gift || this.ui.m_list.selectedIndex < 0) return FloatEffect.upItems("先挑一份");
    this.onChosen(gift);
    this.close();
  }
}
