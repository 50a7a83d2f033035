/** What client and server both judge the ladder by. */
import type { TianTiData } from "../../../../message/game/TianTiMsg";
import { VQLadderBattleTbl, VQLadderBattleWeeklyTbl, z7z8Tbl } from "../../../tbl";
import { SECONDS_PER_WEEK, weekStart } from "../../../utils/calendar";

const SEASON_LENGTH = 2 * SECONDS_PER_WEEK;

export interface FreeMatches {
  most: number;
  /** Seconds until another one is there. */
  each: number;
}

/** In jade; nothing once the day's are bought. */
export function matchPrice({ day_buy_count }: TianTiData): number | undefined {
  return z7z8Tbl.getValueToArrNumber("ladder_buy")?.at(day_buy_count);
}

export function stepOf(points: number): VQLadderBattleTbl | undefined {
  return VQLadderBattleTbl.getCfg(VQLadderBattleTbl.getCfgIdByExp(points));
}

/** The rows that pay whoever reaches them for the first time. */
export function firstRewards(): VQLadderBattleTbl[] {
  return VQLadderBattleTbl.getAllCfg().filter(({ first_reward }) => first_reward);
}

export function dueWeekly({ week_count, week_taken_arr }: TianTiData): VQLadderBattleWeeklyTbl[] {
  return VQLadderBattleWeeklyTbl.getAllCfg().filter(
    ({ id, fight_val }) => week_count >= fight_val && !week_taken_arr.includes(id),
  );
}

/** Seasons begin on a Monday when the world's day turns, the first with the world. */
export function ladderSeasonEnd(openedAt: number, now: number, dayBegin: number): number {
  const origin = weekStart(openedAt, dayBegin);
  return origin + (Math.floor((now - origin) / SEASON_LENGTH) + 1) * SEASON_LENGTH;
}
