/** 百兽 restrains 神机, 神机 restrains 古灵, 古灵 restrains 百兽. */
import { BP, mulPercent } from "../../core/determinate";
import type { Combat } from "../Combat";
import type { StatsComp } from "../components/StatsComp";
import { DamageEffectFlags, DamageOrHealType, StatType, UnitType } from "../types";
import type { Unit } from "../Unit";

// All by `UnitType`.
const RESTRAINED = [
  UnitType.None,
  UnitType.ShenJi_Bing,
  UnitType.GuLing_Feng,
  UnitType.BaiShou_Huo,
];
/**
 * Each table below keeps one slot per UnitType in the same order, with units and damage of no
 * element in slot 0, so a new element needs an entry in all of them.
 */
const MASTERY = [
  StatType.NORMAL_DMG_AMP,
  StatType.BEAST_DMG_AMP,
  StatType.PUPPET_DMG_AMP,
  StatType.GHOST_DMG_AMP,
];
const RESISTANCE = [
  StatType.NORMAL_DMG_RED,
  StatType.BEAST_DMG_RED,
  StatType.PUPPET_DMG_RED,
  StatType.GHOST_DMG_RED,
];
const FLAT_DAMAGE = [
  StatType.NORMAL_DMG_VAL_ADD,
  StatType.BEAST_DMG_VAL_ADD,
  StatType.PUPPET_DMG_VAL_ADD,
  StatType.GHOST_DMG_VAL_ADD,
];
const FLAT_REDUCTION = [
  StatType.NORMAL_DMG_VAL_SUB,
  StatType.BEAST_DMG_VAL_SUB,
  StatType.PUPPET_DMG_VAL_SUB,
  StatType.GHOST_DMG_VAL_SUB,
];
/**
 * The config counts the three elements as columns 1 to 3 and keeps column 4 for units without one,
 * so slot 0 has to read the column ending in 4.
 */
const DAMAGE_COLUMN = ["damageBonus4", "damageBonus1", "damageBonus2", "damageBonus3"] as const;
const CURE_COLUMN = ["cureBonus4", "cureBonus1", "cureBonus2", "cureBonus3"] as const;

export function getRestrainUnitType(type: UnitType): UnitType {
  // A type beyond the table restrains nothing instead of giving undefined.
  return RESTRAINED[type] ?? UnitType.None;
}

export function isRestrain(a: UnitType, b: UnitType): boolean {
  // None maps to None in the table, so without the first test two units of no element would
  // restrain each other.
  return b !== UnitType.None && getRestrainUnitType(a) === b;
}

export function damageTypeToUnitType(damageType: DamageOrHealType): UnitType {
  // The cast relies on the three elements having the same numbers in both enums. Damage outside
  // that range falls to None and so uses the NORMAL stats.
  const isElement =
    damageType >= DamageOrHealType.BaiShou_Huo && damageType <= DamageOrHealType.GuLing_Feng;
  return isElement ? (damageType as number) : UnitType.None;
}

/** The unit's mastery of the element. */
export function getDamageJingTongZhi(unit: Unit, damageType: DamageOrHealType): number {
  return unit.stats.get(MASTERY[damageTypeToUnitType(damageType)]);
}

/** The unit's resistance to the element. */
export function getDamageDiKangZhi(unit: Unit, damageType: DamageOrHealType): number {
  return unit.stats.get(RESISTANCE[damageTypeToUnitType(damageType)]);
}

export function getFixedDamageByDamageType(
  A: StatsComp,
  B: StatsComp,
  damageType: DamageOrHealType,
): number {
  const element = damageTypeToUnitType(damageType);
  // Flat reduction can use up the flat bonus but never eats into the rest of the hit: 50 against
  // 80 gives 0, not -30.
  return Math.max(0, A.get(FLAT_DAMAGE[element]) - B.get(FLAT_REDUCTION[element]));
}

export function getCampRestrainBaseValue(
  combat: Combat,
  unitB: Unit,
  damageType: DamageOrHealType,
  isDamage: boolean,
): number {
  const row = combat.configSource.getCampRestrainConfig(damageType);
  // No row, no column and a column of 0 all count as BP, so a table entry of 0 means no change and
  // not no damage.
  return row?.[(isDamage ? DAMAGE_COLUMN : CURE_COLUMN)[unitB.type]] || BP;
}

export function getCampRestrainFactor(
  combat: Combat,
  factor: number,
  unitA: Unit,
  unitB: Unit,
  damageType: DamageOrHealType,
): [factor: number, flag: DamageEffectFlags] {
  const value = getCampRestrainBaseValue(combat, unitB, damageType, true);
  // A table value of BP or less leaves the factor alone, and the two restraint stats then play no
  // part.
  if (value <= BP) return [factor, DamageEffectFlags.None];
  const bonus =
    unitA.stats.get(StatType.RESTRAINT_DMG) - unitB.stats.get(StatType.ANTI_RESTRAINT_DMG);
  // The stats shift the table value before it multiplies. With 12000 in the table, 1000 on the
  // attacker and 3000 on the target, the factor is multiplied by 10000: the number stays the same,
  // yet the hit is still flagged Restrain.
  return [mulPercent(factor, Math.max(0, value + bonus)), DamageEffectFlags.Restrain];
}

/** Marks the hit for the screen, and changes no number. */
export function setCampRestrainShowFlag(
  combat: Combat,
  unitB: Unit,
  damageType: DamageOrHealType,
): DamageEffectFlags {
  // Without a row the camp is undefined, which equals no unit type, so nothing is shown.
  const isShown = combat.configSource.getCampRestraintShowConfig(damageType)?.camp === unitB.type;
  return isShown ? DamageEffectFlags.Restrain2 : DamageEffectFlags.None;
}
