/*
 * Decides whether a unit turns a buff away before it is made. The dead refuse everything and the
 * living accept every positive buff; a negative one is refused if a single state it brings is
 * refused, or if an immunity covers one of its tags. One such effect is enough to keep the whole
 * buff off.
 */
import { countAliveUnits } from "../collectors";
import type { Combat } from "../Combat";
import type { BuffEffectRow, BuffRow } from "../config";
import { BuffEffectType, StateType } from "../types";
import type { Unit } from "../Unit";
import { hasState, isAlive, isDead } from "../unitState";
import { getStateOf } from "./lookups";
import { HOLDING_STATES } from "./removal";

/** What `Hard` keeps off. */
const HAMPERING_STATES = [
  ...HOLDING_STATES,
  StateType.Silence,
  StateType.Taunt,
  StateType.CantCastNormalAtk,
];

export function isBuffRefused(
  combat: Combat,
  target: Unit,
  row: BuffRow,
  effectRows: readonly BuffEffectRow[],
): boolean {
  if (isDead(target)) return true;
  if (row.isPositive) return false;
  for (const effectRow of effectRows) {
    const state = getStateOf(effectRow);
    if (state !== undefined && isStateRefused(combat, target, state)) return true;
  }
  return isImmune(target, row.tags ?? []);
}

function isStateRefused(combat: Combat, target: Unit, state: StateType): boolean {
  if (HAMPERING_STATES.includes(state) && hasState(target, StateType.Hard)) return true;
  // A unit released in this round cannot be stunned, frozen or phased again until the round number
  // changes.
  if (HOLDING_STATES.includes(state) && target.releasedInRound === combat.round) return true;
  // Banishing the last one would win the fight.
  return (
    state === StateType.Phased && isAlive(target) && countAliveUnits(combat, target.camp) === 1
  );
}

/**
 * Compares tags only, so a buff without tags passes every immunity.
 */
function isImmune(target: Unit, tags: readonly number[]): boolean {
  return target.buff.buffs.some(({ effects }) =>
    effects.some(
      ({ cfg: { raw } }) =>
        raw.buffType === BuffEffectType.Immune &&
        raw.param4.some((tag) => tags.includes(Number(tag))),
    ),
  );
}
