import { loader, timer } from "../../../../../engine";
import { PopupType } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { noteOwed } from "../../popup/ledger";
import { findScreen, isCalm, isOnTop } from "../data/guideScreens";
import { VQGuideExecutor } from "./VQGuideExecutor";

/** Tells a story group through the popup queue, before the row's backdrop if it has one. */
export class VQGuideSimpleDialog extends VQGuideExecutor {
  private isTold = false;

  private get groupId(): number {
    return Number(this.guideConfig.novice_value[0]);
  }

  private get backdrop(): string | undefined {
    const { dialog_bg } = this.guideConfig;
    return dialog_bg ? `dynamic/ui/uibg/${dialog_bg}.jpg` : undefined;
  }

  override preloadRes(): void {
    this.loadScene();
    this.loadView(UINameConst.VQDialogView);
    if (!this.backdrop) return;
    this.addMaxLoadCount();
    ResManager.loadImages([this.backdrop], () => this.addLoadedCount());
  }

  execute(): void {
    const { stepid, id, novice_value } = this.guideConfig;
    console.log(`---- @novice stepId: ${stepid} id: ${id} 旁白对话 ----`);
    if (novice_value.length === 0) {
      console.error("---- @novice 参数配置错误，没有配置对话组id ----");
      return this.finish();
    }
    timer.frameLoop(1, this, this.checkShow);
    this.checkShow();
  }

  showDialog(): void {
    this.hasShown = true;
    // The queue runs empty also when something has closed the story before its end.
    E.ins
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogEnd)
      .on(EventName.POPUP_ALL_COMPLETE, this, this.finish);
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [this.groupId, true]]);
  }

  /** It has been swept away, or he has gone on from its screen. */
  protected override onExit(): void {
    if (!this.isTold && this.isCompleted)
      noteOwed([PopupType.VQDialog, this.groupId, this.groupId]);
  }

  /** A screen that lies under his window is there again when he has looked into that. */
  protected override keepWaiting(): void {
    if (findScreen(this.guideConfig.sceneName)) this._lastTime = 0;
    super.keepWaiting();
  }

  private checkShow(): void {
    if (!this.hasShown && isCalm() && isOnTop(this.guideConfig.sceneName)) this.showDialog();
    if (!this.hasShown) return this.keepWaiting();
    const story = FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
    if (story?.dialogGroupId !== this.groupId) return;
    timer.clear(this, this.checkShow);
    if (!this.backdrop) return;
    const picture = loader(this.backdrop, { inset: 0, bleed: true, fill: "cover" }).create();
    story.ui.m_bg.addChildAt(picture, 1);
  }

  private onDialogEnd(groupId: number): void {
    if (groupId !== this.groupId) return;
    this.isTold = true;
    this.finish();
  }
}
