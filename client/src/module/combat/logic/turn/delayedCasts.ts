/** Casts that nobody chooses at his turn: those of the two queues, and those of fixed rounds. */
import { getTargetCamp } from "../../core/utils";
import { castSkill } from "../cast/castSkill";
import type { CastQueueItem, Combat } from "../Combat";
import { Camps } from "../types";
import type { Unit } from "../Unit";
import { isDead, isDisableCastSkillByStates, isFallen } from "../unitState";

/** What these casts queue comes in the same pass. */
export function castQueueAtTurnEndPass(combat: Combat): void {
  const queue = combat.castQueueAtTurnEnd;
  for (let item = queue.shift(); item; item = queue.shift())
    if (!castQueued(combat, item)) combat.castQueueAtRoundBegin.push({ ...item, delayRounds: 1 });
}

export function castQueueAtRoundBegin(combat: Combat): void {
  const queue = combat.castQueueAtRoundBegin;
  for (let i = 0; i < queue.length;) {
    const item = queue[i];
    if (--item.delayRounds > 0) {
      i++;
      continue;
    }
    queue.splice(i, 1);
    if (!castQueued(combat, item)) queue.splice(i++, 0, { ...item, delayRounds: 1 });
  }
}

export function triggerSkillOnCombatFixedRound(combat: Combat): void {
  if (combat.round === 1) {
    const firstHand = combat.firstHandCamp ?? Camps.Blue;
    castSkillsOnFixedRoundByCamp(combat, firstHand, 0);
    castSkillsOnFixedRoundByCamp(combat, getTargetCamp(firstHand), 0);
  }
  for (const unit of combat.lastSortedUnits) castSkillsOfRound(combat, unit, combat.round);
}

export function castSkillsOnFixedRoundByCamp(combat: Combat, camp: Camps, round: number): void {
  for (const unit of combat.lastSortedUnits)
    if (unit.camp === camp) castSkillsOfRound(combat, unit, round);
}

/** The unit is not tested: a fallen hero's treasures go on working. */
function castSkillsOfRound(combat: Combat, unit: Unit, round: number): void {
  const skills = unit.caster.combatFixedRoundCastSkills.get(round);
  if (skills) for (const skill of skills) castSkill(combat, unit, unit, unit, skill);
}

/** Answers false for one that has to wait. */
function castQueued(combat: Combat, item: CastQueueItem): boolean {
  const { unit, skill } = item;
  if (!item.dontCheckIsCanCast && (isDead(unit) || isDisableCastSkillByStates(unit)))
    return !item.canWait || isFallen(unit);
  const ownLevel = skill.level;
  skill.level = item.level;
  castSkill(combat, unit, item.statsUnit, item.rootUnit, skill, item.castFlags);
  skill.level = ownLevel;
  return true;
}
