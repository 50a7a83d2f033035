import { game } from "../../game";
import { single } from "../../single";

/** What the client knows of team play. The player is in no team. */
class VQTeamData {
  /** The friendship coins that wait to be collected. */
  friendshipCoinList: unknown[] = [];
  /** When each user was last invited, in the server's seconds. */
  userInviteTime: Record<string, number> = {};

  isLeader(): boolean {
    return false;
  }
}

export class VQTeamCtrl {
  static get data(): VQTeamData {
    return single(VQTeamData);
  }

  /** The settings of the room's dungeon; nothing without a room. */
  static getCurrTeamCfg(): { fight_bgm?: number | null } | undefined {
    return undefined;
  }

  /** Without a room it sends nothing. */
  static rSendTeamInvite(_userName?: string): void {}
}

declare module "../../game" {
  interface Game {
    VQTeamCtrl: typeof VQTeamCtrl;
  }
}
game.VQTeamCtrl = VQTeamCtrl;
