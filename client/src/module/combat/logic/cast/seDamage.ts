/** The skill effects that hurt. */
import { intDivide, mulPercent } from "../../core/determinate";
import { sortBy } from "../../core/order";
import { getUnitDistSq } from "../board";
import { findBuffEffect } from "../buff/lookups";
import { collectAliveUnitsOfCamp } from "../collectors";
import type { Combat } from "../Combat";
import { type Cast, DamageResult, type SkillEffectInstance } from "../components/Cast";
import { single } from "../config";
import { onProtected } from "../events";
import {
  BuffEffectType,
  type Camps,
  DamageEffectFlags,
  DamageFormulaType,
  StatModType,
  StatType,
} from "../types";
import type { Unit } from "../Unit";
import { isAlive, isDisableCastSkillByStates } from "../unitState";
import { getAttack, getSkillEffectBasePoint, getStandardAttack } from "./basePoint";
import { doSeDamage, HP_SHARE_LIMIT } from "./hit";
import { landDamage, mergeDamage, showHitOn } from "./results";

/** Only a hit on a single foe can be taken by a protector. */
export function seDamage(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  // The number of targets is taken from the effect, so a skill that picked two foes gets no
  // protector even if one has died since.
  const isSingleFoe = eff.targets.length === 1 && target.camp !== cast.caster.camp;
  hit(cast, eff, isSingleFoe ? letProtectorStepIn(cast, eff, target) : target);
}

/** Hits the target, if it still lives, and those nearest to it. */
export function seSplashDamage(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  // The living target sorts first at distance 0, which is why the list keeps param3 + 1 units: a
  // param3 of 2 means the target and two neighbours.
  const near = collectAliveUnitsOfCamp(cast.arena.array(), cast.combat, target.camp);
  sortBy(near, (unit) => getUnitDistSq(target, unit));
  near.length = Math.min(near.length, eff.cfg.raw.param3 + 1);
  cast.combat.debugLog?.(`技能效果: 溅射伤害${near.length}个目标`);
  for (const unit of near) {
    // The list was made before the loop, and an earlier landing may have killed a unit that is
    // still in it.
    if (!isAlive(unit)) continue;
    hit(cast, eff, unit);
    // Lands at once instead of waiting for the other units, so the results of one hit are in place
    // before the next is computed.
    landDamage(cast);
  }
}

export function getTeamAttack(combat: Combat, camp: Camps): { damage: number; unitNum: number } {
  const units = collectAliveUnitsOfCamp(combat.arenaTurn.array(), combat, camp);
  return {
    damage: units.reduce((sum, { stats }) => sum + stats.get(StatType.ATK), 0),
    unitNum: units.length,
  };
}

/** Answers who takes the hit. */
function letProtectorStepIn(cast: Cast, eff: SkillEffectInstance, target: Unit): Unit {
  // The first buff with a fitting protector decides. One whose caster is the target himself, is
  // dead or cannot act is passed over, and the search goes on.
  for (const buff of target.buff.buffs) {
    const effect = findBuffEffect(buff, BuffEffectType.Protect);
    const protector = buff.caster;
    if (
      !effect ||
      protector === target ||
      !isAlive(protector) ||
      isDisableCastSkillByStates(protector)
    )
      continue;
    onProtected(cast.combat, protector, target, cast);
    // The protector takes a weakened hit: a buff base point of 3000 lowers the effect by 3000.
    // This has to happen before hit works out the base point.
    eff.basePointMod.applyMod(StatModType.BasePercent, -buff.getBasePoint(effect));
    // Keeps the playback aimed at the unit that really takes the hit.
    if (cast.act?.targetID === target.id) cast.act.targetID = protector.id;
    return protector;
  }
  return target;
}

/**
 * Two routes lead to one result: a fixed formula gives the number directly, without rolls or
 * defence, and the others go through doSeDamage. Either way the damage is gathered here and takes
 * effect in landDamage.
 */
function hit(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  const formula: DamageFormulaType = single(eff.cfg.raw.param1);
  const damageType = eff.cfg.raw.param2;
  const basePoint = getSkillEffectBasePoint(cast, eff);
  const fixed = getFixedDamage(cast, target, formula, basePoint);
  let result: DamageResult;
  if (fixed === undefined) {
    // The standard attack is added on this route alone; the fixed formulas that use attack take
    // getAttack by itself.
    const atk = getFormulaAttack(cast, formula) + getStandardAttack(cast, eff);
    const ignoreShield =
      formula === DamageFormulaType.AttackPercentIgnoreShield ||
      formula === DamageFormulaType.TeamAttackPercentIgnoreShield;
    // Many targets are judged by eff.targets, so the neighbours of a splash do not count towards
    // it.
    result = doSeDamage(
      cast,
      target,
      basePoint,
      damageType,
      cast.isNormalAttack,
      atk,
      ignoreShield,
      eff.critRateMod,
      eff.targets.length > 1,
    );
  } else {
    result = cast.arena.struct(
      DamageResult,
      target,
      Math.max(0, fixed),
      DamageEffectFlags.None,
      damageType,
    );
  }
  mergeDamage(cast, result);
  showHitOn(cast, target);
  // Reads the flags of this hit and not the merged ones, so a dodge earlier in the cast does not
  // keep the target off the list.
  if (!(result.flags & DamageEffectFlags.Dodge) && !cast.castTargets.includes(target))
    cast.castTargets.push(target);
}

/** The formulas that know neither defence nor chance; none for the others. */
function getFixedDamage(
  cast: Cast,
  { power }: Unit,
  formula: DamageFormulaType,
  basePoint: number,
): number | undefined {
  switch (formula) {
    case DamageFormulaType.TargetHPMaxPercent:
      // The cap matters for large HP pools: 10% of 1000000 is 100000, but with an attack of 5000
      // the hit stops at 15000.
      return Math.min(mulPercent(power.hpMax, basePoint), HP_SHARE_LIMIT * getAttack(cast));
    case DamageFormulaType.TargetHPPercent:
      return Math.min(mulPercent(power.hp, basePoint), HP_SHARE_LIMIT * getAttack(cast));
    case DamageFormulaType.Fixed:
      return basePoint;
    case DamageFormulaType.Effect0Percent:
      // firstDamage is set when damage lands, so before that this formula gives 0.
      return mulPercent(cast.firstDamage, basePoint);
    case DamageFormulaType.JustAttackPercent:
      return mulPercent(getAttack(cast), basePoint);
    default:
      return undefined;
  }
}

function getFormulaAttack(cast: Cast, formula: DamageFormulaType): number {
  switch (formula) {
    case DamageFormulaType.TeamAvgAttackPercent: {
      const { damage, unitNum } = getTeamAttack(cast.combat, cast.caster.camp);
      // The sum is shared among the living units of the caster's camp, so a weak ally lowers the
      // average.
      return intDivide(damage, unitNum);
    }
    case DamageFormulaType.TeamAttackPercentIgnoreShield:
      return getTeamAttack(cast.combat, cast.caster.camp).damage;
    case DamageFormulaType.ShieldPercent:
      // Uses the caster's current shield in place of attack, so without one just the standard
      // attack remains.
      return cast.caster.power.shield;
    default:
      return getAttack(cast);
  }
}
