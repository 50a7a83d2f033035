/*
 * Fills the gem holes of a deputy, choosing the rows to list and the look of each cell.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { VQGemStoneHoleUnlockTbl } from "../../tbl";
import type { VQItem } from "../item/VQItem";
import { frameUrl } from "../item/rewardLook";
import { isHoleOpen } from "./rules";

export function shownHoles({ lv }: DeputyGS2C): VQGemStoneHoleUnlockTbl[] {
  // show_level is apart from the unlock_level that isHoleOpen checks, so a listed hole can still
  // be locked.
  return VQGemStoneHoleUnlockTbl.getAllCfg().filter((row) => row.show_level <= lv);
}

/** Its gem, a plus, or a lock. */
export function showHole(cell: VQItem, pet: DeputyGS2C, hole: number): void {
  const gemId = pet.gemIdArr[hole];
  cell.showTips = false;
  cell.setData(gemId || 0);
  if (!gemId) cell.m_bg.icon = frameUrl(1);
  cell.m_state.selectedPage = gemId ? "normal" : isHoleOpen(pet, hole) ? "add" : "locked";
}
