import { type Callback, clock, runCallback } from "../../../../engine";
import { UI_TipsSelectView } from "../../../res/ui/TipsSelectView";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { DontShowWarnMgr, type WarnLayerEm } from "./DontShowWarnMgr";
import { TipsBase } from "./TipsBase";
import { type TipsSelectData, TipsSelectType } from "./TipsSelectData";

/** Every yes-or-no question and every notice with one button. */
export class TipsSelectView extends TipsBase<UI_TipsSelectView, TipsSelectData> {
  static override ui = UI_TipsSelectView;

  override closesOnMask = false;
  protected override closesOnRequest = false;
  // Those of the question on screen: the pooled record may be refilled without being shown.
  private action: Callback | null | undefined = null;
  private layer: WarnLayerEm | null = null;
  private price: number | undefined;
  private askedAt = 0;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onConfirm);
    this.ui.m_btn_cancel.onClick(this, this.closePanel);
    this.ui.m_scrollBar.follow(this.ui.m_words);
  }

  override onEnable(record: TipsSelectData): void {
    super.onEnable(record);
    this.action = record.btnConfirmHandle;
    this.layer = record.dontShowWarnType;
    this.price = record.price;

    const { ui } = this;
    // A notice has no other way out than its button: stories go on in its handler.
    const isQuestion = record.type !== TipsSelectType.Notice;
    this.askedAt = clock.frameCount;
    if (isQuestion) E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel, [record.askedIn]);
    ui.m_btn_cancel.visible = ui.m_btn_close.visible = isQuestion;
    ui.m_ribbon.title = record.title || "提示";
    ui.m_btn_confirm.title = record.btnConfirmName || "确定";
    ui.m_btn_cancel.title = record.btnCancelName || "取消";
    ui.m_words.m_content.text = record.context;
    ui.m_words.scrollPane.scrollTop();
    ui.m_context_next.set({ text: record.context_next, visible: record.context_next !== "" });
    ui.m_dontShow.set({ selected: false, visible: this.layer !== null });
  }

  /** A question goes with the window that asks it, unless that one has made way for it. */
  private onPanel(asker: string | undefined, opens: boolean, uiName: string): void {
    if (!opens && uiName === asker && clock.frameCount > this.askedAt) this.closePanel();
  }

  private onConfirm(): void {
    if (!this.isOpening) return;
    const { action, layer, price } = this;
    if (layer !== null && this.ui.m_dontShow.selected)
      DontShowWarnMgr.inst.setLayerShow(layer, false, price);
    // First, so that the action may ask the next question.
    this.closePanel();
    runCallback(action);
  }
}
