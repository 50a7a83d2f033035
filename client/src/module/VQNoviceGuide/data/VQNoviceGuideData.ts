import { clock, NodeEvent, type Pointer, stage, timer } from "../../../../../engine";
import { GuideStepType, GuideTriggerType } from "../../../../message/enums";
import { game } from "../../../game";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { VQNoviceGuideTbl } from "../../../tbl";
import { isFunctionOpen } from "../../../tbl/neighbours";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { VQGuideClickViewUI } from "../executor/VQGuideClickViewUI";
import { VQGuideCollectionDeploy } from "../executor/VQGuideCollectionDeploy";
import type { VQGuideExecutor } from "../executor/VQGuideExecutor";
import { VQGuideSimpleDialog } from "../executor/VQGuideSimpleDialog";
import { VQGuideWaitSquarePlay } from "../executor/VQGuideWaitSquarePlay";
import { holdsCondition } from "./guideConditions";
import { findScreen, hasControl, isCalm, isOfMain, isOnTop, waitsForHero } from "./guideScreens";
import { isDeedDone, lacksCompanion, noteTap, noteVisit } from "./taughtDeeds";

interface GuideSteps {
  /** The enabled rows of each step, in the sheet's order. */
  dic: Map<number, VQNoviceGuideTbl[]>;
  maxStep: number;
}

export interface RunningGuide {
  /** It has the player: no other guide may begin a row. */
  readonly isLeading: boolean;
  /** The same, also between two fingers of one lesson. */
  readonly isUnderWay: boolean;
  checkTrigger(dialogGroupId?: number): void;
  /** Holds the automatic exploration back for a row that is due. */
  makeRoom(): void;
}

const executors: Record<GuideStepType, new () => VQGuideExecutor> = {
  [GuideStepType.ClickViewUI]: VQGuideClickViewUI,
  [GuideStepType.CollectionDeploy]: VQGuideCollectionDeploy,
  [GuideStepType.SimpleDialog]: VQGuideSimpleDialog,
  [GuideStepType.WaitSquarePlay]: VQGuideWaitSquarePlay,
};

class GuideState {
  isInited = false;
  readonly dataDic = new Map<number, GuideSteps>();
  readonly running = new Set<RunningGuide>();
  readonly endedDialogs = new Set<number>();
  /** When a finger has last pointed in vain. */
  ignoredAtMs = -Infinity;
}

/** The guides' steps and their triggers. */
export class VQNoviceGuideData {
  static get isInited(): boolean {
    return single(GuideState).isInited;
  }

  static get dataDic(): Map<number, GuideSteps> {
    return single(GuideState).dataDic;
  }

  /** The guides that have begun and not ended, in the order of their starts. */
  static get running(): Set<RunningGuide> {
    return single(GuideState).running;
  }

  /** A guide has the player. */
  static get isTaken(): boolean {
    return [...VQNoviceGuideData.running].some((guide) => guide.isLeading);
  }

  /** Nobody has followed the last finger, nor touched the screen since: the exploration goes on without him. */
  static get isIgnored(): boolean {
    return (
      VQAutoExploreMgr.ins.isOpen && stage.input.lastTouchTime < single(GuideState).ignoredAtMs
    );
  }

  static noteIgnored(): void {
    single(GuideState).ignoredAtMs = clock.elapsed;
  }

  static init(): void {
    const state = single(GuideState);
    if (state.isInited) return;
    for (const row of VQNoviceGuideTbl.getAllCfg()) {
      if (!row.switch) continue;
      const steps = state.dataDic.get(row.guidance_type) ?? { dic: new Map(), maxStep: 0 };
      steps.dic.set(row.stepid, [...(steps.dic.get(row.stepid) ?? []), row]);
      steps.maxStep = Math.max(steps.maxStep, row.stepid);
      state.dataDic.set(row.guidance_type, steps);
    }
    state.isInited = true;
    // The event comes before the window manager has changed its order of views.
    E.ins.on(EventName.OPEN_CLOSE_PANEL, state, (opens, viewName) => {
      if (opens) noteVisit(viewName, allInOrder());
      timer.callLater(state, VQNoviceGuideData.checkTrigger);
    });
    // Before the tap's own listeners, which may close the window.
    stage.on(NodeEvent.UP, state, (pointer: Pointer) => noteTap(pointer, allInOrder()));
  }

  static getMaxStepId(type: number): number {
    return VQNoviceGuideData.dataDic.get(type)?.maxStep ?? 0;
  }

  /** 0 after the last. `stepId` need not be a step any more. */
  static findNextStepId(type: number, stepId: number): number {
    const steps = VQNoviceGuideData.dataDic.get(type);
    if (!steps) console.error(`---- @novice 不存在引导类型: ${type} ----`);
    const later = [...(steps?.dic.keys() ?? [])].filter((id) => id > stepId);
    return later.length > 0 ? Math.min(...later) : 0;
  }

  static getGuideDataArrByStepId(type: number, stepId: number): VQNoviceGuideTbl[] {
    return VQNoviceGuideData.dataDic.get(type)?.dic.get(stepId) ?? [];
  }

  static checkSkip(row: VQNoviceGuideTbl | undefined): boolean {
    if (!row) return false;
    const steps = VQNoviceGuideData.dataDic.get(row.guidance_type);
    const [trigger, value] = row.trigger_value;
    const isDue =
      !trigger || VQNoviceGuideData.checkTriggerCondition(Number(trigger), value, true, row);
    if (steps && isDeedDone(row, inOrder(steps), isDue)) return true;
    if (VQNoviceGuideData.isTriggered(row) && lacksCompanion(row)) return true;
    if (row.skip_value.length === 0 || isVisited(row)) return false;
    const [kind, param] = row.skip_value;
    return VQNoviceGuideData.checkTriggerCondition(Number(kind), param, false, row);
  }

  /** A trigger also waits until the row's screen lies free before the player. */
  static checkTriggerCondition(
    kind: GuideTriggerType,
    param: number | string,
    isTrigger: boolean,
    { sceneName, func_open }: VQNoviceGuideTbl,
    dialogGroupId?: number,
  ): boolean {
    const { endedDialogs } = single(GuideState);
    if (dialogGroupId) endedDialogs.add(dialogGroupId);
    if (!holdsCondition(kind, param, endedDialogs)) return false;
    return !isTrigger || (isFunctionOpen(func_open) && liesFree(sceneName));
  }

  /**
   * Its trigger holds, and only the hero's step or another guide is still in its way, or, `anywhere`,
   * what the player looks at.
   */
  static isDueLater(row: VQNoviceGuideTbl, anywhere: boolean): boolean {
    if (!VQNoviceGuideData.isTriggered(row) || isBehindStories(row)) return false;
    const { sceneName } = row;
    const { isTaken } = VQNoviceGuideData;
    const isHeldUp = isTaken || !liesFree(sceneName) || VQNoviceGuideData.isTooSoon(row);
    return isHeldUp && (anywhere || isOnTop(sceneName));
  }

  /** What it waits for has come about, wherever the player is, and can be used. */
  static isTriggered({ trigger_value: [kind, param], func_open }: VQNoviceGuideTbl): boolean {
    const { endedDialogs } = single(GuideState);
    return !!kind && isFunctionOpen(func_open) && holdsCondition(Number(kind), param, endedDialogs);
  }

  /**
   * A lesson on the main screen comes right behind the window of its function. While he watches the exploration,
   * any other leaves him that screen for a moment.
   */
  static isTooSoon({ sceneName, func_open }: VQNoviceGuideTbl): boolean {
    const functions = game.VQFunctionOpenMgr?.ins;
    if (!isOfMain(sceneName) || !functions) return false;
    if (func_open && functions.isToAnnounce(func_open)) return true;
    const isBehindIt = func_open && functions.justAnnounced.includes(func_open);
    return !isBehindIt && VQAutoExploreMgr.ins.isOpen && PopupCtrl.ins.isHisMoment;
  }

  /** Running guides test their triggers again; a story dialog names the group that has ended. */
  static checkTrigger(this: void, dialogGroupId?: number): void {
    for (const guide of Array.from(VQNoviceGuideData.running)) guide.checkTrigger(dialogGroupId);
  }

  /** Before a step: a lesson that has come due with the last one begins, or is waited for. */
  static makeRoom(): void {
    // The row that leads may be about to end with this very tap.
    if (!VQNoviceGuideData.isTaken) VQNoviceGuideData.checkTrigger();
    for (const guide of Array.from(VQNoviceGuideData.running)) guide.makeRoom();
  }

  static getExecutor(kind: GuideStepType, guideType: number): VQGuideExecutor {
    const Executor = executors[kind];
    if (!Executor) throw new Error(`guide ${guideType} has a row of the unknown kind ${kind}`);
    return new Executor();
  }
}

/** Its function is announced after all that he has missed, which is told with some steps of the way between. */
const isBehindStories = ({ func_open }: VQNoviceGuideTbl): boolean =>
  DialogCtrl.ins.isOwing && !!func_open && !!game.VQFunctionOpenMgr?.ins.isToAnnounce(func_open);

/** The exploration may have gone on for long before he has come to the page that the lesson waits for. */
function isVisited({ trigger_value: [kind, page], sceneName, novice_value }: VQNoviceGuideTbl) {
  if (kind !== GuideTriggerType.ViewOnTop || page !== sceneName || isOfMain(sceneName))
    return false;
  const screen = findScreen(sceneName);
  return screen !== undefined && hasControl(screen.root, novice_value);
}

const allInOrder = (): VQNoviceGuideTbl[][] => [...VQNoviceGuideData.dataDic.values()].map(inOrder);

const inOrder = ({ dic }: GuideSteps): VQNoviceGuideTbl[] =>
  [...dic].sort(([a], [b]) => a - b).flatMap(([, rows]) => rows);

const liesFree = (sceneName: string): boolean =>
  isCalm() && isOnTop(sceneName) && !waitsForHero(sceneName);
