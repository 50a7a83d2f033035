import { escapeMarkup } from "../../../../engine/text/markup";
import { ChatManager } from "../../manager/ChatManager";
import { pictured } from "../chat/chatWords";

/** A line as others quote it: who said it, and what. Nothing for one that is gone. */
export function quoteOf(uuid: string, scale = 0.6): string {
  const line = uuid ? ChatManager.ins.getChatVoByUuid(uuid) : undefined;
  if (!line) return "";
  return pictured(`${escapeMarkup(line.nickname)}:${line.content}`, 256, scale, "");
}
