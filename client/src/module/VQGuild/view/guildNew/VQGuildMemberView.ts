/*
 * Lists the guild's members and opens a small menu of actions on a tapped one. Opening draws what
 * VQGuildMgr already holds and then asks for the members; the events it follows bring later news
 * to redraw. One menu serves every row, so showActions binds its buttons to the tapped member each
 * time. Rights are worked out from current data, both when the menu opens and again for the
 * questions that need a yes.
 */
import { uiRoot } from "../../../../../../engine";
import { eUnionJob } from "../../../../../message/enums";
import type { cUnionMember } from "../../../../../message/vq/unionData";
import { MemberActions, type MemberRow, UI_VQGuildMemberView } from "../../../../../res/ui/VQGuild";
import { DC } from "../../../../manager/DataCenter";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import { ServerTime } from "../../../../utils/ServerTime";
import { StringUtils } from "../../../../utils/StringUtils";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { membersAt } from "../../rules";
import { GuildRight, hasRight, outranks } from "../../rules/rights";
import { VQGuildMgr } from "../../VQGuildMgr";
import { confirm } from "../confirm";
import { lastOnline } from "./lastOnline";

/** His own is known as it is now, not only as it was when the members came. */
const powerOf = ({ username, combatPower }: cUnionMember): number =>
  username === DC.selfVo.username ? DC.selfVo.combatPower : combatPower;

/** The members, and what the player may do with each. */
export class VQGuildMemberView extends FUIBase<UI_VQGuildMemberView> {
  static override ui = UI_VQGuildMemberView;

  protected override readonly follows = [
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE,
    EventName.VQ_GUILD_MEMBER_ONLINE,
    EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];

  /** Above all views, until a tap beside it. */
  private readonly actions = MemberActions.create();
  /** Whom they are about. */
  private chosen = "";

  override onEnable(): void {
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    VQGuildMgr.ins.getMembers();
  }

  override onDisable(): void {
    // The menu hangs on uiRoot and not on this view, so it would stay on screen if it were not
    // hidden here.
    uiRoot.hidePopup(this.actions);
  }

  override onDestroy(): void {
    // The menu is created with the view and lies outside its ui, so the view must dispose of it
    // itself.
    this.actions.dispose();
  }

  /** Who is there comes first, then the higher positions. */
  protected override redraw(): void {
    const { guildAllMemberInfo, selfGuildInfo } = VQGuildMgr.ins;
    // If the member the menu is about has left the guild, the menu goes too.
    if (!VQGuildMgr.ins.getGuildMemberData(this.chosen)) uiRoot.hidePopup(this.actions);
    // Sorted in a copy, since sort works in place and the list belongs to VQGuildMgr. Lower
    // position numbers stand higher, and power settles ties: someone online in position 4 comes
    // before someone offline in position 1.
    const members = [...(guildAllMemberInfo ?? [])].sort(
      (a, b) => b.online - a.online || a.position - b.position || powerOf(b) - powerOf(a),
    );
    this.ui.m_list.setData(members, (member, cell) => this.render(member, cell));
    this.ui.m_count.setVars({
      online: members.filter(({ online }) => online).length,
      count: members.length,
      most: membersAt(selfGuildInfo?.fLv ?? 0),
    });
  }

  private render(member: cUnionMember, cell: MemberRow): void {
    const { headIcon, cLv, sex, online, offTime, position } = member;
    const isOwn = member.username === DC.selfVo.username;
    cell.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
    cell.m_name.text = member.nickname;
    cell.m_power.setVars({ power: StringUtils.convertNum(powerOf(member)) });
    cell.m_contribution.setVars({ value: member.donateWeek });
    cell.m_time.text = online ? "在线" : lastOnline(offTime, ServerTime.serverTime);
    cell.m_online.selectedPage = online ? "here" : "away";
    cell.m_position.title = VQGuildMgr.ins.getPosStr(position);
    cell.m_ranked.selectedIndex = Number(position !== eUnionJob.member);
    cell.m_own.selectedIndex = Number(isOwn);
    // A tap on the player's own row does nothing.
    cell.setClick(() => !isOwn && this.showActions(member, cell));
  }

  private showActions(member: cUnionMember, cell: MemberRow): void {
    const { actions } = this;
    const { username, nickname } = member;
    // Kept for redraw, which checks whether this member is still in the guild.
    this.chosen = username;
    /** Either's position may change while a question is open. */
    const may = (right: GuildRight) => {
      // Without data of his own the player is treated as a plain member.
      const own = VQGuildMgr.ins.selfUserData?.position ?? eUnionJob.member;
      const position = VQGuildMgr.ins.getGuildMemberData(username)?.position;
      // Three things must hold: the member is still here, the player has the right, and he
      // outranks him. A member who has left has no position, so the answer is no.
      return position !== undefined && hasRight(own, right) && outranks(own, position);
    };
    const choose = (button: { setClick(run: () => void): unknown }, run: () => void) =>
      button.setClick(() => {
        // The menu lies above all views, so it is hidden first; a question or panel opened by run
        // would otherwise be covered by it.
        uiRoot.hidePopup(actions);
        run();
      });
    actions.m_btn_remove.visible = may(GuildRight.Remove);
    actions.m_btn_position.visible = may(GuildRight.Appoint);
    // Handing over the lead has no right of its own here; it goes by the right to dissolve the
    // guild.
    actions.m_btn_leader.visible = may(GuildRight.Dissolve);
    actions.m_btn_mute.visible = may(GuildRight.Mute);
    choose(actions.m_btn_look, () => OtherPlayerMgr.ins.getOtherInfo(username));
    // The right is handed to the question as a function and not as a result, so it can be asked
    // for again with the positions of that moment.
    choose(actions.m_btn_remove, () =>
      confirm(
        `请${nickname}离开探宝团？`,
        () => VQGuildMgr.ins.removeMember(username),
        () => may(GuildRight.Remove),
      ),
    );
    choose(actions.m_btn_position, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildPositionView, {
        args: username,
        showAni: enumWindowAniType.Scale,
      }),
    );
    choose(actions.m_btn_leader, () =>
      confirm(
        `把团长的灯交给${nickname}？`,
        () => VQGuildMgr.ins.changePosition(username, eUnionJob.president),
        () => may(GuildRight.Dissolve),
      ),
    );
    // Unlike removal and the handover, this acts at once, without a question.
    choose(actions.m_btn_mute, () => VQGuildMgr.ins.shutUp(username));

    // Shown last, when the buttons already have the visibility and actions for this member.
    uiRoot.showPopup(actions, cell);
  }
}
