/*
 * Sends the claims for trials and for the daily gift, and takes in both answers the same way: the
 * player's whole trial record is replaced, then an event tells the windows and the red dot.
 * `sendMsg` gives its callers no result, so they have to follow that event. The handlers are set
 * in the constructor, when `ins` is first used.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { TrialClaim } from "../../../message/enums";
import { TrialData } from "../../../message/game/PlayModeMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

type Claim = eCmdType.trial_get | eCmdType.trial_gift1;

/** Claims what the trials have for the player, and keeps his record. */
export class VQLevelTrialNet {
  static get ins(): VQLevelTrialNet {
    return single(VQLevelTrialNet);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.trial_get, this, this.onClaimed).onGranted(
      eCmdType.trial_gift1,
      this,
      this.onClaimed,
    );
  }

  sendMsg(command: eCmdType.trial_get, value: [action: TrialClaim, row: number]): void;
  sendMsg(command: eCmdType.trial_gift1, value: [action: 1, serverDay: number]): void;
  sendMsg(command: Claim, value: [number, number]): void {
    if (command === eCmdType.trial_get) ask(this, command, { value });
    else ask(this, command, { value: [1, value[1]] });
  }

  private onClaimed({ value1: [, trial, inv] }: Granted<Claim>): void {
    DC.selfVo.trialData = new TrialData().copydata(fromJson(trial));
    // Comes before the event, so that those who hear it find the new stock as well.
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_LEVEL_TRIAL_NET_DATA_CHANGED);
  }
}
