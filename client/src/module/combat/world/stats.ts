/** Attributes become stats. Fractions are cut off, and attributes that are no stats passed over. */
import type { MonsterInitParams } from "../../../../message/fight/actorParams";
import { MonsterStatSource, MonsterSubType } from "../../../../message/enums";
import {
  type AttrMap,
  type AttrPair,
  VQMonsterAttributeTbl,
  VQMonsterExtraAttTbl,
  type VQMonsterTbl,
  VQPropTbl,
  VQUniqueAttTbl,
} from "../../../tbl";
import { addMultiProp, sumProps } from "../../VQProp/attributes";
import { mulPercent } from "../core/determinate";
import { type Combat, getStatByName, StatModType, StatsComp, StatType } from "../logic";

export { createPowerFromStats as createActorPower } from "../logic";

/** What a group's `attAdj` scales. Speed stays, or a strong group would always have the first hand. */
const ADJUSTED = ["ATK", "DEF", "HP"];

const LEVELS_A_SKILL_LEVEL = 15; // of a monster
const MAX_SKILL_LEVEL = 7;

export function modStats(stats: StatsComp, changes: readonly AttrPair[]): StatsComp {
  for (const [name, value] of changes) {
    const stat = getStatByName(name);
    if (stat !== undefined && value) stats.mod(stat, StatModType.BaseValue, Math.trunc(value));
  }
  return stats;
}

export function createHeroStats(combat: Combat, props: Readonly<AttrMap>): StatsComp {
  const { initEnergy, initMaxEnergy, energyPerTurn } = combat.configSource.getEnergySysConfig();
  const stats = new StatsComp();
  stats.set(StatType._ENERGY_INIT, initEnergy);
  stats.set(StatType._ENERGY_MAX, initMaxEnergy);
  stats.set(StatType._ENERGY_CHARGE, energyPerTurn);
  return modStats(stats, Object.entries(props));
}

export function createStatsFromCFG(props: readonly AttrPair[]): StatsComp {
  return modStats(new StatsComp(), VQPropTbl.setDefaultProp(props)).fillDefaults();
}

/** The attributes of its level, kind and element, adjusted, and then its extras. */
export function getMonsterProps(record: MonsterInitParams, row: VQMonsterTbl): AttrPair[] {
  const own =
    record.statSource === MonsterStatSource.FromCustom
      ? Object.entries(record.props ?? {})
      : getPropsOfLevel(row, record.level);
  const adjusted = own.map(([key, value]): AttrPair => [
    key,
    ADJUSTED.includes(key) ? mulPercent(value, record.attrAdj) : value,
  ]);
  const extra = VQMonsterExtraAttTbl.getCfg(record.extraAttID)?.prop;
  const props = sumProps([adjusted, extra, VQUniqueAttTbl.getCfg(record.uniqueAttID)?.prop]);
  // A monster's may also lower what it multiplies.
  addMultiProp(
    props,
    props.filter(([key]) => key.endsWith("_MULTI")),
  );
  return props;
}

/** Of a monster of that level. */
export function monsterSkillLevel(level: number): number {
  return Math.min(MAX_SKILL_LEVEL, 1 + Math.trunc(level / LEVELS_A_SKILL_LEVEL));
}

/** A level beyond the table has the attributes of its last row. */
function getPropsOfLevel({ subType, monsterType }: VQMonsterTbl, level: number): AttrPair[] {
  const ofLevel =
    VQMonsterAttributeTbl.getCfg(Math.max(1, level)) ?? VQMonsterAttributeTbl.getAllCfg().at(-1);
  const rank =
    subType === MonsterSubType.BOSS
      ? "boss"
      : subType === MonsterSubType.Elite
        ? "elite"
        : "normal";
  return ofLevel?.[`${rank}_type${monsterType as 0 | 1 | 2 | 3}`] ?? [];
}
