/*
 * Lists the players who can be asked into the boss team, with the local player's own card next to
 * them. Opening draws the rows already held and asks the server for new ones; the answer arrives
 * as an event and runs through the filter and sort of onRecommended into show. A choice goes out
 * through VQGuildBossMgr, whose team event then either closes the window or filters the held rows
 * again.
 */
import type { TeamMate } from "../../../message/commands";
import { type MateRow, UI_VQGuildBossInvitationListView } from "../../../res/ui/VQGuildBoss";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { getUsedAntiques } from "../../utils/VQViewUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { showAntiques } from "./antiqueCells";
import { callToBoss, whyQuiet } from "./callToBoss";
import { whyNotAlong } from "./rules";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

/** Whom to take along: a friend of the guild, or his shadow. */
export class VQGuildBossInvitationListView extends FUIBase<UI_VQGuildBossInvitationListView> {
  static override ui = UI_VQGuildBossInvitationListView;
  override beginsAnew = true;

  location = 0;
  /**
   * The rows on show, in list order. The renderer looks a member up by index, so show stores the
   * array before it hands it to the list.
   */
  private members: TeamMate[] = [];
  /** The server has told who is there. */
  private isTold = false;

  override onAwake(): void {
    offer(this, this.ui.m_btn_share, whyQuiet, callToBoss);
    this.ui.m_list.itemRenderer = (at, cell) => this.renderMember(this.members[at], cell);
  }

  override onEnable(location: number): void {
    closeWithoutGuild(this);
    this.location = location;
    const { m_self: card } = this.ui;
    const { headIcon, shipGrade, sex, nickname } = DC.selfVo;
    card.m_head.setHeroHead(headIcon, shipGrade, 0, sex);
    card.m_name.text = nickname;
    card.m_antiques.setData(getUsedAntiques(), ({ antiqueId }, cell) => cell.setData(antiqueId, 0));
    E.ins
      .on(EventName.VQ_GUILD_BOSS_RECOMMEND_TEAMATE_CHANGED, this, (list) => {
        this.isTold = true;
        this.onRecommended(list);
      })
      .on(EventName.VQ_GUILD_BOSS_TEAMATES_CHANGED, this, this.onTeamChanged)
      .on(EventName.VQ_GUILD_MEMBER_REFRESH, this, this.inquire)
      // Whom he waits for may come while he looks.
      .on(EventName.VQ_GUILD_MEMBER_ONLINE, this, this.inquire);
    // Rows of an earlier answer bridge the wait. On the first opening there are none, and isTold
    // keeps the empty notice away until the server has spoken.
    this.onRecommended(this.members);
    this.inquire();
  }

  protected override inquire(): void {
    VQGuildBossMgr.ins.sendGetRecommendTeamates();
  }

  onClickMirror(member: TeamMate): void {
    this.choose(member, true);
  }

  /**
   * Takes the row away at once, without waiting for the answer. If the server refuses,
   * sendChangeTeamate asks for the list again, so the rows are put right from there.
   */
  private choose(member: TeamMate, mirror: boolean): void {
    VQGuildBossMgr.ins.sendChangeTeamate(member.username, true, mirror);
    this.show(this.members.filter((one) => one !== member));
  }

  private onRecommended(list: TeamMate[]): void {
    const { teamates } = VQGuildBossMgr.ins;
    const free = list.filter(
      ({ username }) => !teamates.some((mate) => mate.username === username),
    );
    // Those online come first: for a offline and b online the result is 1 - 0 = 1, which puts b
    // ahead. Equal ones keep the server's order. The filter above made a new array, so sorting
    // leaves the received list as it was.
    this.show(free.sort((a, b) => Number(Boolean(b.online)) - Number(Boolean(a.online))));
  }

  private onTeamChanged(): void {
    if (VQGuildBossMgr.ins.isTeamComplete) this.close();
    else this.onRecommended(this.members);
  }

  private show(members: TeamMate[]): void {
    this.members = members;
    this.ui.m_isEmpty.selectedIndex = Number(this.isTold && members.length === 0);
    this.ui.m_list.setData(members);
  }

  private renderMember(member: TeamMate, cell: MateRow): void {
    const { shadowsLeft = 0, online } = member;
    cell.m_head.setHeroHead(member.headIcon, member.lv, 0, member.sex);
    opensCard(cell, member.username);
    cell.m_name.text = member.nickname;
    cell.m_power.setVars({ power: StringUtils.convertNum(member.power) });
    cell.m_shadows.setVars({ count: shadowsLeft });
    showAntiques(cell.m_antiques, member);
    cell.m_isThere.selectedIndex = Number(Boolean(online));
    offer(
      this,
      cell.m_btn_invite,
      () => whyNotAlong(member, true),
      () => this.choose(member, false),
    );
    offer(
      this,
      cell.m_btn_mirror,
      () => whyNotAlong(member, false),
      () => this.onClickMirror(member),
    );
  }
}
