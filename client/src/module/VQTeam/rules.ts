import { VQTeamTreasureSetTbl } from "../../tbl";

/** So long an application to a room waits for its leader's answer. */
export const APPLICATION_SECONDS = 30;
/** The key to the spirit realm, which stands in for a ticket. */
export const REALM_KEY = 207;
/** Doubles a run's prizes. Those that come by the day are the controller's `doubleNum`, not the bag's. */
export const COMPASS = 220;
/** `VQTeamTreasure.type` of a side line's run: nobody rates it, and its cards cost nothing. */
export const SIDE_LINE = 1;

/** Whoever has refused too many matches waits for the next. */
export const whyBarred = (barredUntil: number, now: number): string | undefined =>
  now < barredUntil ? "由于您近期多次拒绝玩法匹配结果，暂时将无法使用匹配功能" : undefined;

/** A new day fills the tickets up; more than that are kept. */
export function ticketsNow(tickets: number, isOfEarlierDay: boolean): number {
  return isOfEarlierDay ? Math.max(tickets, VQTeamTreasureSetTbl.joinCount_max ?? 0) : tickets;
}
