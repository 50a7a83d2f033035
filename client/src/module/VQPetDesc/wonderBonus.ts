import { eUnionWonderType } from "../../../message/enums";
import type { VQGuildWonderSkillTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

/** The skill of a guild's wonder that favours pets. */
export const PET_WONDER = { type: eUnionWonderType.zhangcai, lv: 10 };

export const hasPetWonder = (): boolean =>
  VQGuildMgr.checkWonderSkillUnlock(PET_WONDER.type, PET_WONDER.lv);

/** In per cent, whether the guild has the skill or not. */
export function wonderBonus(skill: VQGuildWonderSkillTbl | null, petLv: number): number {
  const step = skill?.effect_para[0];
  return step ? (Math.floor((petLv - 1) / step) * (skill.effect_para2[0] ?? 0)) / 100 : 0;
}
