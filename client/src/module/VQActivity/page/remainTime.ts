/*
 * Turns a number of seconds into the countdown texts of activity pages, with units that grow
 * coarser the more time is left.
 */
import { DateUtil } from "../../../utils/DateUitl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../utils/calendar";

type Format = (seconds: number) => string;

const withPrefix =
  (prefix: string): Format =>
  (seconds) => {
    // 90061 seconds are 1 day and a rest of 3661, so hours and minutes follow; seconds are told
    // only below a day.
    const days = Math.floor(seconds / SECONDS_PER_DAY);
    return days > 0
      ? `${prefix}${days}天${DateUtil.getHMS_countdown(seconds % SECONDS_PER_DAY, "h小时m分", false)}`
      : prefix + DateUtil.getHMS_countdown(seconds, "h小时m分s秒", false);
  };

/** How long an activity still goes on, as its page writes it. */
export const remainTime = {
  standard: withPrefix("剩余时间："),
  short: withPrefix("剩余："),
  bare: withPrefix(""),
  gift: (seconds) => {
    const days = Math.floor(seconds / SECONDS_PER_DAY);
    const rest = seconds % SECONDS_PER_DAY;
    // Coarser than the others: minutes drop out from a day on, seconds from an hour on.
    if (days > 0) return `剩余:${days}天${DateUtil.getHMS_countdown(rest, "h小时", false)}`;
    return seconds >= SECONDS_PER_HOUR
      ? `剩余:${DateUtil.getHMS_countdown(seconds, "h小时m分", false)}`
      : `剩余:${DateUtil.getMS_countdown(seconds, "m分s秒")}`;
  },
} satisfies Record<string, Format>;
