import type { FirstRechargeData } from "../../../message/game/RechargeMsg";
import { VQFirstRechargeTbl, type VQFirstRechargeSubTbl } from "../../tbl";

/** `value[0]` of `newFirstRecharge`, and the first number of its reply. */
export enum FirstRechargeReply {
  TierBought = 1,
  Reward = 2,
  Cumulative = 3,
}

/** A tier's rewards are taken from these titles on, once the tier is bought. */
export const isTierRewardDue = (
  { frDic }: FirstRechargeData,
  row: VQFirstRechargeTbl,
  cLv: number,
): boolean => {
  const tier = frDic[row.type];
  return tier !== undefined && !tier.arr.includes(row.childId) && cLv >= row.lv;
};

/** `day` is the day of the server. */
export const isCumulativeDue = (
  { frDic, frsDic }: FirstRechargeData,
  row: VQFirstRechargeSubTbl,
  day: number,
): boolean =>
  frsDic[row.id] !== 1 && row.reachargebonus.every((type) => frDic[type]) && day >= row.day;
