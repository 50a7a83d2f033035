/** Moves the clock of a development server. The game hears of the new time by the socket. */
import { http } from "../../../engine";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { z7z8Tbl } from "../tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  timeOfDay,
  weekStart,
} from "../utils/calendar";
import { DateUtil } from "../utils/DateUitl";
import { ServerTime } from "../utils/ServerTime";

/** Gives the new time, in seconds. */
export async function moveServerClock(seconds: number): Promise<number> {
  const { ok, text } = await http.post("/api/dev/clock", JSON.stringify({ seconds }));
  if (!ok) throw new Error(`the server's clock was not moved: ${text}`);
  return (JSON.parse(text) as { now: number }).now;
}

/** The same for a tester, who is told. */
export async function skipTime(seconds: number): Promise<void> {
  const now = await moveServerClock(seconds).catch(() => undefined);
  FloatEffect.upItems(now ? `现在是 ${DateUtil.getYTD_hms(now * 1000)}` : "服务器没有答应");
}

export function skipToNextDay(): Promise<void> {
  return skipToNext(dayStart, SECONDS_PER_DAY);
}

export function skipToNextWeek(): Promise<void> {
  return skipToNext(weekStart, SECONDS_PER_WEEK);
}

function skipToNext(startOf: typeof dayStart, length: number): Promise<void> {
  const now = ServerTime.serverTime;
  const reset = timeOfDay(z7z8Tbl.getValueToNumber("server_reset") ?? 0);
  return skipTime(startOf(now, reset) + length - now);
}
