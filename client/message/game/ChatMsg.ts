import { enumChatType } from "../enums";
import { ARRAY, CLASS, MessageBase, STRING, UINT16, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { BaseUserData1 } from "./BaseUserData";

/** A line for the marquee. */
export class HornMessageGS2C extends MessageBase {
  static override DES = fields(() => [
    ["noticeid", UINT16],
    ["noticePara", ARRAY, [STRING]],
  ]);
  static override RENEWED = ["noticePara"];

  noticeid = 0;
  /** The values for the placeholders of the notice's text. */
  noticePara: string[] = [];
}

export class ChatC2GS extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["msg", STRING],
    ["username", STRING],
    ["z7z8Str", STRING],
  ]);

  type = enumChatType.def0;
  msg = "";
  /** The receiver of a private line. */
  username = "";
  /** Parts joined by "|", the first of which is a `z7z8ChatType`: 1 deletes and 2 comments on the line named next. */
  z7z8Str = "";
}

/** One chat line; the user's fields are the sender's, and empty where the game itself speaks. */
export class ChatGS2C extends BaseUserData1 {
  static override DES = fields(() => [
    ["uuid", STRING],
    ["type", UINT8],
    ["msg", STRING],
    ["z7z8Str", STRING],
    ["createTime", UINT32],
    ["expiredTime", UINT32],
    ["pUsername", STRING],
    ["pNickname", STRING],
    ["curChat", UINT32],
    ...BaseUserData1.DES,
  ]);

  uuid = "";
  type = enumChatType.def0;
  msg = "";
  z7z8Str = "";
  createTime = 0;
  /** 0 for never. */
  expiredTime = 0;
  /** Of a private line: whom it is for. */
  pUsername = "";
  pNickname = "";
  /** The chat frame that the sender wears. */
  curChat = 0;
}

/** The chat history, sent after the login. */
export class ChatGS2CArray extends MessageBase {
  static override DES = fields(() => [["chatArr", ARRAY, [CLASS, ChatGS2C]]]);

  chatArr: ChatGS2C[] | undefined;

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.chatArr = undefined;
  }
}

export const ChatMsg: RecordIds = {
  1401: HornMessageGS2C,
  1402: ChatC2GS,
  1403: ChatGS2C,
  1404: ChatGS2CArray,
};
