import { clock, type DisplayNode } from "../../../../../engine";
import { SoundUtils } from "../../../manager/SoundUtils";
import { single } from "../../../single";

/** Rows of the table of sounds. */
export enum CombatSound {
  Swing = 10171,
  Spell = 10172,
  Hit = 10173,
  Crit = 10174,
  Heal = 10175,
  Fall = 10176,
  Banner = 10177,
  Summon = 10178,
}

class LastFrames extends Map<CombatSound, number> {}

/** Six who are hit at once sound like one. */
export function playCombatSound(field: DisplayNode, id: CombatSound): void {
  const lastFrames = single(LastFrames);
  if (lastFrames.get(id) === clock.frameCount) return;
  lastFrames.set(id, clock.frameCount);
  SoundUtils.ins.playFor(field, id);
}
