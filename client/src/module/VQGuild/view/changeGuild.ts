import type { GuildFieldTexts } from "../../../../message/commands";
import type { FUIBase } from "../../../manager/FGUI";
import { VQGuildMgr } from "../VQGuildMgr";

interface Changes {
  name?: string;
  logo?: number;
  declaration?: string;
  notice?: string;
  namePrefix?: string;
  combatLimit?: number;
  needReview?: boolean;
}

/** Changes what the guild says of itself, and closes the window once the server has agreed. */
export function changeGuild(view: FUIBase, changes: Changes): void {
  const { name, logo, declaration, notice, namePrefix, combatLimit, needReview } = changes;
  const strvalue = [
    name,
    logo,
    declaration,
    notice,
    namePrefix,
    combatLimit,
    needReview === undefined ? undefined : Number(needReview),
  ].map((value) => String(value ?? "")) as GuildFieldTexts;
  VQGuildMgr.ins.changeGuildInfo(strvalue, () => {
    if (!view.destroyed) view.close();
  });
}
