import { game } from "../../../game";
import { single } from "../../../single";

/** The square at a chapter's end. No chapter has one. */
export class VQSquareDataMgr {
  static get ins(): VQSquareDataMgr {
    return single(VQSquareDataMgr);
  }

  /** All other bosses of the square are beaten. */
  canFightFinalBoss(): boolean {
    return false;
  }

  /** The activated boss event with the smallest id. */
  getCanFightBoss(): { id: number } | undefined {
    return undefined;
  }

  goFightSquareBoss(): void {}
}

declare module "../../../game" {
  interface Game {
    VQSquareDataMgr: typeof VQSquareDataMgr;
  }
}
game.VQSquareDataMgr = VQSquareDataMgr;
