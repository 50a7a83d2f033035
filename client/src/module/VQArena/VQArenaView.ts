/*
 * Shows the arena's ranking with figures for its first three, the player's own standing, his
 * tickets and the rewards of the day. Enabling it asks ArenaMgr for the ranking and draws at once
 * from what arenaInfo already holds. Later events draw again: three of them run the whole refresh,
 * while ARENA_DATA_CHANGED touches the day's rewards alone. The ranking grows page by page as the
 * list is pulled up.
 */
import { ListEvent, timer } from "../../../../engine";
import { enumStatus, VQModuleEm } from "../../../message/enums";
import type { ArenaUserData } from "../../../message/game/ArenaMsg";
import { UI_VQArenaView } from "../../../res/ui/VQArena";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayer } from "../../utils/VQViewUtils";
import { ItemMgr } from "../item/ItemMgr";
import { showRank } from "../kit/VQRankList";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { ArenaMgr } from "./ArenaMgr";
import { claimDue, dayGoals } from "./claims";
import { openPeakReplays } from "./openPeakReplays";

/**
 * By place, the first being the largest. There must be one for each of the three roles in
 * showTopThree.
 */
const FIGURE_SCALES = [0.95, 0.82, 0.82];

/** The ranking, with the day's targets. */
export class VQArenaView extends FUIBase<UI_VQArenaView> {
  static override ui = UI_VQArenaView;

  listPos = 0;
  dayRewardState: enumStatus[] = [];

  private listAni!: VQListAni;
  /** Whose figures stand on the steps. */
  private topThree = "";

  override onAwake(): void {
    const { ui } = this;
    const { m_list } = ui.m_ranks;
    this.listAni = new VQListAni(m_list);
    this.listAni.onAwake();
    m_list.on(ListEvent.PULL_UP_RELEASE, this, this.onPullUp);
    ui.m_btn_top.onClick(this, openPeakReplays);
  }

  override onEnable(): void {
    // Set back on every enable, so the list opens at its top and not where it was left.
    this.listPos = 0;
    this.setUIModule(VQModuleEm.VQArena1);
    E.ins
      .on(EventName.VQ_ARENA_UPDATE, this, this.refresh)
      .on(EventName.STOCK_CHANGED, this, this.refresh)
      .on(EventName.VQ_COMBAT_POWER_CHANGED, this, this.refresh)
      .on(EventName.ARENA_DATA_CHANGED, this, this.refreshDayReward);
    ArenaMgr.inst.askRanking();
    this.refresh();
    // Comes after refresh, which has filled the list by then.
    this.ui.m_ranks.m_list.scrollPane?.setPosY(this.listPos, false);
    timer.loop(1000, this, this.updateTime);
    // Called once by hand, so that the countdown does not wait a second for the loop's first tick.
    this.updateTime();
  }

  override onDestroy(): void {
    this.listAni.onDestroy();
  }

  private onPullUp(): void {
    const { rankList, total } = ArenaMgr.inst.arenaInfo;
    // With 50 of 120 loaded another page is asked for; with all 120 there a pull does nothing.
    if (rankList.length < total) ArenaMgr.inst.askNextPage();
  }

  private refresh(): void {
    const { ui } = this;
    const { rankList } = ArenaMgr.inst.arenaInfo;
    this.refreshTicket();
    this.refreshDayReward();
    this.showSelf();
    this.showTopThree(rankList);
    // The ranking is handed over whole on each refresh, later pages included, and not added row by
    // row.
    ui.m_ranks.show(
      rankList,
      ({ arenaRank, arenaScore, combatPower }) => ({
        rank: arenaRank,
        score: arenaScore,
        detail: `战力 ${StringUtils.convertNum(combatPower)}`,
      }),
      { own: false },
    );
    this.listAni.onEnable();
  }

  private refreshTicket(): void {
    const { settings, ticketCount } = ArenaMgr;
    // Without settings there is neither a cost nor a limit to show, so the ticket line stays as it
    // is until a later refresh.
    if (!settings) return;
    this.ui.m_ticketIcon.icon = ItemMgr.getItemIcon(settings.play_cost[0][0]);
    this.ui.m_ticket.text = `${ticketCount}/${settings.reset_time}`;
    // Page 0 while tickets are left, page 1 when there are none.
    this.ui.m_empty.selectedIndex = ticketCount > 0 ? 0 : 1;
  }

  /** A cell whose target is reached claims it; the others show what they hold. */
  private refreshDayReward(): void {
    const goals = dayGoals();
    this.dayRewardState = goals.map(({ status }) => status);
    // One cell for each reward, not for each goal: a goal with two rewards gives two cells, which
    // show the same number of fights and turn due together.
    const cells = goals.flatMap((goal) => goal.reward.map((pair) => ({ goal, pair })));
    this.ui.m_list_day.setData(cells, ({ goal, pair: [key, count] }, cell) => {
      const { m_item } = cell;
      const isDue = goal.status === enumStatus.kelingqu;
      // A due cell needs its click for claiming, so its tips are switched off.
      m_item.showTips = !isDue;
      m_item.setData(key, count);
      m_item.m_state.selectedPage = goal.status === enumStatus.yilingqu ? "claimed" : "normal";
      m_item.m_select.visible = isDue;
      m_item.m_red.visible = isDue;
      // claimDue is handed all goals of the day, not just the one whose cell was clicked.
      m_item.setClick(isDue ? () => claimDue(goals) : null);
      cell.m_count.text = `${goal.need}场`;
    });
  }

  private showSelf(): void {
    const { ui } = this;
    const { headIcon, cLv, curTitle, sex, nickname, combatPower, arenaData } = DC.selfVo;
    ui.m_head.setOtherHead(headIcon, cLv, 0, curTitle, sex);
    ui.m_name.text = nickname;
    ui.m_power.text = `战力 ${StringUtils.convertNum(combatPower)}`;
    ui.m_score.text = String(arenaData.score);
    showRank(ui, arenaData.rank);
    // Rank 0 stands for no rank. This has to follow showRank, as it writes over the text of the
    // rank.
    if (arenaData.rank === 0) ui.m_rank.text = "-";
  }

  private showTopThree(rankList: readonly ArenaUserData[]): void {
    const { ui } = this;
    const roles = [ui.m_role0, ui.m_role1, ui.m_role2];
    const scores = [ui.m_score0, ui.m_score1, ui.m_score2];
    const names = rankList.slice(0, roles.length).map(({ username }) => username);
    // The names are compared in their order, so a swap of second and third counts as new and
    // rebuilds the figures. A mere change of score or power leaves the figures alone and renews
    // the texts only.
    const isNew = names.join() !== this.topThree;
    this.topThree = names.join();
    roles.forEach((role, place) => {
      // Undefined past the end: in a ranking of two the third step loses its score and its click
      // and shows the placeholder name.
      const player = rankList.at(place);
      scores[place].visible = player !== undefined;
      role.m_name.title = player?.nickname ?? "虚位以待";
      // An empty ranking may be on its way; if it is not, the list says so.
      role.m_name.visible = rankList.length > 0;
      role.m_value.text = player ? `战力 ${StringUtils.convertNum(player.combatPower)}` : "";
      role.setClick(
        player ? () => OtherPlayerMgr.ins.getOtherInfo(player.username, false, player.fName) : null,
      );
      if (player) scores[place].title = `${player.arenaScore}分`;
      // Leaves only this place's callback; the texts of the next places are still set.
      if (!isNew) return;
      // The old figure goes even if nobody follows it on this step, and before a new one is put
      // there.
      role.m_pos.removeChildren(true);
      if (player) void showPlayer(role.m_pos, ArenaMgr.inst.lookOf(player), FIGURE_SCALES[place]);
    });
  }

  private updateTime(): void {
    // The end of the day is read anew each second, so a changed season is taken up without a
    // restart of the loop.
    this.ui.m_time.until(ArenaMgr.inst.season.dayEndTime);
  }
}
