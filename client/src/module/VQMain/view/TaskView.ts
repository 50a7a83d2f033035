/*
 * Shows the main task's title and progress, and turns a tap into one of three things: a claim, the
 * task's talk, or a jump to the place where it is done. The state is read afresh from
 * `DC.selfVo.newTask` each time, so the view itself remembers only which completion it has
 * announced and which talks have been heard. A talk is started through events, and its end comes
 * back to `onDialogViewShowCompleted`, which then leads on.
 */
import { stage } from "../../../../../engine";
import { enumStatus, PopupType } from "../../../../message/enums";
import { GetNewTaskC2GS } from "../../../../message/game/PlayerLevelMsg";
import { onDark } from "../../../../res/ui/VQCommon";
import type { UI_TaskView } from "../../../../res/ui/VQMainFunction";
import { sendOnce } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQTaskTbl } from "../../../tbl";
import { MsgLock } from "../../../tools/MsgLock";
import { StringUtils } from "../../../utils/StringUtils";
import { leadTo } from "../../jump/leadTo";
import { VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { VQTaskGuideMgr } from "../../VQGuide/VQTaskGuideMgr";
import { TaskMainCtrl } from "../../VQTask/TaskMainCtrl";

/** The line of the current main task: a tap claims it, or leads to where it is done. */
export class TaskView extends FUIBase<UI_TaskView> {
  protected override readonly follows = [
    EventName.NEW_TASK_CHANGE,
    EventName.VQ_EXPLORE_DATA_CHANGE,
  ];

  private readonly lock = new MsgLock();
  /** The task whose completion the player has been shown. */
  private metId = 0;
  /** The talks that have led on once. */
  private readonly told = new Set<number>();

  private get task(): VQTaskTbl | undefined {
    return VQTaskTbl.getCfg(DC.selfVo.newTask.curId);
  }

  private get isClaimable(): boolean {
    return DC.selfVo.newTask.status === enumStatus.kelingqu;
  }

  override onAwake(): void {
    this.ui.onClick(this, this.onTap);
  }

  override onEnable(): void {
    E.ins.on(EventName.NEW_TASK_CHANGE, this, this.announceIfMet);
    E.ins.on(EventName.VQ_ADVENTURE_TASK_PLAY_SCALE_ANI, this, () => this.ui.m_t0.play());
    // A task that is already claimable when the view opens counts as announced, so no sign flies
    // for it.
    if (this.isClaimable) this.metId = DC.selfVo.newTask.curId;
    this.redraw();
  }

  onDialogViewShowCompleted(groupId: number): void {
    // The end of some other talk is ignored, and the listener stays on until a talk of the current
    // task ends.
    if (!this.task?.dialog_id?.includes(groupId)) return;
    this.told.add(groupId);
    E.ins.off(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogViewShowCompleted);
    this.gotoTask();
  }

  gotoTask(): void {
    const { task } = this;
    if (!task) return;
    leadTo(task.direction, task.desc);
    VQTaskGuideMgr.ins.start(task.id);
  }

  protected override redraw(): void {
    const { task, ui, isClaimable } = this;
    const { newTask } = DC.selfVo;
    ui.visible = !!task && newTask.status !== enumStatus.yilingqu;
    if (!task) return;
    // A task without a progress display counts as 0 of 1: it reads 0/1 while running and 1/1 once
    // claimable. Having 7 of 5 shows as 5/5.
    const [have, need] = task.if_showProcess ? TaskMainCtrl.getMax(newTask) : [0, 1];
    const shown = StringUtils.convertNum(isClaimable ? need : Math.min(have, need));
    const colour = isClaimable ? onDark.gain : onDark.lacking;
    ui.m_title.text = `主线 ${task.task_title}`;
    ui.m_count.text = `[color=${colour}]${shown}[/color]/${StringUtils.convertNum(need)}`;
    ui.m_state.selectedPage = isClaimable ? "claimable" : "running";
    ui.m_red.visible = isClaimable;
  }

  /** The task's sign flies into its line, and makes it pop. */
  private announceIfMet(): void {
    const { curId } = DC.selfVo.newTask;
    if (!this.isClaimable || curId === this.metId) return;
    // Marked before the page is checked: a task met while another page is on top gets no flight
    // later either.
    this.metId = curId;
    if (FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName)
      VQFlyMgr.inst.flyAdventureTaskIcon({ x: stage.width / 2, y: stage.height / 2 });
  }

  private onTap(): void {
    const { task, lock } = this;
    if (!task || lock.isLock) return;
    lock.addLock();
    const dialog = task.dialog_id?.at(0);
    if (this.isClaimable) sendOnce(GetNewTaskC2GS.with({ cfgId: task.id }));
    else if (dialog === undefined || this.told.has(dialog)) this.gotoTask();
    else {
      // A chapter's title would hold the talk back.
      FGUIManager.ins.closePanel(UINameConst.VQNewChapterView.uiName);
      // Listens before the popup is asked for, so that the end of the talk cannot be missed.
      E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogViewShowCompleted);
      E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, dialog]);
    }
  }
}
