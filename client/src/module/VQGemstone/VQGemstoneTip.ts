/*
 * Shows one gem with its attributes and offers up to two ways on: the change prepared by the
 * screen behind, sent through rGemPut, and the synthesis. Either button closes the tip without
 * waiting for a reply.
 */
import { GemOpType } from "../../../message/enums";
import { UI_VQGemstoneTip } from "../../../res/ui/VQGemstone";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGemStoneTbl, VQItemTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { propText } from "../VQProp/propText";
import { synthesisOf } from "./rules";
import type { GemEntry } from "./VQGem";
import { type GemChange, VQGemstoneCtrl } from "./VQGemstoneCtrl";

type Args = [entry: GemEntry, change?: GemChange];

/** A gem, with the change that the screen behind offers for it. */
export class VQGemstoneTip extends FUIBase<UI_VQGemstoneTip> {
  static override ui = UI_VQGemstoneTip;
  /**
   * Only narrows the type of the inherited field. Without declare, the subclass could define the
   * field again and reset it.
   */
  declare data: Args;
  override closesOnMask = true;

  override onAwake(): void {
    this.ui.m_btn_put.onClick(this, this.onClickPut);
    this.ui.m_btn_synt.onClick(this, this.onClickSynt);
  }

  override onEnable([{ gemId }, change]: Args): void {
    const { ui } = this;
    ui.m_item.showTips = false;
    ui.m_item.setData(gemId);
    ui.m_tipBg.quality = ItemMgr.getQuality(gemId);
    ui.m_name.text = ItemMgr.getItemName(gemId);
    ui.m_props.text = propText(VQGemStoneTbl.getCfg(gemId)?.prop ?? []);
    ui.m_desc.text = VQItemTbl.getCfg(gemId)?.desc ?? "";
    // A gem of the highest grade has no synthesis, so the button is hidden.
    ui.m_btn_synt.visible = synthesisOf(gemId) !== undefined;
    ui.m_btn_put.set({
      visible: change !== undefined,
      title: change?.opType === GemOpType.PutOff ? "卸下" : "镶嵌",
    });
  }

  private onClickPut(): void {
    const [, change] = this.data;
    if (change) VQGemstoneCtrl.rGemPut(change);
    this.close();
  }

  private onClickSynt(): void {
    // The whole entry goes along, with pet and hole if it has them, so a set gem can be raised
    // where it sits.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneSyntView, { args: this.data[0] });
    this.close();
  }
}
