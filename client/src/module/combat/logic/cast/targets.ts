/** Whom the effects of a cast aim at. */
import { determinateShuffle, sortBy } from "../../core/order";
import { getTargetCamp } from "../../core/utils";
import { getCol, getRow, getUnitDistSq } from "../board";
import { bringsState, findListedBuff } from "../buff/lookups";
import type { Combat } from "../Combat";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import {
  MultiTargetType,
  SkillEffectType,
  SkillTargetOrderType,
  SkillTargetType,
  StateType,
  StatType,
  UnitFlags,
} from "../types";
import type { Unit } from "../Unit";
import { hasState, isAlive, isFallen } from "../unitState";

/** The tag of the buffs that mark a unit as its foes' target. */
const MARK_TAG = 9;

/** These name their targets outright: nothing is sorted or cut. */
const NAMED_TARGETS = [
  SkillTargetType.Caster,
  SkillTargetType.FirstEffectTargets,
  SkillTargetType.CasterSoul,
  SkillTargetType.TargetSoul,
];

/** All effects search before any acts. Answers whether one of them found anybody. */
export function searchTargets(cast: Cast): boolean {
  // There is no early exit, because each effect needs its own list. The order matters too: later
  // effects may copy the targets of the first.
  let found = false;
  for (const eff of cast.effects) if (skillEffectSearchTargets(cast, eff).length > 0) found = true;
  return found;
}

/** Fills the effect's `targets`, and returns them. */
export function skillEffectSearchTargets(cast: Cast, eff: SkillEffectInstance): Unit[] {
  // Candidates are appended, so the list must be empty at the start. The steps then narrow it:
  // element, order, shape around the first unit, and number.
  const { targets, cfg } = eff;
  const row = cfg.raw;
  collectCandidates(targets, cast, row.target);
  const filtersByElement =
    row.skillType === SkillEffectType.Recover || row.skillType === SkillEffectType.AddBuffs;
  // For these two effect types `param3` is the wanted unit type, and 0 lets everyone through.
  if (filtersByElement && row.param3) keep(targets, (unit) => unit.type === row.param3);
  // An empty list must leave here, since the code below reads the first target. `targetCamp` then
  // keeps its former value.
  if (targets.length === 0) return targets;

  if (!NAMED_TARGETS.includes(row.target)) {
    sortTargetsByOrder(
      cast.combat,
      targets,
      cast.caster,
      row.target,
      row.targetOrder,
      row.targetOrder2,
      eff,
    );
    // Taken after sorting, so the best-ranked unit is the one the row, column or range is measured
    // from.
    const [head] = targets;
    if (row.multiTargetType)
      keep(targets, (unit) => isAlong(unit, head, row.multiTargetType, row.range));
    // Read through `get`, so modifiers of the fight count. 0 means no limit; otherwise units are
    // dropped from the end, the worst-ranked first.
    const limit = cfg.get("targetNumLimit");
    if (limit > 0) while (targets.length > limit) targets.pop();
  }
  eff.targetCamp = targets[0].camp;
  return targets;
}

/** A random order comes last, and so overrides taunts and marks. */
export function sortTargetsByOrder(
  combat: Combat,
  targets: Unit[],
  caster: Unit,
  targetType: SkillTargetType,
  targetOrder: SkillTargetOrderType,
  targetOrder2: SkillTargetOrderType,
  eff: SkillEffectInstance,
): void {
  // Stable sorts, the least important key first.
  if (targetOrder2) sortBy(targets, (unit) => getRank(combat, caster, unit, targetOrder2, eff));
  // As the sort is stable, the second order only decides ties of this one. With least HP share
  // first and highest ATK second, two units at 5000 are ordered by ATK.
  if (targetOrder) sortBy(targets, (unit) => getRank(combat, caster, unit, targetOrder, eff));
  if (targetType === SkillTargetType.TargetCamp)
    sortBy(targets, (foe) => 0 - getAttraction(caster, foe));
  // The shuffle discards the order built above. It draws on the fight's own random source, so
  // adding or removing a call can change later draws.
  if (targetOrder === SkillTargetOrderType.Random || targetOrder2 === SkillTargetOrderType.Random)
    determinateShuffle(combat.random, targets);
}

function collectCandidates(
  result: Unit[],
  { combat, caster, effects }: Cast,
  type: SkillTargetType,
): void {
  if (type === SkillTargetType.FirstEffectTargets) {
    // If the first effect itself asks for this type, both lists are the same array. Pushing into
    // it while looping over it would never end once it held a unit, so the effect finds nobody.
    if (result !== effects[0].targets) for (const unit of effects[0].targets) result.push(unit);
    return;
  }
  if (type === SkillTargetType.Caster) {
    // The caster is taken without asking whether it is alive.
    result.push(caster);
    return;
  }
  const areFoes = type === SkillTargetType.TargetCamp || type === SkillTargetType.TargetSoul;
  const camp = areFoes ? getTargetCamp(caster.camp) : caster.camp;
  for (const unit of combat.units)
    if (unit.camp === camp && isCandidate(combat, unit, caster, type)) result.push(unit);
}

/**
 * Judges the unit by state only; the camp has been checked by the caller. A type without a case
 * here matches nobody.
 */
function isCandidate(combat: Combat, unit: Unit, caster: Unit, type: SkillTargetType): boolean {
  switch (type) {
    case SkillTargetType.TargetCamp:
    case SkillTargetType.CasterCamp:
      return isAlive(unit);
    case SkillTargetType.CasterMates:
      return unit !== caster && isAlive(unit);
    case SkillTargetType.CasterDead:
      // Fallen summons cannot be chosen, so an effect aimed at the dead reaches other units only.
      return isFallen(unit) && !(unit.flags & UnitFlags.Summon);
    case SkillTargetType.CasterSoul:
    case SkillTargetType.TargetSoul:
      // Only the first soul of the camp counts, and its being alive is not asked.
      return unit === combat.souls[unit.camp][0];
    case SkillTargetType.CasterHeroes:
      return (unit.flags & UnitFlags.Hero) !== 0 && isAlive(unit);
    default:
      return false;
  }
}

/** Who taunts the caster comes before the marked, and the marked before those who draw attacks. */
function getAttraction(caster: Unit, foe: Unit): number {
  // Adds 1 within each tier, so the tiers never mix: 4 or 5 for a taunter, 2 or 3 for a marked
  // foe, 0 or 1 for the rest.
  const draws = hasState(foe, StateType.AttackMeFirst) ? 1 : 0;
  if (hasState(caster, StateType.Taunt)) {
    for (const buff of caster.buff.buffs)
      if (buff.caster === foe && bringsState(buff, StateType.Taunt)) return 4 + draws;
  }
  // A mark counts only if someone of the caster's camp gave it.
  for (const buff of foe.buff.buffs)
    if (buff.caster.camp === caster.camp && buff.tags.has(MARK_TAG)) return 2 + draws;
  return draws;
}

/** The lowest comes first. */
function getRank(
  combat: Combat,
  caster: Unit,
  unit: Unit,
  order: SkillTargetOrderType,
  eff: SkillEffectInstance,
): number {
  // Orders that want the greatest first negate the value: ATK of 300 and 200 rank as -300 and
  // -200.
  switch (order) {
    case SkillTargetOrderType.DistMinToMax:
      return getUnitDistSq(caster, unit);
    case SkillTargetOrderType.DistMaxToMin:
      return -getUnitDistSq(caster, unit);
    case SkillTargetOrderType.LeastHPShare:
      return unit.power.hpPercent;
    case SkillTargetOrderType.GreatestHPShare:
      return -unit.power.hpPercent;
    case SkillTargetOrderType.HighestATK:
      return -unit.stats.get(StatType.ATK);
    case SkillTargetOrderType.LowestDEF:
      return unit.stats.get(StatType.DEF);
    case SkillTargetOrderType.MostRage:
      return -unit.power.rage;
    case SkillTargetOrderType.HighestSpeed:
      return -unit.stats.get(StatType.SPEED);
    case SkillTargetOrderType.WithBuff:
      return findListedBuff(unit, eff.cfg.raw.param4) ? 0 : 1;
    case SkillTargetOrderType.WithoutBuff:
      return findListedBuff(unit, eff.cfg.raw.param4) ? 1 : 0;
    case SkillTargetOrderType.LastAttacker:
      return unit === combat.lastCampAttacker[getTargetCamp(caster.camp)] ? 0 : 1;
    case SkillTargetOrderType.BackRow:
      // Summons stand behind everybody, and must not shield the real back row.
      return unit.flags & UnitFlags.Summon ? 0 : -getRow(unit.pos);
    case SkillTargetOrderType.FrontRow:
      return getRow(unit.pos);
    // Equal ranks leave the list as it was. A random order ends here as well and gets its effect
    // from the shuffle.
    default:
      return 0;
  }
}

function isAlong(unit: Unit, head: Unit, type: MultiTargetType, range: number): boolean {
  if (type === MultiTargetType.Row) return getRow(unit.pos) === getRow(head.pos);
  if (type === MultiTargetType.Column) return getCol(unit.pos) === getCol(head.pos);
  // The range is compared with a squared distance, so it must be given squared: 4 reaches a
  // distance of 2.
  return getUnitDistSq(head, unit) <= range;
}

/**
 * Filters in place, because the effect's `targets` array cannot be replaced. The write index never
 * passes the read index, so no unread unit is lost. If the second of three fails, the third moves
 * to its place and one entry is popped.
 */
function keep(units: Unit[], test: (unit: Unit) => boolean): void {
  let kept = 0;
  for (const unit of units) if (test(unit)) units[kept++] = unit;
  while (units.length > kept) units.pop();
}
