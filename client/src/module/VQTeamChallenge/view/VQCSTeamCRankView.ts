/*
 * Shows how the teams of a season have placed, with the first team's heroes above the list and the
 * player's own row beside it. refresh checks whether the season is decided, then builds rankInfo
 * from the match tree, and the drawing methods read that together with the shared teamMap. A row
 * whose team is not in teamMap is drawn blank and its GUID is queued, and the queue goes out as
 * one request after a short wait. When team data changes, refreshRank draws the list again from
 * the same rankInfo.
 */
import { timer } from "../../../../../engine";
import { type RankRow, UI_VQCSTeamCRankView } from "../../../../res/ui/VQTeamChallenge";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQTeamChallengeRankTbl } from "../../../tbl";
import { VQCSTeamCCtrl } from "../ctrl/VQCSTeamCCtrl";
import type { ChallengeTeam } from "../ctrl/VQCSTeamCData";
import {
  getMemberInfo,
  hero3Render,
  rankingOf,
  TeamChallengeStatus,
  teamTitle,
} from "../VQCSTeamCUtils";
import { openPlayer, openRules } from "./openers";

const MOST_ROWS = 100;
const MEDALS = 3;
/**
 * Page of m_rank for a place written in words; the pages 0 to 2 before it belong to the medals.
 */
const WORDS = 3;
/** Rows that are drawn together ask for their teams together. */
const QUERY_MS = 100;

/** Where every team of the season has ended, once it is decided. */
export class VQCSTeamCRankView extends FUIBase<UI_VQCSTeamCRankView> {
  static override ui = UI_VQCSTeamCRankView;
  override blockOther = true;
  override drawCallOptimize = true;

  /**
   * -1 stands for no place, and showPlace then writes the fallback words.
   */
  myRank = -1;
  rankInfo: [teamGUID: string, rank: number][] = [];
  queryTeams: string[] = [];
  /**
   * True while the timer for the queued GUIDs is running, so that a second one is not started.
   */
  needQuery = false;
  /** A team that does not come is asked for once an opening. */
  private readonly asked = new Set<string>();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rule.onClick(this, this.onRuleClick);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CSTEAMC_TEAM_INFO_CHANGED, this, this.refreshRank)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.onSvrStatusChanged)
      .on(EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE, this, this.refresh);
    this.asked.clear();
    this.needQuery = false;
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const entry = VQCSTeamCCtrl.getMySvrData();
    ui.m_txt_season.text = `第${entry?.season ?? 1}期`;
    // Whoever looks in first at the season's end finds its fights still going on.
    const isDecided =
      (entry?.timeInfo.clientStatus ?? 0) >= TeamChallengeStatus.Settle &&
      Boolean(entry?.matchTree.nodes["1_0"]?.teamGUID);
    // Page 0 also tells refreshRank to do nothing, since a team event can call it before there is
    // a ranking.
    ui.m_state.selectedIndex = Number(isDecided);
    if (!isDecided) return;
    // makeRank has to come first, because the other two read the rankInfo and myRank that it sets.
    this.makeRank();
    this.refreshRank();
    this.refreshMyRank();
  }

  makeRank(): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    this.rankInfo = entry ? rankingOf(entry.matchTree) : [];
    const { myTeamGUID } = VQCSTeamCCtrl.data;
    // Looked up in the whole ranking and not in the rows drawn, so a team at place 140 still sees
    // its rank though the list stops at 100.
    this.myRank = this.rankInfo.find(([GUID]) => GUID === myTeamGUID)?.[1] ?? -1;
  }

  refreshRank(): void {
    const { ui } = this;
    if (ui.m_state.selectedIndex === 0) return;
    const { teamMap } = VQCSTeamCCtrl.data;
    const [first] = this.rankInfo;
    const team = first && teamMap.get(first[0]);
    const heroes = [ui.m_hero0, ui.m_hero1, ui.m_hero2];
    if (team) ui.m_txt_name.text = teamTitle(team);
    hero3Render(team, heroes);
    // The leader stands beside his members, hence <=: one member shows the places 0 and 1, and an
    // unknown team gives -1, which hides all three.
    heroes.forEach((item, at) => (item.visible = at <= (team?.teamMembers.length ?? -1)));
    ui.m_list.setData(this.rankInfo.slice(0, MOST_ROWS), (entry, cell, index) =>
      this.onListItemRender(entry, cell, index),
    );
  }

  refreshMyRank(): void {
    const { ui, myRank } = this;
    const { myTeamGUID, teamMap } = VQCSTeamCCtrl.data;
    ui.m_hasOwn.selectedIndex = Number(myTeamGUID !== undefined);
    if (!myTeamGUID) return;
    this.showPlace(ui.m_own, myRank, "未上榜");
    const team = teamMap.get(myTeamGUID);
    if (team) this.head3Render(team, ui.m_own);
  }

  onListItemRender([GUID, rank]: readonly [string, number], cell: RankRow, _index: number): void {
    this.showPlace(cell, rank);
    const team = VQCSTeamCCtrl.data.teamMap.get(GUID);
    cell.m_txt_team.text = "";
    if (team) return this.head3Render(team, cell);
    // Clears names, heads and clicks, so that nothing of a team drawn in this cell before stays
    // behind.
    for (const item of [cell.m_head0, cell.m_head1, cell.m_head2]) {
      item.m_name.text = "";
      item.m_head.clear();
      item.m_head.m_c2.selectedIndex = 1;
      item.m_head.setClick(null);
    }
    if (GUID) this.doQueryTeam(GUID);
  }

  head3Render(team: ChallengeTeam, cell: RankRow): void {
    cell.m_txt_team.text = teamTitle(team);
    const { users, pos } = getMemberInfo(team);
    [cell.m_head0, cell.m_head1, cell.m_head2].forEach(({ m_head, m_name }, at) => {
      const user = users.get(pos[at]);
      m_name.text = user?.nickname ?? "";
      m_head.clear();
      m_head.m_c2.selectedIndex = Number(!user);
      // Without this an empty place would keep the click of whoever was drawn there before.
      if (!user) return m_head.setClick(null);
      const { headIcon, cLv, curTitle, sex, username } = user;
      m_head.setOtherHead(headIcon, cLv, 0, curTitle, sex);
      m_head.setClick(() => this._showPlayerInfo(username));
    });
  }

  /**
   * The first GUID starts the timer and those that follow within 100 ms just join the queue, so
   * ten unknown rows drawn together make one request of ten.
   */
  doQueryTeam(GUID: string): void {
    if (this.asked.has(GUID)) return;
    this.asked.add(GUID);
    this.queryTeams.push(GUID);
    if (this.needQuery) return;
    this.needQuery = true;
    timer.once(QUERY_MS, this, () => {
      this.needQuery = false;
      VQCSTeamCCtrl.rQueryTeam(this.queryTeams);
      // A new array, not an emptied one, leaves the list just handed over untouched.
      this.queryTeams = [];
    });
  }

  onRuleClick(): void {
    openRules();
  }

  private showPlace(cell: RankRow, rank: number, nowhere = ""): void {
    const isMedal = rank > 0 && rank <= MEDALS;
    // Rank 2 gives page 1, while rank 7 and rank -1 both give page 3.
    cell.m_rank.selectedIndex = isMedal ? rank - 1 : WORDS;
    cell.m_txt_rank.text =
      rank > 0 ? (VQTeamChallengeRankTbl.getCfgByRank(rank)?.rank_name ?? "") : nowhere;
  }

  private _showPlayerInfo(username: string): void {
    openPlayer(username);
  }

  private onSvrStatusChanged(): void {
    this.refresh();
  }
}
