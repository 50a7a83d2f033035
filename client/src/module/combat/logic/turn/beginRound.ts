/*
 * Opens a round. Round 1 hands out the opening buffs and rage; in later rounds buffs, summons,
 * cooldowns and energy move on by one step. Only then is the action order built, from the speeds
 * that result, and the fixed-round casts need it because they walk the sorted units. The turn-end
 * queue is emptied last, so that what the casts before it put there goes off before a unit moves.
 */
import { updateBuffs } from "../buff/ageing";
import { addBuff } from "../buff/lifecycle";
import { updateSummons } from "../cast/summons";
import type { Combat } from "../Combat";
import { addRageWithStat, chargeEnergy } from "../power";
import { beginAction, endAction } from "../recording";
import { StatType, TARoundBegin } from "../types";
import { isOnBoard } from "../unitState";
import { buildActionOrder, defaultFirstHandCamp, drawFirstHandCamp } from "./actionOrder";
import {
  castQueueAtRoundBegin,
  castQueueAtTurnEndPass,
  triggerSkillOnCombatFixedRound,
} from "./delayedCasts";

export function beginRound(combat: Combat): void {
  const isFirst = ++combat.round === 1;
  beginAction(combat, combat.arenaTurn.struct(TARoundBegin, combat.round));
  combat.debugLog?.(`第${combat.round}回合`);
  if (isFirst) openFight(combat);
  else letTimePass(combat);
  buildActionOrder(
    combat,
    isFirst ? (combat.firstHandCamp ?? defaultFirstHandCamp(combat)) : drawFirstHandCamp(combat),
  );
  for (const unit of combat.units) unit.actionCounter = 0;
  endAction(combat);

  castQueueAtRoundBegin(combat);
  triggerSkillOnCombatFixedRound(combat);
  castQueueAtTurnEndPass(combat);
}

function openFight(combat: Combat): void {
  for (const unit of combat.units)
    if (unit.blessing) addBuff(combat, unit, unit.blessing, { caster: unit });
  // A second pass, so that all blessings are in place before the first rage is given.
  for (const unit of combat.units)
    if (isOnBoard(unit)) addRageWithStat(combat, unit, StatType._RAGE_BEGIN);
}

function letTimePass(combat: Combat): void {
  for (const unit of combat.units) updateBuffs(combat, unit);
  updateSummons(combat);
  // A skill left at CD 2 in round 1 has 1 in round 2 and is free again in round 3.
  for (const unit of combat.units)
    for (const skill of unit.caster.skills) if (skill.CD > 0) skill.CD--;
  chargeEnergy(combat);
}
