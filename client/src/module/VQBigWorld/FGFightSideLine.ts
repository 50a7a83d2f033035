import { eTeamtype } from "../../../message/enums";
import { FGFight, levelOptions } from "../combat/manager/FGFight";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";

/** The fight of a side line, or of the point at which its dungeon stands. */
export class FGFightSideLine extends FGFight {
  readonly type = eTeamtype.sideLine;

  constructor(
    subLineId: number,
    private readonly mainLevelId: number,
  ) {
    super(subLineId);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.mainLevelId);
  }
}
