import { enumStatus } from "../../../../message/enums";
import type { OneMailBase } from "../../../../message/game/MailMsg";
import { LEVEL_UP_MAIL } from "../../VQGuild/rules";
import { VQMailMgr } from "../../VQMail/VQMailMgr";

/** The guild's new levels whose share the player has not fetched, the newest first. */
export const levelUpMails = (): OneMailBase[] =>
  VQMailMgr.getMailDataById(LEVEL_UP_MAIL)
    .filter(({ isGetBonus }) => isGetBonus === enumStatus.kelingqu)
    .sort((a, b) => b.startTime - a.startTime);
