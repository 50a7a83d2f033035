import { clamp } from "../../../../../../engine/core";
import { delAllBuffsOnKill } from "../buff/removal";
import type { Combat } from "../Combat";
import { beginTrigger, endAction, pushEffect } from "../recording";
import { DamageEffectFlags, DamageOrHealType, EffectTiming, StateType, TEDamage } from "../types";
import type { Unit } from "../Unit";
import { unitEndControl, unitEndDizzy } from "../unitState";

/** Answers the HP as they would be without their limits. */
export function changeHP(_combat: Combat, unit: Unit, delta: number): number {
  const { power } = unit;
  const unclamped = power.hp + delta;
  power.hp = clamp(unclamped, 0, power.hpMax);
  if (power.hp > 0) unit.hasFallen = false;
  return unclamped;
}

export function onUnitKilled(combat: Combat, target: Unit): void {
  target.hasFallen = true;
  killSummons(combat, target);
  delAllBuffsOnKill(combat, target);
  // A buff that stays on the fallen holds them no longer.
  if (target.states.delete(StateType.Dizzy)) unitEndDizzy(combat, target);
  if (target.states.delete(StateType.Frozen)) unitEndControl(combat, target, StateType.Frozen);
}

/** A loss that no shield takes and no buff hears of: the end of a summon. */
export function internalDamage(
  combat: Combat,
  unit: Unit,
  damage: number,
  flags = DamageEffectFlags.None,
): void {
  const unclampedHP = changeHP(combat, unit, -damage);
  flags |= DamageEffectFlags.NoFloatText;
  if (unit.power.hp <= 0) {
    onUnitKilled(combat, unit);
    flags |= DamageEffectFlags.Kill;
  }
  const { hp, hpMax } = unit.power;
  pushEffect(
    combat,
    combat.arenaTurn.struct(
      TEDamage,
      EffectTiming.Imme,
      unit.id,
      damage,
      hp,
      hpMax,
      unclampedHP,
      flags,
      0,
      unit.type,
      DamageOrHealType.None,
    ),
  );
}

/** The banished ones too: they would come back to no master, and never expire. */
export function killSummons(combat: Combat, unit: Unit): void {
  if (unit.summons.length === 0) return;
  beginTrigger(combat, unit.id);
  for (const { unit: summon } of unit.summons) {
    if (summon.power.hp > 0) internalDamage(combat, summon, summon.power.hp);
  }
  endAction(combat);
  unit.summons.length = 0;
}
