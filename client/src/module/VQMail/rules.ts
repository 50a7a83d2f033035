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
