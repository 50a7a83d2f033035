import { enumStatus } from "../../../message/enums";
import type { OneMailBase } from "../../../message/game/MailMsg";
import { VQRelationshipGiftTbl } from "../../tbl";
import { VQMailMgr } from "../VQMail/VQMailMgr";

/** Of the gifts' window. */
export enum GiftPage {
  Give = 0,
  Got = 1,
}

/** The gifts of friends that wait to be taken. They are mails which the mail box does not list. */
export function waitingGifts(): OneMailBase[] {
  return VQRelationshipGiftTbl.getAllCfg()
    .flatMap(({ mail }) => VQMailMgr.getMailDataById(mail))
    .filter(({ isGetBonus }) => isGetBonus === enumStatus.kelingqu);
}
