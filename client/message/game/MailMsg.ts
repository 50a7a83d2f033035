import { enumStatus } from "../enums";
import { ARRAY, BOOLEAN, CLASS, MessageBase, STRING, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** A mail's header. Sent alone it announces a new mail. */
export class OneMailBase extends MessageBase {
  static override DES = fields(() => [
    ["mailId", STRING],
    ["mailCfgId", UINT32],
    ["isRead", BOOLEAN],
    ["isGetBonus", UINT8],
    ["startTime", UINT32],
  ]);

  mailId = "";
  mailCfgId = 0;
  isRead = false;
  /** The attachment: none, claimable or claimed. */
  isGetBonus = enumStatus.def0;
  startTime = 0;
}

/** A whole mail: the answer to reading it. */
export class OneMailData extends OneMailBase {
  static override DES = fields(() => [
    ["title", STRING],
    ["content", STRING],
    ["bonus", CLASS, InventoryAddGS2C],
    ...OneMailBase.DES,
  ]);

  title = "";
  content = "";
  bonus = new InventoryAddGS2C();
}

/** Sent at the login. */
export class UserMailList extends MessageBase {
  static override DES = fields(() => [["mailArr", ARRAY, [CLASS, OneMailBase]]]);

  mailArr: OneMailBase[] | undefined;

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.mailArr = undefined;
  }
}

export class MailMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["mailIdArr", ARRAY, [STRING]],
    ["invZ7Z8Str", STRING],
  ]);

  /** A `MailAction`. */
  type = 0;
  mailIdArr: string[] = [];
  /** Comes back as the tag of the resulting inventory delta. */
  invZ7Z8Str = "";
}

export const MailMessages: RecordIds = {
  2901: OneMailBase,
  2902: OneMailData,
  2903: UserMailList,
  2904: MailMsg,
};
