/** A buff is given, gains and loses layers, and fires; and what it fires may give buffs in turn. */
import { BP, mulPercent } from "../../core/determinate";
import { roll } from "../../core/order";
import { assert } from "../../core/utils";
import type { Combat } from "../Combat";
import { Buff, type BuffEffect } from "../components/Buff";
import type { Cast } from "../components/Cast";
import { type IdsOrTags, single } from "../config";
import { getBuffProcessTimingDebugName, getUnitDebugName } from "../debugNames";
import {
  type CombatEvent,
  type CombatEventListener,
  CombatEventType,
  findCombatEventSourceUnits,
  onDizzy,
  onFrozen,
  onLayerChanged,
  onTaunt,
} from "../events";
import { changePowerByEffect } from "../power";
import { beginTrigger, endAction, pushEffect } from "../recording";
import { getPowerSupOn } from "../suppression";
import {
  BuffEffectType,
  BuffProcessTiming,
  cBuffStackMax,
  CombatEventSourceType,
  EffectTiming,
  StateType,
  StatType,
  TEBuffBegin,
} from "../types";
import type { Unit } from "../Unit";
import { getStateDelayType, isDead, StateDelayType } from "../unitState";
import { buffCastSkill, buffDamage, buffHeal, buffNormalAttack } from "./firedEffects";
import { applyLastingEffect, takeBackLastingEffect } from "./lasting";
import {
  bringsState,
  collectBuffsByPositive,
  findBuff,
  findListedBuff,
  getStateOf,
  isBuffListed,
} from "./lookups";
import { BuffRecipient, findRecipients } from "./recipients";
import { isBuffRefused } from "./refusal";
import { delBuff } from "./removal";
import { canOwnerTrigger, isBuffTriggered } from "./triggerConditions";

/** The effects that happen at a moment; all others hold while the buff lasts. */
const FIRING_KINDS = [
  BuffEffectType.Damage,
  BuffEffectType.Heal,
  BuffEffectType.AddBuffs,
  BuffEffectType.StripBuffs,
  BuffEffectType.RageEnergy,
  BuffEffectType.NormalAttack,
  BuffEffectType.CastSkill,
  BuffEffectType.SpendLayers,
];

/** Who gives a buff, and how much of it. */
export interface BuffGift {
  caster: Unit;
  level?: number;
  layers?: number;
  /**
   * The cast the gift came out of. It may belong to another unit; addBuff then still hands it to
   * the layer event, but takes no stats from it.
   */
  cast?: Cast;
}

/** Answers the buff as the target now bears it; none when it was refused. */
export function addBuff(
  combat: Combat,
  target: Unit,
  buffID: number,
  { caster, level = 1, layers = 1, cast }: BuffGift,
): Buff | undefined {
  const row = combat.configSource.getBuffConfig(buffID);
  if (!row) {
    console.error(`VQBuff has no row ${buffID}`);
    return undefined;
  }
  const effectRows = combat.configSource.getBuffEffectConfigs(combat.arenaTurn.array(), buffID);
  // Asked before anything is created or changed, so a refused gift uses up no buff id and leaves a
  // buff already borne as it was.
  if (isBuffRefused(combat, target, row, effectRows)) return undefined;

  // Only a cast of the giver's own may lend its root unit and its stats unit. For a buff given by
  // another buff in the middle of someone else's cast, the giver's own ATK counts.
  const ownCast = cast?.caster === caster ? cast : undefined;
  const suppression = getPowerSupOn(ownCast?.rootUnit ?? caster, target) || BP;
  const casterATK = mulPercent((ownCast?.statsUnit ?? caster).stats.get(StatType.ATK), suppression);
  // Looked up by id alone, whoever gave it: gifts of the same buff from two casters meet in one
  // Buff and add up their layers.
  const borne = findBuff(target, buffID);
  const buff = borne ?? new Buff(++combat.lastBuffID, row, effectRows, target);
  // The stronger giver takes the buff over. If it stands at an ATK of 900, a giver with 1000
  // replaces caster, ATK and level together, even if his level is lower; one with 800 changes none
  // of them, though his layers still count. A tie goes to the newer gift.
  if (casterATK >= buff.casterATK) {
    buff.caster = caster;
    buff.casterATK = casterATK;
    buff.level = level;
  }
  // Without `isRefresh` a further gift can add layers but does not start the time anew.
  if (!borne || row.isRefresh) buff.life = isDelayed(buff) ? -1 : 0;

  if (!borne) {
    // In the list before its effects run: if one of them gives the same buff to the same unit,
    // findBuff must find this one and not let a second be made.
    target.buff.buffs.push(buff);
    applyLayers(combat, buff, Math.min(layers, buff.stackMax), cast);
    // Starts to listen only after the first layers are applied, so events raised by its own
    // arrival do not set it off.
    if (row.triggerType) buffWatchCombatEvent(combat, target, buff);
    // The control events belong to the first gift only; more layers on a buff already borne do not
    // raise them again.
    if (bringsState(buff, StateType.Dizzy)) onDizzy(combat, target, ownCast);
    if (bringsState(buff, StateType.Frozen)) onFrozen(combat, target, ownCast);
    if (bringsState(buff, StateType.Taunt)) onTaunt(combat, target, ownCast);
    // The effects or events above may have ended the buff already; a rise in layers would then be
    // told after its end.
    if (!buff.removed) onLayerChanged(combat, target, buff, 0, buff.stackNum, cast);
  } else if (buff.stackNum < buff.stackMax) {
    // Layers add up to the cap: 2 layers and a gift of 2 with a maximum of 3 make 3.
    modBuffStack(combat, target, buff, layers, cast);
  } else if (row.isRefresh) {
    // At the cap modBuffStack would return at once, so the layers are applied directly. Their
    // number stays the same, and no layer event is raised.
    applyLayers(combat, buff, buff.stackNum, cast); // fills a shield again
  }
  // May already be `removed`, if something set off by the gift took it away.
  return buff;
}

/**
 * Adds or, with a negative `delta`, takes layers. Any real change takes the lasting effects back,
 * applies them again at the new count and then raises the layer event.
 */
export function modBuffStack(
  combat: Combat,
  unit: Unit,
  buff: Buff,
  delta: number,
  cast?: Cast,
): void {
  const before = buff.stackNum;
  // At least one layer must be left. Taking the last one means deleting the buff, which
  // removeBuffLayer does before it would get here.
  assert(before + delta >= 1, `堆叠数不能小于0: ${buff.cfg.raw.id}`);
  const after = Math.min(before + delta, buff.stackMax);
  if (after === before) return;
  applyLayers(combat, buff, after, cast);
  if (!buff.removed) onLayerChanged(combat, unit, buff, before, after, cast);
}

/** Answers the layers that are left. */
export function removeBuffLayer(
  combat: Combat,
  unit: Unit,
  buff: Buff,
  layer: number,
  cast?: Cast,
): number {
  // Taking as many layers as there are, or more, ends the buff: 3 of 3 deletes it, 2 of 3 leaves
  // 1.
  if (buff.removed || buff.stackNum <= layer) {
    delBuff(combat, unit, buff, cast);
    return 0;
  }
  modBuffStack(combat, unit, buff, -layer, cast);
  return buff.stackNum;
}

/** Strips `count` buffs (0: all), only listed ones if there is a list; answers how many it found. */
export function removeUnitBuffs(
  combat: Combat,
  target: Unit,
  positive: boolean,
  count: number,
  layer: number,
  idOrTags: IdsOrTags,
  cast?: Cast,
): number {
  let stripped = 0;
  // Walks a list collected beforehand, since each removal may change the unit's own list.
  for (const buff of collectBuffsByPositive(combat.arenaTurn.array(), target.buff, positive)) {
    // Removing one buff can set off the end of another that is still in this list; such a one is
    // skipped and not counted.
    if (buff.removed || (idOrTags.length > 0 && !isBuffListed(buff, idOrTags))) continue;
    removeBuffLayer(combat, target, buff, layer, cast);
    // `stripped` is at least 1 here, so a `count` of 0 is never met and the loop runs to the end.
    if (++stripped === count) break;
  }
  return stripped;
}

/** Answers whether any effect fired. */
export function processBuffEffects(
  timing: BuffProcessTiming,
  combat: Combat,
  buff: Buff,
  apply: boolean,
  e?: CombatEvent,
  cast?: Cast,
): boolean {
  let fired = false;
  for (const effect of buff.effects) {
    // Does not stop at the first that fires; each effect gets its turn.
    if (processBuffEffect(timing, combat, buff, effect, apply, e, cast)) fired = true;
  }
  return fired;
}

/**
 * `OnDel` with `apply` is the end of the buff's time; without, it takes the effect back.
 * Answers whether the effect fired.
 */
export function processBuffEffect(
  timing: BuffProcessTiming,
  combat: Combat,
  buff: Buff,
  effect: BuffEffect,
  apply: boolean,
  e?: CombatEvent,
  cast?: Cast,
): boolean {
  // Lasting effects are switched on at OnAdd and off by any call without `apply`, and never count
  // as fired. The `removed` test matters when an earlier effect of the same pass has ended the
  // buff: what was applied after that would not be taken back.
  if (!FIRING_KINDS.includes(effect.cfg.raw.buffType)) {
    if (!apply) takeBackLastingEffect(combat, effect);
    else if (timing === BuffProcessTiming.OnAdd && !buff.removed)
      applyLastingEffect(combat, buff, effect);
    return false;
  }
  // A buff never sets itself off, however many others stand in between.
  if (!apply || buff.isFiring || timing !== getFiringTime(buff, effect)) return false;
  if (!canOwnerTrigger(buff.owner, timing, buff)) return false;
  combat.debugLog?.(
    `${getUnitDebugName(buff.owner)}${buff.cfg.raw.name}: ${getBuffProcessTimingDebugName(timing)}`,
  );
  // Held during the whole chain that this effect sets off, and read by isBuffTriggered too. It is
  // cleared after each effect, so the next effect of the same buff can still fire in the same
  // pass.
  buff.isFiring = true;
  fire(combat, buff, effect, e, cast);
  buff.isFiring = false;
  return true;
}

/**
 * The same listener is hung on each source unit, which is the bearer himself if the row names no
 * source. The sources are looked up once, when the buff is given.
 */
export function buffWatchCombatEvent(combat: Combat, unit: Unit, buff: Buff): void {
  const listener = createCombatEventBuffListener(unit, buff);
  const sourceType = buff.cfg.raw.eventSource ?? CombatEventSourceType.Self;
  for (const source of findCombatEventSourceUnits(combat, unit, sourceType))
    source.listeners.push(listener);
}

export function createCombatEventBuffListener(unit: Unit, buff: Buff): CombatEventListener {
  return (combat, sourceUnit, e) => combatEventBuffListener(unit, buff, combat, sourceUnit, e);
}

export function combatEventBuffListener(
  unit: Unit,
  buff: Buff,
  combat: Combat,
  sourceUnit: Unit,
  e: CombatEvent,
): boolean {
  // Triggering comes first, because a SpendLayers effect fired here is what fills in `buffToDel`
  // on the event. The layers go only after the buff's other effects have run.
  if (isBuffTriggered(unit, buff, combat, sourceUnit, e)) triggerBuff(combat, buff, e);
  const { buffToDel } = e;
  // For other kinds of event the request is not carried out here and stays on the event.
  if (
    buffToDel &&
    (e.type === CombatEventType.BuffLayerChanged || e.type === CombatEventType.Cast)
  ) {
    e.buffToDel = undefined; // or the next listener would spend the layers again
    removeBuffLayer(combat, buffToDel.owner, buffToDel, e.layerToRemove, e.cast);
  }
  // Tells whoever calls the listeners that this buff is gone and has nothing more to hear.
  return buff.removed;
}

export function triggerBuff(combat: Combat, buff: Buff, e: CombatEvent): void {
  const { effectTiming } = combat;
  // Set before the effects run; isBuffTriggered refuses as long as it is above 0.
  buff.triggerCD = buff.cfg.get("triggerCD");
  // What the trigger causes is recorded as immediate. The old timing is kept in a local and put
  // back at the end, so triggers inside triggers each restore their own.
  combat.effectTiming = EffectTiming.Imme;
  beginTrigger(combat, buff.owner.id);
  processBuffEffects(BuffProcessTiming.OnTrigger, combat, buff, true, e, e.cast);
  endAction(combat);
  combat.effectTiming = effectTiming;
}

/** Takes back what the old layers gave, and applies the new ones. */
function applyLayers(combat: Combat, buff: Buff, stackNum: number, cast: Cast | undefined): void {
  // The take-back must come first: applyLastingEffect skips an effect that is still applied, so
  // the new layers would otherwise change nothing. For a new buff this pass has nothing to undo.
  // Firing effects do not go off in it, as `apply` is false, but those meant for OnAdd fire in the
  // last pass at each change of layers.
  processBuffEffects(BuffProcessTiming.OnDel, combat, buff, false, undefined, cast);
  buff.stackNum = stackNum;
  // Told before the effects are applied, so the show knows the buff before it sees what the buff
  // does.
  recordBuff(combat, buff);
  processBuffEffects(BuffProcessTiming.OnAdd, combat, buff, true, undefined, cast);
}

/** Tells the show its layers, its life and its level. */
export function recordBuff(combat: Combat, { owner, id, cfg, stackNum, life, level }: Buff): void {
  const { arenaTurn, effectTiming } = combat;
  pushEffect(
    combat,
    arenaTurn.struct(TEBuffBegin, effectTiming, owner.id, id, cfg.raw.id, stackNum, life, level),
  );
}

/** A control on a unit that has had its turn would end before it took anything away. */
function isDelayed({ effects, owner }: Buff): boolean {
  return effects.some(({ cfg }) => {
    const state = getStateOf(cfg.raw);
    return (
      state !== undefined && getStateDelayType(state, owner, true) === StateDelayType.UnitAct_Buff
    );
  });
}

/**
 * Gives each firing effect exactly one moment, and the order of the tests decides: a period wins
 * over `param5`, and both win over the buff's trigger. A periodic effect of a buff with a
 * `triggerType` therefore still goes by its period.
 */
function getFiringTime(buff: Buff, { cfg }: BuffEffect): BuffProcessTiming {
  if (cfg.get("period") > 0) return BuffProcessTiming.OnPeriod;
  if (cfg.raw.param5) return BuffProcessTiming.OnDel;
  return buff.cfg.raw.triggerType ? BuffProcessTiming.OnTrigger : BuffProcessTiming.OnAdd;
}

function fire(
  combat: Combat,
  buff: Buff,
  effect: BuffEffect,
  e: CombatEvent | undefined,
  cast: Cast | undefined,
): void {
  const row = effect.cfg.raw;
  if (row.buffType === BuffEffectType.CastSkill) {
    buffCastSkill(combat, buff, effect);
  } else if (row.buffType !== BuffEffectType.SpendLayers) {
    // Recipients are found once per effect, before the first of them is touched; a row without
    // `param2` means the owner.
    for (const unit of findRecipients(combat, buff, row.param2 ?? BuffRecipient.Owner, e))
      fireAt(combat, buff, effect, unit, cast);
  } else if (e) {
    // Only leaves a request on the event; combatEventBuffListener carries it out when the trigger
    // is over. Without an event there is nowhere to leave it, and nothing is spent.
    e.buffToDel = findListedBuff(buff.owner, row.param4);
    e.layerToRemove = row.param3 || cBuffStackMax;
  }
}

function fireAt(
  combat: Combat,
  buff: Buff,
  effect: BuffEffect,
  unit: Unit,
  cast: Cast | undefined,
): void {
  const row = effect.cfg.raw;
  switch (row.buffType) {
    case BuffEffectType.Damage:
      return buffDamage(combat, buff, effect, unit);
    case BuffEffectType.Heal:
      return buffHeal(combat, buff, effect, unit);
    case BuffEffectType.NormalAttack:
      return buffNormalAttack(combat, buff, effect, unit);
    case BuffEffectType.AddBuffs:
      for (const buffID of row.param4) {
        // Each buff in the list is rolled for separately and for each recipient, so one effect may
        // give some of its buffs and not others.
        if (!roll(combat.random, row.basePoint.length > 0 ? buff.getBasePoint(effect) : BP))
          continue;
        // The giver is the bearer of this buff, not the one who gave it to him, and the level is
        // passed down the chain.
        addBuff(combat, unit, Number(buffID), {
          caster: buff.owner,
          level: buff.level,
          layers: row.param3 || 1,
          cast,
        });
      }
      return;
    case BuffEffectType.StripBuffs:
      // Strips good buffs if `param1` is 1 and bad ones otherwise. The 0 sets no limit on how
      // many; `param3` is the number of layers taken from each.
      removeUnitBuffs(
        combat,
        unit,
        single(row.param1) === 1,
        0,
        row.param3 || cBuffStackMax,
        row.param4,
        cast,
      );
      return;
    case BuffEffectType.RageEnergy:
      if (!isDead(unit))
        changePowerByEffect(
          combat,
          unit,
          single(row.param1),
          buff.getBasePoint(effect) * buff.multiplier,
          cast,
        );
  }
}
