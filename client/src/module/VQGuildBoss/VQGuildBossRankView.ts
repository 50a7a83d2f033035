/*
 * Shows the two rankings of the boss on one page with a switch between them. Each switch asks the
 * server for that ranking and at once draws what the manager still holds; the answer raises an
 * event that draws it again.
 */
import { UI_VQGuildBossRankView } from "../../../res/ui/VQGuildBoss";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildPersonalRankingRewardTbl, VQGuildRankingRewardTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { GuildBossRankType, VQGuildBossMgr } from "./VQGuildBossMgr";

/** Guilds by the sum of their damage, players by their heaviest fight. */
export class VQGuildBossRankView extends FUIBase<UI_VQGuildBossRankView> {
  static override ui = UI_VQGuildBossRankView;

  override onAwake(): void {
    this.ui.m_type.onChanged(this, this.onTypeChanged);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    E.ins.on(EventName.VQ_GUILD_BOSS_RANK_CHANGED, this, this.refresh);
    this.ui.m_type.selectedIndex = GuildBossRankType.Guild;
    // Called directly, so that the request goes out at opening whether or not setting the index
    // counted as a change.
    this.onTypeChanged();
  }

  protected override redraw(): void {
    this.onTypeChanged();
  }

  refreshGuildRanks(): void {
    const { guildRanks } = VQGuildBossMgr.ins;
    if (!guildRanks) return;
    const { datas, selfRank } = guildRanks;
    const { selfGuildInfo } = VQGuildMgr.ins;
    // The same row object marks the guild in the list and gives the score of the bottom line. A
    // guild that is not among the rows has none, and its score is shown as 0.
    const own = datas.find(({ fId }) => fId === selfGuildInfo?.fId);
    // The defaults serve a row for a guild whose data is not there: no name, logo 0 and level 1.
    const about = (name = "", flag = "", level = 1) => ({
      name,
      icon: VQGuildMgr.ins.getLogo(Number(flag)),
      detail: `${level}级`,
    });
    // Counts up as the rows are turned into cells, so the first looks up the reward of place 1.
    // This needs each row to be mapped once and in order.
    let place = 0;
    this.ui.m_guilds.show(
      datas,
      (row) => ({
        ...about(row.fName, row.fFlagStr, row.fLv),
        score: StringUtils.convertNum(row.score),
        rewards: VQGuildRankingRewardTbl.findCFG(++place)?.reward,
        isOwn: row === own,
      }),
      {
        own: {
          ...about(selfGuildInfo?.fName, selfGuildInfo?.fFlagStr, selfGuildInfo?.fLv),
          rank: selfRank,
          score: StringUtils.convertNum(own?.score ?? 0),
        },
      },
    );
  }

  refreshPersonalRanks(): void {
    const { personalRanks } = VQGuildBossMgr.ins;
    if (!personalRanks) return;
    const { datas, selfRank } = personalRanks;
    const own = datas.find(({ username }) => username === DC.selfVo.username);
    let place = 0;
    this.ui.m_players.show(
      datas,
      ({ score }) => ({
        score: StringUtils.convertNum(score),
        rewards: VQGuildPersonalRankingRewardTbl.findCFG(++place)?.reward,
      }),
      { own: { rank: selfRank, score: StringUtils.convertNum(own?.score ?? 0) } },
    );
  }

  private onTypeChanged(): void {
    VQGuildBossMgr.ins.setGetRank(this.ui.m_type.selectedIndex);
    this.refresh();
  }

  /**
   * Draws only the page on show. While its ranking has not arrived, the methods return and leave
   * the list as it is.
   */
  private refresh(): void {
    if (this.ui.m_type.selectedIndex === GuildBossRankType.Guild) this.refreshGuildRanks();
    else this.refreshPersonalRanks();
  }
}
