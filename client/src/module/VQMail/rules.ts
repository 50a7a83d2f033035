import { enumStatus } from "../../../message/enums";
import type { OneMailBase } from "../../../message/game/MailMsg";

/** A box holds so many mails; then the oldest with nothing to claim goes. */
export const MOST_MAILS = 100;

export function calls({ isRead, isGetBonus }: OneMailBase): boolean {
  return isGetBonus === enumStatus.def0 ? !isRead : isGetBonus === enumStatus.kelingqu;
}

/** Only such a one goes with those that are deleted. */
export const isDone = ({ isRead, isGetBonus }: OneMailBase): boolean =>
  isRead && isGetBonus !== enumStatus.kelingqu;

/** What still waits in a mail keeps it, and so do words unread. */
export function whyNoClearing(mails: readonly OneMailBase[]): string | undefined {
  if (mails.some(isDone)) return undefined;
  if (mails.length === 0) return "没有邮件可删";
  const isFull = ({ isGetBonus }: OneMailBase) => isGetBonus === enumStatus.kelingqu;
  return mails.every(isFull) ? "先把附件领走" : "还没有读过的邮件";
}
