/** The rules of gems, which the server follows too. Holes count from 0. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { VQGemStoneHoleUnlockTbl, VQGemStoneTbl, VQGemStoneUpgradeTbl } from "../../tbl";

/** So many stones that failed syntheses have used up smelt into a new one of their kind. */
export const SMELT_STONES = 4;

export function isHoleOpen({ lv }: Pick<DeputyGS2C, "lv">, hole: number): boolean {
  return lv >= (VQGemStoneHoleUnlockTbl.getCfg(hole + 1)?.unlock_level ?? Infinity);
}

/** Nothing for a gem without a next grade. */
export function synthesisOf(gemId: number): VQGemStoneUpgradeTbl | undefined {
  const gem = VQGemStoneTbl.getCfg(gemId);
  return gem && VQGemStoneTbl.getNextGrade(gemId) > 0
    ? VQGemStoneUpgradeTbl.getCfg(gem.level)
    : undefined;
}

export function isSynthesisOpen(gemId: number, serverDay: number): boolean {
  return serverDay >= (synthesisOf(gemId)?.open_day ?? Infinity);
}

/** The stone that is added to this gem. The ids of a kind rise with its levels. */
export function materialOf(gemId: number): number {
  const row = synthesisOf(gemId);
  return row ? gemId - row.main_level + row.deputy_level : 0;
}

/** In basis points. */
export function successRate(row: VQGemStoneUpgradeTbl, stones: number): number {
  return [0, row.rate_1, row.rate_2, row.rate_3, row.rate_4][stones];
}
