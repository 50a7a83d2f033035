/*
 * Fills its input with the active preset's name on opening and sends the trimmed text on confirm;
 * it closes on the preset change event, not on the click, so a request without that event leaves
 * it open.
 */
import { UI_VQCollectionNameView } from "../../../res/ui/VQCollection/deck";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";

/** Gives the deck in use another name. */
export class VQCollectionNameView extends FUIBase<UI_VQCollectionNameView> {
  static override ui = UI_VQCollectionNameView;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onConfirm);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_COLLECTION_PRESET_DATA_CHANGE, this, () => this.close());
    this.ui.m_input.text = VQCollectionDataMgr.ins.getMyPreset()?.name ?? "";
  }

  private onConfirm(): void {
    const name = this.ui.m_input.text.trim();
    // Trimming comes first, so a name of nothing but spaces counts as empty and stops here with a
    // hint.
    if (!name) return FloatEffect.upItems("名字不能空着");
    VQCollectionDataMgr.sendChangePresetName(name);
  }
}
