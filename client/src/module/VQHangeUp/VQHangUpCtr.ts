import { timer } from "../../../../engine/core";
import { type EnumVQHangUpSecretPlace, OutPutKind } from "../../../message/enums";
import { GetOutPutMsg, OutPutData } from "../../../message/game/TaskMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { MsgLock } from "../../tools/MsgLock";
import { VQHangUpBunData } from "./VQHangUpBunData";
import { VQHangUpSecretPlaceData } from "./VQHangUpSecretPlaceData";
import { FloatEffect } from "../floatText/FloatEffect";
import { quickStaminaCost } from "./rules";

/** Often enough for the dots; a screen that shows seconds has its own timer. */
const TICK_MS = 10_000;

/** Sends the claims of all output, and keeps the player's `opData`. */
export class VQHangUpCtr {
  static get ins(): VQHangUpCtr {
    return single(VQHangUpCtr);
  }

  readonly bunData = new VQHangUpBunData();
  readonly secretPlaceData = new VQHangUpSecretPlaceData();
  /** The second tap of a double one would pay more. */
  private readonly helping = new MsgLock();

  constructor() {
    this.bunData.init();
    GSMIns.onRecord(OutPutData, this, this.onOutPutData);
    E.ins
      .on(EventName.VQ_HANGUP_VIEW_CLICK_RECEIVE_BTN, this, this.claimIdleReward)
      .on(EventName.VQ_OPEN_HANGUP_SECRET_PLACE_VIEW, this, this.openSecretPlace)
      .on(EventName.ON_EVERY_DAY, this, this.tellTime)
      .on(EventName.INIT_SELFSETOVER, this, this.tellTime);
    timer.loop(TICK_MS, this, this.tellTime);
  }

  getOutPutMsg(type: OutPutKind, val: number): void {
    askRecord(this, GetOutPutMsg.with({ type, val }), { answer: OutPutData });
  }

  /** One more helping for jade, if the day has any left. */
  buyStamina(): void {
    const { powerCount } = DC.selfVo.opData;
    if (this.bunData.fastLeft === 0) return FloatEffect.upItems("今日次数已用完");
    if (this.helping.isLock || !DC.chkItemCostEnough(quickStaminaCost(powerCount))) return;
    this.helping.addLock();
    this.getOutPutMsg(OutPutKind.QuickStamina, powerCount);
  }

  private claimIdleReward(): void {
    this.getOutPutMsg(OutPutKind.Idle, DC.selfVo.opData.idleTime);
  }

  private openSecretPlace(args: EnumVQHangUpSecretPlace): void {
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHangUpSecretPlaceView, { args, showAni });
  }

  private onOutPutData(record: OutPutData): void {
    const { opData } = DC.selfVo;
    const isFromRoad = record.idleTime > opData.idleTime || record.count > opData.count;
    opData.copydata(record);
    E.ins.event(EventName.VQ_HANGUP_REWARD_MSG, isFromRoad);
    this.tellTime();
  }

  private tellTime(): void {
    E.ins.event(EventName.VQ_HANGUP_TIME_CHANGED);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_HANGUP_SECRET_PLACE_VIEW]: [type: EnumVQHangUpSecretPlace];
    /** What the dog has found on his road was fetched, not stamina. */
    [EventName.VQ_HANGUP_REWARD_MSG]: [isFromRoad: boolean];
  }
}
