import { hasAliveUnit } from "../collectors";
import type { Combat } from "../Combat";
import { Camps, type TurnRecord } from "../types";

export type EndCondition = (combat: Combat) => boolean;

export function anyCampUnitsAllDead(combat: Combat): boolean {
  return !hasAliveUnit(combat, Camps.Blue) || !hasAliveUnit(combat, Camps.Red);
}

export function turnByTurn(): boolean {
  return true;
}

/** Holds from the first turn of that round on. */
export function genAnyCampUnitsAllDeadOrRoundLimit(roundMax: number): EndCondition {
  return (combat) => combat.round >= roundMax || anyCampUnitsAllDead(combat);
}

export function isRoundEnd(combat: Combat): boolean {
  return combat.unitActionQueue.length === 0;
}

/** Whether the last turn of the last round has been taken. */
export function isOutOfRounds(combat: Combat, roundLimit = combat.roundMax): boolean {
  return isRoundEnd(combat) && combat.round >= roundLimit;
}

export function isCombatOver(combat: Combat): boolean {
  return anyCampUnitsAllDead(combat) || isOutOfRounds(combat);
}

/** By a fight's last turn. A fight that ran out of rounds, or left nobody standing, is not won. */
export function isBlueWin(lastTurn: TurnRecord | undefined): boolean {
  return lastTurn !== undefined && lastTurn.blueAliveNum > 0 && lastTurn.redAliveNum === 0;
}
