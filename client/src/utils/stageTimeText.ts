import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "./calendar";
import { DateUtil } from "./DateUitl";
import { minutesAndSeconds } from "./timeText";

/** How long a stage of a contest still lasts. */
export function stageTimeText(left: number): string {
  if (left <= 0) return "00:00";
  if (left > SECONDS_PER_DAY) return DateUtil.getDH_countdown(left, "d天h小时");
  if (left > SECONDS_PER_HOUR) return DateUtil.getHMS_countdown(left, "h小时m分钟");
  return minutesAndSeconds(left); // a whole hour reads "60:00"
}
