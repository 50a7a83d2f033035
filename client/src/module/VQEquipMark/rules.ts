/** The rules of marks, which the server follows too. A mark belongs to the slot, not to its piece. */
import type { KeYinAffix, KeYinPos, UserKeYinData } from "../../../message/game/KeYinMsg";
import {
  type AttrPair,
  type ItemPair,
  type VQEquipmentMarkGachaTbl,
  VQEquipmentMarkGeneralTbl,
  VQEquipmentMarkLevelTbl,
  VQEquitmentMarkAffixTbl,
  VQEquitmentMarkResonanceTbl,
} from "../../tbl";
import { sumProps, WHOLE } from "../VQProp/attributes";

/** A roll costs one of these for each locked affix. */
const LOCK_CHARM = 410;

export type MarkLine = [key: string, value: number, quality: number];

export interface MarkLevel {
  row: VQEquipmentMarkLevelTbl;
  next: VQEquipmentMarkLevelTbl | undefined;
  /** Gathered since this level was reached. It goes on growing while the role's grade holds the level back. */
  exp: number;
}

export function affixLines({ cfgId, rate }: KeYinAffix): MarkLine[] {
  const row = VQEquitmentMarkAffixTbl.getCfg(cfgId);
  return (
    row?.prop.map(([key, value]) => [key, Math.floor((value * rate) / WHOLE), row.affix_quality]) ??
    []
  );
}

export function markProps(mark: KeYinPos | null | undefined): AttrPair[] {
  return (mark?.affixArr ?? []).flatMap(affixLines).map(([key, value]) => [key, value]);
}

/** Empty when every affix is locked. */
export function rollCost(
  row: VQEquipmentMarkGachaTbl,
  kept: KeYinPos | null | undefined,
): ItemPair[] {
  const locks = kept?.affixArr.filter(({ locked }) => locked).length ?? 0;
  if (locks >= VQEquipmentMarkGeneralTbl.equipMarkCount) return [];
  return locks > 0 ? [...row.cost, [LOCK_CHARM, locks]] : row.cost;
}

export const whyNoRoll = (cost: readonly ItemPair[]): string | undefined =>
  cost.length === 0 ? "全部锁定，无法刻印" : undefined;

export function markLevel(totalExp: number, shipGrade: number): MarkLevel {
  const rows = VQEquipmentMarkLevelTbl.getAllCfg();
  let [at, exp] = [0, totalExp];
  while (at + 1 < rows.length && exp >= rows[at].level_up && shipGrade >= rows[at + 1].role_level)
    exp -= rows[at++].level_up;
  return { row: rows[at], next: rows.at(at + 1), exp };
}

export function resonates(cfgId: number, type: number, quality: number): boolean {
  const row = VQEquitmentMarkAffixTbl.getCfg(cfgId);
  return row?.affix_type === type && row.affix_quality >= quality;
}

export function resonantAffixes(marks: readonly KeYinPos[], type: number, quality: number): number {
  return marks
    .flatMap(({ affixArr }) => affixArr)
    .filter(({ cfgId }) => resonates(cfgId, type, quality)).length;
}

export function stageProgress(
  marks: readonly KeYinPos[],
  stage: VQEquitmentMarkResonanceTbl,
): [have: number, need: number] {
  const [[quality, need]] = stage.unlock_condition1;
  return [resonantAffixes(marks, stage.type, quality), need];
}

export function reachedStages(marks: readonly KeYinPos[]): VQEquitmentMarkResonanceTbl[] {
  return [...VQEquitmentMarkResonanceTbl.getAllCfg().values()].flat().filter((stage) => {
    const [have, need] = stageProgress(marks, stage);
    return have >= need;
  });
}

export function claimableStages({
  keYinArr,
  resonanceArr,
}: UserKeYinData): VQEquitmentMarkResonanceTbl[] {
  return reachedStages(keYinArr).filter(({ id }) => !resonanceArr.includes(id));
}

/** All that the kept marks give, with the stages that they reach. */
export function allMarkProps(marks: readonly KeYinPos[]): AttrPair[] {
  return sumProps([...marks.map(markProps), ...reachedStages(marks).map(({ prop }) => prop)]);
}
