import type { VQGuildWonderSkillTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { PET_WONDER, petRaise } from "../VQGuildWonder/rules/petRaise";

export const hasPetWonder = (): boolean =>
  VQGuildMgr.checkWonderSkillUnlock(PET_WONDER.type, PET_WONDER.lv);

/** In per cent, whether the guild has the skill or not. */
export function wonderBonus(skill: VQGuildWonderSkillTbl | null, petLv: number): number {
  return petRaise(skill, petLv) / 100;
}
