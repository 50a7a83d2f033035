/*
 * Three rankings share one window, one to a tab. The tab decides the rank type, ask requests that
 * type, and the answer arrives as one of three events, each with its own method to fill its own
 * list. The reward button sends the type of the open tab along.
 */
import { eRankType } from "../../../../message/enums";
import { UI_VQQinLingRankView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQQinLingTbl } from "../../../tbl";
import type { RankInfo } from "../../../utils/VQViewUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { bandOf } from "../../VQRanking/rules";
import { rewardBands } from "../../VQRanking/rules/rewardBands";
import type { GuildRanks } from "../TrialRecord";
import { VQQinLingMgr } from "../VQQinLingMgr";

/** Who is farthest in the vault, which guild has done best, and whom the examiner will remember. */
export class VQQinLingRankView extends FUIBase<UI_VQQinLingRankView> {
  static override ui = UI_VQQinLingRankView;

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.ask);
    ui.m_btn_reward.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_RANK_REWARD_VIEW, [this.type]),
    );
  }

  override onEnable(tab = 0): void {
    E.ins
      .on(EventName.VQ_QIN_LING_RANK_UPDATE, this, this.showPlayers)
      .on(EventName.VQ_QIN_LING_GUILD_RANK_UPDATE, this, this.showGuilds)
      .on(EventName.VQ_QIN_LING_PRE_RANK_UPDATE, this, this.showDamage);
    // Changing the tab already calls ask through onChanged. Setting the tab that is open would
    // change nothing, so the request is made here by hand, and either way it goes out once.
    if (this.ui.m_c1.selectedIndex === tab) this.ask();
    else this.ui.m_c1.selectedIndex = tab;
  }

  protected override redraw(): void {
    this.ask();
  }

  private get type(): eRankType {
    // Each examiner names his own damage ranking in the table; without a row for him the first one
    // is asked for.
    const damage =
      VQQinLingTbl.getCfg(VQQinLingMgr.ins.qinLingID)?.rankId ?? eRankType.qinlingDamageRank1;
    // The order must match the tabs of m_c1: players, guilds, damage.
    return [eRankType.qinlingTrialRank, eRankType.qinlingTrialUnionRank, damage][
      this.ui.m_c1.selectedIndex
    ];
  }

  private ask(): void {
    VQQinLingMgr.ins.reqRank(this.type);
  }

  private showPlayers({ ranks, selfRank, selfScore }: RankInfo): void {
    const rewardAt = rewardsBy(eRankType.qinlingTrialRank);
    // Rows and selfRank count from 0 and places from 1: the row at 0 takes the reward of place 1,
    // and a selfRank of 4 is shown as 5.
    this.ui.m_players.show(
      ranks,
      ({ value1 }, at) => ({ score: `${value1}层`, rewards: rewardAt(at + 1) }),
      { own: { rank: selfRank + 1, score: `${selfScore}层`, rewards: rewardAt(selfRank + 1) } },
    );
  }

  private showGuilds({ ranks, selfRank, selfScore }: GuildRanks): void {
    const { selfGuildInfo } = VQGuildMgr.ins;
    const flagOf = (flag = "") => VQGuildMgr.ins.getLogo(Number(flag));
    const rewardAt = rewardsBy(eRankType.qinlingTrialUnionRank);
    // The player's guild is marked within the list by its id, and shown once more as the own row.
    // Its name and flag come from VQGuildMgr, its rank and score from the answer.
    this.ui.m_guilds.show(
      ranks,
      (row, at) => ({
        name: row.fName,
        icon: flagOf(row.fFlagStr),
        detail: `${row.fLv}级`,
        score: row.score,
        rewards: rewardAt(at + 1),
        isOwn: row.fId === selfGuildInfo?.fId,
      }),
      {
        own: {
          name: selfGuildInfo?.fName,
          icon: flagOf(selfGuildInfo?.fFlagStr),
          rank: selfRank + 1,
          score: selfScore,
          rewards: rewardAt(selfRank + 1),
        },
      },
    );
  }

  private showDamage({ ranks, selfRank, selfScore }: RankInfo): void {
    const own = { rank: selfRank + 1, score: selfScore };
    // This list shows no rewards, and the score goes in as it comes.
    this.ui.m_damage.show(ranks, ({ value1 }) => ({ score: value1 }), { own });
  }
}

/** As many as a row has room for. */
function rewardsBy(type: eRankType) {
  // The bands are fetched once for a list and then searched for each row. A place outside every
  // band gives undefined, so its row has no rewards.
  const bands = rewardBands(type);
  return (place: number) => bandOf(bands, place)?.reward.slice(0, 2);
}
