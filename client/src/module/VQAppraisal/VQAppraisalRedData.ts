/*
 * Recounts the pavilion's red dot on its triggers and at the end of a stage. A stage passes by the
 * clock and no message announces it, so each refresh plans the next one from what appraisalAt
 * returns.
 */
import { timer } from "../../../../engine/core";
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { ServerTime } from "../../utils/ServerTime";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { appraisalAt, AppraisalStage } from "./rules";
import { VQAppraisalMgr } from "./VQAppraisalMgr";

/** The master looks at things, and the player has brought none in this round. */
export class VQAppraisalRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GambleStone;
  protected override readonly triggers = [
    EventName.VQ_APPRAISAL_CHANGED,
    EventName.SERVER_TIME_UPDATE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const now = ServerTime.serverTime;
    const { stage, until } = appraisalAt(now);
    const isTaking = stage === AppraisalStage.Running;
    this.setCount(VQReddotConst.gambleStoneAppraisal, isTaking && !VQAppraisalMgr.ins.hasHandedIn);
    timer.clear(this, this.refreshReddot);
    // With no opening day planned until is 0, and no timer starts. Seconds become milliseconds
    // here: 90 left give 90000.
    if (until > now) timer.once((until - now) * 1000, this, this.refreshReddot);
  }
}
