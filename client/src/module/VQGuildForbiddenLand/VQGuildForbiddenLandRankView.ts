/*
 * Shows two boards of the week's damage, one for players and one for guilds. Both are asked for at
 * once on opening, and each reply fills its own list in `show`, so the order of arrival does not
 * matter. The rewards beside each row are looked up by place in the rank table.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type MemberRankRow, type Plain } from "../../../message/commands";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { UI_VQGuildForbiddenLandRankView } from "../../../res/ui/VQGuildForbiddenLand";
import { ask } from "../../manager/ask";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildForbiddenLandBossRankTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { LandRank } from "./rules";

/** The week's damage, of guilds and of players, with what each place brings. */
export class VQGuildForbiddenLandRankView extends FUIBase<UI_VQGuildForbiddenLandRankView> {
  static override ui = UI_VQGuildForbiddenLandRankView;

  override onEnable(): void {
    // 0 asks for the guilds, 1 for the players. The reply carries the same flag, and `show`
    // chooses the list by it.
    for (const isPersonal of [0, 1])
      ask(
        this,
        eCmdType.unionForbiddenLandBossRank,
        { value: [isPersonal], parallel: true, quiet: true },
        (reply) => this.show(reply),
      );
  }

  private show({ value1, value2 }: Granted<eCmdType.unionForbiddenLandBossRank>): void {
    const [, isPersonal, rank, score] = value2;
    const rows = fromJson(value1[1]);
    // These rewards fit the personal board only; the guild branch replaces them further down.
    const own = { rank, score, rewards: rewardOf(LandRank.Personal, rank) };
    // On both boards a row's place is its index plus one, so the rows must stay in the order of
    // rank.
    if (isPersonal) {
      this.ui.m_players.show(
        rows as Plain<MemberRankRow>[],
        (row) => ({
          score: row.score,
          rewards: rewardOf(LandRank.Personal, rows.indexOf(row as never) + 1),
        }),
        { own },
      );
      return;
    }
    const ownGuild = VQGuildMgr.ins.selfGuildInfo;
    // The own entry takes rank and score from the reply but the name from the guild manager, and
    // its rewards from the guild rows of the table.
    this.ui.m_guilds.show(
      rows as Plain<cUnionRankData>[],
      (row) => ({
        ...{ score: row.score, name: row.fName, detail: "", isOwn: row.fId === ownGuild?.fId },
        icon: VQGuildMgr.ins.getLogo(Number(row.fFlagStr)),
        rewards: rewardOf(LandRank.Guild, rows.indexOf(row as never) + 1),
      }),
      { own: { ...own, name: ownGuild?.fName, rewards: rewardOf(LandRank.Guild, rank) } },
    );
  }
}

/**
 * Both ends of a range count: with [4, 10], places 4 and 10 get the same reward. A place outside
 * every range of its kind yields undefined.
 */
const rewardOf = (kind: LandRank, place: number) =>
  VQGuildForbiddenLandBossRankTbl.getAllCfg().find(
    ({ type, rank: [first, last] }) => type === kind && first <= place && place <= last,
  )?.rank_reward2_show;
