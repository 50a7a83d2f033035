import { eTeamtype } from "../../../message/enums";
import { getWorldFlagsFromLevelConfig } from "../combat/combat_utils";
import { FGFight } from "../combat/manager/FGFight";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";

const SKIP_ROUND = 2;

/** Against whoever lives in a cell of the tomb, which is its `cfgID`. */
export class FGFightTomb extends FGFight {
  readonly type = eTeamtype.tomb;

  protected worldOptions(): ServerWorldOptions {
    return {
      fightSign: WorldFightSign.MainLevel,
      bgURL: "battle-tomb",
      flags: getWorldFlagsFromLevelConfig(undefined),
      skipRound: SKIP_ROUND,
    };
  }
}
