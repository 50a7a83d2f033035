import { SoundEnum } from "../../../message/enums";

const VICTORY = 10162;

/** How a fight that has ended sounds. */
export const endSound = (isWin: boolean): number =>
  isWin ? VICTORY : SoundEnum.VQ_SLG_BATTLE_LOSE;
