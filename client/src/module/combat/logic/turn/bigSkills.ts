/** The big skills, which a hero's soul casts for energy: at most one a turn. */
import { BP, intDivide } from "../../core/determinate";
import { castSkill } from "../cast/castSkill";
import type { Combat } from "../Combat";
import type { CasterComp } from "../components/CasterComp";
import type { SkillInstance } from "../components/SkillInstance";
import { onTurnBeginEnd } from "../events";
import { Camps, SkillSigns, TurnInput } from "../types";
import type { Unit } from "../Unit";
import { checkUnitOnSilence, checkUnitValid, isAlive } from "../unitState";
import { castQueueAtTurnEndPass } from "./delayedCasts";
import { fillSkillsCanCast, findSortedSmallSkillCanCast, isSkillCanCast } from "./skillChoice";

// A camp needs healing below these shares of its HP.
const ONE_UNIT_BP = 4000;
const WHOLE_CAMP_BP = 5000;

/**
 * An input missing here, such as AutoCast, has no slot, and the lookups below then answer
 * undefined.
 */
const SLOT_OF_INPUT: Partial<Record<TurnInput, number>> = {
  [TurnInput.CastBigSkill1]: 0,
  [TurnInput.CastBigSkill2]: 1,
  [TurnInput.CastBigSkill3]: 2,
  [TurnInput.__DoNothingIfCanCastBigSkill1]: 0,
  [TurnInput.__DoNothingIfCanCastBigSkill2]: 1,
};

export interface BigSkillInfo {
  unit: Unit; // the soul
  bigSkill: SkillInstance;
}

export function getInputBigSkillInstance(
  caster: CasterComp,
  input: TurnInput,
): SkillInstance | undefined {
  const slot = SLOT_OF_INPUT[input];
  return slot === undefined ? undefined : caster.bigSkills[slot];
}

/**
 * Undefined stands for an input without a slot, a camp without a soul, or a skill that cannot be
 * cast now. `nextTurn` relies on this to tell whether the player's input could have worked.
 */
export function getInputBigSkill(
  combat: Combat,
  camp: Camps,
  input: TurnInput,
): BigSkillInfo | undefined {
  const unit = combat.souls[camp].at(0);
  const bigSkill = unit && getInputBigSkillInstance(unit.caster, input);
  return bigSkill && isSkillCanCast(unit, bigSkill) ? { unit, bigSkill } : undefined;
}

/** Helping skills first when they are needed, and not at all otherwise; then the dearest. */
export function findBestBigSkill(combat: Combat, camp: Camps): BigSkillInfo | undefined {
  const unit = combat.souls[camp].at(0);
  if (!unit) return undefined;
  let best: SkillInstance | undefined;
  for (const skill of unit.caster.bigSkills) {
    if (!isSkillCanCast(unit, skill)) continue;
    // A helping skill is passed over while nobody needs healing, even when it is the only one
    // ready.
    if (assistOf(skill) && !bigSkillHeal(combat, camp)) continue;
    // The assist bits decide first, and `||` falls through to the cost only when they are equal.
    // For two plain skills costing 1 and 2 this is 0 || 2 - 1 = 1, so the second replaces the
    // first. On a full tie the earlier skill stays.
    if (
      !best ||
      (assistOf(skill) - assistOf(best) || skill.cfg.raw.costNum - best.cfg.raw.costNum) > 0
    )
      best = skill;
  }
  return best && { unit, bigSkill: best };
}

/** `Assist` when the camp needs healing. */
export function bigSkillHeal(combat: Combat, camp: Camps): SkillSigns {
  let hp = 0;
  let hpMax = 0;
  for (const unit of combat.units) {
    if (unit.camp !== camp || !isAlive(unit)) continue;
    // One badly hurt unit settles it, however healthy the rest of the camp is.
    if (unit.power.hpPercent < ONE_UNIT_BP) return SkillSigns.Assist;
    hp += unit.power.hp;
    hpMax += unit.power.hpMax;
  }
  // With nobody alive `hpMax` is 0, and testing it first keeps the division from running. Exactly
  // half of the camp's HP is not yet a need.
  return hpMax > 0 && intDivide(hp * BP, hpMax) < WHOLE_CAMP_BP
    ? SkillSigns.Assist
    : SkillSigns.None;
}

/** Red leaves the turn that begins a round to the player. */
export function getValidBigSkill(
  combat: Combat,
  input: TurnInput,
  firstTurnOfRound: boolean,
): BigSkillInfo | undefined {
  // The input speaks for Blue alone; Red's skill is picked by the same search that serves
  // AutoCast.
  const blue =
    input === TurnInput.AutoCast
      ? findBestBigSkill(combat, Camps.Blue)
      : getInputBigSkill(combat, Camps.Blue, input);
  const red = firstTurnOfRound ? undefined : findBestBigSkill(combat, Camps.Red);
  // When both camps are ready the first hand goes through, and the other's skill is not cast this
  // turn.
  return combat.firstHandCamp === Camps.Red ? (red ?? blue) : (blue ?? red);
}

export function tryCastBigSkill(combat: Combat, { unit, bigSkill }: BigSkillInfo): boolean {
  if (!checkUnitValid(combat, unit) || checkUnitOnSilence(unit)) return false;
  // Collected before the cast, which can change what is castable; the records get the list
  // afterwards, once the cast's own entries exist.
  const skills = findSortedSmallSkillCanCast(combat.arenaTurn, unit);
  onTurnBeginEnd(combat, unit, true);
  castSkill(combat, unit, unit, unit, bigSkill);
  castQueueAtTurnEndPass(combat);
  onTurnBeginEnd(combat, unit, false);
  fillSkillsCanCast(combat.actions ?? [], skills, unit);
  return true;
}

/**
 * Gives the bit itself and not a boolean, so that two skills can be compared by subtraction.
 */
function assistOf(skill: SkillInstance): number {
  return skill.signs & SkillSigns.Assist;
}
