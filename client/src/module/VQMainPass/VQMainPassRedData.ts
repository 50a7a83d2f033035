/*
 * Puts on each land's dot the number of its rows with a waiting reward; a land with none gets 0,
 * which clears an earlier count.
 */
import { EventName } from "../../manager/EventName";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQMainPassData } from "./VQMainPassData";

/** What waits on the passes of the lands. */
export class VQMainPassRedData extends VQReddotData {
  protected override readonly triggers = [
    EventName.VQ_GROWTH_FUND_REFRESH,
    EventName.VQ_CHAPTER_BOSS_DIFFICULT_DATA,
  ];

  override realRefresh(): void {
    for (const entry of VQMainPassData.getArr())
      this.setCount(entry.getRedName(), entry.dueRows.length);
  }
}
