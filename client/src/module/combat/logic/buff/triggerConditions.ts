/** Whether an event sets a buff off. */
import { mulPercent } from "../../core/determinate";
import { roll } from "../../core/order";
import { setContainsAny } from "../../core/set";
import type { Combat } from "../Combat";
import type { Buff } from "../components/Buff";
import { getValueByLevel } from "../config";
import { type CombatEvent, CombatEventType } from "../events";
import {
  type BuffProcessTiming,
  BuffTriggerType,
  DamageEffectFlags,
  RageEnergyChangedArg1,
  RageEnergyChangedArg2,
  StateType,
  TriggerKillArg1,
} from "../types";
import type { Unit } from "../Unit";
import { findListedBuff, isBuffListed } from "./lookups";

type Heard = Partial<Record<CombatEventType, BuffTriggerType[]>>;

/** The kinds of trigger that listen to each event. */
const HEARD_BY: Heard = {
  [CombatEventType.Cast]: [BuffTriggerType.Cast],
  [CombatEventType.Hit]: [BuffTriggerType.Hit],
  [CombatEventType.BeHit]: [BuffTriggerType.BeHit],
  [CombatEventType.Damage]: [BuffTriggerType.Damage, BuffTriggerType.Kill],
  [CombatEventType.BeDamage]: [
    BuffTriggerType.BeDamage,
    BuffTriggerType.BeKill,
    BuffTriggerType.HPReachRange,
  ],
  [CombatEventType.Heal]: [BuffTriggerType.Heal],
  [CombatEventType.BeHeal]: [BuffTriggerType.BeHeal, BuffTriggerType.HPReachRange],
  [CombatEventType.Dizzy]: [BuffTriggerType.Control],
  [CombatEventType.Frozen]: [BuffTriggerType.Control],
  [CombatEventType.Taunt]: [BuffTriggerType.Control],
  [CombatEventType.BeDizzy]: [BuffTriggerType.BeControl],
  [CombatEventType.BeFrozen]: [BuffTriggerType.BeControl],
  [CombatEventType.BeTaunt]: [BuffTriggerType.BeControl],
  [CombatEventType.RageEnergyChanged]: [BuffTriggerType.RageEnergyChanged],
  [CombatEventType.BuffLayerChanged]: [BuffTriggerType.LayerChanged],
  [CombatEventType.Protected]: [BuffTriggerType.Protected],
  [CombatEventType.BeProctected]: [BuffTriggerType.BeProtected],
  [CombatEventType.TurnBegin]: [BuffTriggerType.TurnBegin],
  [CombatEventType.TurnEnd]: [BuffTriggerType.TurnEnd],
};

/**
 * Both sides of a control lead to the same state, so one `triggerSubType` serves Control and
 * BeControl.
 */
const STATE_OF_EVENT: Partial<Record<CombatEventType, StateType>> = {
  [CombatEventType.Dizzy]: StateType.Dizzy,
  [CombatEventType.BeDizzy]: StateType.Dizzy,
  [CombatEventType.Frozen]: StateType.Frozen,
  [CombatEventType.BeFrozen]: StateType.Frozen,
  [CombatEventType.Taunt]: StateType.Taunt,
  [CombatEventType.BeTaunt]: StateType.Taunt,
};

/** A buff fires also while its owner falls, or lies fallen. */
export function canOwnerTrigger(
  _buffOwner: Unit,
  _timing: BuffProcessTiming,
  _buff: Buff,
): boolean {
  return true;
}

/** The chance is rolled last, so that an event which does not fit costs no draw. */
export function isBuffTriggered(
  unit: Unit,
  buff: Buff,
  combat: Combat,
  sourceUnit: Unit,
  e: CombatEvent,
): boolean {
  // `isFiring` stops a buff from answering events that its own effects raise.
  if (buff.removed || buff.isFiring || buff.triggerCD > 0) return false;
  const { triggerType, triggerSkillTag, triggerSkillID, triggerChance } = buff.cfg.raw;
  if (!triggerType || !HEARD_BY[e.type]?.includes(triggerType)) return false;
  if (!fitsKind(unit, buff, combat, sourceUnit, e)) return false;
  const skill = e.cast?.skill;
  // Skill filters need a skill: an event without a cast fails as soon as either list has an entry.
  // If both lists are filled, both must fit.
  if (triggerSkillTag?.length && !(skill && setContainsAny(skill.tags, triggerSkillTag)))
    return false;
  if (triggerSkillID?.length && !(skill && triggerSkillID.includes(skill.cfg.raw.id))) return false;
  // No chance in the row means the buff goes off for certain, without a draw; otherwise the buff's
  // level picks the chance.
  return !triggerChance?.length || roll(combat.random, getValueByLevel(triggerChance, buff.level));
}

export function isBuffTriggeredOnKillAndBeKill(
  buff: Buff,
  e: CombatEvent,
  checkUnit: Unit,
): boolean {
  // Kill triggers listen to ordinary damage events, so the flag is what tells a deadly blow from
  // the others.
  if (!(e.flags & DamageEffectFlags.Kill)) return false;
  const { param1, param4 } = buff.cfg.raw;
  // Only this one value of `param1` looks at buffs: the unit checked must then bear one from
  // `param4`, and a missing list matches none.
  return param1 !== TriggerKillArg1.FilterByBuffTag || !!findListedBuff(checkUnit, param4 ?? []);
}

/** A rate of 0 or more fires as HP rise through it, a negative one as they fall through it. */
export function isBuffTriggeredOnHPChanged(
  _unit: Unit,
  buff: Buff,
  _combat: Combat,
  { power }: Unit,
  e: CombatEvent,
): boolean {
  const rate = buff.cfg.raw.param1 ?? 0;
  const threshold = mulPercent(power.hpMax, Math.abs(rate));
  // Before must lie strictly on the far side and after may lie on the threshold, so a crossing
  // counts once. With a negative rate and a threshold of 300, a fall from 350 to 300 fires, and
  // the next one from 300 to 250 does not.
  return rate >= 0
    ? e.prevHP < threshold && power.hp >= threshold
    : e.prevHP > threshold && power.hp <= threshold;
}

export function isBuffTriggeredOnRageOrEnergyChanged(
  _unit: Unit,
  buff: Buff,
  _combat: Combat,
  _sourceUnit: Unit,
  e: CombatEvent,
): boolean {
  // Missing parameters count as 0, for the direction as for the resource.
  const change = Math.trunc(buff.cfg.raw.param1 ?? 0);
  const resource = Math.trunc(buff.cfg.raw.param2 ?? 0);
  if (resource !== (e.isRage ? RageEnergyChangedArg2.Rage : RageEnergyChangedArg2.Energy))
    return false;
  // An event that leaves the value as it was fits neither direction.
  if (change === RageEnergyChangedArg1.Decrease) return e.value < e.prev;
  return change === RageEnergyChangedArg1.Increase && e.value > e.prev;
}

/** What works by itself in fixed rounds, as every passive does, is none. */
const isMove = ({ cast }: CombatEvent): boolean => cast?.skill.fixedRounds.length === 0;

const isOfSkillType = ({ cast }: CombatEvent, type: number): boolean =>
  type === 0 || cast?.skill.cfg.raw.skillType === type;

function fitsKind(
  unit: Unit,
  buff: Buff,
  combat: Combat,
  sourceUnit: Unit,
  e: CombatEvent,
): boolean {
  const row = buff.cfg.raw;
  // What the sub type means depends on the trigger: a skill type, a state, or a mask of flags. 0
  // sets no limit in any of these.
  const subType = row.triggerSubType ?? 0;
  switch (row.triggerType) {
    case BuffTriggerType.Cast:
      return isMove(e) && isOfSkillType(e, subType);
    case BuffTriggerType.Hit:
    case BuffTriggerType.BeHit:
      return isOfSkillType(e, subType);
    case BuffTriggerType.Control:
    case BuffTriggerType.BeControl:
      return subType === 0 || STATE_OF_EVENT[e.type] === subType;
    case BuffTriggerType.Kill:
    case BuffTriggerType.BeKill:
      // The buffs looked at are those of the event's target or, if it names none, of the unit the
      // event came from.
      return isBuffTriggeredOnKillAndBeKill(buff, e, e.target ?? sourceUnit);
    case BuffTriggerType.HPReachRange:
      // The HP measured are those of the unit the event came from, which need not be the bearer.
      return isBuffTriggeredOnHPChanged(unit, buff, combat, sourceUnit, e);
    case BuffTriggerType.RageEnergyChanged:
      return isBuffTriggeredOnRageOrEnergyChanged(unit, buff, combat, sourceUnit, e);
    case BuffTriggerType.LayerChanged:
      // Only a rise counts, and each rise at or above the mark. With `param1` at 3, going from 2
      // to 3 fires and so does 3 to 4, but 4 to 3 does not. The buff that changed must be listed
      // in `param4`; an empty list never fires.
      return (
        e.curLayer > e.prevLayer &&
        e.curLayer >= (row.param1 ?? 0) &&
        !!e.buff &&
        isBuffListed(e.buff, row.param4 ?? [])
      );
    default:
      // All bits asked for must be set: a sub type of 6 fits flags of 7 but not of 4.
      return (e.flags & subType) === subType;
  }
}
