import { UI_VQTipsFragmentComposeSelectView } from "../../../res/ui/VQTips";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { type Recipe, recipeOf, VQItemTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { equipEntries, renderEquip, showFragment } from "./composing";
import { ItemUseMgr } from "./ItemUseMgr";

/** Picks the piece that equipment fragments become. */
export class VQTipsFragmentComposeSelectView extends FUIBase<UI_VQTipsFragmentComposeSelectView> {
  static override ui = UI_VQTipsFragmentComposeSelectView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private id = 0;
  private recipe: Recipe | undefined = undefined;
  private choice: number | undefined = undefined;

  override onAwake(): void {
    const { m_btn_confirm, m_equipList } = this.ui;
    m_btn_confirm.onClick(this, this.onConfirm);
    m_equipList.onClickItem(this, (_, index) => this.choose(index));
  }

  override onEnable(id: number): void {
    this.id = id;
    this.recipe = recipeOf(VQItemTbl.getCfg(id));
    showFragment(this.ui, id, this.recipe?.needNum ?? 0);
    this.choose(undefined);
  }

  protected override redraw(): void {
    showFragment(this.ui, this.id, this.recipe?.needNum ?? 0, this.ui.m_amount.value);
    this.choose(this.choice);
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }

  private choose(choice: number | undefined): void {
    const { m_equipList, m_btn_confirm, m_amount } = this.ui;
    const chosen = choice === undefined ? undefined : this.recipe?.results[choice];
    this.choice = choice;
    this.ui.m_chosen.text = chosen ? `已选 ${ItemMgr.getItemName(chosen[0])}` : "请选择一件";
    m_btn_confirm.grayed = choice === undefined || m_amount.value === 0;
    m_equipList.setData(equipEntries(this.recipe), (entry, cell, index) => {
      renderEquip(entry, cell);
      // The first tap chooses, the next one tells about the piece.
      cell.m_item.showTips = cell.m_item.m_select.visible = index === choice;
    });
  }

  private onConfirm(): void {
    const amount = this.ui.m_amount.value;
    if (!this.isOpening || !this.recipe) return;
    if (amount === 0) return FloatEffect.upItems("碎片不足");
    if (this.choice === undefined) return FloatEffect.upItems("请先选择一件装备");
    const { equipArr, equBagCount } = DC.getBagData();
    const pieces = amount * this.recipe.results[this.choice][1];
    if (equipArr.length + pieces > equBagCount) return FloatEffect.upItems("装备背包空间不足");
    if (ItemUseMgr.ins.compose(this.id, amount * this.recipe.needNum, this.choice))
      this.onClosePanel();
  }
}
