/*
 * Claims the rewards of opened functions from the server: ids gather in a set and leave in one
 * message, and the answer brings the new record of what was taken, by which later claims are
 * judged.
 */
import { timer } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenTbl } from "../../tbl";

/** What the opening of a function gives. A lost claim is made again with the next connection. */
export class OpenRewards {
  static isDue(id: number): boolean {
    return Boolean(VQFunctionOpenTbl.getCfg(id)?.reward?.length) && !DC.selfVo.openReward[id];
  }

  private readonly claims = new Set<number>();

  listen(): void {
    GSMIns.onGranted(eCmdType.openReward, this, this.onOpenReward);
  }

  /** The claims of one frame travel together. */
  claim(id: number): void {
    if (!OpenRewards.isDue(id)) return;
    this.claims.add(id);
    timer.callLater(this, this.send);
  }

  private send(): void {
    GSMIns.send(eCmdType.openReward, [...this.claims], []);
    // The set is emptied without waiting for the answer. If none comes, the record is unchanged
    // and the id is still due, so it can be claimed again.
    this.claims.clear();
  }

  private onOpenReward({ value1: [, rewards, inv] }: Granted<eCmdType.openReward>): void {
    const taken = rewards && fromJson(rewards);
    if (!taken) return;
    DC.selfVo.openReward = taken;
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.FUNCTION_PREVIEW_REWARD);
  }
}
