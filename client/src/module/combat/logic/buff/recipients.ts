/*
 * Turns the recipient kind of a firing effect into the list of units it goes to. The two camp
 * kinds give the living units of a camp; the others go through findOne and give one unit or none.
 * An empty list is a normal answer, for instance when the effect needs an event and there is none.
 * Apart from MyWeakest, the single kinds do not ask whether the unit is alive.
 */
import { getTargetCamp } from "../../core/utils";
import { collectAliveUnitsOfCamp } from "../collectors";
import type { Combat } from "../Combat";
import type { Buff } from "../components/Buff";
import type { CombatEvent } from "../events";
import type { Unit } from "../Unit";

/** `VQBuffEffect.param2` of the effects that fire. */
export enum BuffRecipient {
  Owner = 0,
  OtherSide = 1, // of the event
  MyCamp = 2,
  TargetCamp = 3,
  EventTarget = 4,
  Giver = 5,
  MySoul = 6,
  MyWeakest = 7,
}

export function findRecipients(
  combat: Combat,
  buff: Buff,
  kind: BuffRecipient,
  e: CombatEvent | undefined,
): Unit[] {
  const result = combat.arenaTurn.array<Unit>();
  const { camp } = buff.owner;
  if (kind === BuffRecipient.MyCamp) return collectAliveUnitsOfCamp(result, combat, camp);
  if (kind === BuffRecipient.TargetCamp)
    return collectAliveUnitsOfCamp(result, combat, getTargetCamp(camp));
  const one = findOne(combat, buff, kind, e);
  if (one) result.push(one);
  return result;
}

function findOne(
  combat: Combat,
  { owner, caster }: Buff,
  kind: BuffRecipient,
  e: CombatEvent | undefined,
): Unit | undefined {
  switch (kind) {
    case BuffRecipient.OtherSide:
      // If the owner caused the event, the other side is its target; otherwise it is whoever
      // caused it.
      return e?.caster === owner ? e.target : e?.caster;
    case BuffRecipient.EventTarget:
      return e?.target;
    case BuffRecipient.Giver:
      return caster;
    case BuffRecipient.MySoul:
      return combat.souls[owner.camp][0];
    case BuffRecipient.MyWeakest: {
      let weakest: Unit | undefined;
      for (const unit of collectAliveUnitsOfCamp(combat.arenaTurn.array(), combat, owner.camp)) {
        // Strictly less, so among equals the first one collected stays.
        if (!weakest || unit.power.hpPercent < weakest.power.hpPercent) weakest = unit;
      }
      return weakest;
    }
    default:
      return owner;
  }
}
