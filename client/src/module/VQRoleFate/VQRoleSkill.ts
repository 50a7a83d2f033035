import type { SkillPos } from "../../../message/enums";

/** One of the role's skills in its position. An empty position has the id 0. */
export interface VQRoleSkill {
  skillId: number;
  skillType: SkillPos;
}
