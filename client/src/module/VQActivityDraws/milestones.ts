import type { UIList } from "../../../../engine";
import type { MilestoneCell } from "../../../res/ui/VQActivityDraws";
import type { ItemPair } from "../../tbl";

/** A reward for what the draws have passed. */
export interface Milestone {
  title: string;
  reward: readonly ItemPair[];
  isReached: boolean;
  /** It is the next one. */
  isNear?: boolean;
  isClaimed: boolean;
  claim(): void;
}

/** Those to come are pale and show their tips; one that waits calls, and is taken by a tap. */
export function showMilestones(list: UIList<MilestoneCell>, rows: readonly Milestone[]): void {
  list.setData(rows, ({ title, reward, isReached, isNear, isClaimed, claim }, cell) => {
    const isFresh = isReached && !isClaimed;
    cell.m_title.text = title;
    cell.m_second.visible = reward.length > 1;
    [cell.m_item, cell.m_second].forEach((item, at) => {
      if (!reward[at]) return;
      item.setData(...reward[at]);
      item.m_state.selectedPage = isClaimed ? "claimed" : "normal";
      item.showTips = !isFresh;
    });
    cell.m_item.shining = isFresh;
    cell.m_red.visible = isFresh;
    cell.m_c1.selectedIndex = isClaimed ? 2 : Number(isReached || isNear);
    cell.setClick(isFresh ? claim : null);
  });
}
