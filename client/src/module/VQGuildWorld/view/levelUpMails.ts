import { enumStatus } from "../../../../message/enums";
import type { OneMailBase } from "../../../../message/game/MailMsg";
import { VQMailMgr } from "../../VQMail/VQMailMgr";

const LEVEL_UP_MAIL = 6;

/** The guild's new levels whose share the player has not fetched, the newest first. */
export const levelUpMails = (): OneMailBase[] =>
  VQMailMgr.getMailDataById(LEVEL_UP_MAIL)
    .filter(({ isGetBonus }) => isGetBonus === enumStatus.kelingqu)
    .sort((a, b) => b.startTime - a.startTime);
