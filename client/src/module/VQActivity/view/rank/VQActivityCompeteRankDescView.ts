/*
 * Two windows that list what the places of a ranking pay, the first with the activity's
 * description above. Neither draws anything by itself: whoever opens one has to call `refresh`
 * with the node, as the ranking pages do in their `completeCallback`.
 */
import {
  UI_VQActivityCompeteRankDescView,
  UI_VQCompeteRank2RewardView,
} from "../../../../../res/ui/VQActivityRank";
import { FUIBase } from "../../../../manager/FGUI";
import type { VQActivityNode } from "../../VQActivityNode";
import { showRewards } from "./VQActivityRankList2";

/** How a competition goes, and what its places pay. */
export class VQActivityCompeteRankDescView extends FUIBase<UI_VQActivityCompeteRankDescView> {
  static override ui = UI_VQActivityCompeteRankDescView;

  refresh(node: VQActivityNode): void {
    this.ui.m_text.text = node.config.desc ?? "";
    showRewards(this.ui.m_list, node);
  }
}

export class VQCompeteRank2RewardView extends FUIBase<UI_VQCompeteRank2RewardView> {
  static override ui = UI_VQCompeteRank2RewardView;

  refresh(node: VQActivityNode): void {
    showRewards(this.ui.m_list, node);
  }
}
