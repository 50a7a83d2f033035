import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";

/** Of a ranking that only shows its places any more. */
export const SETTLED = "名次已定";

/** How long something still counts at an entrance that tells no seconds. `end` 0 is none. */
export function timeLeft(end: number): string {
  if (end === 0) return "";
  const seconds = end - ServerTime.serverTime;
  if (seconds <= 0) return SETTLED;
  const format = seconds >= SECONDS_PER_DAY ? "d天h小时" : "h小时m分";
  return `还有${DateUtil.getDH_countdown(seconds, format)}`;
}
