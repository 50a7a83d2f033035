/*
 * Asks for one of two rankings, by the page that is chosen, and fills that page's list when the
 * answer comes back as an event. `ask` sends the request, `showPlayers` and `showGuilds` draw the
 * answers, and `rewardAt` finds the rewards for a place. The listeners are set before the first
 * request goes out.
 */
import type { Plain } from "../../../message/commands";
import { eRankType } from "../../../message/enums";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { UI_VQGuildEscortRankTip } from "../../../res/ui/VQGuildEscort";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildEscortgoodsRankTbl } from "../../tbl";
import type { getRankInfo } from "../../utils/VQViewUtils";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { EscortRank } from "./rules";
import { VQGuildEscortMgr } from "./VQGuildEscortMgr";

/** Players and guilds by the points of this week's carts, with what each place will get. */
export class VQGuildEscortRankTip extends FUIBase<UI_VQGuildEscortRankTip> {
  static override ui = UI_VQGuildEscortRankTip;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.ask);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_GUILD_ESCORT_PRANK, this, this.showPlayers)
      .on(EventName.VQ_GUILD_ESCORT_GRANK, this, this.showGuilds);
    // Opening the panel need not change the page, so the first request is sent here and later ones
    // by the page's change.
    this.ask();
  }

  private ask(): void {
    VQGuildEscortMgr.reqRank(
      this.ui.m_c1.selectedIndex === 0 ? eRankType.carryCarRank : eRankType.carryCarUnionRank,
    );
  }

  /**
   * `selfRank` counts from 0 like the row index, so both get 1 added: the row at index 0 looks up
   * place 1.
   */
  private showPlayers({ ranks, selfRank, selfScore }: ReturnType<typeof getRankInfo>): void {
    this.ui.m_players.show(
      ranks,
      ({ value1 }, at) => ({ score: value1, rewards: rewardAt(EscortRank.Player, at + 1) }),
      {
        own: {
          rank: selfRank + 1,
          score: selfScore,
          rewards: rewardAt(EscortRank.Player, selfRank + 1),
        },
      },
    );
  }

  /**
   * `place` goes into the lookup as it is, so it must already count from 1, unlike `selfRank`
   * above.
   */
  private showGuilds(place: number, score: number, rows: Plain<cUnionRankData>[]): void {
    const { selfGuildInfo } = VQGuildMgr.ins;
    const flagOf = (flag = "") => VQGuildMgr.ins.getLogo(Number(flag));
    this.ui.m_guilds.show(
      rows,
      (row, at) => ({
        name: row.fName,
        icon: flagOf(row.fFlagStr),
        detail: `${row.fLv}级`,
        score: row.score,
        rewards: rewardAt(EscortRank.Guild, at + 1),
        isOwn: row.fId === selfGuildInfo?.fId,
      }),
      {
        own: {
          name: selfGuildInfo?.fName,
          icon: flagOf(selfGuildInfo?.fFlagStr),
          rank: place,
          score,
          rewards: rewardAt(EscortRank.Guild, place),
        },
      },
    );
  }
}

/**
 * Both ends of a band belong to it: in a band from 4 to 10, places 4 and 10 match and 11 does not.
 * A type without rows, or a place outside the bands, gives undefined.
 */
function rewardAt(type: EscortRank, place: number) {
  const bands = VQGuildEscortgoodsRankTbl.dataArrByType[type] ?? [];
  return bands.find(({ rank: [first, last] }) => first <= place && place <= last)
    ?.rank_reward2_show;
}
