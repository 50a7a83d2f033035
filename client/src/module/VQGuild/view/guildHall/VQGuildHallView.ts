/*
 * Shows the guild's hall and opens its other windows. `redraw` fills the page from the manager's
 * guild data and delegates the leader, the members and the applications to smaller methods. While
 * somebody asks for the leader's place, it also keeps a countdown running once a second. When that
 * contest succeeds, an event stops the countdown and puts the new leader's name up.
 */
import { timer } from "../../../../../../engine/core";
import { eUnionJob } from "../../../../../message/enums";
import { UI_VQGuildHallView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, UINameConst } from "../../../../manager/FGUI";
import { hideBeside } from "../../../../tools/hideBeside";
import { DateUtil } from "../../../../utils/DateUitl";
import { ServerTime } from "../../../../utils/ServerTime";
import { showPlayer } from "../../../../utils/VQViewUtils";
import { VQCurrencyBar } from "../../../VQMain/VQCurrencyBar";
import { opensCard } from "../../../VQOtherPlayer/playerHead";
import { VQReddotConst } from "../../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { impeachmentSeconds } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { leaderName, memberCount } from "../heads";
import { dissolve, openWindow, quit } from "../settings";
import { showLogo } from "../showLogo";

const LEADER_SCALE = 0.9;

/** The hall: who leads, who wants to, and the panel from which the guild is run. */
export class VQGuildHallView extends FUIBase<UI_VQGuildHallView> {
  static override ui = UI_VQGuildHallView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_GET_OWNER_GUILD_INFO,
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_GUILD_ACTIVE_REFRESH,
    EventName.VQ_GUILD_APPLY_LIST_REFRESH,
  ];
  /**
   * How long a contest lasts, in seconds. The guild's field of the same name is the moment it
   * began.
   */
  private impeachTime = 0;
  /**
   * The username whose figure stands in the hall, so that a refresh does not load it again.
   */
  private shownLeader = "";

  override onAwake(): void {
    const { ui } = this;
    const { m_panel: panel } = ui;
    const views = UINameConst;
    // Pairs each panel button with what it runs. `as const` keeps the pairs as tuples, so that the
    // loop gets a button and a function with their own types.
    const entries = [
      [panel.m_btn_dissolve, dissolve],
      [panel.m_btn_search, openWindow(views.VQGuildListView)],
      [panel.m_btn_power, openWindow(views.VQGuildPermissionListView)],
      [panel.m_btn_apply, openWindow(views.VQGuildApplyListView)],
      [panel.m_btn_condition, openWindow(views.VQGuildConditionView)],
      [panel.m_btn_notice, openWindow(views.VQGuildNoticeView)],
      [panel.m_btn_impeach, openWindow(views.VQGuildMasterImpeachView)],
      [panel.m_btn_quit, quit],
    ] as const;
    for (const [button, run] of entries)
      button.onClick(this, () => {
        // The panel goes first, so that it does not stay open behind the window or question that
        // follows.
        panel.visible = false;
        run();
      });
    ui.m_btn_manage.onClick(this, () => (panel.visible = !panel.visible));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_sign.onClick(this, openWindow(views.VQGuildSignInView));
    ui.m_btn_log.onClick(this, openWindow(views.VQGuildLogView));
    ui.m_btn_rank.onClick(this, openWindow(views.VQGuildRankMainView));
    ui.m_btn_name.onClick(this, openWindow(views.VQGuildSameNameView));
    ui.m_btn_members.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, [true, 1]),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_sign.m_red, VQReddotConst.guildSignIn);
    VQReddotManager.ins.bindReddot(ui.m_btn_name.m_red, VQReddotConst.guildSameName);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    this.ui.m_panel.visible = false;
    hideBeside(this, this.ui.m_panel, this.ui.m_btn_manage);
    // Has to be set before `redraw`, which may start the countdown that adds it.
    this.impeachTime = impeachmentSeconds();
    E.ins.on(EventName.VQ_IMPEACH_SUCCESS, this, this.onImpeached);
    // Without a guild the window closes a little later, not here, so the rest still runs and
    // `redraw` has to cope with missing data.
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    const guild = VQGuildMgr.ins.selfGuildInfo;
    if (!guild) return;
    const { ui } = this;
    showLogo(ui.m_logo, guild.fFlagStr);
    ui.m_name.text = guild.fName;
    // The declaration stands in for an empty notice; with both empty the field is hidden.
    ui.m_notice.text = guild.notice || guild.declaration;
    ui.m_notice.visible = ui.m_notice.text !== "";
    this.refreshMembers();
    this.refreshApplications();
    this.refreshActive();
    // Each redraw starts from no countdown and hides the time, so one that has ended does not
    // linger when no impeacher is left.
    timer.clear(this, this.countDown);
    ui.m_time.visible = false;
    if (!guild.impeacher) return;
    timer.loop(1000, this, this.countDown);
    // The loop first fires after a second; this call fills the time at once.
    this.countDown();
  }

  private refreshMembers(): void {
    const { ui } = this;
    const { selfUserData, selfGuildInfo } = VQGuildMgr.ins;
    ui.m_leader.title = leaderName();
    ui.m_members.setVars({ count: memberCount() });
    // The leader gets page 1, his deputies page 2 and everybody else 0. The cast below only
    // satisfies the type: an elder's position finds no entry and falls back to 0.
    const pages = { [eUnionJob.president]: 1, [eUnionJob.VPresident]: 2 };
    const position = selfUserData?.position ?? eUnionJob.member;
    ui.m_panel.m_c1.selectedIndex = pages[position as eUnionJob.president] ?? 0;
    for (const place of [ui.m_leader, ui.m_leaderBody]) opensCard(place, selfGuildInfo?.bName);
    this.showLeader(selfGuildInfo?.bName ?? "");
  }

  private showLeader(username: string): void {
    const leader = VQGuildMgr.ins.getGuildMemberData(username);
    // While the member data is missing nothing is marked as shown, so a later refresh tries again.
    if (!leader || this.shownLeader === username) return;
    // Marked before the figure has loaded, so that refreshes in the meantime do not start a second
    // load. The same leader's figure is therefore not drawn anew when his data changes.
    this.shownLeader = username;
    void showPlayer(this.ui.m_leaderBody, leader, LEADER_SCALE);
  }

  private refreshApplications(): void {
    const { applyList } = VQGuildMgr.ins;
    // Both dots share one value, so the manage button hints at what the closed panel holds.
    const isOn = VQGuildMgr.isPresident() && applyList.length > 0;
    this.ui.m_btn_manage.m_red.visible = this.ui.m_panel.m_btn_apply.m_red.visible = isOn;
  }

  private refreshActive(): void {
    this.ui.m_active.selectedIndex = 0;
  }

  private countDown(): void {
    const { impeacher = "", impeachTime = 0 } = VQGuildMgr.ins.selfGuildInfo ?? {};
    // With a start at 10000, a length of 7200 and the server's time at 13600, 3600 seconds are
    // left.
    const left = impeachTime + this.impeachTime - ServerTime.serverTime;
    const { m_time } = this.ui;
    m_time.visible = left > 0;
    // The time is already hidden by the line above; this ends the loop, so nothing ticks on after
    // the contest.
    if (left <= 0) return timer.clear(this, this.countDown);
    // An impeacher who is not among the known members leaves the name empty, and the time still
    // runs.
    const { nickname: name = "" } = VQGuildMgr.ins.getGuildMemberData(impeacher) ?? {};
    m_time.m_title.setVars({ name, time: DateUtil.getHMS_countdown(left) });
  }

  private onImpeached(): void {
    timer.clear(this, this.countDown);
    this.ui.m_time.visible = false;
    this.refreshMembers();
    const { guildAllMemberInfo } = VQGuildMgr.ins;
    // Looks for the leader by position in the member list, and comes after `refreshMembers`, which
    // has just set the title from `leaderName()` and would otherwise overwrite this one. With no
    // leader in the list the title is empty.
    const leader = guildAllMemberInfo?.find(({ position }) => position === eUnionJob.president);
    this.ui.m_leader.title = leader?.nickname ?? "";
  }
}
