import { eTeamtype } from "../../../../message/enums";
import { VQDifengEventTbl } from "../../../tbl";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions } from "./FGFight";

/** What lives in a crack of the earth. */
export class FGFightWa extends FGFight {
  readonly type = eTeamtype.wa;

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(VQDifengEventTbl.getCfg(this.cfgID)?.fightId?.[0] ?? 0);
  }
}
