import { mulPercent } from "../../core/determinate";
import type { Combat } from "../Combat";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { ModValue } from "../components/ModValue";
import { getValueByLevel } from "../config";
import { StatType } from "../types";

/** The row's value at the skill's level, with all changes. It may be negative. */
export function getSkillEffectBasePoint(
  cast: Cast,
  { cfg, basePointMod }: SkillEffectInstance,
): number {
  ModValue.beginAllowNeg();
  const value = basePointMod.calc(
    cfg.calc("basePoint", getValueByLevel(cfg.raw.basePoint, cast.skill.level)),
  );
  ModValue.endAllowNeg();
  return value;
}

/** A share of a standard attribute of the level. */
export function getBasePointByLV2(
  combat: Combat,
  bp: number,
  lv2: number,
  prop: "power" | "ATK" | "DEF" | "HP",
): number {
  return mulPercent(combat.configSource.getStdPropConfig(lv2)?.[prop] ?? 0, bp);
}

/** The attack that a treasure's own level adds to its skill. */
export function getStandardAttack({ combat, skill }: Cast, { cfg }: SkillEffectInstance): number {
  return cfg.raw.param5 ? getBasePointByLV2(combat, cfg.raw.param5, skill.lv2, "ATK") : 0;
}

export function getAttack(cast: Cast): number {
  return cast.statsUnit.stats.get(StatType.ATK);
}
