/** What a wonder's skills say of themselves. */
import type { VQGuildWonderTbl } from "../../tbl";
import { skillOf } from "./skills";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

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
