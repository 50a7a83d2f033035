import { UI_VQGuildGVGRankView } from "../../../res/ui/VQGuildGVG";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { tierOf } from "./rules";
import { VQGuildGVGMgr } from "./VQGuildGVGMgr";
import { ownTier } from "./VQGuildGVGUtils";

/** The guilds of the own group, by what their members have won for them this week. */
export class VQGuildGVGRankView extends FUIBase<UI_VQGuildGVGRankView> {
  static override ui = UI_VQGuildGVGRankView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_GVG_RANK_LIST, this, this.refresh);
    VQGuildGVGMgr.ins.sendGVGInfo();
    this.refresh();
  }

  private refresh(): void {
    const tier = tierOf(ownTier());
    if (!tier) return;
    const [above, below] = [tierOf(tier.rankId + 1), tier.demoteRank];
    this.ui.m_tierLine.text = [
      tier.beizhu,
      above && tier.advanceRank > 0 ? `前${tier.advanceRank}名升${above.beizhu}` : "",
      below > 0 ? `第${below}名起降一组` : "",
    ]
      .filter(Boolean)
      .join("　");
    const own = VQGuildMgr.ins.selfGuildInfo?.fId;
    this.ui.m_ranks.show(
      VQGuildGVGMgr.ins.gvgRankDataArr,
      ({ fId, fName, fFlagStr, fLv, score }) => ({
        name: fName,
        icon: VQGuildMgr.ins.getLogo(Number(fFlagStr))[0],
        detail: `${fLv}级`,
        score,
        isOwn: fId === own,
      }),
      { own: false },
    );
  }
}
