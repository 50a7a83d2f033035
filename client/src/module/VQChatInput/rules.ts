/** What a line in the chat may hold, and who may say it, for its input and the server. */
import { enumChatType } from "../../../message/enums";
import { VQRelationshipFriendTbl as Settings } from "../../tbl";

/** In UTF-16 units. */
export const LONGEST_LINE = 100;
const MOST_SHARES = 3;
const VISIBLE = /[^\p{C}\p{Z}\p{Default_Ignorable_Code_Point}\u2800]/u;

export const whyNoLine = (text: string): string | undefined =>
  VISIBLE.test(text) ? undefined : "还没写字呢";

export const whyTooLong = (length: number): string | undefined =>
  length > LONGEST_LINE ? `输入内容过长,最大${LONGEST_LINE}字` : undefined;

/** Strangers are spoken to from some level on. */
export function whyNoVoice(channel: enumChatType, shipGrade: number): string | undefined {
  const { world_level, private_level } = Settings;
  const level = channel === enumChatType.privateChat ? private_level : world_level;
  return shipGrade < (level ?? 0) ? `到${level}级就能说` : undefined;
}

export const whyNoShares = (count: number): string | undefined =>
  count > MOST_SHARES ? `一次最多分享${MOST_SHARES}样` : undefined;
