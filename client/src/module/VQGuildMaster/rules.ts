/** The mastery of a guild's members. Both sides go by it. */
import type { UserGuildMasterData } from "../../../message/game/GuildMasterMsg";
import { type AttrPair, VQGuildMasterTbl } from "../../tbl";

export const MASTERY_TYPES = [1, 2, 3] as const;

export const masteryLevel = ({ guildMasterLevelList }: UserGuildMasterData, id: number): number =>
  guildMasterLevelList.find(({ guildMasterId }) => guildMasterId === id)?.level ?? 0;

/** A type's skills are learned one after another. None once all are at their top. */
export function nextSkill(data: UserGuildMasterData, type: number): VQGuildMasterTbl | undefined {
  return VQGuildMasterTbl.getCfgArrByType(type).find(
    ({ id, maxlevel }) => masteryLevel(data, id) < maxlevel,
  );
}

/** `level` is that of the skill now, `grade` the role's. */
export function whyNoLesson(
  { maxlevel, firstlevel }: VQGuildMasterTbl,
  level: number,
  grade: number,
): string | undefined {
  if (level >= maxlevel) return "这一门都学会了";
  return grade < firstlevel ? `角色${firstlevel}级可学` : undefined;
}

/** The skill before this one, while he still has to learn it to its top. */
export function missingBefore(
  data: UserGuildMasterData,
  { type, step }: VQGuildMasterTbl,
): VQGuildMasterTbl | undefined {
  const before = VQGuildMasterTbl.getCfgArrByTypeAndStep(type, step - 1);
  return before && masteryLevel(data, before.id) < before.maxlevel ? before : undefined;
}

export const skillProps = ({ props }: VQGuildMasterTbl, level: number): AttrPair[] =>
  Object.entries(props).map(([key, value]) => [key, value * level] as AttrPair);
