/*
 * Reckons the stamina gathered since opData.t1 at an hourly speed, up to a limit that privileges
 * can lengthen, and offers the day's meals beside it. init must run first, as speed, limit and
 * meals are empty until then. As a popup executor it asks for a popup when stamina is low, opens
 * the kitchen when its turn comes and reports the end through endPopup. isPopping marks the turn,
 * from executePopup to that report.
 */
import { clamp } from "../../../../engine/core";
import { FunctionOpenType, PopupType } from "../../../message/enums";
import { VipData } from "../../../message/game/RechargeMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { PopupCtrl } from "../popup/PopupCtrl";
import type { IPopupExecutor } from "../popup/PopupExecutor";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { DOG_ANIMATIONS, DOG_SKELETON, type HangUpSource } from "./HangUpSource";
import {
  gatheredIn,
  HOUR,
  longestStaminaTime,
  meals,
  privilegesSince,
  STAMINA,
  staminaSettings,
  WORTH_A_VISIT,
} from "./rules";
import { MealState, VQHangUpBunFixedTimeData } from "./VQHangUpBunFixedTimeData";

/** With less than this, a player who comes back is shown where his stamina waits. */
const LOW_STAMINA = 25;

/** The stamina that gathers in the kitchen, and the meals of the day. */
export class VQHangUpBunData implements IPopupExecutor, HangUpSource {
  readonly uiName = UINameConst.VQHangUpBunView.uiName;
  timeDataArr: VQHangUpBunFixedTimeData[] = [];
  _fastMaxCount = 0;
  _fastTime = 0;

  private _init = false;
  private _speed = 0;
  private _maxTime = 0;
  private isPopping = false;

  /**
   * Follows the clamped time, so it stops growing at the limit.
   */
  get count(): number {
    return gatheredIn(this.getCurTime(), this.getSpeed());
  }

  /** A meal is served, or an hour's stamina waits. */
  get calls(): boolean {
    // Meals count only while their function is open; the waiting stamina needs no such gate.
    const hasMeal =
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower) &&
      this.timeDataArr.some((meal) => meal.getState() === MealState.Ready);
    return hasMeal || this.getCurTime() >= WORTH_A_VISIT;
  }

  get fastLeft(): number {
    return Math.max(0, this._fastMaxCount - DC.selfVo.opData.powerCount);
  }

  init(): void {
    // A second call would register the executor and the listeners again.
    if (this._init) return;
    this._init = true;
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [PopupType.VQIdleReward, this]);
    this._initTimeDataDataArr();
    this._initData();
    E.ins
      .on(EventName.UI_DESTROYED, this, this.onUIDestroyed)
      // The window of what he has collected must not wait behind the kitchen.
      .on(EventName.VQ_HANGUP_REWARD_MSG, this, this.endPopup)
      .on(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this._checkPop)
      .on(EventName.ON_EVERY_DAY, this, this._checkPop);
    GSMIns.onRecord(VipData, this, this.onVipData);
  }

  getSpeed(): number {
    return this._speed;
  }

  getMaxTime(): number {
    const { opData, vipData } = DC.selfVo;
    const privileges = privilegesSince(opData.t1, ServerTime.serverTime, vipData, DC.privilegeData);
    // A privilege can lengthen the limit but not shorten it.
    return Math.max(this._maxTime, longestStaminaTime(privileges));
  }

  getCurTime(): number {
    const { t1 } = DC.selfVo.opData;
    // A start of 0 means that nothing is gathering; without the test the whole server clock would
    // count and give a full store. A clock behind t1 gives 0.
    return t1 === 0 ? 0 : clamp(Math.floor(ServerTime.serverTime) - t1, 0, this.getMaxTime());
  }

  getSKName(): string {
    return DOG_SKELETON;
  }

  getAni() {
    return DOG_ANIMATIONS;
  }

  getReward(): ItemPair[] {
    // One piece at a time; getSpeed tells how many come in an hour.
    return [[STAMINA, 1]];
  }

  getPriority(type: PopupType): number {
    return type;
  }

  /** Another day may begin while it shows, or waits for its turn. */
  isRepeated(type: PopupType): boolean {
    return PopupCtrl.ins.isToCome(type);
  }

  executePopup(type: PopupType): void {
    if (type !== PopupType.VQIdleReward) return;
    // Set first, since endPopup does nothing without it and the end would go unreported.
    this.isPopping = true;
    // It may have been collected while the popup waited.
    if (this.count <= 0) return this.endPopup();
    // Over what he has opened meanwhile it would only disturb him.
    if (FGUIManager.ins.topPageName !== UINameConst.VQMainView.uiName) {
      // Gives up this turn, but checks again once the main view is on top.
      E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.popOnMain);
      return this.endPopup();
    }
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHangUpBunView, {
      showAni: enumWindowAniType.Scale,
      isAwaited: false,
      // A failed opening must end the turn too, or isPopping would stay set.
      openErrorBack: () => this.endPopup(),
    });
  }

  private _initTimeDataDataArr(): void {
    this.timeDataArr = meals().map((meal) => new VQHangUpBunFixedTimeData(meal));
  }

  private _initData(): void {
    const settings = staminaSettings();
    this._speed = settings.speed;
    this._maxTime = settings.maxTime;
    this._fastMaxCount = settings.fastMaxCount;
    this._fastTime = settings.fastTime;
  }

  private _checkPop(): void {
    // With 24 stamina and a full hour gathered the popup is requested; with 25 it is not.
    if (DC.getItemCostNum(STAMINA) < LOW_STAMINA && this.getCurTime() >= HOUR)
      E.ins.event(EventName.START_POPUP, [PopupType.VQIdleReward, undefined]);
  }

  private popOnMain(topPage: string): void {
    if (topPage !== UINameConst.VQMainView.uiName) return;
    // Taken off first, so that it fires once; executePopup adds it again if needed.
    E.ins.off(EventName.UI_TOP_PAGE_CHANGED, this, this.popOnMain);
    this._checkPop();
  }

  private onUIDestroyed(uiName: string): void {
    if (uiName === UINameConst.VQHangUpBunView.uiName) this.endPopup();
  }

  /** A card may have raised the cap. */
  private onVipData(): void {
    // Nothing is stored here, because getMaxTime reads the privileges at each call; the event lets
    // listeners reckon again.
    E.ins.event(EventName.VQ_HANGUP_TIME_CHANGED);
  }

  private endPopup(): void {
    // Collecting and closing can both end the same popup, and the second call must not report it
    // twice.
    if (!this.isPopping) return;
    this.isPopping = false;
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}
