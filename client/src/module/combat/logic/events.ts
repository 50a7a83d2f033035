/** What happens to a unit is told to its listeners, which are the triggers of buffs. */
import { getTargetCamp } from "../core/utils";
import { collectUnitsOfCamp } from "./collectors";
import type { Combat } from "./Combat";
import type { Buff } from "./components/Buff";
import type { Cast, SkillEffectInstance } from "./components/Cast";
import { CombatEventSourceType, DamageEffectFlags, UnitFlags, UnitType } from "./types";
import type { Unit } from "./Unit";
import { isOnBoard } from "./unitState";

/**
 * Most names come in pairs, the deed and its "Be" form for the one it is done to. One event object
 * serves both halves of a pair: its `type` is changed between the two calls.
 */
export enum CombatEventType {
  Damage,
  BeDamage,
  Heal,
  BeHeal,
  Dizzy,
  BeDizzy,
  Frozen,
  BeFrozen,
  Taunt,
  BeTaunt,
  BeforeSkillEffect,
  BeforeBeSkillEffect,
  Cast,
  Hit,
  BeHit,
  BuffLayerChanged,
  Protected,
  BeProctected,
  RageEnergyChanged,
  TurnBegin,
  TurnEnd,
}

/** One record serves both sides of an event: listeners read it and do not keep it. */
export class CombatEvent {
  type = CombatEventType.Cast;
  target: Unit | undefined;
  cast: Cast | undefined;
  caster: Unit | undefined; // the cast's, or without a cast the source of the damage or heal
  // Damage and heals:
  flags = DamageEffectFlags.None;
  damage = 0;
  prevHP = 0;
  // Before a skill effect:
  eff: SkillEffectInstance | undefined;
  // Protection:
  unit: Unit | undefined; // the protector
  // Layers:
  buff: Buff | undefined;
  prevLayer = 0;
  curLayer = 0;
  buffToDel: Buff | undefined; // set by a trigger that spends layers
  layerToRemove = 0;
  // Rage and energy:
  isRage = false;
  prev = 0;
  value = 0;

  /**
   * `caster` follows from the cast. Damage and heals overwrite it afterwards, because they can
   * have a source without having a cast.
   */
  constructor(type: CombatEventType, target: Unit | undefined, cast: Cast | undefined) {
    this.type = type;
    this.target = target;
    this.cast = cast;
    this.caster = cast?.caster;
  }
}

/** `unit` is the one whose list is being called. Answers true when it wants to hear no more. */
export type CombatEventListener = (combat: Combat, unit: Unit, event: CombatEvent) => boolean;

/** Holds the place of a finished listener while outer events still walk the list. */
const finished: CombatEventListener = () => true;

/**
 * Calls the unit's listeners in the order of the list. A listener may cause further events for the
 * same unit, so this can run inside itself, and `eventDepth` counts how deep.
 */
export function fireCombatEvent(combat: Combat, unit: Unit, event: CombatEvent): void {
  const { listeners } = unit;
  if (listeners.length === 0) return;
  unit.eventDepth++;
  // The length is read anew at each step, so a listener appended during the walk still hears this
  // event.
  for (let i = 0; i < listeners.length; i++) {
    // A finished listener is replaced, not cut out. Cutting it out would shift the list under an
    // outer walk, which would then skip the next listener.
    if (listeners[i](combat, unit, event)) listeners[i] = finished;
  }
  // Only the outermost call may shorten the list, when no other walk holds an index into it.
  if (--unit.eventDepth > 0) return;
  // From the end to the front, so that a splice moves only entries that were already looked at.
  for (let i = listeners.length - 1; i >= 0; i--)
    if (listeners[i] === finished) listeners.splice(i, 1);
}

/**
 * The default for `prevHP` is the HP at the moment of this call. It is the HP before the hit only
 * if the hit has not been taken off yet; otherwise the caller has to pass the earlier value.
 */
export function onApplyDamage(
  combat: Combat,
  target: Unit,
  flags: DamageEffectFlags,
  cast: Cast | undefined,
  damage: number,
  prevHP = target.power.hp,
  source = cast?.caster,
): void {
  // Spares building an event that nobody would hear. A `source` without a cast is not asked here,
  // as it is not called either: it only stands in the event as `caster`.
  if (!isHeard(target, cast)) return;
  const event = new CombatEvent(CombatEventType.Damage, target, cast);
  event.caster = source;
  event.flags = flags;
  event.damage = damage;
  event.prevHP = prevHP;
  fireBothSides(combat, event, target, CombatEventType.BeDamage);
}

export function onApplyHeal(
  combat: Combat,
  target: Unit,
  cast: Cast | undefined,
  flags = DamageEffectFlags.None,
  prevHP = target.power.hp,
  source = cast?.caster,
): void {
  // The event of a heal carries no amount. `damage` stays 0, and listeners have `prevHP` to
  // compare with the target's HP.
  if (!isHeard(target, cast)) return;
  const event = new CombatEvent(CombatEventType.Heal, target, cast);
  event.caster = source;
  event.flags = flags;
  event.prevHP = prevHP;
  fireBothSides(combat, event, target, CombatEventType.BeHeal);
}

/**
 * Without a cast there is no active side to call, so only the target hears of it, as BeDizzy. The
 * same goes for onFrozen and onTaunt.
 */
export function onDizzy(combat: Combat, target: Unit, cast: Cast | undefined): void {
  fireBothSides(
    combat,
    new CombatEvent(CombatEventType.Dizzy, target, cast),
    target,
    CombatEventType.BeDizzy,
  );
}

export function onFrozen(combat: Combat, target: Unit, cast: Cast | undefined): void {
  fireBothSides(
    combat,
    new CombatEvent(CombatEventType.Frozen, target, cast),
    target,
    CombatEventType.BeFrozen,
  );
}

export function onTaunt(combat: Combat, target: Unit, cast: Cast | undefined): void {
  fireBothSides(
    combat,
    new CombatEvent(CombatEventType.Taunt, target, cast),
    target,
    CombatEventType.BeTaunt,
  );
}

/** The target of the `Cast` event is the first unit that the cast reached. */
export function onCast(combat: Combat, cast: Cast): void {
  // One event object goes through the whole cast. With targets A and B the order is Cast, Hit A,
  // BeHit A, Hit B, BeHit B, where the caster hears the Cast and both Hits.
  const event = new CombatEvent(CombatEventType.Cast, cast.firstReached, cast);
  fireCombatEvent(combat, cast.caster, event);
  for (const target of cast.castTargets) {
    // Has to be set again for each target, because fireBothSides leaves the type at BeHit.
    event.type = CombatEventType.Hit;
    event.target = target;
    fireBothSides(combat, event, target, CombatEventType.BeHit);
  }
}

export function onLayerChanged(
  combat: Combat,
  unit: Unit,
  buff: Buff,
  prevLayer: number,
  curLayer: number,
  cast: Cast | undefined,
): void {
  // Only the bearer of the buff hears of its layers. The caster of `cast` is named in the event
  // but not called.
  if (unit.listeners.length === 0) return;
  const event = new CombatEvent(CombatEventType.BuffLayerChanged, unit, cast);
  event.buff = buff;
  event.prevLayer = prevLayer;
  event.curLayer = curLayer;
  fireCombatEvent(combat, unit, event);
}

export function onProtected(
  combat: Combat,
  unit: Unit,
  target: Unit,
  cast: Cast | undefined,
): void {
  // `target` is the protected unit. The two calls are made by hand because the active side here is
  // the protector, while fireBothSides would call the caster of the cast.
  const event = new CombatEvent(CombatEventType.Protected, target, cast);
  event.unit = unit;
  fireCombatEvent(combat, unit, event);
  event.type = CombatEventType.BeProctected;
  fireCombatEvent(combat, target, event);
}

export function onRageOrEnergyChangedBySkill(
  combat: Combat,
  target: Unit,
  cast: Cast | undefined,
  isRage: boolean,
  prev: number,
  value: number,
): void {
  // Goes to the unit whose rage or energy changed, and not to the caster. `prev` and `value` are
  // the amounts before and after the change.
  const event = new CombatEvent(CombatEventType.RageEnergyChanged, target, cast);
  event.isRage = isRage;
  event.prev = prev;
  event.value = value;
  fireCombatEvent(combat, target, event);
}

export function onTurnBeginEnd(combat: Combat, unit: Unit, isBegin: boolean): void {
  if (unit.listeners.length === 0) return;
  const type = isBegin ? CombatEventType.TurnBegin : CombatEventType.TurnEnd;
  fireCombatEvent(combat, unit, new CombatEvent(type, unit, undefined));
}

/** Whose events a buff of `unit` hears. Of a camp, those on the board count, fallen ones too. */
export function findCombatEventSourceUnits(
  combat: Combat,
  unit: Unit,
  sourceType: CombatEventSourceType,
): Unit[] {
  const Source = CombatEventSourceType;
  const isOfFoes =
    sourceType === Source.TargetHero ||
    sourceType === Source.TargetCamp ||
    sourceType === Source.Target_Soul;
  // Source types not listed above, such as My_Huo, look in the unit's own camp. A new type that
  // means foes must be added to that list as well.
  const camp = isOfFoes ? getTargetCamp(unit.camp) : unit.camp;
  return collectUnitsOfCamp(combat.arenaTurn.array(), combat, camp, (other) => {
    // Self and the souls are matched by identity before the board is asked about, so the isOnBoard
    // test below does not apply to them.
    if (sourceType === Source.Self) return other === unit;
    if (sourceType === Source.My_Soul || sourceType === Source.Target_Soul)
      return other === combat.souls[camp][0];
    return isOnBoard(other) && isSourceOnBoard(other, unit, sourceType);
  });
}

/**
 * Decides by type alone; the caller has already checked the camp and the board. A type without a
 * case matches nothing, so a new one stays silent until it gets a case here.
 */
function isSourceOnBoard(other: Unit, owner: Unit, sourceType: CombatEventSourceType): boolean {
  switch (sourceType) {
    case CombatEventSourceType.MyCamp:
    case CombatEventSourceType.TargetCamp:
      return true;
    case CombatEventSourceType.MyHero:
    case CombatEventSourceType.TargetHero:
      return (other.flags & UnitFlags.Hero) !== 0;
    case CombatEventSourceType.MyCampExceptHero:
      return (other.flags & UnitFlags.Hero) === 0;
    case CombatEventSourceType.MyTeamates:
      return other !== owner;
    case CombatEventSourceType.My_Huo:
      return other.type === UnitType.BaiShou_Huo;
    case CombatEventSourceType.My_Bing:
      return other.type === UnitType.ShenJi_Bing;
    case CombatEventSourceType.My_Feng:
      return other.type === UnitType.GuLing_Feng;
    default:
      return false;
  }
}

/**
 * One listener on either side is enough, since both sides share the event.
 */
function isHeard(target: Unit, cast: Cast | undefined): boolean {
  return target.listeners.length > 0 || (cast !== undefined && cast.caster.listeners.length > 0);
}

/** The caster hears of it first. */
function fireBothSides(
  combat: Combat,
  event: CombatEvent,
  target: Unit,
  passive: CombatEventType,
): void {
  // A unit that hits itself is called twice, first as the caster and then as the target.
  if (event.cast) fireCombatEvent(combat, event.cast.caster, event);
  event.type = passive;
  fireCombatEvent(combat, target, event);
}
