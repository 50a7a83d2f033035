/*
 * Scales a heal and puts it on a unit. The two functions do not call each other: the attributes of
 * both sides count only if the caller has passed the amount through amplifyHeal. applyHeal then
 * takes the night's factor, changes the HP, counts and records the effect, and raises the event
 * last.
 */
import { BP, mulPercent } from "../../core/determinate";
import type { Combat } from "../Combat";
import type { Cast } from "../components/Cast";
import { getUnitDebugName } from "../debugNames";
import { onApplyHeal } from "../events";
import { getNightHealFactor } from "../night";
import { pushEffect } from "../recording";
import { DamageEffectFlags, StatType, TEHeal } from "../types";
import type { Unit } from "../Unit";
import { changeHP } from "./death";

/** The heal as the attributes of both sides make it. */
export function amplifyHeal(heal: number, healer: Unit, target: Unit): number {
  // An amplification of 2000 against a reduction of 500 gives BP + 1500. A reduction beyond the
  // sum stops at 0, so no heal turns into a loss.
  const factor = BP + healer.stats.get(StatType._HEAL_AMP) - target.stats.get(StatType._HEAL_RED);
  return mulPercent(heal, Math.max(0, factor));
}

/** Answers the heal that the night left of `amount`. A fallen target stands up. */
export function applyHeal(
  combat: Combat,
  target: Unit,
  amount: number,
  source: Unit,
  skillOrBuffID: number,
  cast?: Cast,
  flags = DamageEffectFlags.None,
): number {
  const heal = mulPercent(Math.max(0, amount), getNightHealFactor(combat));
  const { power } = target;
  const prevHP = power.hp;
  const unclampedHP = changeHP(combat, target, heal);

  const { statistic } = source;
  // Only HP really gained count here, while the answer keeps what went over the maximum.
  statistic.heal += power.hp - prevHP;
  const ofBigSkill = cast && statistic.bigSkills.get(skillOrBuffID);
  if (ofBigSkill) ofBigSkill.heal += power.hp - prevHP;

  pushEffect(
    combat,
    combat.arenaTurn.struct(
      TEHeal,
      combat.effectTiming,
      target.id,
      heal,
      power.hpMax,
      unclampedHP,
      flags,
      skillOrBuffID,
    ),
  );
  combat.debugLog?.(`${getUnitDebugName(target)}恢复${heal}点生命`);
  onApplyHeal(combat, target, cast, flags, prevHP, source);
  return heal;
}
