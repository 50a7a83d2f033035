/** What is read off a combat before and after a fight, and carried over into the next. */
import { removeAllBuffs } from "./buff/removal";
import type { Combat, StatisticEntry } from "./Combat";
import { cloneStatistic, resetStatistic } from "./components/statistic";
import { Camps, type UnitInitInfo } from "./types";
import { getUnitInitInfo, type Unit } from "./Unit";

export function getUnitInitInfos(combat: Combat): Map<number, UnitInitInfo> {
  return new Map(combat.units.map((unit) => [unit.id, getUnitInitInfo(unit)]));
}

/** Carries HP and shields over. Snapshots are matched by place, so they may be another combat's. */
export function setUnitsInitInfoByCampAndPos(
  combat: Combat,
  infos: ReadonlyMap<number, UnitInitInfo>,
): void {
  for (const { uid, camp, pos, hp, shield } of infos.values()) {
    // A soul has its hero's place, and is never hurt: its snapshot would heal him.
    if (uid < 0) continue;
    const unit = combat.units.find((other) => other.camp === camp && other.pos === pos);
    if (!unit) continue;
    unit.power.hp = Math.min(hp, unit.power.hpMax);
    unit.power.shield = shield;
  }
}

/** Takes a camp off, or both, with their buffs and the casts that they still had coming. */
export function removeUnits(combat: Combat, camp?: Camps): void {
  const stays = (unit: Unit) => camp !== undefined && unit.camp !== camp;
  for (const unit of combat.units) {
    if (stays(unit)) continue;
    removeAllBuffs(combat, unit);
    combat.souls[unit.camp].length = 0;
    combat.lastCampAttacker[unit.camp] = undefined;
  }
  combat.units = combat.units.filter(stays);
  combat.unitsChanged = true;
  combat.unitActionQueue.length = combat.lastSortedUnits.length = 0;
  combat.castQueueAtTurnEnd = combat.castQueueAtTurnEnd.filter(({ unit }) => stays(unit));
  combat.castQueueAtRoundBegin = combat.castQueueAtRoundBegin.filter(({ unit }) => stays(unit));
  combat.followUps = [];
}

/** Closes the statistics of a fight; the units start counting anew. */
export function pushStatistic(combat: Combat): StatisticEntry {
  const entry: StatisticEntry = { blue: [], red: [] };
  for (const { camp, power, statistic } of combat.units) {
    statistic.lastHP = power.hp;
    statistic.maxHP = power.hpMax;
    (camp === Camps.Blue ? entry.blue : entry.red).push(cloneStatistic(statistic));
    resetStatistic(statistic);
  }
  combat.statistics.push(entry);
  return entry;
}

export function sumStatistic(
  entry: StatisticEntry,
  camp: Camps,
  key: "damage" | "beDamage" | "heal" | "unclampDamage" | "lastHP" | "maxHP",
  column?: number,
): number {
  return (camp === Camps.Blue ? entry.blue : entry.red)
    .filter((statistic) => column === undefined || statistic.column === column)
    .reduce((sum, statistic) => sum + statistic[key], 0);
}
