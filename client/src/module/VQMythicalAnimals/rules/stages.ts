/** The beast's way from stone to its last stage. */
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { type ItemPair, VQMythicalAnimalsTbl, type VQMythicalAnimalsUnlockTbl } from "../../../tbl";

/** In place of a skin. */
export const OWN_LOOK = 0;

export interface StageStep {
  stage: number;
  level: number;
  cost: ItemPair[];
}

/** The next level, or from the last one the next stage; none at the top. */
export function nextStep(stage: number, level: number): StageStep | undefined {
  const row = VQMythicalAnimalsTbl.getCfg(stage);
  if (!row) return undefined;
  if (level < row.sub_stage) return { stage, level: level + 1, cost: [row.level_number[level]] };
  const cost = row.evolve_number ?? [];
  return VQMythicalAnimalsTbl.getCfg(stage + 1) && { stage: stage + 1, level: 0, cost };
}

/** How often the deed of an unlock task has been done. */
export function taskProgress(
  { achieveData }: Pick<UserDataGS2C, "achieveData">,
  { type }: VQMythicalAnimalsUnlockTbl,
): number {
  return achieveData.getType1One(type, 0)?.[0].val ?? 0;
}
