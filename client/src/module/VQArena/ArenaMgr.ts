import { single } from "../../single";

/** The arena, as far as the battle screen reads it. @standIn */
export class ArenaMgr {
  static get inst(): ArenaMgr {
    return single(ArenaMgr);
  }

  /** Of the two sides of the replay that is being played. */
  blueArenaScore = 0;
  redArenaScore = 0;
}
