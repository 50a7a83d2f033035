import { SoundEnum } from "../../../message/enums";
import { SoundUtils } from "../../manager/SoundUtils";

/** Each sound with the highest grade that it is for. */
const SOUNDS = [
  [4, SoundEnum.VQ_GET_NEW_PET_ANTIQUE_SOUND_1],
  [6, SoundEnum.VQ_GET_NEW_PET_ANTIQUE_SOUND_2],
  [8, SoundEnum.VQ_GET_NEW_PET_ANTIQUE_SOUND_3],
] as const;

/** The fanfare for a new pet of that grade. */
export function playGainSound(grade: number): void {
  const sound = SOUNDS.find(([top]) => grade >= 1 && grade <= top);
  if (sound) SoundUtils.ins.playSoundById(sound[1]);
}
