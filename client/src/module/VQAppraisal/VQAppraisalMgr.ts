/*
 * Holds the server's latest appraisal state and derives from it, by the server's clock, whose
 * verdict to tell and whether a piece is still being judged. look and handIn send requests; what
 * the server grants arrives in onState, which replaces the state and then tells the listeners.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import type { Appraisals, AppraisalVerdict } from "../../../message/vq/appraisal";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { appraisalAt, pavilionRow, type Verdict } from "./rules";

/** The appraisal pavilion, as the server last told it. */
export class VQAppraisalMgr {
  static get ins(): VQAppraisalMgr {
    return single(VQAppraisalMgr);
  }

  state: Appraisals = { guess: 0, present: 0, verdicts: [] };
  /** His thing lies with the master so long. */
  private laidUntil = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.appraisal, this, this.onState);
  }

  /** While the verdicts of a round are told: that on the player's own piece. */
  get ownVerdict(): AppraisalVerdict | undefined {
    // Fits the Verdicts stage, whose end is the round's start plus interval_time: with an end of
    // 1300 and an interval of 300 the round began at 1000, and a verdict from 900 is too old.
    const begunAt = appraisalAt(ServerTime.serverTime).until - pavilionRow().interval_time;
    return this.state.verdicts.find(
      ({ username, time }) => username === DC.selfVo.username && time >= begunAt,
    );
  }

  get hasHandedIn(): boolean {
    return ServerTime.serverTime < this.laidUntil;
  }

  look(): void {
    ask(this, eCmdType.appraisal, { value: [0] });
  }

  handIn(guess: Verdict): void {
    ask(this, eCmdType.appraisal, { value: [guess], about: "verdict" });
  }

  private onState({ value1: [, pavilion] }: Granted<eCmdType.appraisal>): void {
    this.state = fromJson(pavilion);
    // Must be set before the event, as listeners read hasHandedIn. It lapses by the clock alone,
    // without another message.
    this.laidUntil = this.state.guess > 0 ? appraisalAt(ServerTime.serverTime).until : 0;
    E.ins.event(EventName.VQ_APPRAISAL_CHANGED);
  }
}
