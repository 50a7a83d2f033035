/*
 * Turns a skill entry of a unit into its working copy for a fight, joining the table rows with the
 * entry's own level, tags and signs. The rows are wrapped, so modifiers change this copy and not
 * the table.
 */
import type { Combat } from "../Combat";
import type { SkillEffectRow, SkillRow } from "../config";
import type { SkillEntry } from "../types";
import { ModObject } from "./ModObject";

/** One skill of one unit. */
export class SkillInstance {
  readonly cfg: ModObject<SkillRow>;
  readonly effCFGs: ModObject<SkillEffectRow>[];
  readonly tags: Set<number>;
  /** The rounds in which it is cast by itself; 0 is before the first turn. */
  readonly fixedRounds: readonly number[];
  readonly lv2: number;
  readonly signs: number;
  level: number;
  CD: number;

  constructor(
    row: SkillRow,
    effectRows: readonly SkillEffectRow[],
    readonly disableMarks: boolean[],
    info: SkillEntry,
  ) {
    this.cfg = new ModObject(row);
    this.effCFGs = effectRows.map((effectRow) => new ModObject(effectRow));
    // `concat` makes a new array, so the entry's tags do not leak into the shared row.
    this.tags = new Set(row.tags.concat(info.tags ?? []));
    this.fixedRounds = row.isPassive ? [0] : row.castOnCombatBegin;
    this.lv2 = info.lv2 ?? 0;
    this.signs = info.signs ?? 0;
    this.level = info.lv;
    this.CD = row.firstCD;
  }
}

/**
 * Answers undefined for an unknown id, and `CasterComp` then leaves that skill out.
 */
export function createSkillInstance(combat: Combat, info: SkillEntry): SkillInstance | undefined {
  const row = combat.configSource.getSkillConfig(info.id);
  if (!row) {
    console.error(`VQSkill has no row ${info.id}`);
    return undefined;
  }
  const effectRows = combat.configSource.getSkillEffectConfigs(info.id);
  // Has the same order as `effCFGs`, so one index serves both.
  const disableMarks = effectRows.map((effectRow) => Boolean(effectRow.disable));
  return new SkillInstance(row, effectRows, disableMarks, info);
}
