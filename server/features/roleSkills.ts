import { eCmdType } from "../../client/message/commands";
import { SkillPos } from "../../client/message/enums";
import { SkillMSG } from "../../client/message/game/SkillMSG";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { sync } from "../players";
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

/**
 * Teaches a skill for a position, or raises its level; whether it is new. A new one is used at once where
 * nothing is; it takes over from those that it replaces.
 */
export function teachSkill(
  player: Player,
  { id, pos, lv = 1 }: { id: number; pos: SkillPos; lv?: number },
  replaces: readonly number[] = [],
): boolean {
  const { data } = player;
  const held = data.skillArr.find((skill) => skill.id === id);
  if (held?.lv === lv && held.pos === pos) return false;
  const isIdle = !data.skillArr.some((skill) => skill.pos === pos && skill.equip);
  if (held?.pos === pos) held.lv = lv;
  else {
    data.skillArr = data.skillArr.filter((skill) => skill !== held && !replaces.includes(skill.id));
    data.skillArr.push(SkillMSG.with({ id, pos, lv, equip: Number(isIdle) }));
  }
  sync(player, "skillArr");
  return !held;
}

export function forgetSkills(player: Player, ids: readonly number[]): void {
  const { data } = player;
  if (!data.skillArr.some(({ id }) => ids.includes(id))) return;
  data.skillArr = data.skillArr.filter(({ id }) => !ids.includes(id));
  sync(player, "skillArr");
}

/**
 * Takes a skill of a position into use, or out of it: then the last that `isOwn` takes over, so that the hero
 * has one. Whether it is in use now.
 */
export function switchSkill(
  player: Player,
  id: number,
  pos: SkillPos,
  isOwn: (id: number) => boolean,
): boolean {
  const skills = player.data.skillArr.filter((one) => one.pos === pos);
  const skill = skills.find((one) => one.id === id) ?? refuse(Refused.ConditionUnmet);
  const isUsed = !skill.equip;
  const next = isUsed ? skill : skills.filter((one) => isOwn(one.id)).at(-1);
  for (const one of skills) one.equip = Number(one === next);
  sync(player, "skillArr");
  return isUsed;
}
