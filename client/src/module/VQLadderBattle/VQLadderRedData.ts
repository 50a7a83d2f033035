/*
 * Counts what can be claimed on the ladder for the red dots. The base class is given the gate and
 * the events in triggers, and realRefresh works both counts out from the player's record.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { LadderMgr } from "./LadderMgr";
import { dueWeekly } from "./rules";

/** The week's rewards, and the gift for a grade that was reached for the first time. */
export class VQLadderRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Ladder;
  protected override readonly triggers = [
    EventName.TIAN_TI_DATA_UPDATE,
    EventName.LADDER_BATTLE_DATA_CHANGED,
  ];

  override realRefresh(): void {
    const [hasFirst] = LadderMgr.inst.getFirstReward();
    // The first gift counts as 0 or 1, since one is offered at a time, while the weekly dot counts
    // each reward that is due.
    this.setCount(VQReddotConst.playLadderFirst, Number(hasFirst));
    this.setCount(VQReddotConst.playLadderWeekReward, dueWeekly(DC.selfVo.tiantiData).length);
  }
}
