/** Changes of rage, energy and shield, each with its record. */
import { mulPercent } from "../core/determinate";
import type { Combat } from "./Combat";
import type { Cast } from "./components/Cast";
import { onRageOrEnergyChangedBySkill } from "./events";
import { pushEffect } from "./recording";
import {
  BuffEffectType,
  EffectTiming,
  PowerChangeFlags,
  PowerType,
  StatType,
  TEPowerChanged,
} from "./types";
import type { Unit } from "./Unit";
import { isDead } from "./unitState";

/** Rage or energy; answers by how much it really changed. */
export function changePower(
  combat: Combat,
  unit: Unit,
  type: PowerType,
  delta: number,
  timing = EffectTiming.Imme,
  flags = PowerChangeFlags.None,
): number {
  const { power } = unit;
  const isRage = type === PowerType.Rage;
  const change = isRage ? power.modRage(delta) : power.modEnergy(delta);
  const value = isRage ? power.rage : power.energy;
  const max = isRage ? power.rageMax : power.energyMax;
  // The record holds the `delta` that was asked for, next to the value and the maximum after the
  // change. It is written even if nothing changed, so `delta` may differ from the amount returned.
  pushEffect(
    combat,
    combat.arenaTurn.struct(TEPowerChanged, timing, unit.id, type, delta, value, max, flags),
  );
  return change;
}

/** The rage that the stat `addBy` holds, at the unit's rate of charging. */
export function addRageWithStat(
  combat: Combat,
  unit: Unit,
  addBy: StatType,
  timing = EffectTiming.Imme,
  flags = PowerChangeFlags.None,
): number {
  const delta = mulPercent(unit.stats.get(addBy), unit.stats.get(StatType.CHARGE_RATE));
  return changePower(combat, unit, PowerType.Rage, delta, timing, flags);
}

/** Only what skills and buffs change is an event. */
export function changePowerByEffect(
  combat: Combat,
  unit: Unit,
  type: PowerType,
  delta: number,
  cast: Cast | undefined,
): void {
  const change = changePower(
    combat,
    unit,
    type,
    delta,
    combat.effectTiming,
    PowerChangeFlags.Effect,
  );
  // A change that came to nothing is still recorded by changePower, but is no event for the
  // listeners.
  if (change === 0) return;
  const isRage = type === PowerType.Rage;
  const value = isRage ? unit.power.rage : unit.power.energy;
  // The earlier value is worked out backwards: if energy rose by 1 and now stands at 6, `prev` is
  // 5.
  onRageOrEnergyChangedBySkill(combat, unit, cast, isRage, value - change, value);
}

/**
 * Goes through changePower directly, so the charge is recorded but fires no event. The dead get
 * nothing.
 */
export function chargeEnergy(combat: Combat): void {
  for (const unit of combat.units) {
    if (!isDead(unit))
      changePower(combat, unit, PowerType.Energy, unit.stats.get(StatType._ENERGY_CHARGE));
  }
}

/** What the unit's own stat and all its buffs grant together. */
export function getShieldMax(unit: Unit): number {
  // A stat of 100 and two shield effects that granted 200 and 50 make 350. What hits have used up
  // since is not taken off here.
  let max = unit.stats.get(StatType.SHIELD);
  for (const { effects } of unit.buff.buffs) {
    for (const { cfg, granted } of effects)
      if (cfg.raw.buffType === BuffEffectType.Shield) max += granted;
  }
  return max;
}

/**
 * Takes the new total, not a difference, and does not limit it. An unchanged total leaves no
 * record.
 */
export function setShield(combat: Combat, unit: Unit, shield: number): void {
  const delta = shield - unit.power.shield;
  if (delta === 0) return;
  unit.power.shield = shield;
  // Keeps the recorded maximum from falling below the shield itself: with a shield of 300 and
  // grants of only 200 it is 300.
  const max = Math.max(shield, getShieldMax(unit));
  // A shield is no PowerType, so the record says None and is told apart by its Shield flag.
  pushEffect(
    combat,
    combat.arenaTurn.struct(
      TEPowerChanged,
      combat.effectTiming,
      unit.id,
      PowerType.None,
      delta,
      shield,
      max,
      PowerChangeFlags.Shield,
    ),
  );
}
