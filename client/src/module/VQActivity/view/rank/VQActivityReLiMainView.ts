/*
 * Shows two bonfires on one page, the tab deciding through `rankNode` which activity the heat, the
 * ranking, the gifts and the rewards belong to. A change of tab draws what is at hand and then
 * asks for the ranking. Redraws ask again only when the total has changed in a way that could move
 * the ranking.
 */
import "./VQActivityRankList2";
import { UI_VQActivityReLiMainView } from "../../../../../res/ui/VQActivityRank";
import { enumWindowAniType, offer, UINameConst } from "../../../../manager/FGUI";
import { whyNoGuild } from "../../../VQGuild/whyNoGuild";
import { openInstruction } from "../../page/ActivityPage";
import { RankPage } from "../../page/RankPage";
import { remainTime } from "../../page/remainTime";
import type { VQActivityNode } from "../../VQActivityNode";
import { isOfGuilds } from "../../rules";

const GUILD_TAB = 1;

/** The bonfires: the player's own, and that of his guild. */
export class VQActivityReLiMainView extends RankPage<UI_VQActivityReLiMainView> {
  static override ui = UI_VQActivityReLiMainView;

  protected override remainText = remainTime.bare;

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_operate, this.whyNoGift, this.donate);
    this.ui.m_btn_view.onClick(this, this.openRewards);
    // Drawing first shows the other fire's data without waiting for the server.
    this.ui.m_tab.onChanged(this, () => {
      this.show();
      this.askRanking();
    });
  }

  protected override get rankNode(): VQActivityNode {
    const trigger = this.isGuildTab ? "ReLi_Family" : "ReLi";
    // The match is exact, so "ReLi" does not catch "ReLi_Family". If neither is found, the page's
    // own node stands in.
    return this.nodes.find(({ config }) => config.trigger === trigger) ?? this._node;
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    this.ui.m_timeBar.visible = this.secondsLeft > 0;
  }

  /** While he is behind the last of the ranking, what he gives changes none of it. */
  protected override redraw(): void {
    super.redraw();
    // The base class may have closed the page during its redraw.
    if (this.destroyed || !this._node) return;
    const { rankArr, allCount } = this.rankNode.activityData;
    // With 500 at the last place, a player at 450 is behind and nothing is asked; at 500 he no
    // longer is. An empty ranking leaves nobody behind, and the guild's tab asks at each new
    // total.
    const isBehind = !this.isGuildTab && rankArr.length > 0 && allCount < rankArr.at(-1)!.value1;
    const isNew = this.asked !== `${this.rankNode.id} ${allCount}`;
    // Noted even when nothing is asked, so a redraw with the same total stays quiet. The id
    // belongs to it, as both fires can have the same total.
    this.asked = `${this.rankNode.id} ${allCount}`;
    if (isNew && !isBehind) this.askRanking();
  }

  protected showRanking(): void {
    const { m_heat, m_list } = this.ui;
    const node = this.rankNode;
    m_heat.text = `${this.isGuildTab ? "团里的火" : "我的火"} ${node.activityData.allCount}`;
    m_list.setData(node, false, isOfGuilds(node.config));
  }

  protected override _onClickInfoBtn(): void {
    openInstruction(this.rankNode.config.desc ?? "", "活动说明");
  }

  private asked = "";

  private get isGuildTab(): boolean {
    return this.ui.m_tab.selectedIndex === GUILD_TAB;
  }

  /** The list shows a place's reward only once its score is reached. */
  private openRewards(): void {
    this.openWindow(UINameConst.VQCompeteRank2RewardView, {
      showAni: enumWindowAniType.Scale,
      // The node is read when the window is ready, so it goes by the tab chosen then.
      completeCallback: (view) => view.refresh(this.rankNode),
    });
  }

  /** The last day only shows the ranking. */
  private whyNoGift(): string | undefined {
    if (!this._node) return undefined; // it comes after the page
    if (this.secondsLeft === 0) return "活动已结束";
    return this.isGuildTab ? whyNoGuild() : undefined;
  }

  private donate(): void {
    const node = this.rankNode;
    const entries = this.entriesOf(node).map(({ data, row }) => ({ data, config: row }));
    this.openWindow(UINameConst.VQActivityReLiDonateView, {
      args: [node.id, entries, node.activityData],
      showAni: enumWindowAniType.Scale,
    });
  }
}
