/*
 * Translates between a battle world's codes and the fight's: a finish code becomes an end code, a
 * level row becomes the world's flags.
 */
import { FightEndCode } from "../../../message/enums";
import { CombatFinishCode, WorldFlags } from "./world/BattleWorld";

export { FightEndCode };

export function finishCodeToEndCode(finishCode: CombatFinishCode): FightEndCode {
  switch (finishCode) {
    case CombatFinishCode.Normal:
      return FightEndCode.Normal;
    case CombatFinishCode.Skip:
      return FightEndCode.Skip;
    case CombatFinishCode.Back:
    case CombatFinishCode.Exit:
      return FightEndCode.Cancel;
    default:
      throw new Error(`wrong code ${finishCode}`);
  }
}

/** A sheet without these columns lets the player leave, and sends nothing to the background. */
export function getWorldFlagsFromLevelConfig(
  row: { id: number; exit?: number; back?: number } | undefined,
): WorldFlags {
  // Only an exact 0 forbids the exit, while going back needs a truthy value, so `undefined` gives
  // CanExit alone.
  return (row?.exit === 0 ? 0 : WorldFlags.CanExit) | (row?.back ? WorldFlags.CanBack : 0);
}
