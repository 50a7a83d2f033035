/** The effects that hold while a buff lasts: states, stats, shields and shared damage. */
import { getCol, getRow } from "../board";
import type { Combat } from "../Combat";
import type { Buff, BuffEffect } from "../components/Buff";
import { unrefDamageShareBook } from "../components/damageShareBook";
import { getStatByName } from "../components/StatsComp";
import { single } from "../config";
import { getShieldMax, setShield } from "../power";
import { pushEffect } from "../recording";
import {
  BuffAuraType,
  BuffEffectType,
  DamageEffectFlags,
  StatModType,
  StatType,
  TEHeal,
  UnitType,
} from "../types";
import type { Unit } from "../Unit";
import { isAlive, isOnBoard } from "../unitState";
import { getBuffDamageOrHeal } from "./amount";
import { findBuff, getStateOf } from "./lookups";

/**
 * Works as a pair with takeBackLastingEffect, and `isApplied` keeps them in step: a second call
 * before the take-back does nothing, so a state is not counted twice nor a stat granted twice.
 * What was given is kept in `granted` and `grantees`, because the buff's level or layers may have
 * changed by the time it is taken back.
 */
export function applyLastingEffect(combat: Combat, buff: Buff, effect: BuffEffect): void {
  if (effect.isApplied) return;
  effect.isApplied = true;
  const { owner } = buff;
  const row = effect.cfg.raw;
  const state = getStateOf(row);
  if (state !== undefined) {
    // States are counted, not just set. Two buffs that bring the same state make 2, and when one
    // of them ends 1 is left, so the unit stays in that state.
    owner.states.set(state, (owner.states.get(state) ?? 0) + 1);
  } else if (row.buffType === BuffEffectType.Stat) {
    // The amount is worked out once for the whole aura. Each grantee gets the same number, and
    // units that come later get it too, through applyAurasTo.
    effect.granted = buff.getBasePoint(effect) * buff.multiplier;
    for (const unit of combat.units)
      if (isUnderAura(unit, effect)) grantStats(combat, effect, unit);
  } else if (row.buffType === BuffEffectType.Shield) {
    effect.granted = getBuffDamageOrHeal(
      owner,
      buff,
      buff.getBasePoint(effect),
      single(row.param1),
    );
    // The pool is capped but `granted` keeps the full amount: with 80 in the pool, 50 granted and
    // a maximum of 100, the shield ends at 100 while `granted` stays 50.
    setShield(combat, owner, Math.min(owner.power.shield + effect.granted, getShieldMax(owner)));
  } else if (row.buffType === BuffEffectType.ShareDamage) {
    joinShareBook(combat, buff);
  }
}

/**
 * Undoes exactly what applyLastingEffect did. An effect that is not applied is left alone, so
 * callers may take back a whole buff without asking which of its effects hold.
 */
export function takeBackLastingEffect(combat: Combat, effect: BuffEffect): void {
  if (!effect.isApplied) return;
  effect.isApplied = false;
  // Read out before the field is set to 0, as the stat branch still needs the old amount to
  // subtract it.
  const { unit: owner, granted } = effect;
  effect.granted = 0;
  const row = effect.cfg.raw;
  const state = getStateOf(row);
  if (state !== undefined) {
    // A count of 1 falls to 0 and the entry is deleted, so no zero is left behind in the map.
    const left = (owner.states.get(state) ?? 0) - 1;
    if (left > 0) owner.states.set(state, left);
    else owner.states.delete(state);
  } else if (row.buffType === BuffEffectType.Stat) {
    // Goes by the recorded grantees and does not ask isUnderAura again: a unit that has since
    // moved or left the board must still give back what it got.
    for (const unit of effect.grantees) changeStats(combat, effect, unit, -granted);
    // Emptied, or the next take-back would subtract from these units once more than they were
    // given.
    effect.grantees.length = 0;
  } else if (row.buffType === BuffEffectType.Shield) {
    // All shields are one pool: only what the others do not cover goes.
    setShield(combat, owner, Math.min(owner.power.shield, getShieldMax(owner)));
  } else if (row.buffType === BuffEffectType.ShareDamage) {
    leaveShareBook(owner);
  }
}

/** Gives a unit that has just come the auras that are in force. */
export function applyAurasTo(combat: Combat, newcomer: Unit): void {
  // Nothing here checks whether the newcomer is among the grantees already, so this must run once
  // for an arrival; a second call would grant the same auras again.
  for (const unit of combat.units) {
    for (const { effects } of unit.buff.buffs) {
      for (const effect of effects) {
        const isAura = effect.isApplied && effect.cfg.raw.buffType === BuffEffectType.Stat;
        if (isAura && isUnderAura(newcomer, effect)) grantStats(combat, effect, newcomer);
      }
    }
  }
}

/**
 * Decides who gets a stat effect, and is asked only at the moment of granting. A later change of
 * row or column neither adds nor ends a grant by itself.
 */
function isUnderAura(unit: Unit, { cfg, unit: owner }: BuffEffect): boolean {
  const aura: BuffAuraType = cfg.raw.auraType;
  // Comes before the board test, so an owner who is off the board still gets what is meant for him
  // alone.
  if (aura === BuffAuraType.Owner) return unit === owner;
  if (!isOnBoard(unit)) return false;
  // Settles the other camp in one step; from here on the unit is on the owner's side, which is why
  // TargetCamp is false in the switch.
  if (unit.camp !== owner.camp) return aura === BuffAuraType.TargetCamp;
  switch (aura) {
    case BuffAuraType.MyCamp:
      return true;
    case BuffAuraType.TargetCamp:
      return false;
    case BuffAuraType.MyElement:
      return unit.type === owner.type;
    case BuffAuraType.MyRow:
      return getRow(unit.pos) === getRow(owner.pos);
    case BuffAuraType.MyColumn:
      return getCol(unit.pos) === getCol(owner.pos);
    case BuffAuraType.My_Huo:
      return unit.type === UnitType.BaiShou_Huo;
    case BuffAuraType.My_Bing:
      return unit.type === UnitType.ShenJi_Bing;
    case BuffAuraType.My_Feng:
      return unit.type === UnitType.GuLing_Feng;
  }
}

function grantStats(combat: Combat, effect: BuffEffect, unit: Unit): void {
  effect.grantees.push(unit);
  changeStats(combat, effect, unit, effect.granted);
}

/**
 * Used for giving and, with a negative amount, for taking back. One amount and one kind of change
 * go to each stat named in `param4`.
 */
function changeStats(combat: Combat, { cfg }: BuffEffect, unit: Unit, amount: number): void {
  const kind: StatModType = single(cfg.raw.param1);
  for (const name of cfg.raw.param4) {
    const stat = getStatByName(name);
    // An unknown name is skipped in both directions, so grant and take-back stay balanced.
    if (stat === undefined) continue;
    unit.stats.mod(stat, kind, amount);
    if (stat !== StatType.HP) continue;
    // A hero and his soul have the same stats.
    for (const bearer of combat.units) if (bearer.stats === unit.stats) followMaxHP(combat, bearer);
  }
}

/** What the living gain in maximum they gain in HP. The show is told by a silent heal of nothing. */
function followMaxHP(combat: Combat, unit: Unit): void {
  const { power } = unit;
  const hpMax = Math.max(1, unit.stats.get(StatType.HP));
  if (hpMax === power.hpMax) return;
  // With HP 500 of 1000, a new maximum of 1200 gives 700 of 1200. Going back to 1000 gives no gain
  // and leaves 700, whereas HP of 1150 would be cut to 1000. The dead gain nothing, so a higher
  // maximum does not revive them.
  const gain = isAlive(unit) ? Math.max(0, hpMax - power.hpMax) : 0;
  power.hpMax = hpMax;
  power.hp = Math.min(power.hp + gain, hpMax);
  const { arenaTurn, effectTiming } = combat;
  const silent = DamageEffectFlags.NoFloatText;
  pushEffect(
    combat,
    arenaTurn.struct(TEHeal, effectTiming, unit.id, 0, hpMax, power.hp, silent, 0),
  );
}

/** All bearers of one buff in a camp are one book, and the first of them is its host. */
function joinShareBook(combat: Combat, { owner, cfg }: Buff): void {
  // A unit is in one book at a time; whoever has one keeps it.
  if (owner.damageShareBook) return;
  // A fellow must bear the same buff and have a book already. The first bearer finds none and
  // opens a new one with himself as `caster`; later ones share that very object.
  const fellow = combat.units.find(
    (unit) => unit.camp === owner.camp && unit.damageShareBook && findBuff(unit, cfg.raw.id),
  );
  owner.damageShareBook = fellow?.damageShareBook ?? { caster: owner, units: new Set() };
  owner.damageShareBook.units.add(owner);
}

/** Also when the host's buff only starts anew: the others then have to be given theirs again. */
function leaveShareBook(unit: Unit): void {
  // Copied before the call below, so that the members are still known whatever becomes of the set.
  const members = [...(unit.damageShareBook?.units ?? [])];
  if (unrefDamageShareBook(unit)) for (const member of members) member.damageShareBook = undefined;
}
