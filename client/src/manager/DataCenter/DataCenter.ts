import { game } from "../../game";
import { single } from "../../single";
import { bindShortNames } from "./DC";
import { GuildMirage } from "./GuildMirage";

/** The player's state for the whole run. It is the end of a chain of subjects: see README.md. */
export class DataCenter extends GuildMirage {
  static get ins(): DataCenter {
    return single(DataCenter);
  }
}

declare module "../../game" {
  interface Game {
    DataCenter: typeof DataCenter;
  }
}
game.DataCenter = DataCenter;
bindShortNames(DataCenter);
