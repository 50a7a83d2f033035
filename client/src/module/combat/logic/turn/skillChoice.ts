/** Which skills a unit may cast, and which of them it wants to. */
import type { Arena } from "../../core/Arena";
import { stableSort } from "../../core/order";
import type { Combat } from "../Combat";
import type { SkillInstance } from "../components/SkillInstance";
import { single } from "../config";
import {
  HealFormulaType,
  SkillCostType,
  SkillEffectType,
  SkillTargetType,
  SkillType,
  StateType,
  type TurnAction,
  TurnActionType,
} from "../types";
import type { Unit } from "../Unit";
import { checkUnitOnSilence, hasState, isAlive, isFallen } from "../unitState";

const HURT_BELOW_BP = 8500; // of its HP: a unit above this is not worth a heal

/**
 * A Recover effect with another formula, such as FixedEnergy, is not held back.
 */
const HEALING_FORMULAS = [
  HealFormulaType.AttackPercent,
  HealFormulaType.TargetHPMaxPercent,
  HealFormulaType.Fixed,
  HealFormulaType.CasterHPMaxPercent,
];

/**
 * Looks at cooldown, price and states, but not at whether the unit is alive or held; callers have
 * to ask that themselves. Skills tied to fixed rounds are never chosen here.
 */
export function isSkillCanCast(unit: Unit, skill: SkillInstance): boolean {
  const { isSpecialNATK, costType, costNum, skillType } = skill.cfg.raw;
  if (skill.CD > 0 || isSpecialNATK || skill.fixedRounds.length > 0) return false;
  // Having exactly the price is enough: 100 rage pays for a cost of 100.
  if (costType === SkillCostType.Rage && unit.power.rage < costNum) return false;
  if (costType === SkillCostType.Energy && unit.power.energy < costNum) return false;
  // The normal attack leaves here, so Silence and Taunt bar only the other skills.
  if (skillType === SkillType.NormalAttack) return !hasState(unit, StateType.CantCastNormalAtk);
  return !checkUnitOnSilence(unit) && !hasState(unit, StateType.Taunt);
}

/** The normal attack comes last. */
export function compareSkill(a: SkillInstance, b: SkillInstance): number {
  return b.cfg.raw.skillType - a.cfg.raw.skillType;
}

export function findSortedSmallSkillCanCast(arena: Arena, unit: Unit): SkillInstance[] {
  const result = arena.array<SkillInstance>();
  for (const skill of unit.caster.skills) {
    if (skill.cfg.raw.skillType !== SkillType.BigSkill && isSkillCanCast(unit, skill))
      result.push(skill);
  }
  // The sort is stable, so skills of one type keep their order in `caster.skills`, and the earlier
  // one gets the first try.
  return stableSort(result, compareSkill);
}

/** A skill that begins with a heal waits until somebody needs it. */
export function isSkillWanted(combat: Combat, unit: Unit, skill: SkillInstance): boolean {
  // The first effect that is not disabled speaks for the whole skill. With all of them disabled
  // `indexOf` gives -1, the row is undefined and the skill counts as wanted.
  const row = skill.effCFGs[skill.disableMarks.indexOf(false)]?.raw;
  if (row?.skillType !== SkillEffectType.Recover || !HEALING_FORMULAS.includes(single(row.param1)))
    return true;
  if (row.target === SkillTargetType.Caster) return isHurt(unit);
  // A reviving skill looks for a fallen mate, another heal for a hurt one. The caster counts among
  // the mates.
  const needsIt = row.target === SkillTargetType.CasterDead ? isFallen : isHurt;
  return combat.units.some((mate) => mate.camp === unit.camp && needsIt(mate));
}

/** Tells the unit's cast records which skills it could have chosen. */
export function fillSkillsCanCast(
  actions: readonly TurnAction[],
  skills: readonly SkillInstance[],
  unit: Unit,
): void {
  // Lists that already hold something are left alone, so a further call in the same turn does not
  // add the skills twice.
  for (const action of actions) {
    if (
      action.type !== TurnActionType.Cast ||
      action.uid !== unit.id ||
      action.skillsCanCast.length > 0
    )
      continue;
    for (const { cfg } of skills) action.skillsCanCast.push(cfg.raw.id);
  }
}

/**
 * The dead are not hurt, so a plain heal does not wait for them. At 8499 of 10000 HP a unit is
 * hurt, at 8500 it is not.
 */
function isHurt(unit: Unit): boolean {
  return isAlive(unit) && unit.power.hpPercent < HURT_BELOW_BP;
}
