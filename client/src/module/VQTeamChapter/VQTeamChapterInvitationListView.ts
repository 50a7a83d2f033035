/*
 * Shows the recommended mates whose shadows can be invited, beside the player's own head, name and
 * antiques. Opening the window sends a request; the answer comes back as an event, is filtered and
 * sorted into `userInfos`, and the list renderer reads its rows from there by index. An invitation
 * marks its row at once and records the name in `inviteSet`, so later renderings keep the mark
 * until the request fails or the window is opened anew. Team changes come as a second event and
 * close the window once the rules give a reason against another mate.
 */
import { type UIList, timer } from "../../../../engine";
import { type Json, type TeamMate, toJson } from "../../../message/commands";
import { type InviteRow, UI_VQTeamChapterInvitationListView } from "../../../res/ui/VQTeamChapter";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { getUsedAntiques } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQItem } from "../item/VQItem";
import { showAntiques } from "../VQGuildBoss/antiqueCells";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { whyNoMate } from "./rules";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

const REFRESH_SECONDS = 10;

/** Whose shadows the player can take along. */
export class VQTeamChapterInvitationListView extends FUIBase<UI_VQTeamChapterInvitationListView> {
  static override ui = UI_VQTeamChapterInvitationListView;

  userInfos: TeamMate[] = [];
  /**
   * User names asked along since the window was opened; renderUser turns membership into the row's
   * state.
   */
  readonly inviteSet = new Set<string>();
  /** Seconds until others can be asked for; -1 when they can. */
  shareCountdown = -1;
  refreshTitle = "";

  override onAwake(): void {
    const { m_btn_refresh, m_list } = this.ui;
    this.refreshTitle = m_btn_refresh.title;
    const whyNot = () => (this.shareCountdown < 0 ? undefined : "刚找过一遍，歇会儿再找");
    offer(this, m_btn_refresh, whyNot, this.onRefresh);
    m_list.itemRenderer = (at, cell) => this.renderUser(this.userInfos[at], cell);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_CHAPTER_RECOMMEND_TEAMATE_CHANGED, this, this.onGetRecommendTeamates)
      .on(EventName.VQ_TEAM_CHAPTER_TEAMATES_CHANGED, this, this.onTeamChanged);
    const { m_self: card, m_btn_refresh } = this.ui;
    this.initLocalPlayer(card.m_head, card.m_name, card.m_antiques);
    this.inviteSet.clear();
    this.shareCountdown = -1;
    m_btn_refresh.title = this.refreshTitle;
    VQTeamChapterMgr.ins.sendGetRecommendTeamates();
  }

  /** Whom he has invited stays marked. */
  protected override redraw(): void {
    VQTeamChapterMgr.ins.sendGetRecommendTeamates();
  }

  initLocalPlayer(
    item: InviteRow["m_head"],
    nameLabel: { text: string },
    antiqueList: UIList<VQItem>,
  ): void {
    const { headIcon, cLv, sex, nickname } = DC.selfVo;
    item.setOtherHead(headIcon, cLv, 0, 0, sex);
    nameLabel.text = nickname;
    antiqueList.setData(getUsedAntiques(), ({ antiqueId }, cell) => cell.setData(antiqueId, 0));
  }

  onClickInvite(info: TeamMate, cell: InviteRow): void {
    E.ins.event(EventName.VQ_CLICK_TEAM_INVITE);
    const reason = this.whyNoMate();
    if (reason) return FloatEffect.upItems(reason);
    // The answer may come after the window has closed, so the failure callback redraws only while
    // it is open. Taking the name out of the set first lets the redrawn row go back to state 0.
    VQTeamChapterMgr.ins.sendChangeTeamate(info.username, true, makeInviteUserData(info), () => {
      this.inviteSet.delete(info.username);
      if (this.isOpening) this.ui.m_list.setData(this.userInfos);
    });
    // Marks the clicked cell directly; the set is for cells that are rendered later.
    cell.m_state.selectedIndex = 1;
    this.inviteSet.add(info.username);
  }

  /** Those who are online first; otherwise as the server has them. */
  onGetRecommendTeamates(userInfos: TeamMate[]): void {
    const { teamates } = VQTeamChapterMgr.ins;
    // Mates already in the team are left out, and filter makes a new array, so the sort below
    // leaves the event's own list as it was.
    const free = userInfos.filter(
      ({ username }) => !teamates.some((mate) => mate.username === username),
    );
    // The comparison gives -1 when a alone is online, 1 when b alone is, and 0 otherwise; the sort
    // is stable, so equals keep their order.
    this.userInfos = free.sort((a, b) => Number(b.online > 0) - Number(a.online > 0));
    this.ui.m_isEmpty.selectedIndex = Number(free.length === 0);
    this.ui.m_list.setData(free);
    E.ins.event(EventName.VQ_TEAM_INVITE_GET_DATA_COMPLETE);
  }

  onRefresh(): void {
    VQTeamChapterMgr.ins.sendGetRecommendTeamates();
    this.shareCountdown = REFRESH_SECONDS;
    this.updateRefreshButton();
    timer.loop(1000, this, this.updateRefreshButton);
  }

  updateRefreshButton(): void {
    // Reads first, then lowers: onRefresh sets 10, the direct call shows 10s and leaves 9, and the
    // ticks go down to 1s. The next one reads 0, restores the title, stops the loop and leaves -1,
    // which is what the button's check takes as free.
    const left = this.shareCountdown--;
    this.ui.m_btn_refresh.title = left > 0 ? `${left}s` : this.refreshTitle;
    if (left <= 0) timer.clear(this, this.updateRefreshButton);
  }

  /** The last free place has been taken. */
  private onTeamChanged(): void {
    if (this.whyNoMate()) this.close();
  }

  private whyNoMate(): string | undefined {
    return whyNoMate(VQTeamChapterMgr.ins.teamates.length);
  }

  private renderUser(info: TeamMate, cell: InviteRow): void {
    showPlayerHead(cell.m_head, info, cell);
    cell.m_name.text = info.nickname;
    cell.m_power.setVars({ power: StringUtils.convertNum(info.power) });
    cell.m_guild.text = info.guildName || "独来独往";
    cell.m_online.visible = info.online > 0;
    cell.m_state.selectedIndex = Number(this.inviteSet.has(info.username));
    showAntiques(cell.m_antiques, info);
    cell.m_btn_invite.setClick(() => this.onClickInvite(info, cell));
  }
}

/** What the request tells of him. The server looks him up by itself. */
const makeInviteUserData = (info: TeamMate): Json<TeamMate> => toJson(info);
