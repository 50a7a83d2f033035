/*
 * Brings monsters into a running fight for a caster and ends them when their life runs out. The
 * skill effect picks an empty place in the caster's camp, derives stats from the cast's stats
 * unit, creates the unit and pushes a record of it. The `summons` list of the caster links this to
 * the ageing step: the effect writes the life there, and the update counts it down.
 */
import { mulPercent } from "../../core/determinate";
import { stableSort } from "../../core/order";
import { getCol, getRow, getTileDistSq } from "../board";
import { applyAurasTo } from "../buff/lasting";
import type { Combat } from "../Combat";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { createCaster, getNoLevelSkills } from "../components/CasterComp";
import { createPowerFromStats } from "../components/PowerComp";
import { StatsComp } from "../components/StatsComp";
import { pushEffect } from "../recording";
import { Camps, EffectTiming, Positions, StatType, TESummon, UnitFlags } from "../types";
import { createUnit, getUnitInitInfo, type Unit } from "../Unit";
import { isAlive } from "../unitState";
import { applyHeal } from "./applyHeal";
import { getSkillEffectBasePoint } from "./basePoint";
import { internalDamage } from "./death";

/** A summon has a share of these; all others it has as its summoner does. */
const SHARED_STATS = [StatType.HP, StatType.ATK, StatType.DEF];
/**
 * These stay 0 on the new stats, so the unit starts without shield, rage or energy.
 */
const UNINHERITED_STATS = [
  StatType.SHIELD,
  StatType.RAGE,
  StatType._ENERGY_INIT,
  StatType._ENERGY_MAX,
  StatType._ENERGY_CHARGE,
];

/**
 * Takes the ids one by one and counts the living anew each time, so a summon made for one id
 * counts for the next. With a limit of 2 and one alive, three ids give one new unit and two
 * renewals.
 */
export function seSummon(cast: Cast, eff: SkillEffectInstance): void {
  const { combat, caster } = cast;
  const { param2: life, param3: mostAlive, param4: monsterIDs } = eff.cfg.raw;
  for (const cfgID of monsterIDs) {
    const living = caster.summons.filter(({ unit }) => isAlive(unit));
    if (mostAlive > 0 && living.length >= mostAlive) {
      // The oldest is the one with the least life left; on a tie the earlier entry wins.
      const [oldest] = stableSort(living, (a, b) => a.life - b.life);
      oldest.life = life;
      applyHeal(combat, oldest.unit, oldest.unit.power.hpMax, caster, cast.skill.cfg.raw.id, cast);
      continue;
    }
    const empty = collectEmptyPositions(combat, caster.camp);
    if (empty.length === 0) return;
    const [pos] = stableSort(empty, (a, b) => compareSummonPositionRef(caster.pos, a, b));
    const stats = inheritStats(cast.statsUnit.stats, getSkillEffectBasePoint(cast, eff));
    const unit = summonMonster(
      combat,
      caster.camp,
      caster.team,
      pos,
      cfgID,
      stats,
      stats.get(StatType.HP),
      0,
    );
    if (!unit) continue;
    // A summon's own summons are credited to the first summoner in the chain.
    unit.statistic.summoner = caster.statistic.summoner ?? caster.id;
    caster.summons.push({ unit, life });
    applyAurasTo(combat, unit);
  }
}

/** The unit joins the action order in the next round. The caller notes it on its summoner. */
export function summonMonster(
  combat: Combat,
  camp: Camps,
  team: number,
  pos: Positions,
  cfgID: number,
  stats: StatsComp,
  initHP: number,
  summonFlags: number,
): Unit | undefined {
  const row = combat.configSource.getMonsterConfig(cfgID);
  if (!row) {
    console.error(`VQMonster has no row ${cfgID}`);
    return undefined;
  }
  const caster = createCaster(combat, getNoLevelSkills(row.skills), row.natkSkillID);
  const flags = UnitFlags.Monster | UnitFlags.Summon;
  const unit = createUnit(
    combat,
    combat.idAllocator.alloc(),
    camp,
    team,
    row.monsterType,
    pos,
    stats,
    createPowerFromStats(stats),
    caster,
    flags,
    new Set(row.tags),
  );
  // Must come before `getUnitInitInfo`, since the power was created with full HP.
  unit.power.hp = initHP;
  pushEffect(
    combat,
    combat.arenaTurn.struct(
      TESummon,
      EffectTiming.Hit,
      unit.id,
      camp,
      pos,
      cfgID,
      getUnitInitInfo(unit),
      summonFlags,
    ),
  );
  return unit;
}

/** The round of its arrival does not count against a summon's life. */
export function updateSummons(combat: Combat): void {
  for (const { summons } of combat.units) {
    for (const summon of summons) {
      // The fallen do not age. A life of 2 goes to 1, then 0, and at the third call to -1, which
      // costs the unit its full HP.
      if (isAlive(summon.unit) && --summon.life < 0)
        internalDamage(combat, summon.unit, summon.unit.power.hpMax);
    }
  }
}

/** The fallen keep their places. */
export function collectEmptyPositions(combat: Combat, camp: Camps): Positions[] {
  const empty = combat.arenaTurn.array<Positions>();
  for (let pos = 0; pos < Positions.NormalFightPosNum; pos++) {
    if (!combat.units.some((unit) => unit.camp === camp && unit.pos === pos)) empty.push(pos);
  }
  return empty;
}

/** Front rows first; within a row the column of `ref`, then the place farther from it. */
export function compareSummonPositionRef(ref: Positions, a: Positions, b: Positions): number {
  if (getRow(a) !== getRow(b)) return getRow(a) - getRow(b);
  if (getCol(a) === getCol(ref)) return -1;
  if (getCol(b) === getCol(ref)) return 1;
  // Subtracting a's distance from b's puts the farther first: 4 for a and 1 for b give -3, so a
  // leads.
  return (
    getTileDistSq(Camps.Blue, ref, Camps.Blue, b) - getTileDistSq(Camps.Blue, ref, Camps.Blue, a)
  );
}

/**
 * Copies the present values as flat ones, so later changes to the source do not reach the summon.
 * With a share of 3000, 2000 HP become 600, while speed is taken whole.
 */
function inheritStats(from: StatsComp, share: number): StatsComp {
  const stats = new StatsComp();
  for (let stat = 0; stat < StatType.End; stat++) {
    const value = from.get(stat);
    if (value === 0 || UNINHERITED_STATS.includes(stat)) continue;
    stats.set(stat, SHARED_STATS.includes(stat) ? mulPercent(value, share) : value);
  }
  // A tiny share can round HP down to 0, and `hpPercent` divides by the maximum.
  if (stats.get(StatType.HP) === 0) stats.set(StatType.HP, 1);
  return stats;
}
