import { clock, timer } from "../../../../../engine/core";
import { stage } from "../../../../../engine/display";
import { GuideStepType, PopupType } from "../../../../message/enums";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { enumBlackboard } from "../../../manager/DataCenter/enumBlackboard";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import type { VQNoviceGuideTbl } from "../../../tbl";
import { GUIDE_FLAG, VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { VQGuideScene } from "../../VQGuide/VQGuideScene";
import { findScreen } from "../data/guideScreens";
import { type RunningGuide, VQNoviceGuideData } from "../data/VQNoviceGuideData";
import { GUIDE_STATE_FLAG, type VQGuideExecutor } from "../executor/VQGuideExecutor";

/** No event tells of all that a trigger waits for: a popup's end, the hero's last stride. */
const UPDATE_MS = 200;
/** Its control can be tapped so long after what lay over it has gone, or after the lesson's last finger. */
const CLEARING_MS = 1000;
/** Whoever is there follows a finger sooner. */
const LONGEST_CALL_MS = 60_000;

/** Walks the steps of one guide type, a row at a time, with the following row loading ahead. */
export abstract class GuideLoop implements RunningGuide {
  /** 0 while the guide does not run. */
  stepId = 0;
  guideDataArr: readonly VQNoviceGuideTbl[] = [];
  /** At the list's length, the step is over. */
  index = 0;
  executor: VQGuideExecutor | undefined = undefined;
  nextExecutor: VQGuideExecutor | undefined = undefined;
  /** The current row has started. */
  canGuide = false;
  autoExploreIsStop = false;

  protected readonly _scene = new VQGuideScene(() => this._onSceneChanged());
  private isMasking = false;
  /** When the row last was due, and something in its way. */
  private dueMs = -Infinity;
  /** Since when the row's trigger holds. */
  private triggeredMs: number | undefined = undefined;
  /** When a row of this lesson last gave way to the next. */
  private nextMs = -Infinity;
  private startedMs = -Infinity;

  constructor(protected readonly _type: number) {}

  /** A row that is due, but not in sight, keeps the automatic exploration waiting for the player. */
  protected get keepsPlace(): boolean {
    return false;
  }

  get isLeading(): boolean {
    return this.canGuide;
  }

  get isUnderWay(): boolean {
    return this.canGuide || clock.elapsed - this.nextMs < CLEARING_MS;
  }

  /** Starts with the step after the stored one. */
  startGuide(): void {
    if (this.stepId !== 0) return;
    if (!this.enterStepAfter(this._getCurStepId())) return this._completeGuide();
    VQNoviceGuideData.running.add(this);
    this.addEvent();
    timer.loop(UPDATE_MS, this, this._update);
    this.refreshStep();
  }

  addEvent(): void {
    E.ins
      .on(EventName.NOVICE_GUIDE_SKIP, this, this._onSkipGuide)
      .on(EventName.VQ_CLIENT_DATA_CHANGED, this, this.onProgressReceived);
  }

  /** Makes the row at `index` current. While it waits for the player, nothing shields the screen. */
  refreshStep(): void {
    const row = this.guideDataArr[this.index];
    this.executor = this.nextExecutor ?? this.prepare(row);
    this.nextExecutor = undefined;
    this.canGuide = false;
    this.nextMs = this.index > 0 ? clock.elapsed : -Infinity;
    this.closeMask();
    this._scene.wait(row.sceneName);
    this.checkTrigger();
    this.makeRoom();
    if (!this.canGuide) this.resumeAutoExplore();
  }

  checkTrigger(dialogGroupId?: number): void {
    const { executor } = this;
    if (!executor || executor.isCompleted) return;
    const row = executor.guideConfig;
    // A step that the player has outgrown is not begun, though its trigger holds too.
    if (VQNoviceGuideData.checkSkip(row)) return this._toNext();
    if (this.canGuide) return;
    const [kind, param] = row.trigger_value;
    const isTriggered =
      !kind ||
      VQNoviceGuideData.checkTriggerCondition(Number(kind), param, true, row, dialogGroupId);
    const isPossible = isTriggered && (!kind || executor.isPossible);
    // What he has missed is told before a lesson, and not between its fingers.
    const isBeginning = this.index === 0 && !!kind;
    const isHeldUp =
      VQNoviceGuideData.isTaken ||
      VQNoviceGuideData.isIgnored ||
      (this.index === 0 && PopupCtrl.ins.isRecalling) ||
      (isBeginning && VQNoviceGuideData.isTooSoon(row));
    this.canGuide = isPossible && executor.isLoadedRes && !isHeldUp;
    if (this.canGuide) this.startStep();
  }

  startStep(): void {
    const { executor } = this;
    if (!executor || executor.isInited) return;
    this._refreshNextExecutor();
    this.holdAutoExplore();
    this.startedMs = clock.elapsed;
    // The next lesson is another matter.
    game.VQFunctionOpenMgr?.ins.justAnnounced.splice(0);
    executor.init();
    executor.playBGM();
    DC.setCommonState(enumBlackboard.GuideState, true, GUIDE_STATE_FLAG);
    executor.execute();
  }

  onStepComplete(): void {
    if (this.nextExecutor?.isLoadedRes !== false) return this.exitAndExecute();
    console.log("@novice 下一步引导资源加载中...");
    timer.frameLoop(1, this, this.waitNextStepResLoaded);
  }

  exitAndExecute(): void {
    timer.clear(this, this.waitNextStepResLoaded);
    if (!this.executor) console.error("---- @novice 异常情况 exitAndExecute ----");
    this.dropExecutor();
    this.isMasking = true;
    FGUIManager.ins.createOrOpenPanel(UINameConst.MaskView);
    timer.callLater(this, this.executorCompleted);
  }

  /** Leaves the step at once. One that has led the player somewhere is done with, and leads him back. */
  _toNext(): void {
    if (this.index > 0) this.storeStep(this.stepId);
    this.index = this.index > 0 ? this.rowBeforeWayBack() : this.guideDataArr.length;
    this.dropExecutor();
    this._scene.clear();
    this.closeMask();
    this.nextExecutor = undefined;
    this.executorCompleted();
    this._refreshNextExecutor();
  }

  /** The skip button ends the whole step. What would have been told on the way still is. */
  _onSkipGuide(row: VQNoviceGuideTbl): void {
    const { executor } = this;
    if (row.guidance_type !== this._type || row.id !== executor?.guideConfig.id) return;
    for (const { novice_type, novice_value } of this.guideDataArr.slice(this.index))
      if (novice_type === GuideStepType.SimpleDialog) tellStory(Number(novice_value[0]));
    this.index = this.guideDataArr.length;
    this.nextExecutor = undefined;
    this._refreshNextExecutor();
    // The step's recording row may be a later one: a skipped step must not return with a restart.
    if (this.guideDataArr.some(({ recordStep }) => recordStep === 1)) this.storeStep(this.stepId);
    executor.finish();
  }

  /** From one automatic step to the next there is no rest in which a row could begin. */
  makeRoom(): void {
    const { executor } = this;
    const isExploring = VQAutoExploreMgr.ins.isOpen && !VQNoviceGuideData.isIgnored;
    const isWaiting = isExploring && !!executor && !executor.isInited;
    if (isWaiting && VQNoviceGuideData.isDueLater(executor.guideConfig, this.keepsPlace))
      this.dueMs = clock.elapsed;
    const isTriggered = isWaiting && VQNoviceGuideData.isTriggered(executor.guideConfig);
    this.triggeredMs = isTriggered ? (this.triggeredMs ?? clock.elapsed) : undefined;
    const sinceMs = Math.max(this.dueMs, this.nextMs, this.triggeredMs ?? -Infinity);
    const isDue = isWaiting && clock.elapsed - sinceMs < CLEARING_MS;
    VQAutoExploreMgr.ins.setPause(isDue, `${GUIDE_FLAG}${this._type}`);
  }

  protected abstract _getCurStepId(): number;

  protected abstract storeStep(stepId: number): void;

  protected _update(): void {
    if (this.canGuide && this.executor?.isMissed) this.waitAgain(this.executor);
    if (this.executor && this.pointsInVain) {
      VQNoviceGuideData.noteIgnored();
      this.waitAgain(this.executor);
    }
    this.checkTrigger();
    // He may have switched it on meanwhile.
    if (this.executor?.isInited && !this.executor.isCompleted) this.holdAutoExplore();
    this.makeRoom();
  }

  protected _completeGuide(): void {
    VQNoviceGuideData.running.delete(this);
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    this.dropExecutor();
    this._scene.clear();
    this.closeMask();
    this.resumeAutoExplore();
    this.nextExecutor = undefined;
    this.guideDataArr = [];
    this.canGuide = false;
    this.stepId = 0;
    this.makeRoom();
  }

  /** A lesson's first finger holds the exploration, and nobody is there to follow it. */
  private get pointsInVain(): boolean {
    const { executor, index, startedMs, autoExploreIsStop } = this;
    if (!this.canGuide || !autoExploreIsStop || index > 0 || !executor) return false;
    const { novice_type, trigger_value } = executor.guideConfig;
    const isFinger = novice_type === GuideStepType.ClickViewUI && trigger_value.length > 0;
    const sinceMs = Math.max(startedMs, stage.input.lastTouchTime);
    return isFinger && !executor.isCompleted && clock.elapsed - sinceMs >= LONGEST_CALL_MS;
  }

  private _onSceneChanged(): void {
    timer.callLater(this, this._update);
  }

  /** The guide may have been played to its end on another device. */
  private onProgressReceived(): void {
    if (this._getCurStepId() >= VQNoviceGuideData.getMaxStepId(this._type)) this._completeGuide();
  }

  private waitNextStepResLoaded(): void {
    if (this.nextExecutor?.isLoadedRes !== false) this.exitAndExecute();
  }

  private executorCompleted(): void {
    const hasRow = ++this.index < this.guideDataArr.length || this.enterStepAfter(this.stepId);
    if (hasRow) this.refreshStep();
    else this._completeGuide();
  }

  private enterStepAfter(stepId: number): boolean {
    this.stepId = VQNoviceGuideData.findNextStepId(this._type, stepId);
    this.guideDataArr = VQNoviceGuideData.getGuideDataArrByStepId(this._type, this.stepId);
    this.index = 0;
    return this.stepId !== 0;
  }

  private _refreshNextExecutor(): void {
    if (this.nextExecutor || this.stepId === 0) return;
    const nextStep = VQNoviceGuideData.findNextStepId(this._type, this.stepId);
    const row =
      this.guideDataArr.at(this.index + 1) ??
      VQNoviceGuideData.getGuideDataArrByStepId(this._type, nextStep).at(0);
    this.nextExecutor = row && this.prepare(row);
  }

  private prepare(row: VQNoviceGuideTbl): VQGuideExecutor {
    const executor = VQNoviceGuideData.getExecutor(row.novice_type, this._type);
    executor.guideConfig = row;
    executor.preloadRes();
    return executor;
  }

  private waitAgain({ guideConfig }: VQGuideExecutor): void {
    this.dropExecutor();
    this.executor = this.prepare(guideConfig);
    this.canGuide = false;
    this.resumeAutoExplore();
  }

  /** The rows behind the recording one lead back, each out of its own window. */
  private rowBeforeWayBack(): number {
    const rows = this.guideDataArr;
    const recording = rows.findLastIndex(({ recordStep }) => recordStep === 1);
    const from = Math.max(recording, this.index) + 1;
    const wayBack = rows.findIndex(({ sceneName }, at) => at >= from && findScreen(sceneName));
    return wayBack < 0 ? rows.length : wayBack - 1;
  }

  private dropExecutor(): void {
    const { executor } = this;
    this.executor = undefined;
    if (executor?.isInited && !executor.isCompleted)
      DC.setCommonState(enumBlackboard.GuideState, false, GUIDE_STATE_FLAG);
    executor?.exit();
  }

  private closeMask(): void {
    if (this.isMasking) FGUIManager.ins.closePanel(UINameConst.MaskView.uiName);
    this.isMasking = false;
  }

  private holdAutoExplore(): void {
    if (!VQAutoExploreMgr.ins.isOpen) return;
    VQAutoExploreMgr.ins.setPause(true, GUIDE_FLAG);
    this.autoExploreIsStop = true;
  }

  private resumeAutoExplore(): void {
    if (this.autoExploreIsStop) VQAutoExploreMgr.ins.setPause(false, GUIDE_FLAG);
    this.autoExploreIsStop = false;
  }
}

/** Ahead of the next lesson, which waits for its end. */
function tellStory(groupId: number): void {
  DialogCtrl.ins.owe(groupId);
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, groupId]);
}
