/*
 * Turns a buff's base point into the amount for one recipient: ten-thousandths of an attack or of
 * maximum HP, or the plain number, times the multiplier.
 */
import { mulPercent } from "../../core/determinate";
import type { Buff } from "../components/Buff";
import { DamageOrHealCalcType } from "../types";
import type { Unit } from "../Unit";

/** The damage, heal or shield that a buff gives to `unit`, with its layers. */
export function getBuffDamageOrHeal(
  unit: Unit,
  buff: Buff,
  basePoint: number,
  type: DamageOrHealCalcType,
): number {
  switch (type) {
    case DamageOrHealCalcType.Default:
    case DamageOrHealCalcType.CasterAttackPercent:
      // The attack is the one held by the buff, not read here from the caster's stats.
      return mulPercent(buff.casterATK, basePoint) * buff.multiplier;
    case DamageOrHealCalcType.Fixed:
      return basePoint * buff.multiplier;
    case DamageOrHealCalcType.HPMaxPercent:
      return mulPercent(unit.power.hpMax, basePoint) * buff.multiplier;
    default:
      return 0;
  }
}
