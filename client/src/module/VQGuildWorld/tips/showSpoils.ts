import type { RewardList } from "../../../../res/ui/VQCommon/RewardList";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { spoilsOf } from "../rules/spoils";

/** What the target brings a member of the player's guild. */
export function showSpoils(
  list: Pick<RewardList, "show">,
  target: Parameters<typeof spoilsOf>[0],
): void {
  const { goods, isMost } = spoilsOf(target, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
  list.show(goods, { each: (cell) => (cell.levelText = isMost ? "最多" : "") });
}
