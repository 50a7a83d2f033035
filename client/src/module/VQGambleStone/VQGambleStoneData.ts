import { single } from "../../single";

/** @standIn Stone gambling. It is not set up. */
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
