/** What the wonders of the local player's guild add. Both answer in ten-thousandths. */
import type { eUnionWonderType } from "../../../message/enums";
import { game } from "../../game";
import type { VQGuildWonderSkillTbl } from "../../tbl";
import { steppedEffect } from "../VQGuildWonder/rules/steppedEffect";

export function flatWonderBonus(kind: eUnionWonderType, level: number): number {
  return unlockedSkill(kind, level)?.effect_para[0] ?? 0;
}

/** So much for each whole step that `amount` holds. */
export function steppedWonderBonus(kind: eUnionWonderType, level: number, amount: number): number {
  return steppedEffect(unlockedSkill(kind, level), amount);
}

export function unlockedSkill(kind: eUnionWonderType, level: number): VQGuildWonderSkillTbl | null {
  const guild = game.VQGuildMgr;
  return guild?.checkWonderSkillUnlock(kind, level)
    ? guild.ins.getWonderSkillCfg(kind, level)
    : null;
}
