/*
 * Turns a recovery effect into a change of rage, energy or HP. Rage and energy change directly and
 * end the work there. For HP, a base chosen by the formula is scaled by the base point, then by
 * the element table, then by the healing stats of both sides. The heal is applied at once, unlike
 * damage, and what it returned is added to the cast's results.
 */
import { mulPercent } from "../../core/determinate";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { single } from "../config";
import { changePowerByEffect } from "../power";
import { HealFormulaType, PowerType } from "../types";
import type { Unit } from "../Unit";
import { amplifyHeal, applyHeal } from "./applyHeal";
import { getAttack, getSkillEffectBasePoint, getStandardAttack } from "./basePoint";
import { getCampRestrainBaseValue } from "./elements";
import { mergeHeal } from "./results";

/** Heals the target, or changes its rage or energy. */
export function seRecover(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  const { combat } = cast;
  const formula: HealFormulaType = single(eff.cfg.raw.param1);
  const basePoint = getSkillEffectBasePoint(cast, eff);
  if (formula === HealFormulaType.FixedEnergy || formula === HealFormulaType.FixedRage) {
    const type = formula === HealFormulaType.FixedRage ? PowerType.Rage : PowerType.Energy;
    // basePoint is a plain amount here, not a share, and neither the element table nor amplifyHeal
    // touches it.
    changePowerByEffect(combat, target, type, basePoint, cast);
    return;
  }
  // Fixed takes basePoint as HP, so 500 heals 500 before the later factors; with the other
  // formulas 500 means 5% of the base.
  const plain =
    formula === HealFormulaType.Fixed
      ? basePoint
      : mulPercent(getHealBase(cast, eff, target, formula), basePoint);
  // Table values under BP do count here, so a heal can shrink: 1000 at 8000 becomes 800.
  const ofElement = mulPercent(
    plain,
    getCampRestrainBaseValue(combat, target, eff.cfg.raw.param2, false),
  );
  const amount = amplifyHeal(ofElement, cast.statsUnit, target);
  mergeHeal(
    cast,
    target,
    applyHeal(combat, target, amount, cast.caster, cast.skill.cfg.raw.id, cast),
  );
}

function getHealBase(
  cast: Cast,
  eff: SkillEffectInstance,
  target: Unit,
  formula: HealFormulaType,
): number {
  switch (formula) {
    case HealFormulaType.TargetHPMaxPercent:
      return target.power.hpMax;
    case HealFormulaType.DamageDealtPercent:
      // The sum of what landDamage has taken so far, so a heal from damage dealt gives nothing
      // until hits of this cast have landed.
      return cast.hpTaken;
    case HealFormulaType.CasterHPMaxPercent:
      return cast.statsUnit.power.hpMax;
    default:
      return getAttack(cast) + getStandardAttack(cast, eff);
  }
}
