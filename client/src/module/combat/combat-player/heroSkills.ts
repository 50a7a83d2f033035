/** The skills that a player's record gives his hero. */
import { clamp } from "../../../../../engine/core";
import { SkillPos } from "../../../../message/enums";
import type { LingBaoBattleData } from "../../../../message/game/LingBaoMsg";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import type { UserRoleTalentData } from "../../../../message/game/RoleTalentMsg";
import type { SkillMSG } from "../../../../message/game/SkillMSG";
import { VQArtifactTbl, VQLingBaoStarLvTbl, VQLingBaoTbl, VQRoleTalentTbl } from "../../../tbl";
import { fightSkills } from "../../VQMagicWeapon/rules/skills";
import { getNoLevelSkills, type SkillEntry } from "../logic";

/** A lingbao has one skill for each quality from this one up. */
const FIRST_SKILL_QUALITY = 3;

export enum MakeLocalHeroParamsFlags {
  None = 0,
  NoAntique = 1,
  NoTalent = 2,
}

export interface AntiqueInfo {
  antiqueID: number;
  antiqueQuality: number;
  antiqueStar: number;
  antiqueLV: number;
}

export function getHeroSkills(
  player: SharedUserData,
  flags = MakeLocalHeroParamsFlags.None,
): SkillEntry[] {
  const ofArtifacts = player.artifactFightArr.flatMap(
    ({ id }) => VQArtifactTbl.getCfg(id)?.skill?.[0] || [],
  );
  const isGreat = ({ pos }: SkillMSG) => Number(pos === SkillPos.Skill13);
  const learned = player.skillArr
    // Of the skills of a position, only the one in use.
    .filter(({ pos, equip }) => !pos || equip)
    // The great one first: while others keep it waiting, what rage he gains is lost.
    .sort((a, b) => isGreat(b) - isGreat(a));
  return [
    ...learned.map(({ id, lv }) => ({ id, lv })),
    ...(flags & MakeLocalHeroParamsFlags.NoAntique
      ? []
      : [...getHeroAntiqueSkills(player.lingbaobattleData), ...fightSkills(player.vq_antique)]),
    ...getNoLevelSkills(ofArtifacts),
    ...(flags & MakeLocalHeroParamsFlags.NoTalent
      ? []
      : getRoleTalentSkills(player.userRoleTalentData)),
  ];
}

export function getRoleTalentSkills({
  roleType,
  mainTalentArr,
  subTalentArr,
}: UserRoleTalentData): SkillEntry[] {
  if (roleType <= 0) return [];
  const nodes = [...(mainTalentArr.at(roleType - 1)?.IdArr ?? []), ...subTalentArr];
  return getNoLevelSkills(
    nodes.flatMap((node) => VQRoleTalentTbl.getCfgByNodeId(node)?.skill1 ?? []),
  );
}

/**
 * A lingbao's level is that of its slot. By rising slot: the big skills of the first slots lie in
 * their order, the passive ones follow.
 */
export function getHeroAntiqueSkills({ lingbaoArr, slotArr }: LingBaoBattleData): SkillEntry[] {
  const skills: SkillEntry[] = [];
  for (const { pos: slot, lingbao } of lingbaoArr.toSorted((a, b) => a.pos - b.pos)) {
    const starLv = VQLingBaoStarLvTbl.getCfg(lingbao.starLvId);
    if (!starLv) continue;
    const antiqueLV = slotArr.find(({ pos }) => pos === slot)?.lv ?? 0;
    getAntiqueUnlockSkill(skills, {
      antiqueID: lingbao.cfgId,
      antiqueQuality: starLv.quality,
      antiqueStar: starLv.star,
      antiqueLV,
    });
  }
  return skills;
}

export function getAntiqueUnlockSkill(
  result: SkillEntry[],
  { antiqueID, antiqueQuality: quality, antiqueStar: star, antiqueLV }: AntiqueInfo,
): void {
  const row = VQLingBaoTbl.getCfg(antiqueID);
  const id = row?.trueSkill[clamp(quality - FIRST_SKILL_QUALITY, 0, row.trueSkill.length - 1)];
  if (!id) return;
  const signs = row.sign.reduce((bits, sign) => bits | (1 << sign), 0);
  result.push({ id, signs, lv: star + 1, lv2: antiqueLV, quality, star });
}
