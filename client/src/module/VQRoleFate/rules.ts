/** What client and server both judge of the fates. */
import { SkillPos } from "../../../message/enums";
import type { UserFateData } from "../../../message/game/FateMsg";
import { type AttrPair, type ItemPair, VQFateSettingTbl, VQFateTbl } from "../../tbl";
import { sumProps } from "../VQProp/attributes";

export const SUIT_TIERS = [1, 2, 3, 4, 5] as const;
/** So often can a drawn fate be changed. */
export const MOST_CHANGES = 3;
export const TOP_LUCK = 4;

/** The price of the next draw; none once the day's are used up. */
export const drawPrice = (dailyFateTime: number): ItemPair | undefined =>
  VQFateSettingTbl.consume?.at(dailyFateTime);

/** The passive skill of a tier of the suit. */
export const suitSkill = (tier: number): number =>
  VQFateSettingTbl[`skills${tier}` as "skills1"]?.[0] ?? 0;

export const suitSkillPos = (tier: number): SkillPos =>
  VQFateSettingTbl[`skillPos${tier}` as "skillPos1"] ?? SkillPos.Skill12;

/** 0 active, 1 can be activated, 2 locked. */
export function suitSkillState({ skillIdArr, fateIdArr }: UserFateData, tier: number): 0 | 1 | 2 {
  if (skillIdArr.includes(tier)) return 0;
  return fateIdArr.length >= tier ? 1 : 2;
}

export const fateProps = ({ fateIdArr }: UserFateData): AttrPair[] =>
  sumProps(fateIdArr.map((id) => VQFateTbl.getCfg(id)?.attribute));

export const hasAllTokens = (fateIdArr: readonly number[]): boolean =>
  VQFateTbl.getAllCfg().every(({ id }) => fateIdArr.includes(id));
