/*
 * Fills the ranking part of the map window with the top rows for side lines, and gives its button
 * the folding.
 */
import { eRankType } from "../../../../message/enums";
import type { UI_VQBigWorldMapMainView } from "../../../../res/ui/VQBigWorld";
import type { FUIBase } from "../../../manager/FGUI";
import { askRanking } from "../../VQRanking/askRanking";

const ROWS = 3;
const LONGEST_NAME = 5;

/** Who has finished the most side lines. Until somebody has, there is no list to unfold. */
export function showLandRanking(
  owner: FUIBase,
  { m_comp_rank: part, m_btn_rank, m_ranks }: UI_VQBigWorldMapMainView,
): void {
  // Switches between pages 0 and 1.
  m_btn_rank.setClick(() => (m_ranks.selectedIndex = 1 - m_ranks.selectedIndex));
  askRanking(owner, eRankType.sideLines, ROWS, ({ rows }) => {
    // The button stays hidden for an empty answer.
    m_btn_rank.visible = rows.length > 0;
    part.m_list_rank.setData(rows, ({ nickname, value1 }, cell, index) => {
      // Splits by code points, so the cut below cannot tear a surrogate pair such as an emoji
      // apart.
      const letters = Array.from(nickname);
      const isLong = letters.length >= LONGEST_NAME;
      cell.m_lab_name.text = isLong ? `${letters.slice(0, LONGEST_NAME).join("")}…` : nickname;
      cell.m_lab_rank.text = `${value1}`;
      // The place in the answer picks the page, 0 for the first.
      cell.m_rank.selectedIndex = index;
    });
  });
}
