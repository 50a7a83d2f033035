import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../../utils/calendar";

const MOST_DAYS = 10;

/** How long ago somebody was online, by the server's seconds. */
export function lastOnline(time: number, now: number): string {
  const ago = now - time;
  const days = Math.floor(ago / SECONDS_PER_DAY);
  if (days > 0) return `${Math.min(days, MOST_DAYS)}天前`;
  if (ago > SECONDS_PER_HOUR) return `${Math.floor(ago / SECONDS_PER_HOUR)}小时前`;
  return ago > 60 ? `${Math.floor(ago / 60)}分钟前` : "刚刚";
}
