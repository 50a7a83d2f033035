/*
 * Fills a list row from a whole mail, with the sending time worded against the server's clock, as
 * the opened mail words it too.
 */
import { enumStatus } from "../../../message/enums";
import type { OneMailData } from "../../../message/game/MailMsg";
import type { MailRow } from "../../../res/ui/VQMail";
import { daysBetween } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { calls } from "./rules";

/** "今天 12:30", "昨天 09:00", then "3天前". With a clock time beside it, the day turns at midnight. */
export function sentText(startTime: number): string {
  const days = daysBetween(startTime, ServerTime.serverTime);
  // Zero or less falls through to today, so a mail dated slightly ahead of the clock does not read
  // as days old.
  if (days > 1) return `${days}天前`;
  // `startTime` counts seconds and `getHM` takes milliseconds.
  return `${days === 1 ? "昨天" : "今天"} ${DateUtil.getHM(startTime * 1000)}`;
}

export function showMail(cell: MailRow, mail: OneMailData): void {
  cell.m_title.text = mail.title;
  cell.m_text.text = mail.content;
  cell.m_time.text = sentText(mail.startTime);
  cell.m_rewards.show(ItemMgr.getItemArr(mail.bonus, true), {
    claimed: mail.isGetBonus === enumStatus.yilingqu,
  });
  cell.m_state.selectedPage = calls(mail) ? "fresh" : "read";
}
