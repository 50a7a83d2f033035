/** Each collector appends the matching units to `result`, in unit order, and returns it. */
import { mulPercent } from "../core/determinate";
import { getCol, getRow } from "./board";
import { findBuff, findBuffByTags } from "./buff/lookups";
import type { Combat } from "./Combat";
import type { IdsOrTags } from "./config";
import type { Camps, Positions, UnitType } from "./types";
import type { Unit } from "./Unit";
import { isAlive, isOnBoard, isUnitHasTags } from "./unitState";

type Tags = readonly number[];

/**
 * The base of the other collectors. It does not clear `result`, so several calls can gather into
 * one list, and a unit that matches twice is then in it twice.
 */
export function collectUnitsOfCamp(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  test: (unit: Unit) => boolean,
): Unit[] {
  for (const unit of combat.units) if (unit.camp === camp && test(unit)) result.push(unit);
  return result;
}

export function collectAliveUnitsOfCamp(result: Unit[], combat: Combat, camp: Camps): Unit[] {
  return collectUnitsOfCamp(result, combat, camp, isAlive);
}

export function countAliveUnits(combat: Combat, camp: Camps): number {
  let count = 0;
  for (const unit of combat.units) if (unit.camp === camp && isAlive(unit)) count++;
  return count;
}

/**
 * Stops at the first match, which makes it cheaper than comparing the count with 0.
 */
export function hasAliveUnit(combat: Combat, camp: Camps): boolean {
  for (const unit of combat.units) if (unit.camp === camp && isAlive(unit)) return true;
  return false;
}

/** The fallen too: they may stand up again before their turn comes. */
export function collectActionQueueUnits(combat: Combat, camp: Camps): Unit[] {
  // The array comes from the turn's arena, so the caller should not hold on to it beyond the turn.
  return collectUnitsOfCamp(combat.arenaTurn.array(), combat, camp, isOnBoard);
}

export function collectAliveUnitsByBuffTagsOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  tags: Tags | undefined,
  teamFlag: number,
): Unit[] {
  return collectOfTeam(
    result,
    combat,
    camp,
    teamFlag,
    (unit) => !!findBuffByTags(unit, tags ?? []),
  );
}

/**
 * The exact complement of the collector above: for the same tags and team, each living unit is in
 * one of the two results.
 */
export function collectAliveUnitsWithoutBuffTagsOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  tags: Tags | undefined,
  teamFlag: number,
): Unit[] {
  return collectOfTeam(result, combat, camp, teamFlag, (unit) => !findBuffByTags(unit, tags ?? []));
}

/** A unit comes once for each of the buffs that it carries. */
export function collectAliveUnitsByBuffIDOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  ids: IdsOrTags | undefined,
  teamFlag: number,
): Unit[] {
  // The units go to a list of their own first. `result` may already hold units from earlier calls,
  // and looping over it would test those too and grow it meanwhile.
  for (const unit of collectOfTeam(combat.arenaTurn.array(), combat, camp, teamFlag, () => true)) {
    // With ids 11, 12 and 13, a unit that carries 11 and 12 is pushed twice. Missing ids give no
    // units.
    for (const id of ids ?? []) if (findBuff(unit, Number(id))) result.push(unit);
  }
  return result;
}

export function collectAliveUnitsByTagsOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  tags: Tags,
  teamFlag: number,
): Unit[] {
  return collectOfTeam(result, combat, camp, teamFlag, (unit) => isUnitHasTags(unit, tags));
}

/** Strictly above or strictly below the share. */
export function collectAliveUnitsByHPRangeOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  bp: number,
  greaterThan: boolean,
  teamFlag: number,
): Unit[] {
  return collectOfTeam(result, combat, camp, teamFlag, ({ power }) => {
    // For a maximum of 1000 and a `bp` of 3000 the limit is 300. A unit with exactly 300 HP
    // matches neither direction.
    const limit = mulPercent(power.hpMax, bp);
    return greaterThan ? power.hp > limit : power.hp < limit;
  });
}

export function collectAliveUnitsByUnitTypeOfCampTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  type: UnitType,
  teamFlag: number,
): Unit[] {
  return collectOfTeam(result, combat, camp, teamFlag, (unit) => unit.type === type);
}

/**
 * Only the row of `pos` matters, so nobody needs to stand there. Without `exclude`, a living unit
 * on that very place is included.
 */
export function collectSameRowAliveUnitsByPos(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  pos: Positions,
  exclude?: Unit,
): Unit[] {
  return collectUnitsOfCamp(
    result,
    combat,
    camp,
    (unit) => unit !== exclude && isAlive(unit) && getRow(unit.pos) === getRow(pos),
  );
}

/**
 * Works as the row collector does, with the column instead.
 */
export function collectSameColAliveUnitsByPos(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  pos: Positions,
  exclude?: Unit,
): Unit[] {
  return collectUnitsOfCamp(
    result,
    combat,
    camp,
    (unit) => unit !== exclude && isAlive(unit) && getCol(unit.pos) === getCol(pos),
  );
}

/**
 * `teamFlag` is a bit mask, and one shared bit is enough: 3 matches units with flag 1 or 2, while
 * 0 matches nobody. Team and life are checked before `test`, so the tests above see living units
 * only.
 */
function collectOfTeam(
  result: Unit[],
  combat: Combat,
  camp: Camps,
  teamFlag: number,
  test: (unit: Unit) => boolean,
): Unit[] {
  return collectUnitsOfCamp(
    result,
    combat,
    camp,
    (unit) => (unit.teamFlag & teamFlag) !== 0 && isAlive(unit) && test(unit),
  );
}
