/*
 * Shows a dungeon's ranking of teams beside the rewards that the whole town earns by their number.
 * Opening it builds the rules for one land and depth, attaches the listeners and then asks the
 * server for the ranking and the counts. The ranking arrives in `onRanks`, which fills the list,
 * the own place and the first team's figures. The town's part is drawn by `refreshTown` from the
 * shared `VQTeamCtrl.data`, at once and again on two events.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type TeamRankRow } from "../../../message/commands";
import { type ClearRow, UI_VQTeamLingJingRankView } from "../../../res/ui/VQTeamTreasure";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { showPlayer } from "../../utils/VQViewUtils";
import { showRank } from "../kit/VQRankList";
import { opensCard, showPlayerHead } from "../VQOtherPlayer/playerHead";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamTreasure } from "./VQTeamTreasure";

/** The record of a clear is what its time leaves of so many days: a higher one is better. */
const WHOLE_TIME = 10_000 * SECONDS_PER_DAY;
const HERO_SCALE = 0.62;

/** The teams that have reached the top of a dungeon, and what their number brings to the whole town. */
export class VQTeamLingJingRankView extends FUIBase<UI_VQTeamLingJingRankView> {
  static override ui = UI_VQTeamLingJingRankView;
  override beginsAnew = true;

  private rules!: VQTeamTreasure;

  override onAwake(): void {
    this.ui.m_isEmpty.selectedIndex = 1;
    this.ui.m_own.text = "";
  }

  override onEnable([land, difficulty]: readonly [land: number, difficulty: number]): void {
    this.rules = new VQTeamTreasure(land, difficulty);
    GSMIns.onGranted(eCmdType.teamlinjingRank, this, this.onRanks);
    E.ins
      .on(EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET, this, this.refreshTown)
      .on(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED, this, this.refreshTown);
    VQTeamCtrl.rTeamLingjingRank(land, difficulty);
    VQTeamCtrl.rTeamLingjingRankNum();
    this.refreshTown();
  }

  refreshTown(): void {
    const { rules, ui } = this;
    const { row } = rules;
    if (!row) return;
    const count = VQTeamCtrl.data.lingjingRankPresonNum[row.id] ?? 0;
    const claimed = VQTeamCtrl.data.lingjingRankRewardStats[row.id];
    ui.m_tab1.m_red.visible = rules.hasRankReward();
    ui.m_town.setData(row.finish_num, (needed, cell, tier) => {
      // `tier` is one index into `finish_num`, `finish_reward` and the claimed flags, and it also
      // goes out with the claim, so the order of all these must match.
      const isClaimed = claimed?.[tier] === true;
      cell.m_title.text = `全城有${needed}队走到底`;
      // The shown count stops at the goal: 12 teams for a goal of 10 read 10/10, while `reached`
      // compares the full count.
      cell.m_note.text = `${Math.min(count, needed)}/${needed}`;
      cell.m_rewards.show(row.finish_reward?.[tier], { claimed: isClaimed });
      cell.m_claim.show({ reached: count >= needed, claimed: isClaimed }, () =>
        VQTeamCtrl.rTeamLingjingRankGet(row.id, tier),
      );
    });
  }

  private onRanks({ value1, value2 }: Granted<eCmdType.teamlinjingRank>): void {
    const [, id, ownPlace] = value2;
    // An answer about another dungeon than the one now open is dropped.
    if (id !== this.rules.row?.id) return;
    const { ui } = this;
    const rows = fromJson(value1[1]);
    ui.m_isEmpty.selectedIndex = Number(rows.length === 0);
    ui.m_list.setData(rows, (row, cell, at) => this.showTeam(row, cell, at + 1));
    // A place of 0 counts as not ranked, and the line then says what has to be reached.
    ui.m_own.text =
      ownPlace > 0 ? `我的队伍排第${ownPlace}` : `走到${this.rules.maxScoreStr}就能上榜`;
    this.showFirst(rows.at(0));
  }

  private showTeam({ members, time, score }: TeamRankRow, cell: ClearRow, rank: number): void {
    showRank(cell, rank);
    [cell.m_head0, cell.m_head1, cell.m_head2].forEach((head, at) => {
      // A team may have fewer than three members; the heads left over are hidden.
      const user = members.at(at);
      head.visible = user !== undefined;
      if (!user) return;
      showPlayerHead(head, user);
    });
    cell.m_title.text = members.map(({ nickname }) => nickname).join("、");
    // Taking the record from the whole gives the time back: of 864,000,000 seconds, a record of
    // 863,999,400 leaves 600, ten minutes.
    cell.m_time.setVars({ time: DateUtil.getDH_countdown(WHOLE_TIME - time) });
    cell.m_grade.m_c1.selectedIndex = this.rules.getScoreIndex(score);
  }

  private showFirst(team: TeamRankRow | undefined): void {
    const { m_hero0, m_hero1, m_hero2, m_names } = this.ui.m_first;
    m_names.text = team?.members.map(({ nickname }) => nickname).join("、") ?? "";
    [m_hero0, m_hero1, m_hero2].forEach((holder, at) => {
      const user = team?.members.at(at);
      // Done for an empty place too, so that no card of an earlier member stays tied to the
      // holder; the figure is taken out below.
      opensCard(holder, user?.username);
      if (user) void showPlayer(holder, user, HERO_SCALE);
      else holder.removeChildren(true);
    });
  }
}
