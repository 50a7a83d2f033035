import { enumStatus } from "../../../../message/enums";
import type { OneMailBase } from "../../../../message/game/MailMsg";
import { LEVEL_UP_MAIL } from "../../VQGuild/rules";
import { VQMailMgr } from "../../VQMail/VQMailMgr";

/** The guild's new levels whose share the player has not fetched, the newest first. */
export const levelUpMails = (): OneMailBase[] =>
  allLevels().filter(({ isGetBonus }) => isGetBonus === enumStatus.kelingqu);

/** Which level that letter tells of, when the guild has come to `level`: each has one of its own. */
export const levelOf = (id: string, level: number): number =>
  level -
  Math.max(
    0,
    allLevels().findIndex(({ mailId }) => mailId === id),
  );

const allLevels = (): OneMailBase[] =>
  VQMailMgr.getMailDataById(LEVEL_UP_MAIL).toSorted((a, b) => b.startTime - a.startTime);
