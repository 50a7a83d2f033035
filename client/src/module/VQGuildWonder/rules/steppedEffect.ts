import type { VQGuildWonderSkillTbl } from "../../../tbl";

/** What a wonder's skill gives by steps, in ten-thousandths: so much for each whole one that `amount` holds. */
export function steppedEffect(
  skill: VQGuildWonderSkillTbl | null | undefined,
  amount: number,
): number {
  const step = skill?.effect_para[0];
  return step ? Math.floor(amount / step) * (skill.effect_para2[0] ?? 0) : 0;
}
