/** What client and server both judge the arena by. */
import type { ArenaData } from "../../../message/game/ArenaData";
import type { ItemPair } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, timeOfDay, weekStart } from "../../utils/calendar";

/** How long a beaten player is left alone in the lists, and how long in the log. */
export const LIST_PROTECTION = 60;
export const LOG_PROTECTION = 300;
export const REPLAY_LIFE = 3 * SECONDS_PER_DAY;
/** Of the sheet of seasons. After the last the first comes again. */
const SEASONS = 13;
const SEASON_LENGTH = 2 * SECONDS_PER_WEEK;
const [FIRST_HOUR, LAST_HOUR] = [10, 22];

export interface Season {
  id: number;
  /** A Monday morning; the first season begins with the world. */
  start: number;
  /** The evening of the Sunday after the next. */
  end: number;
}

/** The season that runs, or in the night between two the one to come. */
export function seasonAt(openedAt: number, now: number): Season {
  const origin = weekStart(openedAt);
  const night = SECONDS_PER_DAY - timeOfDay(LAST_HOUR);
  const number = Math.floor((now + night - origin) / SEASON_LENGTH);
  const monday = origin + number * SEASON_LENGTH;
  return {
    id: (number % SEASONS) + 1,
    start: number === 0 ? openedAt : monday + timeOfDay(FIRST_HOUR),
    end: monday + SEASON_LENGTH - night,
  };
}

/** Of the day's next purchase; nothing once all are made. */
export function ticketPrice(
  prices: readonly ItemPair[],
  { buyTimes }: Pick<ArenaData, "buyTimes">,
): ItemPair | undefined {
  return prices.at(buyTimes);
}

/** Seconds until he may be challenged again; 0 for one who may. */
export function protectionLeft(protectTime: number, now: number, length = LIST_PROTECTION): number {
  return protectTime > 0 ? Math.max(protectTime + length - now, 0) : 0;
}
