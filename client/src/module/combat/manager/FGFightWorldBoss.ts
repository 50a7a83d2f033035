import { eTeamtype } from "../../../../message/enums";
import { VQWorldBossTbl } from "../../../tbl";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions } from "./FGFight";

export class FGFightWorldBoss extends FGFight {
  readonly type = eTeamtype.worldBoss;

  protected worldOptions(): ServerWorldOptions {
    const row = VQWorldBossTbl.getCfg(this.cfgID);
    return { ...levelOptions(row?.fightId ?? 0), roundMax: row?.battleRound };
  }
}
