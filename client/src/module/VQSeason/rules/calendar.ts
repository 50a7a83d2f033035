/** Which season runs. They follow one another from the server's first day, after the last the first again. */
import { VQSeasonTbl } from "../../../tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY } from "../../../utils/calendar";

export enum SeasonState {
  None = 0,
  Running = 2,
  /** The last day: the places are settled, nothing counts, and what was reached can still be claimed. */
  Ended = 3,
}

export interface Season {
  row: VQSeasonTbl;
  state: SeasonState;
  /** The first second, that from which nothing counts, and that at which the next season begins. */
  startTime: number;
  endTime: number;
  closeTime: number;
  /** The day of the season, from 1. */
  day: number;
}

/** On its last day nothing is sold, and nothing raises the pass. */
export const whyOver = (season: Season | undefined): string | undefined =>
  season?.state === SeasonState.Ended ? "赛季已结束" : undefined;

/** `begin` is the second at which the game's day begins. */
export function seasonAt(openedAt: number, now: number, begin: number): Season | undefined {
  const rows = VQSeasonTbl.getAllCfg();
  const cycle = rows.at(-1)?.end_time ?? 0;
  const today = dayNumber(openedAt, now, begin);
  if (cycle <= 0 || today < 1) return undefined;
  const dayOfCycle = ((today - 1) % cycle) + 1;
  const row = rows.find((one) => one.star_time <= dayOfCycle && dayOfCycle <= one.end_time);
  if (!row) return undefined;
  const day = dayOfCycle - row.star_time + 1;
  const startTime = dayStart(openedAt, begin) + (today - day) * SECONDS_PER_DAY;
  const closeTime = startTime + (row.end_time - row.star_time + 1) * SECONDS_PER_DAY;
  const endTime = closeTime - SECONDS_PER_DAY;
  const state = now < endTime ? SeasonState.Running : SeasonState.Ended;
  return { row, state, startTime, endTime, closeTime, day };
}
