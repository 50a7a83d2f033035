import { eUnionWonderType } from "../../../message/enums";
import type { VQGuildWonderSkillTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { petRaise } from "../VQGuildWonder/rules/petRaise";

/** The skill of a guild's wonder that favours pets. */
export const PET_WONDER = { type: eUnionWonderType.zhangcai, lv: 10 };

export const hasPetWonder = (): boolean =>
  VQGuildMgr.checkWonderSkillUnlock(PET_WONDER.type, PET_WONDER.lv);

/** In per cent, whether the guild has the skill or not. */
export function wonderBonus(skill: VQGuildWonderSkillTbl | null, petLv: number): number {
  return petRaise(skill, petLv) / 100;
}
