import { eTeamtype } from "../../../message/enums";
import { ExpdSettingTbl } from "../../tbl";
import { FGFight } from "../combat/manager/FGFight";
import { type ServerWorldOptions, WorldFlags } from "../combat/world/BattleWorld";

/** With one of those who bar the way; its row is his place among them, from 1. */
export class FGFightExpedition extends FGFight {
  readonly type = eTeamtype.expedition;

  protected worldOptions(): ServerWorldOptions {
    return {
      bgURL: "battle-bamboo",
      skipRound: ExpdSettingTbl.skip,
      flags: WorldFlags.CanExit,
    };
  }
}
