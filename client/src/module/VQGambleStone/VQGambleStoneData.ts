import { game } from "../../game";
import { single } from "../../single";

/** Stone gambling. It is not set up. */
export class VQGambleStoneData {
  static get ins(): VQGambleStoneData {
    return single(VQGambleStoneData);
  }

  setting: object | undefined = undefined;
  /** Today's openings in seconds after midnight, ascending. */
  openTimeArr: number[] = [];
  /** For each opening, the name of the picture that shows its time. */
  showOpenTimeArr: string[] = [];
}

declare module "../../game" {
  interface Game {
    VQGambleStoneData: typeof VQGambleStoneData;
  }
}
game.VQGambleStoneData = VQGambleStoneData;
