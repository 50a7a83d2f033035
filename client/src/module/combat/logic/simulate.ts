/** Runs turns. The records live in `arena`, until the caller clears it. */
import type { Arena } from "../core/Arena";
import type { Combat } from "./Combat";
import {
  anyCampUnitsAllDead,
  type EndCondition,
  isCombatOver,
  isOutOfRounds,
} from "./turn/endConditions";
import { nextTurn } from "./turn/nextTurn";
import { type TurnData, TurnInput } from "./types";

export interface TurnInputFrame {
  frame: number; // how many turns came before the one that it is for
  input: TurnInput;
}

/** At least one turn, all with the same input. Whatever the condition, the last round ends it. */
export function simulateToCondition(
  arena: Arena,
  combat: Combat,
  condition: EndCondition = anyCampUnitsAllDead,
  input = TurnInput.None,
): TurnData[] {
  const turns = arena.array<TurnData>();
  do turns.push(nextTurn(arena, combat, input));
  while (!condition(combat) && !isOutOfRounds(combat));
  return turns;
}

/** Of two inputs for one frame the later counts. No `roundLimit` leads past `combat.roundMax`. */
export function simulateToEndWithInputs(
  arena: Arena,
  combat: Combat,
  inputs: readonly TurnInputFrame[],
  roundLimit = combat.roundMax,
): TurnData[] {
  const byFrame = arena.map<number, TurnInput>();
  for (const { frame, input } of inputs) byFrame.set(frame, input);
  return simulateToEnd(arena, combat, (frame) => byFrame.get(frame) ?? TurnInput.None, roundLimit);
}

export function simulateToEndWithAutoInputs(
  arena: Arena,
  combat: Combat,
  roundLimit = combat.roundMax,
): TurnData[] {
  return simulateToEnd(arena, combat, () => TurnInput.AutoCast, roundLimit);
}

function simulateToEnd(
  arena: Arena,
  combat: Combat,
  inputAt: (frame: number) => TurnInput,
  roundLimit: number,
): TurnData[] {
  const turns = arena.array<TurnData>();
  while (!isCombatOver(combat)) {
    turns.push(nextTurn(arena, combat, inputAt(combat.turn)));
    if (isOutOfRounds(combat, roundLimit)) break;
  }
  return turns;
}
