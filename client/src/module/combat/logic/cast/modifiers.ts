/** Rows of the cast itself and buffs of both sides change an effect just before it meets a target. */
import { BP, mulPercent } from "../../core/determinate";
import { bearsEffect, findListedBuff, isBuffListed } from "../buff/lookups";
import type { Combat } from "../Combat";
import type { Buff, BuffEffect } from "../components/Buff";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { type IdsOrTags, single } from "../config";
import { CombatEvent, CombatEventType } from "../events";
import { BuffEffectType, SkillEffectType, StatModType } from "../types";
import type { Unit } from "../Unit";
import { isAlive } from "../unitState";
import { getSkillEffectBasePoint } from "./basePoint";

/** `param1`: which effects are changed. All but `Recover` mean damage. */
export enum ModFilter {
  Damage = 1,
  Recover = 2,
  SkillTag = 3,
  TargetBuff = 4,
  TargetElement = 5,
  TargetHPBelow = 6,
  CasterHPBelow = 7,
  CasterElement = 8,
}

/** `param2`: what is changed; 0 counts as `Percent`. */
export enum ModKind {
  Percent = 1,
  BasePoint = 2,
  CritRate = 3,
}

/** `param3`: how many times the amount counts. */
export enum ModMultiplier {
  Once = 0,
  TargetLayers = 1,
  TargetLostHP = 2,
  CasterLostHP = 3,
  CasterKin = 4, // the living of his camp and element
}

/**
 * The route for a row of the skill itself: modifier gives the rule and the amount, effect is the
 * one that gets changed. Buffs come through buffModSkillEffect, and both routes end in
 * modSkillEffect.
 */
export function seModSkill(
  cast: Cast,
  modifier: SkillEffectInstance,
  effect: SkillEffectInstance,
  target: Unit,
): void {
  const { param1, param2, param3, param4 } = modifier.cfg.raw;
  modSkillEffect(
    effect,
    target,
    single(param1),
    param2,
    param3,
    param4,
    getSkillEffectBasePoint(cast, modifier),
  );
}

/** Goes to the buffs directly, not through listeners. */
export function beforeSkillEffect(
  combat: Combat,
  cast: Cast,
  eff: SkillEffectInstance,
  target: Unit,
): void {
  const { ModSkillEffectAsCaster, ModSkillEffectAsTarget } = BuffEffectType;
  // Spares building an event and walking both buff lists when neither side bears a fitting effect.
  if (
    !bearsEffect(cast.caster, ModSkillEffectAsCaster) &&
    !bearsEffect(target, ModSkillEffectAsTarget)
  )
    return;
  // One event serves both sides. Its type is switched between the loops, so the caster's buffs
  // must be finished before it changes.
  const e = new CombatEvent(CombatEventType.BeforeSkillEffect, target, cast);
  e.eff = eff;
  // The target of the effect is passed for the caster's buffs too, so the filters and multipliers
  // test the unit being hit and not the bearer of the buff.
  for (const buff of cast.caster.buff.buffs)
    internalTriggerBuff(combat, buff, ModSkillEffectAsCaster, target, e);
  e.type = CombatEventType.BeforeBeSkillEffect;
  for (const buff of target.buff.buffs)
    internalTriggerBuff(combat, buff, ModSkillEffectAsTarget, target, e);
}

/**
 * Does nothing for an event that carries no effect. basePoint must already include the buff's
 * multiplier, as internalTriggerBuff provides it.
 */
export function buffModSkillEffect(
  _combat: Combat,
  _buff: Buff,
  eff: BuffEffect,
  basePoint: number,
  checkMatchUnit: Unit,
  e: CombatEvent,
): void {
  const { param1, param2, param3, param4 } = eff.cfg.raw;
  if (e.eff)
    modSkillEffect(
      e.eff,
      checkMatchUnit,
      single(param1),
      param2 ?? 0,
      param3 ?? 0,
      param4,
      basePoint,
    );
}

export function modSkillEffect(
  effect: SkillEffectInstance,
  target: Unit,
  filterType: ModFilter,
  modType: ModKind,
  mulType: ModMultiplier,
  idOrTags: IdsOrTags,
  basePoint: number,
): void {
  // param4 serves both the filter and the multiplier, so a row that uses a list for both shares
  // the same list.
  if (!passesFilter(effect, target, filterType, idOrTags)) return;
  const amount = multiply(effect.cast, target, mulType, idOrTags, basePoint);
  // CritRate goes to the modifier that the critical roll reads. For the rest, BasePoint changes
  // the value itself and anything else, including 0, changes it by percent.
  if (modType === ModKind.CritRate) effect.critRateMod.applyMod(StatModType.BaseValue, amount);
  else
    effect.basePointMod.applyMod(
      modType === ModKind.BasePoint ? StatModType.BaseValue : StatModType.BasePercent,
      amount,
    );
}

function internalTriggerBuff(
  combat: Combat,
  buff: Buff,
  type: BuffEffectType,
  target: Unit,
  e: CombatEvent,
): void {
  for (const effect of buff.effects) {
    // A buff may hold several effects of this type, and each is applied with its own base point.
    if (effect.cfg.raw.buffType === type)
      buffModSkillEffect(
        combat,
        buff,
        effect,
        buff.getBasePoint(effect) * buff.multiplier,
        target,
        e,
      );
  }
}

function passesFilter(
  { cfg, cast }: SkillEffectInstance,
  target: Unit,
  filter: ModFilter,
  idOrTags: IdsOrTags,
): boolean {
  const kind = cfg.raw.skillType;
  // Recover has to be answered before the next test, which turns away all effects other than
  // damage and splash.
  if (filter === ModFilter.Recover) return kind === SkillEffectType.Recover;
  if (kind !== SkillEffectType.Damage && kind !== SkillEffectType.Splash) return false;
  switch (filter) {
    case ModFilter.Damage:
      return true;
    case ModFilter.SkillTag:
      // Entries may be ids or tags in text form, hence the conversion before comparing with
      // numbers.
      return idOrTags.some((tag) => cast.skill.tags.has(Number(tag)));
    case ModFilter.TargetBuff:
      return findListedBuff(target, idOrTags) !== undefined;
    case ModFilter.TargetElement:
      return idOrTags.some((element) => Number(element) === target.type);
    case ModFilter.TargetHPBelow:
      // Strictly below: with a limit of 3000, a target at exactly 30% HP does not pass.
      return target.power.hpPercent < Number(idOrTags[0]);
    case ModFilter.CasterHPBelow:
      return cast.caster.power.hpPercent < Number(idOrTags[0]);
    case ModFilter.CasterElement:
      return cast.caster.type === Number(idOrTags[0]);
  }
}

function multiply(
  { combat, caster }: Cast,
  target: Unit,
  multiplier: ModMultiplier,
  idOrTags: IdsOrTags,
  amount: number,
): number {
  switch (multiplier) {
    case ModMultiplier.TargetLayers:
      // The highest stack among the listed buffs counts, not their sum: stacks of 3 and 5 with an
      // amount of 500 give 2500. With no listed buff the amount becomes 0.
      return (
        amount *
        target.buff.buffs.reduce(
          (most, buff) => (isBuffListed(buff, idOrTags) ? Math.max(most, buff.stackNum) : most),
          0,
        )
      );
    case ModMultiplier.TargetLostHP:
      // The amount grows in step with missing HP: 4000 on a target at 2500 of its HP gives 3000,
      // and at full HP nothing.
      return mulPercent(amount, BP - target.power.hpPercent);
    case ModMultiplier.CasterLostHP:
      return mulPercent(amount, BP - caster.power.hpPercent);
    case ModMultiplier.CasterKin:
      // The caster is not left out of the count, so while he lives a lone caster gets the amount
      // once.
      return (
        amount *
        combat.units.filter(
          (unit) => unit.camp === caster.camp && unit.type === caster.type && isAlive(unit),
        ).length
      );
    default:
      return amount;
  }
}
