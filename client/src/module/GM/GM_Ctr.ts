import { single } from "../../single";

/** @standIn The developer commands. */
export class GM_Ctr {
  static get ins(): GM_Ctr {
    return single(GM_Ctr);
  }

  /** Only offers them: whose commands are carried out is the server's decision. */
  canUseGM = false;
}
