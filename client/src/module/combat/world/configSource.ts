/*
 * Builds the object through which the combat simulation looks up its configuration. Plain lookups
 * go straight to a table's `getCfg`; the others add a check, a filter or a fallback. Effect rows
 * of skills and buffs are found through their clones.
 */
import { zvCfg } from "../../../../cfg/zvCfg";
import {
  VQAntiqueSysSettingTbl,
  VQBuffEffectTbl,
  VQBuffTbl,
  VQCampRestraintTbl,
  VQMonsterTbl,
  VQPropTbl,
  VQSkillEffectTbl,
  VQSkillTbl,
  VQStdPropTbl,
} from "../../../tbl";
import {
  type CombatConfigSource,
  damageTypeToUnitType,
  getRestrainUnitType,
  UnitType,
} from "../logic";

/** The seed of the editors' replays. */
export const cDebugSeed = 42;

/** The designers' tables, as the simulation reads them. */
export function createCombatConfigSource(): CombatConfigSource {
  return {
    getRoundMax: () => zvCfg.ROUND_MAX,
    getEnergySysConfig() {
      const settings = VQAntiqueSysSettingTbl.getCfg();
      if (!settings) throw new Error("a fight needs the tables: VQAntiqueSysSetting is not loaded");
      return settings;
    },
    getCampRestrainConfig: VQCampRestraintTbl.getCfg,
    getCampRestraintShowConfig(damageType) {
      const camp = getRestrainUnitType(damageTypeToUnitType(damageType));
      // `None` becomes undefined, so the caller gets no camp at all.
      return camp === UnitType.None ? undefined : { camp };
    },
    getStdPropConfig: VQStdPropTbl.getCfg,
    getMonsterConfig: VQMonsterTbl.getCfg,
    getSkillConfig: VQSkillTbl.getCfg,
    getSkillEffectConfigs,
    getBuffConfig: VQBuffTbl.getCfg,
    getBuffEffectConfigs(result, buffID) {
      // Rows are appended to the caller's array. Disabled ones still count as the buff's own, so a
      // buff with nothing else gets none from its clone.
      for (const row of getBuffEffectRows(buffID)) if (!row.disable) result.push(row);
      return result;
    },
    getStatDebugName: (statName) => VQPropTbl.getName(statName) || statName,
  };
}

/** A skill without effect rows has those of the skill that it clones. */
function getSkillEffectConfigs(skillID: number): VQSkillEffectTbl[] {
  const rows = VQSkillEffectTbl.getCfgBySkillID(skillID);
  const clone = rows.length === 0 && VQSkillTbl.getCfg(skillID)?.clone;
  // If skill 7 has no rows and clones 5, those of 5 are returned. Clones may chain but must not
  // form a circle, or the recursion would not end.
  return clone ? getSkillEffectConfigs(clone) : rows;
}

function getBuffEffectRows(buffID: number): VQBuffEffectTbl[] {
  const rows = VQBuffEffectTbl.getCfgByBuffID(buffID);
  const clone = rows.length === 0 && VQBuffTbl.getCfg(buffID)?.clone;
  return clone ? getBuffEffectRows(clone) : rows;
}
