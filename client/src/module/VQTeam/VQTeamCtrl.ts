import { game } from "../../game";
import { single } from "../../single";

/** What the client knows of team play. The player is in no team. */
class VQTeamData {
  /** The friendship coins that wait to be collected. */
  friendshipCoinList: unknown[] = [];
  /** When each user was last invited, in the server's seconds. */
  userInviteTime: Record<string, number> = {};
  /** By wave: the line that was chosen, and when it was fought. */
  fightLine: [line: number, time: number][] = [];
  /** Set before `VQ_TEAM_FIGHT_END` is raised. */
  isLastFightWon = true;
  matching = false;
  /** Until when he may not be matched, in the server's seconds. */
  limitMatchTime = 0;

  isLeader(): boolean {
    return false;
  }
}

/** @standIn Team play. */
export class VQTeamCtrl {
  static get data(): VQTeamData {
    return single(VQTeamData);
  }

  /** The settings of the room's dungeon; nothing without a room. */
  static getCurrTeamCfg(): { fight_bgm?: number | null; monster_room_id?: number } | undefined {
    return undefined;
  }

  /** The line that was chosen last and the first wave that has not been fought, both from 1. */
  static getCurrFightPos(): [line: number, wave: number] {
    const { fightLine } = VQTeamCtrl.data;
    const [line = 1] = fightLine.findLast(([chosen]) => chosen > 0) ?? [];
    return [line, fightLine.filter(([, time]) => time > 0).length + 1];
  }

  static rTeamCreate(_playType: number, _id: number): void {}

  static rTeamAutoMatch(_playType: number, _id: number): void {}

  static rTeamLeaveAutoMatch(): void {}

  /** Asks to be let into a room. */
  static rTeamApply(_roomGUID: string): void {}

  /** Without a room it sends nothing. */
  static rSendTeamInvite(_userName?: string): void {}
}

declare module "../../game" {
  interface Game {
    VQTeamCtrl: typeof VQTeamCtrl;
  }
}
game.VQTeamCtrl = VQTeamCtrl;
