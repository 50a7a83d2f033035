/** Runs a cast whose effects have their targets. */
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { single } from "../config";
import { getUnitDebugName } from "../debugNames";
import { onCast } from "../events";
import { addRageWithStat, changePower } from "../power";
import { beginAction, endAction } from "../recording";
import {
  type CastSkillFlags,
  DamageFormulaType,
  EffectTiming,
  PowerType,
  SkillCostType,
  SkillEffectType,
  SkillEffectTypeCategory,
  SkillTargetType,
  StatType,
  TACast,
} from "../types";
import type { Unit } from "../Unit";
import { canCastToTarget, isAlive } from "../unitState";
import { beforeSkillEffect, seModSkill } from "./modifiers";
import { landDamage, showHitOn } from "./results";
import { seAddBuff, seDelBuff } from "./seBuffs";
import { seDamage, seSplashDamage } from "./seDamage";
import { seLaterCast, seLuckyCast } from "./seQueueCast";
import { seRecover } from "./seRecover";
import { seSummon } from "./summons";

export function getSkillEffectTypeCategory(type: SkillEffectType): SkillEffectTypeCategory {
  // Any type but ChangeBasePoint counts as an action, so a new modifier type must be named here or
  // runEffect would act on it by itself.
  return type === SkillEffectType.ChangeBasePoint
    ? SkillEffectTypeCategory.Modifier
    : SkillEffectTypeCategory.Action;
}

export function doCast(cast: Cast, flags: CastSkillFlags): void {
  const { combat, caster, skill } = cast;
  // The first effect with a target gives the act its aim. With none, the cast ends before anything
  // is paid or recorded.
  const lead = cast.effects.find((eff) => eff.targets.length > 0);
  if (!lead) return;
  // Casts can nest, so both values are kept and put back at the end; otherwise the outer cast
  // would go on under the inner one's state.
  const { runningCast, effectTiming } = combat;
  const aim = lead.targets[0];
  cast.flags = flags;
  cast.act = cast.arena.struct(
    TACast,
    cast.type,
    caster.id,
    skill.cfg.raw.id,
    aim.camp,
    aim.id,
    aim.id,
  );
  combat.runningCast = cast;
  combat.debugLog?.(
    `${getUnitDebugName(caster)}对${getUnitDebugName(aim)}释放${skill.cfg.raw.name}`,
  );
  beginAction(combat, cast.act);
  // A derived cast is free and starts no cooldown. The act takes its cooldown after pay, which has
  // just set it.
  if (!cast.isDerived) {
    pay(cast);
    cast.act.cd = skill.CD;
  }

  combat.effectTiming = EffectTiming.Hit;
  for (const eff of cast.effects) if (!isModifier(eff)) runEffect(cast, eff, eff === lead);
  // The last gathered hits must land before onCast, and still under the timing of a hit.
  landDamage(cast);
  combat.effectTiming = effectTiming;

  onCast(combat, cast);
  // The caster may have fallen by reflected damage, and then gains nothing.
  if (cast.isNormalAttack && isAlive(caster)) addRageWithStat(combat, caster, StatType._RAGE_ATK);
  endAction(combat);
  combat.runningCast = runningCast;
}

function isModifier({ cfg }: SkillEffectInstance): boolean {
  return getSkillEffectTypeCategory(cfg.raw.skillType) === SkillEffectTypeCategory.Modifier;
}

/** The price and the cooldowns. Skills of fixed rounds cost nothing. */
function pay({ combat, caster, skill }: Cast): void {
  const { costType, costNum, CD, gcd, gcdCategory } = skill.cfg.raw;
  if (costType !== SkillCostType.None && skill.fixedRounds.length === 0) {
    changePower(
      combat,
      caster,
      costType === SkillCostType.Rage ? PowerType.Rage : PowerType.Energy,
      0 - costNum,
    );
  }
  skill.CD = CD;
  if (!gcd) return;
  for (const other of caster.caster.skills) {
    // A longer wait is kept: with a shared cooldown of 1, a skill with 3 left stays at 3 and a
    // ready one goes to 1.
    if (other !== skill && other.cfg.raw.gcdCategory === gcdCategory)
      other.CD = Math.max(other.CD, gcd);
  }
}

function runEffect(cast: Cast, eff: SkillEffectInstance, isLead: boolean): void {
  const { skillType, param1 } = eff.cfg.raw;
  const isDamage = skillType === SkillEffectType.Damage;
  const isSplash = skillType === SkillEffectType.Splash;
  // Hits gather until a row comes that depends on what they did.
  if (!isDamage || single(param1) === DamageFormulaType.Effect0Percent) landDamage(cast);

  // Targets are tested one by one, as an earlier one may have changed the state of the next.
  for (const target of eff.targets) {
    // A splash spreads from its target even if that has just fallen.
    if (!isSplash && !canCastToTarget(cast.caster, target, eff)) continue;
    // Kept from the first target that passes the test; rollFollowUps later takes it as the foe.
    cast.firstReached ??= target;
    if (isLead && !isDamage && !isSplash) showHitOn(cast, target);
    // Modifiers are applied anew for each target, since their conditions may depend on it. Without
    // the reset at the end, the second target would feel those of the first as well.
    for (const modifier of cast.effects) {
      if (!isModifier(modifier)) continue;
      if (
        modifier.cfg.raw.target === SkillTargetType.FirstEffectTargets ||
        modifier.targets.includes(target)
      )
        seModSkill(cast, modifier, eff, target);
    }
    // Comes after the modifiers and before the effect, so buffs can still change what is about to
    // happen.
    beforeSkillEffect(cast.combat, cast, eff, target);
    act(cast, eff, target);
    eff.resetMods();
  }
}

/**
 * Modifier rows have no case, because doCast filters them out. Summoning and the queued casts are
 * not told the target, yet they run once for each one the row has.
 */
function act(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  switch (eff.cfg.raw.skillType) {
    case SkillEffectType.Damage:
      return seDamage(cast, eff, target);
    case SkillEffectType.Recover:
      return seRecover(cast, eff, target);
    case SkillEffectType.Splash:
      return seSplashDamage(cast, eff, target);
    case SkillEffectType.AddBuffs:
      return seAddBuff(cast, eff, target);
    case SkillEffectType.StripGoodBuffs:
      return seDelBuff(cast, eff, target, true);
    case SkillEffectType.StripBadBuffs:
      return seDelBuff(cast, eff, target, false);
    case SkillEffectType.Summon:
      return seSummon(cast, eff);
    case SkillEffectType.LuckyCast:
      return seLuckyCast(cast, eff);
    case SkillEffectType.LaterCast:
      return seLaterCast(cast, eff);
  }
}
