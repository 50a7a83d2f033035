/** The guild's wonders: how they grow and what they give. For both sides. */
import type { eUnionWonderType } from "../../../../message/enums";
import type { unionWonderData } from "../../../../message/vq/unionWorld";
import { VQGuildWonderSkillTbl, VQGuildWonderTbl } from "../../../tbl";
import type { AttrList } from "../../VQProp/attributes";

/** `VQGuildWonderSkill.skill_effect` */
export enum WonderEffect {
  Equipment = 1,
  EquipmentByLevels = 2,
  Collectibles = 3,
  Pets = 4,
  Treasures = 5,
  Elements = 6,
  Gems = 7,
  Attributes = 8,
  Goods = 11,
  Dice = 12,
}

/** By `eUnionWonderType`. */
export type Wonders = Readonly<Record<string, Pick<unionWonderData, "level"> | undefined>>;

/** The level that such a score has built. */
export function levelAt(kind: eUnionWonderType, score: number): number {
  let [level, need] = [0, 0];
  for (const row of VQGuildWonderTbl.getCfgArr(kind)) {
    need += row.level_exp;
    if (score >= need) level = row.wonder_level;
  }
  return level;
}

/** All that it takes to reach a level. */
export const scoreFor = (kind: eUnionWonderType, level: number): number =>
  VQGuildWonderTbl.getCfgArr(kind)
    .filter((row) => row.wonder_level <= level)
    .reduce((sum, row) => sum + row.level_exp, 0);

export const isTop = (kind: eUnionWonderType, level: number): boolean =>
  VQGuildWonderTbl.getCfgByTypeAndLv(kind, level + 1) === undefined;

/** Of the next level: what there is, and what it takes. At the top it shows full. */
export function getScore(
  kind: eUnionWonderType,
  wonder: Readonly<unionWonderData> | undefined,
): [score: number, need: number] {
  const rowAt = (level: number) => VQGuildWonderTbl.getCfgByTypeAndLv(kind, level);
  if (!wonder) return [0, rowAt(1)?.level_exp ?? 0];
  const next = rowAt(wonder.level + 1);
  if (!next) return [wonder.score, rowAt(wonder.level)?.level_exp ?? 0];
  return [wonder.score - scoreFor(kind, wonder.level), next.level_exp];
}

/** The skills that the guild has reached, of one effect. */
export const skillsOf = (wonders: Wonders, ...effects: WonderEffect[]): VQGuildWonderSkillTbl[] =>
  VQGuildWonderTbl.getAllCfg()
    .filter(({ type, wonder_level }) => (wonders[type]?.level ?? -1) >= wonder_level)
    .flatMap(({ effect_id }) => VQGuildWonderSkillTbl.getCfg(effect_id[0] ?? 0) ?? [])
    .filter(({ skill_effect }) => effects.includes(skill_effect));

/** The attributes of the wonders themselves. */
export const levelProps = (kind: eUnionWonderType, level: number): AttrList =>
  VQGuildWonderTbl.getCfgByTypeAndLv(kind, level)?.attribute ?? [];
