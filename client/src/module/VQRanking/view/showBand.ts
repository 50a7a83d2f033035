/*
 * Fills one reward row: a band of a single place goes to showRank, a wider one such as [4, 10]
 * shows its text instead of a medal.
 */
import type { BandRow } from "../../../../res/ui/VQRanking";
import { NO_MEDAL, showRank } from "../../kit/VQRankList";
import { bandText, type RewardBand } from "../rules/rewardBands";

export function showBand(band: RewardBand, cell: BandRow): void {
  const [first, last] = band.rank;
  if (first === last) showRank(cell, first);
  else {
    cell.m_place.selectedIndex = NO_MEDAL;
    cell.m_rank.text = bandText(band);
  }
  cell.m_rewards.show(band.reward);
}
