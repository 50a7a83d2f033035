/*
 * Shows the loot that comes as the first opening argument, and how many raids are left: the
 * table's limit less those already made, but never below 0. With a limit of 5 and 2 made, 3
 * remain; the inherited `showEntries` does the rest.
 */
import { UI_VQGuildWorldTakeReward } from "../../../../res/ui/VQGuildWorld";
import type { Inventory } from "../../../manager/DataCenter/Stock";
import { VQGuildRuinSettingTbl } from "../../../tbl";
import { GetRewardMgr } from "../../VQGetReward/GetRewardMgr";
import { VQGuildRuinHuntMgr } from "../../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { SpoilsPopup } from "./SpoilsPopup";

/** What he has carried out of somebody else's ruin. */
export class VQGuildWorldTakeReward extends SpoilsPopup<UI_VQGuildWorldTakeReward> {
  static override ui = UI_VQGuildWorldTakeReward;

  override onEnable([loot]: [loot: Inventory, eventGuid: string]): void {
    const most = VQGuildRuinSettingTbl.getValue("loot_number") ?? 0;
    const count = Math.max(0, most - VQGuildRuinHuntMgr.ins.yijiLootNum);
    this.ui.m_lab_left.setVars({ count });
    this.showEntries(GetRewardMgr.parseVQData(loot));
  }
}
