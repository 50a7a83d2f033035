/** The hits of a cast gather for each target, and land together. */
import { emptyList } from "../../../../../message/fight/emptyList";
import { BP, mulPercent } from "../../core/determinate";
import { type Cast, DamageResult, HealResult } from "../components/Cast";
import { DamageEffectFlags, StatType } from "../types";
import type { Unit } from "../Unit";
import { isAlive } from "../unitState";
import { applyDamage } from "./applyDamage";
import { applyHeal } from "./applyHeal";

/** The cast's strength scales the sum at every merge, so earlier hits are scaled again. */
export function mergeDamage(
  cast: Cast,
  { target, damage, flags, damageType, ignoreShield }: DamageResult,
): DamageResult {
  // One record per target. The damage type and ignoreShield of the first hit stay for the whole
  // sum, while the flags of later hits are added.
  let merged = cast.damageResults.find((result) => result.target === target);
  if (merged) {
    merged.damage += damage;
    merged.flags |= flags;
  } else {
    merged = cast.arena.struct(DamageResult, target, damage, flags, damageType, ignoreShield);
    cast.damageResults.push(merged);
  }
  // At strength 5000, two hits of 100 give 50 after the first merge and (50 + 100) / 2 = 75 after
  // the second.
  if (cast.strength !== BP) merged.damage = mulPercent(merged.damage, cast.strength);
  return merged;
}

/**
 * Keeps the tally only; seRecover has already applied the heal when it calls this.
 */
export function mergeHeal(cast: Cast, target: Unit, heal: number): HealResult {
  let merged = cast.healResults.find((result) => result.target === target);
  if (!merged) cast.healResults.push((merged = cast.arena.struct(HealResult, target, 0)));
  merged.heal += heal;
  return merged;
}

export function landDamage(cast: Cast): void {
  const { combat, caster, damageResults } = cast;
  if (damageResults.length === 0) return;
  const skillID = cast.skill.cfg.raw.id;
  for (const result of damageResults) {
    // A target may have fallen since its hits were gathered, so its record is passed over.
    if (result.target.power.hp <= 0) continue;
    // Keeps the first damage that is not 0, as it was before landing; the Effect0Percent formula
    // builds on it.
    cast.firstDamage ||= result.damage;
    const lost = applyDamage(combat, result, caster, skillID, cast);
    cast.hpTaken += lost;
    // Life steal works from what applyDamage returns and not from the damage of the record.
    const stolen = cast.isNormalAttack
      ? mulPercent(lost, cast.statsUnit.stats.get(StatType._SUCK))
      : 0;
    // Landing the damage can cost the caster his life, and a dead caster must not be healed.
    if (stolen > 0 && isAlive(caster))
      applyHeal(combat, caster, stolen, caster, skillID, undefined, DamageEffectFlags.LifeSteal);
  }
  // Emptied so that a second landing in the same cast, as in a splash, does not apply these hits
  // again.
  emptyList(damageResults);
  combat.lastCampAttacker[caster.camp] = caster;
}

/** Tells the playback that the cast's animation meets the unit. */
export function showHitOn({ act }: Cast, target: Unit): void {
  if (act && !act.hitTargets.includes(target.id)) act.pushHitTarget(target.id);
}
