import { eRankType } from "../../../../message/enums";
import type { UI_VQBigWorldMapMainView } from "../../../../res/ui/VQBigWorld";
import type { FUIBase } from "../../../manager/FGUI";
import { askRanking } from "../../VQRanking/askRanking";

const ROWS = 3;
const LONGEST_NAME = 5;

/** Who has finished the most side lines. Until somebody has, there is no list. */
export function showLandRanking(
  owner: FUIBase,
  part: UI_VQBigWorldMapMainView["m_comp_rank"],
): void {
  part.visible = false;
  askRanking(owner, eRankType.sideLines, ROWS, ({ rows }) => {
    part.visible = rows.length > 0;
    part.m_list_rank.setData(rows, ({ nickname, value1 }, cell, index) => {
      const isLong = nickname.length >= LONGEST_NAME;
      cell.m_lab_name.text = isLong ? `${nickname.slice(0, LONGEST_NAME)}…` : nickname;
      cell.m_lab_rank.text = `${value1}`;
      cell.m_rank.selectedIndex = index;
    });
  });
}
