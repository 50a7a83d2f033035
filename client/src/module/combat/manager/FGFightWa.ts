/*
 * Fights under an event's id but looks like a main level: `cfgID` goes into the request,
 * `mainLevelId` only into `levelOptions`.
 */
import { eTeamtype } from "../../../../message/enums";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions } from "./FGFight";

/** What lives in a crack of the earth. */
export class FGFightWa extends FGFight {
  readonly type = eTeamtype.wa;

  constructor(
    eventId: number,
    private readonly mainLevelId: number,
  ) {
    super(eventId);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.mainLevelId);
  }
}
