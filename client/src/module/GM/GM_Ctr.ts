import { game } from "../../game";
import { single } from "../../single";

/** The developer commands. */
export class GM_Ctr {
  static get ins(): GM_Ctr {
    return single(GM_Ctr);
  }

  /** Only offers them: whose commands are carried out is the server's decision. */
  canUseGM = false;
}

declare module "../../game" {
  interface Game {
    GM_Ctr: typeof GM_Ctr;
  }
}
game.GM_Ctr = GM_Ctr;
