import { DC } from "../../manager/DataCenter";
import { type VQDialogTbl, VQNpcTbl, VQSkinTbl } from "../../tbl";
import { heroSkinOf } from "../../utils/VQViewUtils/players";
import { VQResUrlEm } from "../../VQDefines";

/** A line's `origin`: the player's own hero, below this an NPC, from it on a skin. */
export const HERO = 0;
const FIRST_SKIN = 100;

/** The picture of a line's speaker; none for a voice that is heard and not seen. */
export function bustOf({ origin, emojiArr }: Pick<VQDialogTbl, "origin" | "emojiArr">): string {
  const res = origin === null ? undefined : resOf(origin);
  return res ? `dynamic/bust/${emojiArr?.[0] ?? "calm"}/${res}.png` : "";
}

function resOf(origin: number): string | undefined {
  if (origin === HERO) return heroSkinOf(DC.selfVo)[0].slice(VQResUrlEm.skillBaseUrl.length);
  return origin < FIRST_SKIN ? VQNpcTbl.getCfg(origin)?.res : VQSkinTbl.getCfg(origin)?.res;
}
