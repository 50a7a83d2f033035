/** The skills that a member uses himself, once a day each. */
import type { eUnionWonderType } from "../../../message/enums";
import { VQGuildWonderSkillTbl, type VQGuildWonderTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

/** How far the guild has built a wonder. */
export const levelOf = (kind: eUnionWonderType): number =>
  VQGuildSLGDataMgr.ins.wonderData[kind]?.level ?? 0;

export const skillOf = (row: VQGuildWonderTbl): VQGuildWonderSkillTbl | undefined =>
  VQGuildWonderSkillTbl.getCfg(row.effect_id[0] ?? 0);

/** When it can be used again; 0 for now. */
export const readyAt = (row: VQGuildWonderTbl): number => {
  const time = VQGuildWonderMgr.ins.wonderSkillCD[row.effect_id[0]] ?? 0;
  return time > ServerTime.serverTime ? time : 0;
};

export const canUse = (row: VQGuildWonderTbl): boolean =>
  row.skill_act === 1 && levelOf(row.type) >= row.wonder_level && readyAt(row) === 0;

/** Where the row's words have gaps, the effect's values fill them; "%" stands for hundredths. */
export function skillText(row: VQGuildWonderTbl): string {
  const skill = skillOf(row);
  const values = [...(skill?.effect_para ?? []), ...(skill?.effect_para2 ?? [])].filter(Boolean);
  const [first, ...others] = skill?.prop?.length ? [skill.prop[0][1]] : values;
  return (row.effect_desc ?? "").replace(/\{(\d)\}(%?)/g, (_, at: string, unit: string) => {
    const value = [first, ...others][Number(at)] ?? 0;
    return unit ? `${value / 100}%` : `${value}`;
  });
}

/** "装备属性加成：1%", for what always works. */
export function raiseText(row: VQGuildWonderTbl): string {
  const skill = skillOf(row);
  if (!skill || row.skill_act === 1) return "";
  const value = skill.prop?.at(0)?.[1] ?? (skill.effect_para2[0] || skill.effect_para[0] || 0);
  const isStepped = (skill.effect_para[0] ?? 0) > 0 && (skill.effect_para2[0] ?? 0) > 0;
  if (isStepped) return "";
  return `${VQGuildWonderMgr.ins.getSkillShortDesc(row.type, row.wonder_level)}${value / 100}%`;
}
