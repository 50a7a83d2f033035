/*
 * Ends buffs, singly or all of a unit's. Each way leads to delBuffAt, which takes the effects
 * back, ends controls, drops the buff from the list, records the end and raises the layer event
 * unless told not to.
 */
import type { Combat } from "../Combat";
import type { Buff } from "../components/Buff";
import type { Cast } from "../components/Cast";
import { onLayerChanged } from "../events";
import { pushEffect } from "../recording";
import { StateType, TEBuffEnd } from "../types";
import type { Unit } from "../Unit";
import { hasState, unitEndControl } from "../unitState";
import { takeBackLastingEffect } from "./lasting";
import { bringsState } from "./lookups";

export enum DelBuffFlags {
  None = 0,
  DontTrigger = 1,
}

/** The states that take a unit's turn away. */
export const HOLDING_STATES = [StateType.Dizzy, StateType.Frozen, StateType.Phased];

export function delBuffAt(
  combat: Combat,
  unit: Unit,
  index: number,
  cast?: Cast,
  flags = DelBuffFlags.None,
): void {
  const buff = unit.buff.buffs[index];
  // Must come before the control check, so that hasState sees only what other buffs still bring.
  // If a second buff stuns the unit, the control goes on.
  for (const effect of buff.effects) takeBackLastingEffect(combat, effect);
  for (const state of HOLDING_STATES) {
    if (bringsState(buff, state) && !hasState(unit, state)) unitEndControl(combat, unit, state);
  }
  unit.buff.buffs.splice(index, 1);
  pushEffect(
    combat,
    combat.arenaTurn.struct(TEBuffEnd, combat.effectTiming, unit.id, buff.id, buff.cfg.raw.id),
  );
  if (!(flags & DelBuffFlags.DontTrigger))
    onLayerChanged(combat, unit, buff, buff.stackNum, 0, cast);
  // Set only after the layer event. If a listener tries to delete the buff meanwhile, delBuff no
  // longer finds it in the list and does nothing.
  buff.removed = true;
}

/** A buff that is gone already is left alone. */
export function delBuff(
  combat: Combat,
  unit: Unit,
  buff: Buff,
  cast?: Cast,
  flags = DelBuffFlags.None,
): void {
  const index = unit.buff.buffs.indexOf(buff);
  if (index >= 0) delBuffAt(combat, unit, index, cast, flags);
}

export function delAllBuffsOnKill(combat: Combat, unit: Unit): void {
  // Walks a copy, as deleting from the live list would shift the rest and skip some.
  for (const buff of snapshotBuffs(combat, unit)) {
    if (!buff.cfg.raw.dieingKeep) delBuff(combat, unit, buff, undefined, DelBuffFlags.DontTrigger);
  }
}

export function removeAllBuffs(combat: Combat, unit: Unit): void {
  // Spares nothing, not even the buffs with `dieingKeep` that delAllBuffsOnKill leaves.
  while (unit.buff.buffs.length > 0)
    delBuffAt(combat, unit, 0, undefined, DelBuffFlags.DontTrigger);
}

/** For walking the buffs while some come and go. */
export function snapshotBuffs(combat: Combat, unit: Unit): Buff[] {
  const list = combat.arenaTurn.array<Buff>();
  for (const buff of unit.buff.buffs) list.push(buff);
  return list;
}
