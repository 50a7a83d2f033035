import { SoundEnum } from "../../../message/enums";

/** How a fight that has ended sounds. */
export const endSound = (isWin: boolean): number =>
  isWin ? SoundEnum.VQ_GET_REWARD_SOUND : SoundEnum.VQ_SLG_BATTLE_LOSE;
