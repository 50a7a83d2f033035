/*
 * Plays a single turn and returns its record, whose action list is lent to the combat until the
 * turn is over. The steps share `unitActionQueue`: when it is empty a round begins and refills it,
 * and a turn then takes one unit off its front. Whether a camp is wiped out is asked anew before
 * the big skill and before the move, as the step before may have felled the last unit.
 */
import type { Arena } from "../../core/Arena";
import { castSkill } from "../cast/castSkill";
import { countAliveUnits } from "../collectors";
import type { Combat } from "../Combat";
import { onTurnBeginEnd } from "../events";
import { Camps, SkillType, TurnData, TurnInput } from "../types";
import type { Unit } from "../Unit";
import { checkUnitValid, getUnitCantCastReason, isAlive } from "../unitState";
import { beginRound } from "./beginRound";
import { getInputBigSkill, getValidBigSkill, tryCastBigSkill } from "./bigSkills";
import { castQueueAtTurnEndPass } from "./delayedCasts";
import { anyCampUnitsAllDead, isRoundEnd } from "./endConditions";
import {
  fillSkillsCanCast,
  findSortedSmallSkillCanCast,
  isSkillCanCast,
  isSkillWanted,
} from "./skillChoice";

/** One turn: a new round if one is due, at most one big skill, then the next unit's move. */
export function nextTurn(arena: Arena, combat: Combat, input: TurnInput): TurnData {
  const record = arena.struct(TurnData, ++combat.turn);
  combat.arenaTurn = arena;
  combat.actions = record.actions;

  // Has to be read before `beginRound` refills the queue, since the choice of the big skill needs
  // the old answer.
  const firstTurnOfRound = isRoundEnd(combat);
  if (firstTurnOfRound) beginRound(combat);
  const bigSkill = getValidBigSkill(combat, input, firstTurnOfRound);
  // Blue's input could have worked, but Red's skill took the turn's only place. AutoCast has no
  // slot and so is never noted as overtaken.
  const isOvertaken =
    bigSkill?.unit.camp === Camps.Red && getInputBigSkill(combat, Camps.Blue, input) !== undefined;
  combat.overtakenInput = isOvertaken ? input : TurnInput.None;
  if (bigSkill && !anyCampUnitsAllDead(combat)) tryCastBigSkill(combat, bigSkill);
  // A held or dead unit still leaves the queue and uses up the turn without a move.
  const unit = anyCampUnitsAllDead(combat) ? undefined : combat.unitActionQueue.shift();
  if (unit && checkUnitValid(combat, unit)) takeTurn(combat, unit, record);

  combat.actions = undefined;
  record.blueAliveNum = countAliveUnits(combat, Camps.Blue);
  record.redAliveNum = countAliveUnits(combat, Camps.Red);
  const soul = combat.souls[Camps.Blue].at(0);
  if (soul) {
    for (const skill of soul.caster.bigSkills) {
      record.bigSkillCDs.push(skill.CD);
      record.bigSkillCantCastReasons.push(getUnitCantCastReason(soul));
    }
  }
  return record;
}

function takeTurn(combat: Combat, unit: Unit, record: TurnData): void {
  onTurnBeginEnd(combat, unit, true);
  const skills = findSortedSmallSkillCanCast(combat.arenaTurn, unit);
  for (const skill of skills) {
    if (!isAlive(unit) || skill.cfg.raw.castOnAction || !isSkillWanted(combat, unit, skill))
      continue;
    // A cast that answers false lets the next skill in the list try.
    if (castSkill(combat, unit, unit, unit, skill)) break;
  }
  // These come on top of the move.
  for (const skill of unit.caster.skills) {
    const { castOnAction, skillType } = skill.cfg.raw;
    if (!castOnAction || skillType === SkillType.BigSkill || !isAlive(unit)) continue;
    // Tested afresh, because the casts before may have used up rage or changed the unit's states.
    if (isSkillCanCast(unit, skill) && isSkillWanted(combat, unit, skill))
      castSkill(combat, unit, unit, unit, skill);
  }
  castQueueAtTurnEndPass(combat);
  onTurnBeginEnd(combat, unit, false);
  // Raised only after the end event, so throughout its first turn of the round the unit still
  // counts as not having acted.
  unit.actionCounter++;
  fillSkillsCanCast(record.actions, skills, unit);
}
