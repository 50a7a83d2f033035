/*
 * Passes the server's answers about the expedition on as one event for its views and red marks.
 * The board's data is read from the data centre; the shop's purchases are kept here, and that
 * answer has to be unpacked first.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { whyNoPointReward } from "./rules";

/** What the dice expedition has beside its board, which is in the data centre. */
export class VQExpeditionMgr {
  static get ins(): VQExpeditionMgr {
    return single(VQExpeditionMgr);
  }

  /** In its shop, by row. */
  bought: Record<string, number> = {};

  constructor() {
    const changed = () => E.ins.event(EventName.VQ_EXPEDITION_DATA_CHANGED);
    GSMIns.onGranted(eCmdType.expeditionData, this, changed)
      .onGranted(eCmdType.expeditionDice, this, changed)
      .onGranted(eCmdType.expeditionShop, this, this.onShop);
  }

  get isPointRewardDue(): boolean {
    return !whyNoPointReward(DC.expeditionData);
  }

  private onShop({ value1: [, bought] }: Granted<eCmdType.expeditionShop>): void {
    // Replaced as a whole, and before the event, so that whoever listens already reads the new
    // numbers.
    this.bought = fromJson(bought);
    E.ins.event(EventName.VQ_EXPEDITION_DATA_CHANGED);
  }
}
