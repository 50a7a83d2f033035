/*
 * Shows the ranking of the guilds and the rewards for each band of places. Opening it fills the
 * bands from the table, forgets the old ranking and calls refresh(), which asks the server as long
 * as there is no ranking. The reply sets the own rank and the list, and refresh() then draws them.
 * The two row renderers also draw the player's own guild, so they must cope with a rank of 0 and a
 * missing entry.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { cUnionRankData } from "../../../message/vq/unionData";
import {
  type BandRow,
  type GuildRow,
  UI_VQGuildWorldBossRankView,
} from "../../../res/ui/VQGuildWorldBoss";
import { ask } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWorldBossRankTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showRuleText } from "../Tips/showRules";
import { NO_MEDAL, showRank } from "../kit/VQRankList";
import { showLogo } from "../VQGuild/view/showLogo";
import { bandText } from "../VQRanking/rules/rewardBands";

/** Medals for three, one look for all later places, and one for nobody. */
const LATER = 3;
/**
 * Pages of m_state: place 1 gives 0, place 3 gives 2, place 4 and place 57 both give 3 (LATER),
 * and a missing rank or row gives 4.
 */
const NOBODY = 4;
const RULES = "一天里全团哄它的伤害加在一起，各团比一比。第二天五点前寄信，当天去过的人都有份。";

/** The guilds by what they have done today, and what each place brings. */
export class VQGuildWorldBossRankView extends FUIBase<UI_VQGuildWorldBossRankView> {
  static override ui = UI_VQGuildWorldBossRankView;

  rankList: Plain<cUnionRankData>[] | undefined = undefined;
  myRank = 0;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
    this.ui.m_img_tip.onClick(this, () => showRuleText("各团哄睡榜", RULES));
  }

  override onEnable(): void {
    GSMIns.onGranted(eCmdType.unionSandwormBossRank, this, this.onRank);
    const bands = VQGuildWorldBossRankTbl.getAllCfg();
    this.ui.m_bands.setData(bands, (band, cell, at) =>
      this.onRenderRewardByCfg(at + 1, band, cell),
    );
    // Dropped at each opening, so that refresh() asks for the present ranking and does not draw
    // the one of last time.
    this.rankList = undefined;
    this.refresh();
  }

  refresh(): void {
    const { ui, rankList } = this;
    // Turning the m_c1 page before the reply has come asks once more. onRank sets the list before
    // it calls refresh(), so this does not go round in a loop.
    if (!rankList) return this.askRank();
    ui.m_own.visible = true;
    // The sign for an empty ranking belongs to page 0 alone; on the other page the bands are there
    // even if no guild is ranked.
    ui.m_isEmpty.selectedIndex = Number(rankList.length === 0 && ui.m_c1.selectedIndex === 0);
    ui.m_list.setData(rankList, (entry, cell, at) => this.onRenderRankByData(at + 1, entry, cell));
    this.refreshMyInfo();
    this.refreshMyReward();
  }

  onRank({ value1, value2 }: Granted<eCmdType.unionSandwormBossRank>): void {
    this.myRank = value2[1];
    this.rankList = fromJson(value1[1]);
    this.refresh();
  }

  /**
   * The look is set before the early return, so a cell that showed a guild before does not keep
   * its medal when it is hidden.
   */
  onRenderRankByData(rank: number, entry: Plain<cUnionRankData> | undefined, cell: GuildRow): void {
    cell.m_state.selectedIndex = rank && entry ? Math.min(rank - 1, LATER) : NOBODY;
    cell.visible = Boolean(rank && entry);
    if (!rank || !entry) return;
    showLogo(cell.m_logo, entry.fFlagStr);
    cell.m_name.text = entry.fName;
    cell.m_score.text = StringUtils.convertNum(entry.score, 2);
    showRank(cell, rank);
  }

  /**
   * In the list `rank` is the band's position counted from 1, in m_myReward it is the guild's own
   * place. It decides only the look and whether the cell is seen; the place written in it comes
   * from band.rank.
   */
  onRenderRewardByCfg(
    rank: number,
    band: VQGuildWorldBossRankTbl | undefined,
    cell: BandRow,
  ): void {
    cell.m_state.selectedIndex = rank && band ? Math.min(rank - 1, LATER) : NOBODY;
    cell.visible = Boolean(rank && band);
    if (!rank || !band) return;
    const [first, last] = band.rank;
    cell.m_rewards.show(band.rank_reward_show);
    showRank(cell, first);
    // A band of one place, such as [1, 1], keeps what showRank() has drawn. For [4, 10] the next
    // lines overwrite it with no medal and the text of the range, so they must come after
    // showRank().
    if (first === last) return;
    cell.m_place.selectedIndex = NO_MEDAL;
    cell.m_rank.text = bandText({ rank: band.rank, reward: [] });
  }

  private askRank(): void {
    ask(this, eCmdType.unionSandwormBossRank, { quiet: true });
  }

  private refreshMyInfo(): void {
    const { ui, myRank, rankList } = this;
    ui.m_isRanked.selectedIndex = Number(myRank >= 1);
    // Rank 0 looks up index -1 and finds nothing, which hides the row. The same happens if the
    // rank lies beyond the list: place 150 among 100 entries.
    this.onRenderRankByData(myRank, rankList?.[myRank - 1], ui.m_myInfo);
  }

  private refreshMyReward(): void {
    const { myRank } = this;
    // Both ends of a band belong to it: [4, 10] holds places 4 and 10.
    const band = VQGuildWorldBossRankTbl.getAllCfg().find(
      ({ rank: [first, last] }) => first <= myRank && myRank <= last,
    );
    this.onRenderRewardByCfg(myRank, band, this.ui.m_myReward);
  }
}
