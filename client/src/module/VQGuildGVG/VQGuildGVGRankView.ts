/*
 * Shows the standings of the own group above a line on who rises and who falls. Opening it draws
 * the rows the manager already holds and asks for fresh state; the followed events bring later
 * changes in. The division's table row supplies the rules, the manager the guilds and their
 * scores.
 */
import { eUnionRankingCompetitionStatus as Stage } from "../../../message/enums";
import { UI_VQGuildGVGRankView } from "../../../res/ui/VQGuildGVG";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { stageAt, tierOf } from "./rules";
import { VQGuildGVGMgr } from "./VQGuildGVGMgr";
import { ownTier, showWhyEmpty } from "./VQGuildGVGUtils";
import { whenGrouped } from "./weekTimes";

/** The guilds of the own group, by what their members have won for them this week. */
export class VQGuildGVGRankView extends FUIBase<UI_VQGuildGVGRankView> {
  static override ui = UI_VQGuildGVGRankView;
  protected override readonly follows = [
    EventName.VQ_GUILD_GVG_RANK_LIST,
    EventName.VQ_GUILD_GVG_INFO,
    EventName.VQ_GUILD_INFO_CHANGE, // its division
  ];

  override onEnable(): void {
    VQGuildGVGMgr.ins.sendGVGInfo();
    this.redraw();
  }

  protected override redraw(): void {
    const tier = tierOf(ownTier());
    // Without a row for the division nothing is touched, so the panel keeps what it last showed.
    if (!tier) return;
    // The next rankId is the higher division, and the highest has none above it. With advanceRank
    // 2 and demoteRank 5, the first two rise and everyone from fifth place down falls; a 0 in
    // either drops that rule from the line.
    const [above, below] = [tierOf(tier.rankId + 1), tier.demoteRank];
    const rules = [
      tier.beizhu,
      above && tier.advanceRank > 0 ? `前${tier.advanceRank}名升${above.beizhu}` : "",
      below > 0 ? `第${below}名起降一组` : "",
    ];
    // With the last award the guild is in its next division, whose rules say nothing of this standing.
    const isOver = stageAt(ServerTime.serverTime) === Stage.Award3;
    this.ui.m_tierLine.text = isOver
      ? `这周喊完了，下周在${tier.beizhu}`
      : rules.filter(Boolean).join("　");
    showWhyEmpty(this.ui.m_ranks.m_empty, "还没分组", whenGrouped());
    const own = VQGuildMgr.ins.selfGuildInfo?.fId;
    this.ui.m_ranks.show(
      VQGuildGVGMgr.ins.gvgRankDataArr,
      ({ fId, fName, fFlagStr, fLv, score }) => ({
        name: fName,
        icon: VQGuildMgr.ins.getLogo(Number(fFlagStr)),
        detail: `${fLv}级`,
        score,
        isOwn: fId === own,
      }),
      { own: false },
    );
  }
}
