/*
 * Shows the guilds' competition: a podium for the first places, the ranking below, and the scores
 * of the guild and of the player. The ranking reaches `showRanking` as rows, while the members'
 * counts come separately, by an event, and are kept in `counts`. Either may arrive first, so both
 * paths end in `showScores`.
 */
import { ScoreScope } from "../../../../../message/enums";
import "./VQActivityRankList2";
import { UI_VQActivityCompeteRankView } from "../../../../../res/ui/VQActivityRank";
import type { OneRankInfo } from "../../../../../message/game/OneRankInfo";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, UINameConst } from "../../../../manager/FGUI";
import { VQActivityRankTbl } from "../../../../tbl";
import { showRank } from "../../../kit/VQRankList";
import { VQGuildMgr } from "../../../VQGuild/VQGuildMgr";
import { RankPage } from "../../page/RankPage";
import { type GuildCount, VQActivityNet } from "../../VQActivityNet";
import { guildPictures } from "./standings";

const PODIUM = 3;

/** The competition of the guilds. */
export class VQActivityCompeteRankView extends RankPage<UI_VQActivityCompeteRankView> {
  static override ui = UI_VQActivityCompeteRankView;

  /**
   * What each member has scored; undefined until the first answer for this activity.
   */
  private counts: readonly GuildCount[] | undefined;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_desc.onClick(this, this.openRewards);
  }

  override onEnable(): void {
    // The listener is set before the base class runs, so that an answer to anything asked there
    // finds it in place.
    E.ins.on(EventName.ACTIVITY_UNION_USER_LIST, this, (type, aid, list) => {
      // Lists of another scope or another activity come by the same event and must not overwrite
      // the counts. The id is turned into a number before it is compared.
      if (type !== ScoreScope.Player || Number(aid) !== this._node?.id) return;
      this.counts = list;
      this.showScores();
    });
    super.onEnable();
  }

  protected override askRanking(): void {
    if (VQGuildMgr.ins.inGuild)
      VQActivityNet.ins.getUnionActivityUserList(ScoreScope.Player, this._node.id);
    super.askRanking();
  }

  protected showRanking(rows: readonly OneRankInfo[]): void {
    const { m_podium, m_list, m_btn_desc } = this.ui;
    const bands = VQActivityRankTbl.getCfgArrByAId(this._node.cfgId);
    m_btn_desc.visible = !!this._node.config.desc;
    // The cells follow the reward bands, not the rows, so the podium stands even with nobody on
    // it. With two guilds ranked, the third cell gets no guild: its flag fades to 0.35, its logo
    // is hidden, and the band's `desc` replaces the score.
    m_podium.setData(bands.slice(0, PODIUM), ({ desc }, cell, at) => {
      const guild = rows.at(at);
      const isHeld = !!guild?.fId;
      const [flag, logo] = guildPictures(guild?.fFlagStr ?? "");
      showRank(cell, at + 1);
      cell.m_c1.selectedIndex = Number(isHeld);
      cell.m_flag.set({ icon: flag, alpha: isHeld ? 1 : 0.35 });
      cell.m_logo.set({ icon: logo, visible: isHeld });
      // An empty ranking may be on its way; if it is not, the list says so.
      const vacancy = rows.length > 0 ? "虚位以待" : "";
      cell.m_name.text = isHeld ? guild.fName : vacancy;
      cell.m_score.text = isHeld ? `${guild.value1}分` : (desc ?? "");
    });
    m_list.setData(this._node, false, true);
    this.showScores();
  }

  private showScores(): void {
    const { m_guildScore, m_ownScore } = this.ui;
    const own = this.counts?.find(({ user }) => user.username === DC.selfVo.username);
    m_guildScore.text = VQGuildMgr.ins.inGuild
      ? `探宝团积分 ${this._activityData.allCount}`
      : "未加入探宝团";
    // A member sees his score only after the counts have come, lest a 0 stand there meanwhile.
    // Someone without a guild has none to wait for and sees 0 at once.
    m_ownScore.visible = this.counts !== undefined || !VQGuildMgr.ins.inGuild;
    m_ownScore.text = `我的积分 ${own?.count ?? 0}`;
  }

  private openRewards(): void {
    this.openWindow(UINameConst.VQActivityCompeteRankDescView, {
      showAni: enumWindowAniType.Scale,
      completeCallback: (view) => view.refresh(this._node),
    });
  }
}
