/** What a season gives beside its pass: the packs, the fund, the days' gifts and the skill book. */
import { Refused } from "../../../../message/enums";
import type {
  SeasonFundData,
  SeasonMedalData,
  UserSeasonGiftData,
} from "../../../../message/vq/VQSeasonMsg";
import {
  type ItemPair,
  VQLanxujueTbl,
  type VQSeasonFundTbl,
  type VQSeasonLogindayTbl,
  VQSeasonTbl,
  type VQSeasonTeaserGiftTbl,
} from "../../../tbl";
import { dayNumber, SECONDS_PER_DAY } from "../../../utils/calendar";
import type { Season } from "./calendar";
import { PassState } from "./pass";

/** The function that opens the seasons. */
export const SEASON_FUNCTION = 1490;
/** The item that raises the pass by the season's `addExp`. */
export const SEASON_DEED = 2690;
/** The medals count the days on which the player came, and so do the fund and the days' gifts. */
export const LOGIN_DAYS = 2;

export const daysCome = ({ typeDic }: Pick<SeasonMedalData, "typeDic">): number =>
  typeDic[LOGIN_DAYS] ?? 0;

/** When the packs are off sale. */
export const giftEnd = (
  { startTime }: Pick<Season, "startTime">,
  { start_day, limit_day }: Pick<VQSeasonTeaserGiftTbl, "start_day" | "limit_day">,
): number => startTime + (start_day - 1 + limit_day) * SECONDS_PER_DAY;

export const whyNoPacks = (
  season: Season,
  row: VQSeasonTeaserGiftTbl | undefined,
  now: number,
): Refused | undefined =>
  row && season.day >= row.start_day && now < giftEnd(season, row) ? undefined : Refused.OffSale;

/** Whoever has bought the packs opens them until the season is over; so long there is the free one. */
export function giftScreenEnd(
  season: Pick<Season, "startTime" | "closeTime">,
  row: VQSeasonTeaserGiftTbl,
  gift: UserSeasonGiftData | undefined,
  cameAt: number,
): number {
  const saleEnd = giftEnd(season, row);
  return gift?.isBuy || cameAt >= saleEnd ? season.closeTime : saleEnd;
}

export const giftRewards = (row: VQSeasonTeaserGiftTbl): ItemPair[][] => [
  row.reward1,
  row.reward2,
  row.reward3,
  row.reward4,
  row.reward5,
  row.reward6,
  row.reward7,
  row.reward8,
];

/** A pack opens on its day from the purchase on. */
export function giftState(
  gift: UserSeasonGiftData | undefined,
  collect: number,
  now: number,
  begin: number,
): PassState {
  if (!gift?.isBuy) return PassState.NoReceive;
  if (gift.arr.includes(collect)) return PassState.Recevied;
  const isDue = dayNumber(gift.buyTime, now, begin) >= collect;
  return isDue ? PassState.CanReceive : PassState.NoReceive;
}

export function fundState(
  fund: SeasonFundData,
  days: number,
  { id, typevalue2 }: Pick<VQSeasonFundTbl, "id" | "typevalue2">,
  isPaid: boolean,
): PassState {
  if ((isPaid ? fund.paidArr : fund.arr).includes(id)) return PassState.Recevied;
  const isDue = days >= typevalue2 && (!isPaid || fund.isBuy);
  return isDue ? PassState.CanReceive : PassState.NoReceive;
}

export function loginDayState(
  claimed: readonly number[],
  days: number,
  { day }: Pick<VQSeasonLogindayTbl, "day">,
): PassState {
  if (claimed.includes(day)) return PassState.Recevied;
  return days >= day ? PassState.CanReceive : PassState.NoReceive;
}

/** The pages of the skill book. */
export const lastPage = (season: number): number =>
  VQSeasonTbl.getCfg(season)?.lanxu_parameters[0] ?? 0;

/** The page that can be turned after `page`, with its price. */
export const nextPage = (page: number, season: number): VQLanxujueTbl | undefined =>
  page < lastPage(season) ? VQLanxujueTbl.getCfg(page + 1) : undefined;

/** What the pages read so far allow, in every season. */
export const bookPrivileges = (page: number): number[] =>
  VQLanxujueTbl.getAllCfg().flatMap(({ id, privilege_id }) =>
    privilege_id && id <= page ? privilege_id : [],
  );
