/** The damage of one hit: base × factor + flat part. Its draws: dodge, critical, block, spread. */
import { BP, mulPercent } from "../../core/determinate";
import { roll } from "../../core/order";
import { type Cast, DamageArgs, DamageResult } from "../components/Cast";
import type { ModValue } from "../components/ModValue";
import type { StatsComp } from "../components/StatsComp";
import { getNightDamageFactor } from "../night";
import { getPowerSupOn } from "../suppression";
import { CastType, DamageEffectFlags, DamageOrHealType, SkillCostType, StatType } from "../types";
import type { Unit } from "../Unit";
import { isDisableCastSkillByStates } from "../unitState";
import {
  getCampRestrainFactor,
  getDamageDiKangZhi,
  getDamageJingTongZhi,
  getFixedDamageByDamageType,
  setCampRestrainShowFlag,
} from "./elements";

/** Damage by a share of HP is at most so many times the attack, or it would fell any boss. */
export const HP_SHARE_LIMIT = 3;

// Basis points.
const NORMAL_FLOOR = 1000; // of the attack, whatever the defence
/**
 * A skill keeps at least 20% of the scaled attack, twice the floor of a normal attack.
 */
const SKILL_FLOOR = 2000;
const LEAST_FACTOR = 1000;
const LEAST_SKILL_FACTOR = 3000;
const FOLLOW_UP_CHANGE = -3000;
/**
 * The share that a block takes away, so 6000 of 10000 gets through.
 */
const BLOCKED_SHARE = 4000;
/**
 * Both caps apply to the stat just before its roll, so a target with 9000 dodge is still hit in
 * 40% of the attempts.
 */
const DODGE_MAX = 6000;
const BLOCK_MAX = 7500;
const SPREAD = 500; // either way

const FOLLOW_UP_FLAGS: Partial<Record<CastType, DamageEffectFlags>> = {
  [CastType.Combo]: DamageEffectFlags.Combo,
  [CastType.HitBack]: DamageEffectFlags.HitBack,
};

export function doSeDamage(
  cast: Cast,
  target: Unit,
  basePoint: number,
  damageType: DamageOrHealType,
  isNATK: boolean,
  atk: number,
  ignoreShield: boolean,
  critRateMod: ModValue,
  hasManyTargets = false,
): DamageResult {
  // The skill's share is applied before defence is taken off. Attack 1000 at 20000 against defence
  // 500 leaves 1500; taking defence off first would leave 1000.
  const scaled = mulPercent(atk, basePoint);
  const args = cast.arena.struct(
    DamageArgs,
    isNATK,
    scaled,
    damageType,
    cast.type,
    ignoreShield,
    critRateMod,
    hasManyTargets,
  );
  return calcDamage(cast, target, args);
}

/** `base` changes the factor, in basis points. */
export function getNormalDamageBase(
  _A: StatsComp,
  B: StatsComp,
  atk: number,
  base: number,
): number {
  // With attack 1000, defence 400 and a base of -3000 this is 600 × 0.7 = 420. Against defence 950
  // it is 35, and the floor of 100 applies instead. A defence above the attack gives a negative
  // number here, which the floor also covers.
  const damage = mulPercent(atk - B.get(StatType.DEF), Math.max(LEAST_FACTOR, BP + base));
  return Math.max(mulPercent(atk, NORMAL_FLOOR), damage);
}

export function getSkillDamageBase(
  A: StatsComp,
  B: StatsComp,
  atk: number,
  isRageSkill: boolean,
): number {
  // SKILL_DMG and its reduction count just for skills that have a cost; free ones use plain BP.
  const change = isRageSkill ? A.get(StatType.SKILL_DMG) - B.get(StatType.SKILL_DMG_REDUCE) : 0;
  const damage = mulPercent(atk - B.get(StatType.DEF), Math.max(LEAST_SKILL_FACTOR, BP + change));
  return Math.max(mulPercent(atk, SKILL_FLOOR), damage);
}

/** Serves the hits of skills too, which are never blocked. */
export function getNormalDamageFactor(
  unitA: Unit,
  unitB: Unit,
  flags: DamageEffectFlags,
  damageType: DamageOrHealType,
  hasManyTargets = false,
): number {
  let change = getDamageJingTongZhi(unitA, damageType) - getDamageDiKangZhi(unitB, damageType);
  // For Ex1 and Ex2 the same DMG1 and DMG2 stats are what getExDamage turns into extra damage, so
  // they are kept out of the factor to avoid counting twice.
  if (damageType < DamageOrHealType.Ex1) {
    change += hasManyTargets
      ? unitA.stats.get(StatType.DMG2_AMP) - unitB.stats.get(StatType.DMG2_REDUCE)
      : unitA.stats.get(StatType.DMG1_AMP) - unitB.stats.get(StatType.DMG1_REDUCE);
  }
  let factor = Math.max(LEAST_FACTOR, BP + change);
  // Critical and block multiply after the lower bound is set, so a blocked hit can fall below
  // LEAST_FACTOR. A factor of 12000 with 5000 critical damage becomes 18000, and a block on top
  // makes it 10800.
  if (flags & DamageEffectFlags.Critical)
    factor = mulPercent(factor, BP + unitA.stats.get(StatType._CRIT_DMG));
  if (flags & DamageEffectFlags.Block) factor = mulPercent(factor, BP - BLOCKED_SHARE);
  return factor;
}

/**
 * Turns the lead of an amp stat over its reduction into a share of the attack, free of defence,
 * critical, block and spread. Attack 2000 with amp 3000 against 1000 adds 400. Other damage types
 * add 0.
 */
export function getExDamage(
  caster: Unit,
  target: Unit,
  atk: number,
  damageType: DamageOrHealType,
): number {
  switch (damageType) {
    case DamageOrHealType.Ex1:
      return getExDamageOf(
        caster.stats,
        target.stats,
        atk,
        StatType.DMG1_AMP,
        StatType.DMG1_REDUCE,
      );
    case DamageOrHealType.Ex2:
      return getExDamageOf(
        caster.stats,
        target.stats,
        atk,
        StatType.DMG2_AMP,
        StatType.DMG2_REDUCE,
      );
    case DamageOrHealType.Ex3:
      return getExDamageOf(
        caster.stats,
        target.stats,
        atk,
        StatType.DMG3_AMP,
        StatType.DMG3_REDUCE,
      );
    default:
      return 0;
  }
}

function getExDamageOf(
  A: StatsComp,
  B: StatsComp,
  atk: number,
  amp: StatType,
  reduce: StatType,
): number {
  return mulPercent(atk, Math.max(0, A.get(amp) - B.get(reduce)));
}

/**
 * Draws from the combat's shared random source, so the same fight replays alike only if the rolls
 * keep their order and conditions. A dodge returns before the critical, block and spread draws are
 * reached.
 */
function calcDamage(cast: Cast, target: Unit, args: DamageArgs): DamageResult {
  const { combat, statsUnit } = cast;
  const { random } = combat;
  const { isNATK, atk, damageType, ignoreShield } = args;
  const A = statsUnit.stats;
  const B = target.stats;

  let flags = FOLLOW_UP_FLAGS[args.castType] ?? DamageEffectFlags.None;
  // Dodge and block need a normal attack and a target whose states still let it act. Skills cannot
  // be parried at all.
  const canParry = isNATK && !isDisableCastSkillByStates(target);
  if (canParry && roll(random, Math.min(B.get(StatType._DODGE), DODGE_MAX))) {
    return cast.arena.struct(DamageResult, target, 0, flags | DamageEffectFlags.Dodge, damageType);
  }
  // critRateMod holds the CritRate changes that modifiers.ts made for this effect, applied here on
  // top of the attacker's own stat.
  if (roll(random, args.critRateMod.calc(A.get(StatType._CRIT))))
    flags |= DamageEffectFlags.Critical;
  if (canParry && roll(random, Math.min(B.get(StatType._BLOCK), BLOCK_MAX)))
    flags |= DamageEffectFlags.Block;

  // A normal attack cast as anything but CastType.Normal, such as a combo or a hit back, starts
  // from 7000 instead of 10000.
  const base = isNATK
    ? getNormalDamageBase(A, B, atk, args.castType === CastType.Normal ? 0 : FOLLOW_UP_CHANGE)
    : getSkillDamageBase(A, B, atk, cast.skill.cfg.raw.costType !== SkillCostType.None);

  const common = getNormalDamageFactor(statsUnit, target, flags, damageType, args.hasManyTargets);
  const [restrained, restraint] = getCampRestrainFactor(
    combat,
    common,
    statsUnit,
    target,
    damageType,
  );
  flags |= restraint | setCampRestrainShowFlag(combat, target, damageType);
  // A result of 0 from getPowerSupOn counts as no change; without the fallback it would wipe out
  // the factor.
  let factor = mulPercent(restrained, getPowerSupOn(cast.rootUnit, target) || BP);
  factor = mulPercent(factor, getNightDamageFactor(combat));
  // The remainder runs from 0 to 1000 for a non-negative draw, so the factor ends up between 9500
  // and 10500 of itself, both ends included.
  factor = mulPercent(factor, BP - SPREAD + (random.nextInt() % (2 * SPREAD + 1)));

  // The flat part joins after all factors, so a critical does not enlarge it: base 600 at 18000
  // plus 50 flat is 1130. A hit that was not dodged does at least 1, and the Ex damage comes on
  // top of that minimum.
  const damage = Math.max(
    1,
    mulPercent(base, factor) + getFixedDamageByDamageType(A, B, damageType),
  );
  const extra = getExDamage(statsUnit, target, atk, damageType);
  return cast.arena.struct(DamageResult, target, damage + extra, flags, damageType, ignoreShield);
}
