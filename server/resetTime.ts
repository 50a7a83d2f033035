import { z7z8Tbl } from "../client/src/tbl";
import { timeOfDay } from "../client/src/utils/calendar";

/** When the game's day begins, as the `begin` of the calendar's functions. */
export function resetTime(): number {
  return timeOfDay(z7z8Tbl.getValueToNumber("server_reset") ?? 0);
}

/** The last second of the game's day: what is paid then counts all of it, and nothing has begun anew. */
export const dayEnd = (): number => resetTime() - 1;
