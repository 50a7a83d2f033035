/*
 * Shows one ranking or its rewards in the same list, by the chosen tab. Both tabs belong to the
 * same node, so a change of tab only draws again and asks for nothing new. Whether guilds or
 * players are ranked comes from the activity's config and decides the tab's title and the rows.
 */
import "./VQActivityRankList2";
import { UI_VQActivityReLiRankView } from "../../../../../res/ui/VQActivityRank";
import { RankPage } from "../../page/RankPage";
import { remainTime } from "../../page/remainTime";
import { isOfGuilds } from "../../rules";

/** The ranking of a competition, and what its places pay. */
export class VQActivityReLiRankView extends RankPage<UI_VQActivityReLiRankView> {
  static override ui = UI_VQActivityReLiRankView;

  protected override remainText = remainTime.bare;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_tab.onChanged(this, this.show);
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    this.ui.m_timeBar.visible = this.secondsLeft > 0;
  }

  protected showRanking(): void {
    const { m_tab, m_tab_rank, m_list, m_words } = this.ui;
    m_words.text = this._node.config.desc ?? "";
    const isGuild = isOfGuilds(this._node.config);
    m_tab_rank.title = isGuild ? "探宝团排名" : "个人排名";
    if (m_tab.selectedIndex === 0) m_list.setData(this._node, false, isGuild);
    else m_list.refreshReward(this._node);
  }

  protected override _onClickInfoBtn(): void {
    this.openGroups();
  }
}
