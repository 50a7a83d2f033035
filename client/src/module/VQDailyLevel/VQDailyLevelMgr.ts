import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { DailyLevelQuickFightC2GS } from "../../../message/game/PlayModeMsg";
import type { DailyLevelRecord } from "../../../message/vq/playModeData";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

/** How far the player has come in each kind of daily levels, and what he has used today. */
export class VQDailyLevelMgr {
  static get ins(): VQDailyLevelMgr {
    return single(VQDailyLevelMgr);
  }

  /** By kind; none before the first entry. */
  records: Record<string, DailyLevelRecord | undefined> = {};

  constructor() {
    GSMIns.onGranted(eCmdType.dailyLevelData, this, this.onData).onRecord(
      DailyLevelQuickFightC2GS,
      this,
      () => E.ins.event(EventName.VQ_DAILY_LEVEL_SWEEP_COMPLETE),
    );
  }

  private onData({ value1: [, records] }: Granted<eCmdType.dailyLevelData>): void {
    this.records = fromJson(records);
    E.ins.event(EventName.VQ_DAILY_LEVEL_DATA_CHANGED);
  }
}
