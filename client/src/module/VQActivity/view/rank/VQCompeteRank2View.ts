/*
 * Shows a ranking or its rewards by tab, with the player's own place, score and reward below on
 * both. The own place is searched in the rows given to `showRanking`, so it is redrawn with them.
 */
import "./VQActivityRankList2";
import { UI_VQCompeteRank2View } from "../../../../../res/ui/VQActivityRank";
import type { OneRankInfo } from "../../../../../message/game/OneRankInfo";
import { DC } from "../../../../manager/DataCenter";
import { enumWindowAniType, UINameConst } from "../../../../manager/FGUI";
import { showRank } from "../../../kit/VQRankList";
import { RankPage } from "../../page/RankPage";
import { remainTime } from "../../page/remainTime";
import { rewardOfPlace } from "../../rules";

/** A ranking with the player's own place and reward below it. */
export class VQCompeteRank2View extends RankPage<UI_VQCompeteRank2View> {
  static override ui = UI_VQCompeteRank2View;

  protected override remainText = remainTime.short;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_tab.onChanged(this, this.show);
    this.ui.m_btn_view.onClick(this, this.openRewards);
  }

  protected showRanking(rows: readonly OneRankInfo[]): void {
    const { m_tab, m_list, m_rank, m_ownScore, m_ownRewards, m_btn_info } = this.ui;
    this.ui.m_words.text = this._node.config.desc ?? "";
    // Gives -1 for a player outside the rows, so `showRank` below gets 0 as his place.
    const at = rows.findIndex(({ username }) => username === DC.selfVo.username);
    if (m_tab.selectedIndex === 0) m_list.setData(this._node);
    // The own place stands below, with its reward.
    m_list.m_ranks.m_foot.visible = false;
    if (m_tab.selectedIndex === 1) m_list.refreshReward(this._node);
    showRank(this.ui, at + 1);
    m_rank.fontSize = at < 0 ? 36 : 50;
    // The total comes from the activity's data and not from a row, so an unranked player sees his
    // score too.
    m_ownScore.text = `我的积分 ${this._activityData.allCount}`;
    // Found at index 2, the player is third, and his reward is looked up for place 3 with his
    // score there. Without a place there is none.
    m_ownRewards.show(at < 0 ? null : rewardOfPlace(this._node.cfgId, at + 1, rows[at].value1));
    m_btn_info.visible = this._node.config.isWorld > 0;
  }

  protected override _onClickInfoBtn(): void {
    this.openGroups();
  }

  private openRewards(): void {
    this.openWindow(UINameConst.VQCompeteRank2RewardView, {
      showAni: enumWindowAniType.Scale,
      completeCallback: (view) => view.refresh(this._node),
    });
  }
}
