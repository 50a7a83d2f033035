import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { eTeamtype } from "../../../message/enums";
import { DailyLevelQuickFightC2GS } from "../../../message/game/PlayModeMsg";
import type { DailyLevelRecord } from "../../../message/vq/playModeData";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { wayBack } from "../jump/wayBack";
import { DAILY_LEVEL_FROM, FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";

/** How far the player has come in each kind of daily levels, and what he has used today. */
export class VQDailyLevelMgr {
  static get ins(): VQDailyLevelMgr {
    return single(VQDailyLevelMgr);
  }

  /** By kind; none before the first entry. */
  records: Record<string, DailyLevelRecord | undefined> = {};
  /** From the fight to the page on which it was begun. */
  leadBack: ReturnType<typeof wayBack> = (open) => open();

  constructor() {
    GSMIns.onGranted(eCmdType.dailyLevelData, this, this.onData).onRecord(
      DailyLevelQuickFightC2GS,
      this,
      () => E.ins.event(EventName.VQ_DAILY_LEVEL_SWEEP_COMPLETE),
    );
    E.ins.on(EventName.VQ_FIGHT_OVER, this, (type) => {
      if (type === eTeamtype.dailyLevel) this.onFightOver();
    });
  }

  private onData({ value1: [, records] }: Granted<eCmdType.dailyLevelData>): void {
    this.records = fromJson(records);
    E.ins.event(EventName.VQ_DAILY_LEVEL_DATA_CHANGED);
  }

  /** The window has given way to the fight, and shows the same kind again. */
  private onFightOver(): void {
    const kind = VQFightMgr.ins.from - DAILY_LEVEL_FROM;
    if (kind <= 0) return;
    VQFightMgr.ins.from = FromEm.None;
    this.leadBack(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDailyLevelChallengeView, { args: [kind] }),
    );
  }
}
