/*
 * Shows a room with two seats, seen either by its host or by a guest, and lets the host fight,
 * invite or remove his mate. The side given on enabling decides which team is read from
 * VQQinLingMgr, and from that team come the seated players and the boss's crew. Team updates
 * redraw the room while the team exists and close the view once it is gone; disabling the view
 * leaves the team in turn. What has been drawn is remembered, so that repeated updates do not
 * rebuild the same figures.
 */
import { tweens } from "../../../../../engine";
import { PlayType } from "../../../../message/enums";
import { type PlayerPanel, UI_VQQinLingBaoKuBossView } from "../../../../res/ui/VQQinLing";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { VQGamePlayTbl, VQServerListTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showPlayer } from "../../../utils/VQViewUtils";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { whyNoGuest } from "../../VQTeamBtn/rules";
import { isRoomFull, whyAlone } from "../rules";
import { type TrialUser, VQQinLingMgr } from "../VQQinLingMgr";
import { QinLingPlayerType } from "../VQQinLingTypes";
import { openWindow } from "./openWindow";
import { roomBoss, showCrew } from "./roomBoss";

const HERO_SCALE = 0.8;

/** A room of the vault, in which two gather before they meet its boss. */
export class VQQinLingBaoKuBossView extends FUIBase<UI_VQQinLingBaoKuBossView> {
  static override ui = UI_VQQinLingBaoKuBossView;
  override blockOther = true;

  protected override readonly follows = [EventName.VQ_QIN_LING_INFO_UPDATE];

  viewFrom = QinLingPlayerType.Hoster;

  /**
   * The username last drawn in each seat. A seat without an entry, or with an empty name, counts
   * as vacant.
   */
  private readonly seated = new Map<PlayerPanel, string>();
  /**
   * The monster group whose crew is on show, 0 before the first.
   */
  private shownBoss = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The reasons are passed as functions, so they are worked out from the member count at the
    // time of asking and not from that at awake.
    offer(this, ui.m_btn_fight, () => whyAlone(this.members), this.onClickFight);
    offer(this, ui.m_btn_flag, () => whyNoGuest(true, isRoomFull(this.members)), this.onClickFlag);
    ui.m_p2.m_free.onClick(this, () => openWindow(UINameConst.VQQinLingInviteView));
    ui.m_p2.m_btn_remove.onClick(this, this.onClickRemove);
    // The play's price is a flag's.
    ui.m_btn_flag.show(VQGamePlayTbl.getCfg(PlayType.QinlingTrial)?.cost?.[0] ?? null);
  }

  override onEnable(viewFrom: QinLingPlayerType = QinLingPlayerType.Hoster): void {
    this.viewFrom = viewFrom;
    // The enum's value is used directly as the page index, so its order must match the pages of
    // m_role.
    this.ui.m_role.selectedIndex = viewFrom;
    E.ins
      .on(EventName.VQ_QIN_LING_TEAM_UPDATE, this, this.onTeamUpdate)
      .on(EventName.VQ_QIN_LING_BAO_KU_REFRESH_CHARGE, this, this.refreshCharges);
    this.redraw();
  }

  override onDisable(): void {
    tweens.stop(this.ui.m_content);
    tweens.stop(this.ui.m_crew);
    // Closing the view is leaving the team, whatever led to it. The host's removal of his mate
    // goes through the same method with the mate's name.
    VQQinLingMgr.ins.leaveTeam(DC.selfVo.username);
  }

  private get members(): number {
    // Without a team the count is 1, the player alone, so the rules for the fight and the flag
    // still get a sensible number.
    return VQQinLingMgr.ins.getTeam(this.viewFrom)?.teamMembers.length ?? 1;
  }

  private refreshCharges(): void {
    const { info } = VQQinLingMgr.ins;
    if (!info) return;
    this.ui.m_normal.setVars({ count: info.normalChargeCount });
    this.ui.m_power.setVars({ count: info.powerChargeCount });
  }

  private onTeamUpdate(): void {
    // The room lives as long as its team. When it has gone, a host also sends the open-close event
    // with false before closing, while a guest just closes.
    if (VQQinLingMgr.ins.getTeam(this.viewFrom)) return this.redraw();
    if (this.viewFrom === QinLingPlayerType.Hoster)
      E.ins.event(EventName.VQ_QIN_LING_BAO_KU_MAIN_OPEN_CLOSE, [false]);
    this.close();
  }

  /** Until the server has made the host's room, it holds only him. */
  protected override redraw(): void {
    this.refreshCharges();
    const { ui, viewFrom } = this;
    const team = VQQinLingMgr.ins.getTeam(viewFrom);
    // The order of the members decides the seats: the first is drawn as host, the second as mate,
    // and either may be undefined.
    const [host, mate] = team?.teamMembers ?? [];
    const isHost = viewFrom === QinLingPlayerType.Hoster;
    this.seat(ui.m_p1, host);
    this.seat(ui.m_p2, mate);
    ui.m_p1.m_btn_remove.visible = false;
    ui.m_p2.m_btn_remove.visible = isHost && mate !== undefined;
    ui.m_p2.m_btn_invite.visible = isHost;
    const boss = team && roomBoss(team.period, team.level);
    ui.m_name.title = boss?.name ?? "";
    // The crew is built again only when the group changes. Without a boss the title is cleared,
    // but shownBoss is kept.
    if (!boss || this.shownBoss === boss.group) return;
    this.shownBoss = boss.group;
    showCrew(ui.m_crew, boss.monsters);
  }

  private seat(panel: PlayerPanel, user: TrialUser | undefined): void {
    panel.m_state.selectedIndex = Number(user !== undefined);
    const username = user?.username ?? "";
    // The username alone tells whether a seat has changed; for the same one the figure is not
    // loaded again.
    if ((this.seated.get(panel) ?? "") === username) return;
    this.seated.set(panel, username);
    // Cleared before the check for a vacant seat, so that the figure of someone who has left goes
    // too.
    panel.m_hero.removeChildren(true);
    if (!user) return;
    showPlayerHead(panel.m_head, user);
    panel.m_name.text = user.nickname;
    panel.m_server.text = VQServerListTbl.getSvrName(user.batch);
    panel.m_power.setVars({ power: StringUtils.convertNum(user.combatPower) });
    const { sex, job: skinCloth, jobW: skinWeapon, skinWing } = user;
    const look = { username, sex, skinCloth, skinWeapon, skinWing };
    void showPlayer(panel.m_hero, look, HERO_SCALE);
  }

  private onClickFight(): void {
    if (this.viewFrom === QinLingPlayerType.Hoster) VQQinLingMgr.ins.reqTeamFight();
  }

  private onClickFlag(): void {
    if (this.ui.m_btn_flag.check()) VQQinLingMgr.ins.reqInvite("");
  }

  private onClickRemove(): void {
    // Looked up at the click, since the mate may have left after the button was drawn.
    const mate = VQQinLingMgr.ins.peekP2(false);
    if (mate) VQQinLingMgr.ins.leaveTeam(mate.username);
  }
}
