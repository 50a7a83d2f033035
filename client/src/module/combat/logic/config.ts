/** What the rules read of the designers' tables, and how they read a cell. */
import type * as rows from "../../../tbl/rows";
import type { DamageOrHealType, UnitType } from "./types";

export type SkillRow = rows.VQSkill;
export type SkillEffectRow = rows.VQSkillEffect;
export type BuffRow = rows.VQBuff;
export type BuffEffectRow = rows.VQBuffEffect;

/** Entries below 1000 are tags, the others are ids of rows. */
export type IdsOrTags = readonly (number | string)[];
export const FIRST_ID = 1000;

export interface EnergySysConfig {
  initEnergy: number;
  initMaxEnergy: number;
  energyPerTurn: number;
}

export interface CombatConfigSource {
  getRoundMax(): number;
  getEnergySysConfig(): EnergySysConfig;
  getCampRestrainConfig(damageType: DamageOrHealType): rows.VQCampRestraint | undefined;
  getCampRestraintShowConfig(damageType: DamageOrHealType): { camp: UnitType } | undefined;
  getStdPropConfig(lv2: number): rows.VQStdProp | undefined;
  getMonsterConfig(cfgID: number): rows.VQMonster | undefined;
  getSkillConfig(skillID: number): SkillRow | undefined;
  getSkillEffectConfigs(skillID: number): readonly SkillEffectRow[];
  getBuffConfig(buffID: number): BuffRow | undefined;
  /** Appends the buff's effect rows. */
  getBuffEffectConfigs(result: BuffEffectRow[], buffID: number): BuffEffectRow[];
  getStatDebugName(statName: string): string;
}

/** The value of a column that is a list but holds one. */
export function single(list: readonly number[]): number {
  return list[0] ?? 0;
}

/** Levels count from 1, and the last entry serves all higher ones. */
export function getValueByLevel(list: readonly number[], level: number): number {
  return list.length === 0 ? 0 : list[Math.min(Math.max(level, 1), list.length) - 1];
}
