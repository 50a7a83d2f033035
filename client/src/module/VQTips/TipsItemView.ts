/*
 * Shows a list of rewards with a title, an optional text and one button, which runs the handler
 * given in the record.
 */
import { runCallback } from "../../../../engine";
import { UI_TipsItemView } from "../../../res/ui/VQTips";
import type { TipsItemData } from "../Tips/records/items";
import { TipsBase } from "../Tips/TipsBase";
import { showText } from "./ThingTipsView";

/** Rewards over one button. */
export class TipsItemView extends TipsBase<UI_TipsItemView, TipsItemData> {
  static override ui = UI_TipsItemView;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onConfirm);
  }

  override onEnable(record: TipsItemData): void {
    super.onEnable(record);
    const { ui } = this;
    ui.m_ribbon.title = record.title || "提示";
    ui.m_btn_confirm.title = record.btnConfirmName;
    showText(ui.m_context, record.context);
    ui.m_list.show(record.reward);
  }

  private onConfirm(): void {
    if (!this.isOpening) return;
    // Both are read before closing, since the record is pooled and may be reset. Without automatic
    // closing the box stays open while the handler runs.
    const { btnConfirmHandle, isAllowAutoClose } = this.data;
    if (isAllowAutoClose) this.closePanel();
    runCallback(btnConfirmHandle);
  }
}
