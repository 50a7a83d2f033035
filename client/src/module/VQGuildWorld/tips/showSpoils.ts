import type { RewardList } from "../../../../res/ui/VQCommon/RewardList";
import type { ItemPair } from "../../../tbl";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { spoilsOf } from "../rules/spoils";

/** What the target brings a member of the player's guild; `forLeading` comes on top if others follow him. */
export function showSpoils(
  list: Pick<RewardList, "show">,
  target: Parameters<typeof spoilsOf>[0],
  forLeading: readonly ItemPair[] = [],
): void {
  const { goods, isMost } = spoilsOf(target, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
  const mark = isMost ? "最多" : "";
  list.show([...goods, ...forLeading], {
    each: (cell, at) => (cell.levelText = at < goods.length ? mark : "带队"),
  });
}
