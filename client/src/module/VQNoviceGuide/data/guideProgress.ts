/** How far the player has come in each guide, in his custom data. */
import { CustomIndexEm, CustomKey } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";

/**
 * Stored in place of a step id, it makes each novice step count as complete.
 */
export const NOVICE_GUIDE_OVER = -1;

const NOVICE = [CustomIndexEm.Tessel, CustomKey.noviceGuideStepId] as const;
/** A list of "type,stepId". */
const MODULES = [CustomIndexEm.VQOtherGuide, CustomKey.VQOtherGuideRecord] as const;

export function storedNoviceStep(): number {
  return DC.getCustomData<number>(...NOVICE) ?? 0;
}

export function storeNoviceStep(stepId: number): void {
  DC.setCustomData(...NOVICE, stepId);
}

export function isNoviceStepComplete(stepId: number): boolean {
  const stored = storedNoviceStep();
  // A stored 0 means no progress, so not even step 0 is complete. With 5 stored, 3 and 5 are
  // complete and 6 is not.
  return stored === NOVICE_GUIDE_OVER || (stored > 0 && stepId <= stored);
}

export function storedModuleStep(type: number): number {
  const entry = moduleEntries().find((one) => typeOf(one) === type);
  // "12,7" gives 7; a type without an entry gives NaN, which becomes 0.
  return Number(entry?.split(",")[1]) || 0;
}

export function storeModuleStep(type: number, stepId: number): void {
  // The type's old entry is dropped so that one remains: storing type 2, step 6 over "2,5" and
  // "3,1" leaves "3,1" and "2,6".
  const others = moduleEntries().filter((one) => typeOf(one) !== type);
  DC.setCustomData(...MODULES, [...others, `${type},${stepId}`]);
}

function moduleEntries(): string[] {
  return DC.getCustomData<string[]>(...MODULES) ?? [];
}

function typeOf(entry: string): number {
  return Number(entry.split(",")[0]);
}
