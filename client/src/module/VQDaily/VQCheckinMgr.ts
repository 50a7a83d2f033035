/*
 * Holds the client's side of the daily check-in: it tells what is due or free today, sends claims
 * and make-ups, and enters the confirmed day in DC.selfVo. The constructor registers the handler,
 * so the instance must exist before an answer can be taken in.
 */
import { DailySignMsg } from "../../../message/game/DailyTaskMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQDailyCheckinSetTbl, VQDailyCheckinTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { cycleOf, missedDays } from "./rules";

/** `DailySignMsg.repairNum` of the day's own claim. */
const NO_MAKE_UP = -1;

export class VQCheckinMgr {
  static get ins(): VQCheckinMgr {
    return single(VQCheckinMgr);
  }

  constructor() {
    GSMIns.onRecord(DailySignMsg, this, this.onDailySignMsg);
  }

  /** The day of the cycle, from 1. */
  get today(): number {
    return cycleOf(DateUtil.getCreatePlayerDay()).today;
  }

  get isDue(): boolean {
    return !DC.selfVo.dailyData.rdArr.includes(this.today);
  }

  /** Days are missed, and this make-up of them costs nothing. */
  get isMakeUpFree(): boolean {
    const { dailyData } = DC.selfVo;
    // With no make-up so far, row 1 gives the price. When no row is left the price is undefined,
    // which is not free.
    const price = VQDailyCheckinSetTbl.getCfg(dailyData.getRepairNum() + 1)?.cost.at(0)?.[1];
    return price === 0 && missedDays(dailyData, this.today).length > 0;
  }

  DailySignMsgC2S(cfgId: number, repairNum = NO_MAKE_UP): void {
    askRecord(this, DailySignMsg.with({ cfgId, repairNum }), { answer: DailySignMsg });
  }

  private onDailySignMsg({ cfgId }: DailySignMsg): void {
    const { rdArr } = DC.selfVo.dailyData;
    const day = VQDailyCheckinTbl.getCfg(cfgId)?.day;
    // A day already entered is not added twice, yet the event is still sent.
    if (day && !rdArr.includes(day)) rdArr.push(day);
    E.ins.event(EventName.VQ_CHECKIN_DATA_CHANGED);
  }
}
