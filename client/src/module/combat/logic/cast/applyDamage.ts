/** Damage meets a unit: it is shared, absorbed, reflected, and may fell it. */
import { intDivide, mulPercent } from "../../core/determinate";
import { findBuffEffect } from "../buff/lookups";
import { delBuff, snapshotBuffs } from "../buff/removal";
import type { Combat } from "../Combat";
import { type Cast, DamageResult } from "../components/Cast";
import { getDamageEffectFlagsDebugName, getUnitDebugName } from "../debugNames";
import { onApplyDamage } from "../events";
import { addRageWithStat, changePower, setShield } from "../power";
import { pushEffect } from "../recording";
import {
  BuffEffectType,
  DamageEffectFlags,
  DamageOrHealType,
  PowerType,
  StateType,
  StatType,
  TEDamage,
  UnitFlags,
} from "../types";
import type { Unit } from "../Unit";
import { hasState, isAlive, isOnBoard } from "../unitState";
import { changeHP, onUnitKilled } from "./death";

/** These tell how the target itself was hit. */
const UNSHARED_FLAGS =
  DamageEffectFlags.Critical |
  DamageEffectFlags.Block |
  DamageEffectFlags.Restrain |
  DamageEffectFlags.Restrain2;

/** Answers the HP that the target itself lost. */
export function applyDamage(
  combat: Combat,
  result: DamageResult,
  source: Unit,
  skillOrBuffID: number,
  cast?: Cast,
): number {
  const { target, damage, flags, damageType, ignoreShield } = result;
  // Damage of 1 or less stays with the target. Otherwise 100 with two others alive gives each of
  // them 33, and the target keeps the remaining 34, so no point is lost to rounding.
  if (target.damageShareBook && damage > 1) {
    // The sharers are copied into a list first, as a death on the way may change the book. The
    // portion of one who falls before his turn is not dealt out again.
    const others = [...target.damageShareBook.units].filter(
      (unit) => unit !== target && isAlive(unit),
    );
    const share = intDivide(damage, others.length + 1);
    for (const other of others) {
      const part = combat.arenaTurn.struct(
        DamageResult,
        other,
        share,
        flags & ~UNSHARED_FLAGS,
        damageType,
        ignoreShield,
      );
      // Without a cast a shared part is not reflected, brings no rage from the hit and does not
      // count for a big skill. Going straight to loseHP, it is not shared a second time either.
      loseHP(combat, part, source, skillOrBuffID);
    }
    // This changes the caller's own result, which afterwards holds only the target's part.
    result.damage -= share * others.length;
  }
  return loseHP(combat, result, source, skillOrBuffID, cast);
}

function loseHP(
  combat: Combat,
  result: DamageResult,
  source: Unit,
  skillOrBuffID: number,
  cast?: Cast,
): number {
  const { target } = result;
  const { power } = target;
  // Nothing hurts those beside the board, and a trigger may have felled the target meanwhile.
  if (!isOnBoard(target) || power.hp <= 0) return 0;

  // An invincible target is still recorded and still raises the event, with a damage of 0.
  const damage = hasState(target, StateType.Invincible) ? 0 : Math.max(0, result.damage);
  // A shield of 700 against 1000 takes 700 and leaves 300 for the HP.
  const absorbed = result.ignoreShield ? 0 : Math.min(power.shield, damage);
  setShield(combat, target, power.shield - absorbed);
  const prevHP = power.hp;
  // In this state at least 1 HP remains: from 500 HP a hit of 800 takes 499.
  const mostHP = hasState(target, StateType._hack_you_cant_kill_me_) ? prevHP - 1 : Infinity;
  const unclampedHP = changeHP(combat, target, -Math.min(damage - absorbed, mostHP));
  // Measured from the HP itself, so what exceeds the remaining HP is not in it; unclampDamage
  // below counts the whole damage.
  const lost = prevHP - power.hp;
  const flags = power.hp > 0 ? result.flags : result.flags | DamageEffectFlags.Kill;
  const isFoesHit = cast !== undefined && source.camp !== target.camp;
  // Reckoned now, while the target still has its buffs, and from the damage before the shield. The
  // effect below records it although it lands only after the event.
  const reflected =
    isFoesHit && isAlive(source) ? Math.min(getReflection(target, damage), source.power.hpMax) : 0;

  target.statistic.beDamage += lost + absorbed;
  source.statistic.damage += lost + absorbed;
  source.statistic.unclampDamage += damage;
  const ofBigSkill = cast && source.statistic.bigSkills.get(skillOrBuffID);
  if (ofBigSkill) ofBigSkill.damage += lost + absorbed;
  pushEffect(
    combat,
    combat.arenaTurn.struct(
      TEDamage,
      combat.effectTiming,
      target.id,
      damage,
      power.hp,
      power.hpMax,
      unclampedHP,
      flags,
      skillOrBuffID,
      target.type,
      result.damageType,
      reflected,
    ),
  );
  combat.debugLog?.(
    `${getUnitDebugName(target)}受到${damage}点伤害${getDamageEffectFlagsDebugName(flags)}`,
  );

  // Only the hit that uses up the last of the shield ends the buffs behind it.
  if (absorbed > 0 && power.shield === 0) endShieldBuffs(combat, target, cast);
  if (cast && isOnBoard(source)) {
    if (isFoesHit && isAlive(target) && !(flags & DamageEffectFlags.Dodge))
      addRageWithStat(combat, target, StatType._RAGE_HIT);
    if (flags & DamageEffectFlags.Restrain && isAlive(source))
      addRageWithStat(combat, source, StatType._RAGE_RESTRAIN);
  }
  // Triggers run here before the fall is settled, so HP and life must be read afresh afterwards.
  onApplyDamage(combat, target, flags, cast, damage, prevHP, source);
  if (reflected > 0 && isAlive(source)) {
    const back = combat.arenaTurn.struct(
      DamageResult,
      source,
      reflected,
      DamageEffectFlags.None,
      DamageOrHealType.None,
    );
    // The sides are swapped and no cast is passed, so reflected damage is never reflected again
    // and the recursion ends.
    loseHP(combat, back, target, 0);
  }
  // Whom a trigger has healed in the meantime has not fallen, and keeps his buffs.
  if (power.hp <= 0 && !target.hasFallen) fall(combat, target);
  return lost;
}

function getReflection(target: Unit, damage: number): number {
  let sum = 0;
  for (const buff of target.buff.buffs) {
    // Each buff reckons from the full damage and the parts add up: a tenth and a fifth of 1000
    // send back 300.
    const effect = findBuffEffect(buff, BuffEffectType.Reflect);
    if (effect) sum += mulPercent(damage, buff.getBasePoint(effect) * buff.multiplier);
  }
  return sum;
}

function endShieldBuffs(combat: Combat, target: Unit, cast: Cast | undefined): void {
  // A snapshot, because delBuff changes the list that would otherwise be walked.
  for (const buff of snapshotBuffs(combat, target)) {
    if (buff.hasEffect(BuffEffectType.Shield)) delBuff(combat, target, buff, cast);
  }
}

function fall(combat: Combat, target: Unit): void {
  onUnitKilled(combat, target);
  setShield(combat, target, 0);
  if (target.power.rage > 0) changePower(combat, target, PowerType.Rage, -target.power.rage);
  // The end of a summon brings its camp no rage.
  if (target.flags & UnitFlags.Summon) return;
  for (const mate of combat.units) {
    if (mate.camp === target.camp && isAlive(mate))
      addRageWithStat(combat, mate, StatType._RAGE_DEATH);
  }
}
