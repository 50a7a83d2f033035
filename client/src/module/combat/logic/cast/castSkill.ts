/** A skill becomes a cast, and the attacks that it provokes follow. */
import type { Arena } from "../../core/Arena";
import { roll } from "../../core/order";
import type { Combat } from "../Combat";
import { Cast, SkillEffectInstance } from "../components/Cast";
import type { SkillInstance } from "../components/SkillInstance";
import { CastSkillFlags, CastType, SkillEffectType, StateType, StatType } from "../types";
import type { Unit } from "../Unit";
import { hasState, isAlive, isDead, isDisableCastSkillByStates } from "../unitState";
import { doCast } from "./doCast";
import { searchTargets } from "./targets";

/**
 * In ten-thousandths: a stat of 9000 still succeeds only six times in ten.
 */
const FOLLOW_UP_CHANCE_MAX = 6000;

export function createCast(
  arena: Arena,
  combat: Combat,
  castType: CastType,
  unit: Unit,
  statsUnit: Unit,
  rootUnit: Unit,
  skill: SkillInstance,
): Cast {
  const cast = arena.struct(Cast, arena, combat, castType, unit, statsUnit, rootUnit, skill);
  for (let i = 0; i < skill.effCFGs.length; i++) {
    // Rows switched off never enter the cast, so positions in cast.effects may differ from those
    // in the skill.
    if (!skill.disableMarks[i])
      cast.effects.push(arena.struct(SkillEffectInstance, skill.effCFGs[i], cast));
  }
  return cast;
}

/** When no effect finds a target there is no cast, no price and no record. */
export function castSkill(
  combat: Combat,
  unit: Unit,
  statsUnit: Unit,
  rootUnit: Unit,
  skill: SkillInstance,
  flags = CastSkillFlags.None,
): Cast | undefined {
  const cast = createCast(
    combat.arenaTurn,
    combat,
    CastType.Normal,
    unit,
    statsUnit,
    rootUnit,
    skill,
  );
  // This fills the targets of the effects, which doCast relies on, so it must come first.
  if (!searchTargets(cast)) return undefined;
  doCast(cast, flags);
  if (!cast.isDerived) {
    if (cast.isNormalAttack) rollFollowUps(cast);
    // The queue belongs to the combat and is emptied here even when this cast rolled nothing
    // itself.
    runFollowUps(cast);
  }
  return cast;
}

/** Only the first damage row and its modifiers count. None for a unit without a normal attack. */
export function normalAttackWithCastType(
  combat: Combat,
  unit: Unit,
  target: Unit,
  castType: CastType,
): Cast | undefined {
  const skill = unit.caster.normalAttack;
  if (!skill) return undefined;
  const cast = createCast(combat.arenaTurn, combat, castType, unit, unit, unit, skill);
  const eff = findFirstDamageEffect(cast);
  // The target is set by hand and no search runs, so rows without targets do nothing. Without a
  // damage row the cast comes back with no act, which runFollowUps checks.
  if (eff) {
    eff.targetCamp = target.camp;
    eff.targets.push(target);
    doCast(cast, CastSkillFlags.None);
  }
  return cast;
}

export function findFirstSkillEffectOfType(
  cast: Cast,
  type1: SkillEffectType,
  type2 = type1,
): SkillEffectInstance | undefined {
  return cast.effects.find(({ cfg }) => cfg.raw.skillType === type1 || cfg.raw.skillType === type2);
}

export function findFirstDamageEffect(cast: Cast): SkillEffectInstance | undefined {
  return findFirstSkillEffectOfType(cast, SkillEffectType.Damage);
}

function rollFollowUps({ combat, caster, firstReached: foe }: Cast): void {
  // A cast that reached nobody, or a unit of its own camp, provokes nothing.
  if (!foe || foe.camp === caster.camp) return;
  // The hit back is queued before the combo and so runs first. Both are only chosen here and run
  // later.
  if (canAttack(foe) && rollChance(combat, foe, StatType._HITBACK)) {
    combat.followUps.push({ unit: foe, target: caster, castType: CastType.HitBack });
  }
  if (isAlive(caster) && rollChance(combat, caster, StatType._COMBO)) {
    combat.followUps.push({ unit: caster, target: foe, castType: CastType.Combo });
  }
}

function runFollowUps(cause: Cast): void {
  const { combat } = cause;
  let previous = cause;
  // One follow-up runs to its end before the next is taken. Its units are tested again, because
  // the one before may have killed or disabled them.
  for (let next = combat.followUps.shift(); next; next = combat.followUps.shift()) {
    const { unit, target, castType } = next;
    if (!canAttack(unit) || !isAlive(target)) continue;
    const cast = normalAttackWithCastType(combat, unit, target, castType);
    if (!cast?.act) continue;
    // Marks an act only when the same unit also makes the next one. A combo right after the attack
    // marks it; with a hit back in between, the attack stays unmarked.
    if (previous.act && previous.caster === unit) previous.act.hasNext = true;
    previous = cast;
  }
}

function rollChance(combat: Combat, unit: Unit, stat: StatType): boolean {
  // The cap applies to the stat as it stands at the roll, with all its bonuses.
  return roll(combat.random, Math.min(unit.stats.get(stat), FOLLOW_UP_CHANCE_MAX));
}

function canAttack(unit: Unit): boolean {
  return (
    unit.caster.normalAttack !== undefined &&
    !isDead(unit) &&
    !isDisableCastSkillByStates(unit) &&
    !hasState(unit, StateType.CantCastNormalAtk)
  );
}
