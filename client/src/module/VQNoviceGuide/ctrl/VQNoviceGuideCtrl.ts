import { clock } from "../../../../../engine/core";
import { gameSdk } from "../../../../channels/gameSdk";
import { CustomIndexEm, GuideType } from "../../../../message/enums";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import type { VQNoviceGuideTbl } from "../../../tbl";
import {
  isNoviceStepComplete,
  NOVICE_GUIDE_OVER,
  storedNoviceStep,
  storeNoviceStep,
} from "../data/guideProgress";
import { isOnTop } from "../data/guideScreens";
import { VQNoviceGuideData } from "../data/VQNoviceGuideData";
import { GuideLoop } from "./GuideLoop";

/** The player has this long to see what his last tap has done, before its window is cleared away. */
const COVERED_SECONDS = 3;
/** Longer than he looks into a window; a story waits as long. */
const LONGEST_LOOK_MS = 5 * 60_000;

/** The guide of a new player's first evening. It begins when the main screen first stands. */
export class VQNoviceGuideCtrl extends GuideLoop {
  static get ins(): VQNoviceGuideCtrl {
    return single(VQNoviceGuideCtrl);
  }

  /** When he last saw the main screen. */
  private hereMs = -Infinity;

  constructor() {
    super(GuideType.Novice);
  }

  get firstStepId(): number {
    VQNoviceGuideData.init();
    return VQNoviceGuideData.findNextStepId(GuideType.Novice, 0);
  }

  /** Whoever looks into a window learns one thing after the other, and whoever stays there gets on. */
  protected override get keepsPlace(): boolean {
    return clock.elapsed - this.hereMs < LONGEST_LOOK_MS;
  }

  /** Of any guide a lesson is under way: nothing may fall over what it points at. */
  get isTeaching(): boolean {
    return [...VQNoviceGuideData.running].some((guide) => guide.isUnderWay);
  }

  /** See `VQNoviceGuideData.makeRoom`. */
  makeRoomForAll(): void {
    VQNoviceGuideData.makeRoom();
  }

  init(): void {
    VQNoviceGuideData.init();
    E.ins.once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.startGuide);
  }

  override addEvent(): void {
    super.addEvent();
    E.ins
      .on(EventName.NOVICE_GUIDE_STEP_COMPLETE, this, this.onStepComplete)
      .on(EventName.VQ_EXPLORE_SQUARE_BOSS_KILLED, this, this._update)
      .on(EventName.VQ_BIG_WORLD_MAP_EVT_FINISH, this, this._update)
      .on(EventName.VQ_EXPLORE_SQUARE_DATA_GET_SUCCESS, this, this._update);
  }

  isStepComplete(stepId: number): boolean {
    return isNoviceStepComplete(stepId);
  }

  /** A step is under way, or the next one begins on this screen. */
  teachesOn(uiName: string): boolean {
    const isUnderWay = this.isLeading || this.index > 0;
    return this.stepId !== 0 && (isUnderWay || this.guideDataArr.at(0)?.sceneName === uiName);
  }

  closeOtherView(row: VQNoviceGuideTbl | undefined): void {
    if (row) FGUIManager.ins.closeAllPanel(keptBy(row));
  }

  /** Tells the platform's analytics of a novice's step, once for each name. */
  reportData(name: string): void {
    const tracker = gameSdk.Ins.sdk?.shushu;
    const place = [CustomIndexEm.Tessel, `novice_${name}`] as const;
    if (!DC.isNovice() || !tracker || DC.getCustomData(...place) === 1) return;
    tracker.track(name);
    DC.setCustomData(...place, 1);
  }

  protected override _getCurStepId(): number {
    return DC.isNovice() ? storedNoviceStep() : Infinity;
  }

  protected override storeStep(stepId: number): void {
    storeNoviceStep(stepId);
  }

  protected override _update(): void {
    if (isOnTop(UINameConst.VQMainView.uiName)) this.hereMs = clock.elapsed;
    super._update();
    if (!this.executor || this.executor.coveredSeconds < COVERED_SECONDS) return;
    const row = this.executor.guideConfig;
    const kept = [...keptBy(row), UINameConst.VQMainCampsiteView.uiName];
    if (kept.includes(row.sceneName)) this.closeOtherView(row);
  }

  protected override _completeGuide(): void {
    super._completeGuide();
    if (DC.isNovice()) storeNoviceStep(NOVICE_GUIDE_OVER);
  }
}

function keptBy({ reserveSceneName }: VQNoviceGuideTbl): string[] {
  const { VQMainView, VQMainBottomView, VQExploreLoadingView, ExpeditionMainView } = UINameConst;
  const screens = [VQMainView, VQMainBottomView, VQExploreLoadingView, ExpeditionMainView];
  return [...(reserveSceneName ?? []), ...screens.map(({ uiName }) => uiName)];
}

declare module "../../../game" {
  interface Game {
    VQNoviceGuideCtrl: typeof VQNoviceGuideCtrl;
  }
}
game.VQNoviceGuideCtrl = VQNoviceGuideCtrl;
