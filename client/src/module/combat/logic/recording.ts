/** Writes the record of the running turn. */
import type { Combat } from "./Combat";
import {
  EffectTiming,
  TATriggerBuff,
  TECast,
  type TurnAction,
  TurnActionType,
  type TurnEffect,
} from "./types";

/** Inside another action a cast becomes one of its effects, and a trigger merges with it. */
export function beginAction(combat: Combat, action: TurnAction): void {
  const { actionStack } = combat;
  if (actionStack.length === 0) {
    combat.actions?.push(action);
    actionStack.push(action);
  } else if (action.type === TurnActionType.Cast) {
    pushEffect(combat, combat.arenaTurn.struct(TECast, EffectTiming.Imme, action.uid, action));
    actionStack.push(action);
  } else {
    actionStack.push(actionStack[actionStack.length - 1]);
  }
}

/** A trigger that had no effect leaves no record. */
export function endAction(combat: Combat): void {
  const action = combat.actionStack.pop();
  const isIdleTrigger = action?.type === TurnActionType.TriggerBuff && action.effects.length === 0;
  if (isIdleTrigger && combat.actionStack.length === 0) combat.actions?.pop();
}

export function beginTrigger(combat: Combat, uid: number): void {
  beginAction(combat, combat.arenaTurn.struct(TATriggerBuff, uid));
}

/** Outside any action the effect gets a trigger action of its own. */
export function pushEffect(combat: Combat, effect: TurnEffect): void {
  const { actionStack } = combat;
  if (actionStack.length > 0) {
    actionStack[actionStack.length - 1].effects.push(effect);
  } else if (combat.actions) {
    beginTrigger(combat, effect.targetUID);
    pushEffect(combat, effect);
    endAction(combat);
  }
}
