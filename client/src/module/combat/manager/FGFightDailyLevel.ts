/*
 * Runs a daily level on the battle screen. Its own table row gives the ground, the skip round and
 * the flags; request, settlement and leaving stay as `FGFight` has them.
 */
import { eTeamtype } from "../../../../message/enums";
import { VQDailyLevelTbl } from "../../../tbl";
import { getWorldFlagsFromLevelConfig } from "../combat_utils";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight } from "./FGFight";

export class FGFightDailyLevel extends FGFight {
  readonly type = eTeamtype.dailyLevel;

  protected worldOptions(): ServerWorldOptions {
    const row = VQDailyLevelTbl.getCfg(this.cfgID);
    return { bgURL: row?.battlebg, skipRound: row?.skip, flags: getWorldFlagsFromLevelConfig(row) };
  }
}
