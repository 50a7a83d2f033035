/*
 * Describes a fight over one treasure: the base class is given the treasure's id, while the
 * world's options are made from a separate level id.
 */
import { eTeamtype } from "../../../message/enums";
import { FGFight, levelOptions } from "../combat/manager/FGFight";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";

/** Who still lives by a treasure. */
export class FGFightRelics extends FGFight {
  readonly type = eTeamtype.relics;

  constructor(
    treasureId: number,
    private readonly mainLevelId: number,
  ) {
    super(treasureId);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.mainLevelId);
  }
}
