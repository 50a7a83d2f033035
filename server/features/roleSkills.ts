import { eCmdType } from "../../client/message/commands";
import { SkillPos } from "../../client/message/enums";
import type { GameServer } from "../GameServer";
import { sync } from "../player";
import { Refused, refuse } from "../refuse";

/** Of the skills that the role has for a position, it uses one. */
export function roleSkills(server: GameServer): void {
  server.onCommand(eCmdType.useRoleSkill, (player, [pos, skillId]) => {
    const skills = player.data.skillArr.filter((skill) => skill.pos === pos);
    if (pos === SkillPos.def0) refuse(Refused.BadRequest);
    if (!skills.some(({ id }) => id === skillId)) refuse(Refused.ConditionUnmet);
    for (const skill of skills) skill.equip = Number(skill.id === skillId);
    sync(player, "skillArr");
    return {};
  });
}
