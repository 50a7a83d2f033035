/*
 * Counts the claimable star rewards of each land for its own red dot, again after new boss records
 * or a claimed reward.
 */
import { EventName } from "../../manager/EventName";
import { VQExploreWorldMapTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQExploreDifficultMgr } from "./VQExploreDifficultMgr";

export const landDot = (land: number): string => `${VQReddotConst.exploreMainBoss}.Land${land}`;

/** The star boxes that wait in each land. */
export class VQMainBossRedData extends VQReddotData {
  protected override readonly triggers = [
    EventName.VQ_CHAPTER_BOSS_DIFFICULT_DATA,
    EventName.VQ_CHAPTER_BOSS_DIFFICULT_REWARD,
  ];

  override realRefresh(): void {
    // Goes through all lands, even those with nothing to claim, so that a count falls back to 0.
    for (const { id } of VQExploreWorldMapTbl.rows)
      this.setCount(landDot(id), VQExploreDifficultMgr.ins.countClaimable(id));
  }
}
