import { eTeamtype } from "../../../../message/enums";
import type { ServerWorldOptions } from "../world/BattleWorld";
import { FGFight, levelOptions } from "./FGFight";

/** The fight of a hint that quick exploration has turned up. */
export class FGFightBoom extends FGFight {
  /** Whoever leads the hero into such a fight sets these first. */
  static mainLvIndex = 0;
  static boomEvtGuid = "";

  readonly type = eTeamtype.boom;

  constructor(mainLvIndex = FGFightBoom.mainLvIndex, boomEvtGuid = FGFightBoom.boomEvtGuid) {
    super(mainLvIndex, boomEvtGuid);
  }

  protected worldOptions(): ServerWorldOptions {
    return levelOptions(this.cfgID);
  }
}
