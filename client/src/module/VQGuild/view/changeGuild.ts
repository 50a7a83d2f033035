import type { GuildFieldTexts } from "../../../../message/commands";
import type { FUIBase } from "../../../manager/FGUI";
import { CLEARED } from "../rules";
import { VQGuildMgr } from "../VQGuildMgr";

/** In the order of the request. */
const FIELDS = [
  "name",
  "logo",
  "declaration",
  "notice",
  "namePrefix",
  "combatLimit",
  "needReview",
] as const;

export type GuildWords = { [Field in (typeof FIELDS)[number]]?: string | number };

/**
 * Changes what the guild says of itself, and closes the window once the server has agreed. What the
 * player has left as it was `shown` to him is not sent: another officer may have changed it since.
 */
export function changeGuild(view: FUIBase, wanted: GuildWords, shown: GuildWords): void {
  const strvalue = FIELDS.map((field) =>
    wanted[field] === shown[field] ? "" : String(wanted[field]) || CLEARED,
  ) as GuildFieldTexts;
  if (strvalue.every((text) => text === "")) return view.close();
  VQGuildMgr.ins.changeGuildInfo(strvalue, () => {
    if (!view.destroyed) view.close();
  });
}
