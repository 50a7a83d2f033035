import { clock, releaseOwner, resources } from "../../../../../engine";
import { GuideType } from "../../../../message/enums";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { enumBlackboard } from "../../../manager/DataCenter/enumBlackboard";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { DynamicBg, type DynamicBgConfig } from "../../../manager/FGUI/DynamicBg";
import type { UIInfo } from "../../../manager/FGUI/UIInfo";
import { SoundUtils } from "../../../manager/SoundUtils";
import type { VQNoviceGuideTbl } from "../../../tbl";
import { storeNoviceStep } from "../data/guideProgress";
import {
  hasBeenAway,
  isCalm,
  isOnTop,
  PATIENCE_SECONDS,
  waitsForBuildings,
  waitsForHero,
} from "../data/guideScreens";

export const GUIDE_STATE_FLAG = "NoviceGuide";

/** Carries out one row of a guide. Its listeners and timers end with `exit`. */
export abstract class VQGuideExecutor {
  /** Set by the guide, before `preloadRes`. */
  guideConfig!: VQNoviceGuideTbl;

  protected hasShown = false;

  /** Since when the row has waited in vain; 0 while it does not. A clock that is set anew does not count. */
  protected _lastTime = 0;

  private maxLoadCount = 0;
  private loadedCount = 0;
  private _isInited = false;
  private _isCompleted = false;

  get isLoadedRes(): boolean {
    return this._isCompleted || this.loadedCount >= this.maxLoadCount;
  }

  get isInited(): boolean {
    return this._isInited;
  }

  get isCompleted(): boolean {
    return this._isCompleted;
  }

  /** What the row is about is there, and the player sees it. A trigger waits for that. */
  get isPossible(): boolean {
    return true;
  }

  /** The player has gone on before he was shown anything. The row's trigger will hold again. */
  get isMissed(): boolean {
    if (!this.returns || !isCalm()) return false;
    return !isOnTop(this.guideConfig.sceneName) || !this.isPossible;
  }

  /** How long a window of the player's has lain over the row's control. */
  get coveredSeconds(): number {
    return 0;
  }

  protected get sceneInfo(): UIInfo | undefined {
    return UINameConst.getUIInfoByKey(this.guideConfig.sceneName) ?? undefined;
  }

  /** Nothing has been shown, and a trigger can bring the row again. */
  protected get returns(): boolean {
    return !this.hasShown && this.guideConfig.trigger_value.length > 0;
  }

  protected get waitedSeconds(): number {
    return this._lastTime > 0 ? (clock.elapsed - this._lastTime) / 1000 : 0;
  }

  preloadRes(): void {
    this.loadScene();
  }

  init(): void {
    this._isInited = true;
    this.addEvent();
  }

  playBGM(): void {
    const { sound_id } = this.guideConfig;
    if (sound_id) SoundUtils.ins.playMusicById(sound_id);
  }

  abstract execute(): void;

  finish(): void {
    if (this._isCompleted) return;
    const row = this.guideConfig;
    this._isCompleted = true;
    this._recordThisStep();
    DC.setCommonState(enumBlackboard.GuideState, false, GUIDE_STATE_FLAG);
    if (row.guidance_type === GuideType.Novice)
      E.ins.event(EventName.NOVICE_GUIDE_STEP_COMPLETE, [row]);
    else E.ins.event(EventName.OTHER_GUIDE_STEP_COMPLETE, [row]);
  }

  /** One that has never started has nothing on screen, where another guide may be at work. */
  exit(): void {
    this.removeEvent();
    releaseOwner(this);
    if (this._isInited) this.onExit();
  }

  protected addEvent(): void {}

  protected removeEvent(): void {
    E.ins.offAllCaller(this);
  }

  protected onExit(): void {}

  protected addMaxLoadCount(): void {
    this.maxLoadCount++;
  }

  /** A load that has failed counts too: the row then finds no view, and ends. */
  protected addLoadedCount(): void {
    this.loadedCount++;
  }

  protected loadView(uiInfo: UIInfo): void {
    this.addMaxLoadCount();
    void FGUIManager.ins.preload(uiInfo).then(() => this.addLoadedCount());
  }

  protected loadScene(): void {
    const scene = this.sceneInfo;
    if (scene) this.loadView(scene);
    const background = scene?.dynamicBg;
    if (!background) return;
    this.addMaxLoadCount();
    resources.load(background, () => this.onDynamicJsonLoadComplete(resources.get(background)));
  }

  protected onDynamicJsonLoadComplete(config: DynamicBgConfig | undefined): void {
    const entries = config ? [...DynamicBg.getPreLoadInfoMap(config).values()] : [];
    resources.load(entries, () => this.addLoadedCount());
  }

  /**
   * For each frame in which the row cannot go on. A fight, a popup, a call, the hero's way or what rises in
   * the camp does not use its patience up.
   */
  protected keepWaiting(): void {
    const { sceneName } = this.guideConfig;
    const isUnderWay = waitsForHero(sceneName) || waitsForBuildings(sceneName);
    if (this._lastTime === 0 || isUnderWay || !isCalm() || hasBeenAway())
      this._lastTime = clock.elapsed;
    if (this.waitedSeconds >= PATIENCE_SECONDS) this.finish();
  }

  private _recordThisStep(): void {
    const { recordStep, guidance_type, stepid } = this.guideConfig;
    if (recordStep !== 1) return;
    if (guidance_type !== GuideType.Novice)
      return game.VQGuideManager?.ins.recordStep(guidance_type, stepid);
    storeNoviceStep(stepid);
    console.log(`---- @novice step id: ${stepid} 已标记为完成 ----`);
    game.VQNoviceGuideCtrl?.ins.reportData(`_stepId_${stepid}`);
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.OTHER_GUIDE_STEP_COMPLETE]: [row: VQNoviceGuideTbl];
  }
}
