import { UI_VQTipsFragmentComposeView } from "../../../res/ui/VQTips";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { recipeOf, VQItemTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import type { VQTipsFragmentComposeData } from "../Tips/records/items";
import { TipsBase } from "../Tips/TipsBase";
import { equipEntries, renderEquip, showFragment } from "./composing";
import { ItemUseMgr } from "./ItemUseMgr";

/** Makes things of their fragments. Where the result is chosen, it leads on to the choice. */
export class VQTipsFragmentComposeView extends TipsBase<
  UI_VQTipsFragmentComposeView,
  VQTipsFragmentComposeData
> {
  static override ui = UI_VQTipsFragmentComposeView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  /** The fragments that one composition takes. */
  needNum = 0;
  private id = 0;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onConfirm);
  }

  override onEnable(record: VQTipsFragmentComposeData): void {
    super.onEnable(record);
    const { ui } = this;
    this.id = record.id ?? 0;
    const recipe = recipeOf(VQItemTbl.getCfg(this.id));
    if (!recipe) {
      console.error(`The item ${this.id} composes into nothing`);
      return this.closePanel();
    }
    this.needNum = recipe.needNum;
    showFragment(ui, this.id, this.needNum);
    ui.m_choice.selectedIndex = recipe.isChoice ? 1 : 0;
    ui.m_btn_confirm.title = recipe.isChoice ? "去挑选" : "合成";
    ui.m_equipList.setData(equipEntries(recipe), renderEquip);

    const results = recipe.isChoice
      ? []
      : recipe.results.map(([id, count]) => ({ id, count, rate: "100%" }));
    ui.m_resultList.setData(results, ({ id, count, rate }, cell) => {
      cell.m_item.setData(id, count);
      cell.m_name.text = ItemMgr.getItemName(id);
      cell.m_title.text = rate;
    });
  }

  protected override redraw(): void {
    showFragment(this.ui, this.id, this.needNum, this.ui.m_amount.value);
  }

  private onConfirm(): void {
    const { m_amount, m_choice } = this.ui;
    if (!this.isOpening) return;
    if (m_amount.value === 0) return FloatEffect.upItems("碎片不足");
    if (m_choice.selectedIndex === 1) {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTipsFragmentComposeSelectView, {
        args: this.id,
        showAni: enumWindowAniType.Scale,
      });
      this.closePanel();
    } else if (ItemUseMgr.ins.compose(this.id, m_amount.value * this.needNum)) this.closePanel();
  }
}
