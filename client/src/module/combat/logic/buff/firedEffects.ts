/** What a buff does to one recipient when it fires, apart from giving and stripping buffs. */
import { BP, mulPercent } from "../../core/determinate";
import { applyDamage } from "../cast/applyDamage";
import { applyHeal, amplifyHeal } from "../cast/applyHeal";
import { HP_SHARE_LIMIT } from "../cast/hit";
import { type Combat, makeCastQueueItem, queueCast } from "../Combat";
import type { Buff, BuffEffect } from "../components/Buff";
import { DamageResult } from "../components/Cast";
import { createSkillInstance } from "../components/SkillInstance";
import { single } from "../config";
import {
  BuffTriggerType,
  CastSkillFlags,
  DamageEffectFlags,
  DamageOrHealCalcType,
  DamageOrHealType,
  StatType,
} from "../types";
import type { Unit } from "../Unit";
import { isAlive, isFallen } from "../unitState";
import { getBuffDamageOrHeal } from "./amount";

const LEAST_FACTOR = 1000; // no resistance keeps off more than nine tenths

export function buffDamage(combat: Combat, buff: Buff, effect: BuffEffect, target: Unit): void {
  if (!isAlive(target)) return;
  const row = effect.cfg.raw;
  const type: DamageOrHealCalcType = single(row.param1);
  const factor =
    BP + buff.caster.stats.get(StatType.DMG3_AMP) - target.stats.get(StatType.DMG3_REDUCE);
  let damage = mulPercent(
    getBuffDamageOrHeal(target, buff, buff.getBasePoint(effect), type),
    Math.max(LEAST_FACTOR, factor),
  );
  if (type === DamageOrHealCalcType.HPMaxPercent)
    damage = Math.min(damage, HP_SHARE_LIMIT * buff.casterATK);
  const flags = row.period ? DamageEffectFlags.Poison : DamageEffectFlags.None;
  const result = combat.arenaTurn.struct(
    DamageResult,
    target,
    damage,
    flags,
    row.damageSource ?? DamageOrHealType.None,
  );
  applyDamage(combat, result, buff.caster, buff.cfg.raw.id);
}

/** Only a buff that waits for a death raises the fallen. */
export function buffHeal(combat: Combat, buff: Buff, effect: BuffEffect, target: Unit): void {
  const raises = buff.cfg.raw.triggerType === BuffTriggerType.BeKill && isFallen(target);
  if (!isAlive(target) && !raises) return;
  const amount = getBuffDamageOrHeal(
    target,
    buff,
    buff.getBasePoint(effect),
    single(effect.cfg.raw.param1),
  );
  applyHeal(combat, target, amplifyHeal(amount, buff.caster, target), buff.caster, buff.cfg.raw.id);
}

export function buffNormalAttack(
  combat: Combat,
  { owner }: Buff,
  { cfg }: BuffEffect,
  target: Unit,
): void {
  if (target.camp === owner.camp || combat.runningCast?.isDerived) return;
  combat.followUps.push({ unit: owner, target, castType: single(cfg.raw.param1) });
}

/** Free casts must not breed without end. A buff that has just begun its cooldown cannot, so it is heard. */
export function buffCastSkill(combat: Combat, buff: Buff, { cfg }: BuffEffect): void {
  const { owner, level, triggerCD } = buff;
  if (combat.runningCast?.isDerived && !triggerCD) return;
  const skill = createSkillInstance(combat, { id: single(cfg.raw.param1), lv: level });
  if (!skill) return;
  const delay = cfg.raw.param3 ?? 0;
  const { Free } = CastSkillFlags;
  const item = makeCastQueueItem(owner, owner, owner, skill, level, false, delay, Free);
  // What comes once a fight is not lost because he is held just then.
  queueCast(combat, { ...item, canWait: triggerCD >= combat.roundMax });
}
