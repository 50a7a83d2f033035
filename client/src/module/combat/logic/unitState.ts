/** Whether a unit lives, may act, and can be reached. */
import { setContainsAny } from "../core/set";
import type { Combat } from "./Combat";
import type { SkillEffectInstance } from "./components/Cast";
import { single } from "./config";
import { getStateTypeDebugName, getUnitDebugName } from "./debugNames";
import {
  HealFormulaType,
  SkillCantCastReason,
  SkillEffectType,
  SkillTargetType,
  StateType,
  UnitFlags,
} from "./types";
import type { Unit } from "./Unit";

/**
 * Crosses a state's source, buff or damage, with whether its unit has already acted in the round.
 * None is for states outside `DELAYED_STATES`, such as Silence.
 */
export enum StateDelayType {
  None,
  UnitNotAct_Buff,
  UnitNotAct_Damage,
  UnitAct_Buff,
  UnitAct_Damage,
}

const DELAYED_STATES = [
  StateType.Dizzy,
  StateType.Frozen,
  StateType.Taunt,
  StateType.CantCastNormalAtk,
];

/** Souls, ghosts and the dog stand beside the board: neither alive nor dead. */
export function isOnBoard(unit: Unit): boolean {
  return (unit.flags & UnitFlags.NotAliveNotDead) === 0;
}

export function hasState({ states }: Unit, state: StateType): boolean {
  return states.size > 0 && states.has(state);
}

/**
 * HP alone do not settle it: a soul with HP left and a banished unit both count as not alive.
 */
export function isAlive(unit: Unit): boolean {
  return unit.power.hp > 0 && isOnBoard(unit) && !hasState(unit, StateType.Phased);
}

/**
 * Not the opposite of `isAlive`: a unit beside the board answers false to both. A banished one is
 * dead here even with HP left, which is what `isFallen` sorts out.
 */
export function isDead(unit: Unit): boolean {
  return isOnBoard(unit) && !isAlive(unit);
}

/** Dead, and not merely banished. */
export function isFallen(unit: Unit): boolean {
  return isDead(unit) && !hasState(unit, StateType.Phased);
}

/** Held: stunned or fixed in place. */
export function isDisableCastSkillByStates(unit: Unit): boolean {
  return hasState(unit, StateType.Dizzy) || hasState(unit, StateType.Frozen);
}

export function checkUnitOnSilence(unit: Unit): boolean {
  return hasState(unit, StateType.Silence);
}

/** Whether the unit may take its turn. */
export function checkUnitValid(combat: Combat, unit: Unit): boolean {
  for (const state of [StateType.Dizzy, StateType.Frozen]) {
    if (!hasState(unit, state)) continue;
    combat.debugLog?.(`${getUnitDebugName(unit)}处于${getStateTypeDebugName(state)}状态, 跳过.`);
    return false;
  }
  // A soul passes, since it is never dead, and so `tryCastBigSkill` can ask this too. The second
  // test matters only for units beside the board, as on it a banished unit already counts as dead.
  return !isDead(unit) && !hasState(unit, StateType.Phased);
}

/**
 * The first match wins: a dead unit that is also dizzy is reported as Dead. Silence is not among
 * the reasons given, and a soul can only show one of the two holds.
 */
export function getUnitCantCastReason(unit: Unit): SkillCantCastReason {
  if (isDead(unit)) return SkillCantCastReason.Dead;
  if (hasState(unit, StateType.Dizzy)) return SkillCantCastReason.Dizzy;
  return hasState(unit, StateType.Frozen) ? SkillCantCastReason.Frozen : SkillCantCastReason.Can;
}

export function canCastToTarget(caster: Unit, target: Unit, eff: SkillEffectInstance): boolean {
  const row = eff.cfg.raw;
  // On the board an effect reaches the living, unless it is aimed at CasterDead, which takes the
  // dead instead.
  if (isOnBoard(target))
    return row.target === SkillTargetType.CasterDead ? isDead(target) : isAlive(target);
  const changesEnergy =
    row.skillType === SkillEffectType.Recover && single(row.param1) === HealFormulaType.FixedEnergy;
  // Beside the board, energy goes to souls alone, of either camp; other effects reach only units
  // of the caster's own camp.
  return changesEnergy ? (target.flags & UnitFlags.Soul) !== 0 : target.camp === caster.camp;
}

/** Whether the unit has any of the tags. */
export function isUnitHasTags(unit: Unit, tags: readonly number[]): boolean {
  return setContainsAny(unit.tags, tags);
}

export function getStateDelayType(state: StateType, unit: Unit, isBuff: boolean): StateDelayType {
  if (!DELAYED_STATES.includes(state)) return StateDelayType.None;
  // The counter is zeroed when a round begins and raised at the end of a unit's turn, so a state
  // received during that first turn still counts as not having acted.
  if (unit.actionCounter === 0)
    return isBuff ? StateDelayType.UnitNotAct_Buff : StateDelayType.UnitNotAct_Damage;
  return isBuff ? StateDelayType.UnitAct_Buff : StateDelayType.UnitAct_Damage;
}

/** After a hold or a banishment has left the unit's states: nobody is held twice in a row. */
export function unitEndControl(combat: Combat, unit: Unit, state: StateType): void {
  // The state has to be gone before this is called: while Phased is still set `isAlive` answers
  // false, and the round of release would not be noted.
  if (isAlive(unit)) unit.releasedInRound = combat.round;
  combat.debugLog?.(`${getUnitDebugName(unit)}解除${getStateTypeDebugName(state)}`);
}

export function unitEndDizzy(combat: Combat, unit: Unit): void {
  unitEndControl(combat, unit, StateType.Dizzy);
}
