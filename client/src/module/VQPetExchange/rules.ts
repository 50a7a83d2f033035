/** Two pets for a box from which one is chosen. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { VQPetTbl } from "../../tbl";

export const EXCHANGE_BOX = 11003;
/** What each slot asks for: ten times a quality code. */
export const EXCHANGE_NEEDS: readonly number[] = [5000, 5000];

/** A starred pet is worth more than the box, and never serves. */
export function meetsNeed({ cfgId }: Pick<DeputyGS2C, "cfgId">, need: number): boolean {
  const row = VQPetTbl.getCfg(cfgId);
  return row !== undefined && row.quality * 10 === need && !row.if_special && !row.common;
}
