import type { VipData } from "../../../../message/game/RechargeMsg";
import type { VQMonthCardTbl } from "../../../tbl";
import { dayStart, daysBetween, SECONDS_PER_DAY } from "../../../utils/calendar";

/** `VQMonthCardR.id`: the month card, the card for life, and two that last a week. */
export const MONTH_CARD = 1;
export const LIFE_CARD = 2;

const TEN_YEARS = 3650 * SECONDS_PER_DAY;

/** What lasts so long has no end that anybody would count down to. */
export const isForGood = (secondsLeft: number): boolean => secondsLeft > TEN_YEARS;

export enum CardState {
  NotBought = 0,
  RewardReady = 1,
  Taken = 2,
}

/** `begin` is when the game's day begins. */
export function cardState(
  { mcDic }: Pick<VipData, "mcDic">,
  id: number,
  now: number,
  begin: number,
): CardState {
  const card = mcDic[id];
  if (!card || card.eT <= now) return CardState.NotBought;
  return daysBetween(card.rT, now, begin) > 0 ? CardState.RewardReady : CardState.Taken;
}

/** The end of a card bought now. The day of the purchase is its first, and a running card goes on. */
export function cardEnd(
  { mcDic }: Pick<VipData, "mcDic">,
  { id, days }: Pick<VQMonthCardTbl, "id" | "days">,
  now: number,
  begin: number,
): number {
  return Math.max(mcDic[id]?.eT ?? 0, dayStart(now, begin)) + days * SECONDS_PER_DAY;
}

/** The first time a card may have a product of its own. */
export function cardProduct(
  { mcIdArr }: Pick<VipData, "mcIdArr">,
  { first_rechargeid, rechargeid }: Pick<VQMonthCardTbl, "first_rechargeid" | "rechargeid">,
): number {
  return first_rechargeid && !mcIdArr.includes(first_rechargeid) ? first_rechargeid : rechargeid;
}
