/** The rules of the soul lamps. The server uses them too. */
import type { SkillEntry } from "../../../message/fight/actorParams";
import type { VQ_oneHorcruxData } from "../../../message/vq/VQHorcruxMsg";
import { VQHQ2LevelTbl } from "../../tbl";

/** Appends the skills that the lamp has learned at its level. */
export function getHQSkills(
  result: SkillEntry[],
  lamp: VQ_oneHorcruxData | undefined,
): SkillEntry[] {
  const row = lamp && VQHQ2LevelTbl.getCfg(lamp.id, lamp.lv);
  if (!row) return result;
  [row.skill, row.skill1].forEach((ids, at) => {
    const lv = row.skill_lv[at];
    if (lv) result.push(...ids.map((id) => ({ id, lv })));
  });
  return result;
}
