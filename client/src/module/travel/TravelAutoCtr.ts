import { timer } from "../../../../engine";
import { EnumTravelEventStatusDetail, TravelRequest } from "../../../message/enums";
import { isBusy } from "../../manager/busy";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { NO_POWER } from "./rules";
import { TravelClientData } from "./TravelClientData";
import { TravelCtr } from "./TravelCtr";
import type { TravelEventData } from "./TravelEventData";
import type { TravelEventBase } from "./view/TravelEventBase";

const STEP_MS = 1000;

/** What it needs of the travel game view. */
export interface AutoTravelView {
  /** The event on show. */
  readonly show: TravelEventBase | undefined;
  refreshAuto(): void;
}

/** Plays the board for the player: all that needs no decision of his. */
export class TravelAutoCtr {
  /** The status of the event on show when its step was begun. */
  lt = EnumTravelEventStatusDetail.UNSTART;
  isAuto = false;
  /** That event: the player may have turned to another one since. */
  private begun = 0;

  constructor(readonly view: AutoTravelView) {}

  /** The player's button. */
  onClickAuto(): void {
    if (this.isAuto) return this.onClickLeave();
    this.isAuto = true;
    E.ins.on(EventName.TRAVEL_REQUEST_FAILED, this, this.onFailed);
    this.view.refreshAuto();
    this.beginAuto();
  }

  beginAuto(): void {
    if (DC.selfVo.travelData.curHPC === 0) return this.stop("旅行已经结束了");
    if (TravelClientData.ins.checkHasMustDo()) return this.stop("必须完成当前事件才能自动旅行");
    timer.once(STEP_MS, this, this._beginAuto);
  }

  _beginAuto(): void {
    const board = TravelClientData.ins;
    if (board.getEventDataOpera().length >= board.getEventDataMax()) return this.delEvent();
    E.ins.once(EventName.TRAVEL_DATA_ADD, this, this.beginAuto);
    TravelCtr.ins.TravelMsg(TravelRequest.Stroll);
  }

  /** Picks the event to play. */
  delEvent(): void {
    const board = TravelClientData.ins;
    const held = board.getEventDataOpera();
    let event: TravelEventData | undefined = this.view.show?.data;
    if (!event?.canAuto()) {
      event = held.find((one) => one.canAuto());
      if (event) E.ins.event(EventName.TRAVEL_CLICK_ITEM, [event]);
    }
    if (event) this.excuteEvent();
    else if (held.length >= board.getEventDataMax())
      this.stop(board.isWornOut ? NO_POWER : "剩下的事，要你来拿主意");
    else this.beginAuto();
  }

  /** Leaves time to see what comes. By then the event may have ended and left the board. */
  excuteEvent(): void {
    if (!this.view.show) return this._excuteEvent();
    timer.once(STEP_MS, this, () => (this.view.show ? this._excuteEvent() : this.delEvent()));
  }

  _excuteEvent(): void {
    const isWatching = FGUIManager.ins.getActivePanel(UINameConst.VQTravelCombatView.uiName);
    if (isWatching || isBusy("fight")) return void timer.once(STEP_MS, this, this.delEvent);
    const { show } = this.view;
    if (!show) return this.stop("自动旅行事件错误");
    if (!show.data.canAuto()) return this.delEvent();
    this.lt = show.data.status_code;
    this.begun = show.data.uuid;
    this.waitForChange();
    if (show.getShow().auto() || !this.isAuto) return;
    this.stopWaiting();
    timer.once(STEP_MS, this, this.delEvent);
  }

  upDateEvent(): void {
    this.stopWaiting();
    const { show } = this.view;
    if (!show) return this.stop("自动旅行事件错误");
    const event = TravelClientData.ins.getEventDataById(this.begun);
    if (event?.status_code === this.lt) return this.waitForChange();
    // What is begun bars the way to all others.
    if (event && event !== show.data) E.ins.event(EventName.TRAVEL_CLICK_ITEM, [event]);
    this.delEvent();
  }

  onClickLeave(): void {
    askToConfirm("是否停止自动旅行?", () => this._onClickLeave(), {
      layer: WarnLayerEm.TravelAuto,
      holds: () => this.isAuto,
    });
  }

  /** Nothing of the loop is left waiting. */
  _onClickLeave(): void {
    if (!this.isAuto) return;
    this.isAuto = false;
    timer.clearAll(this);
    E.ins.offAllCaller(this);
    this.view.refreshAuto();
  }

  private stop(why: string): void {
    FloatEffect.upItems(why);
    this._onClickLeave();
  }

  /** The refusal itself has been shown; a cut line says nothing. */
  private onFailed(): void {
    this.stop("自动旅行停下了");
  }

  private waitForChange(): void {
    E.ins
      .once(EventName.TRAVEL_DATA_UPDATE, this, this.upDateEvent)
      .once(EventName.TRAVEL_DATA_SUB, this, this.upDateEvent);
  }

  private stopWaiting(): void {
    E.ins
      .off(EventName.TRAVEL_DATA_UPDATE, this, this.upDateEvent)
      .off(EventName.TRAVEL_DATA_SUB, this, this.upDateEvent);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.TRAVEL_CLICK_ITEM]: [event: TravelEventData | null];
  }
}
