/*
 * Shows the guild's other members beside one rally and sends them invitations, singly or through a
 * card in the guild chat. The rally comes in as the opening argument and is looked up again by its
 * guid at each redraw, so the panel goes on with the newest record and closes once that is gone or
 * has set off. A timer renews the countdown on the button every second and makes the same check
 * for setting off. The rows take their marks from the rally's own lists together with the names
 * invited from here.
 */
import { clock, timer } from "../../../../engine";
import { enumChatType, z7z8ChatType } from "../../../message/enums";
import type { cUnionMember } from "../../../message/vq/unionData";
import type { Plain } from "../../../message/json";
import { type GuestRow, UI_VQGuildWorldTeamList } from "../../../res/ui/VQGuildWorldTeam";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { hasSetOff, targetOf } from "./rallyLook";

const SECOND = 1000;
const [FREE, INVITED, JOINED] = [0, 1, 2];

/** Invites members to a rally, one by one or by a word to all. */
export class VQGuildWorldTeamList extends FUIBase<UI_VQGuildWorldTeamList> {
  static override ui = UI_VQGuildWorldTeamList;
  protected override readonly follows = [
    EventName.VQ_GET_OWNER_GUILD_INFO,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_GUILD_MEMBER_ONLINE,
    EventName.VQ_SLG_MASS_CHANGE,
  ];
  /** Between two words to all. */
  static readonly inviteChannelCD = 30 * SECOND;

  private massInfo: Rally | undefined;
  private readonly inviteArr: string[] = [];
  private allMemberInfo: Plain<cUnionMember>[] = [];
  /**
   * Minus infinity makes the first pause minus infinity too, so the first word to all needs no
   * waiting.
   */
  private lastTime = -Infinity;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (at, cell) => this.onRender(at, cell);
    const whyNot = () => (this.pause > 0 ? "招募太频繁，等会再来吧" : undefined);
    offer(this, ui.m_btn_invite, whyNot, this.onInviteChannel);
  }

  override onEnable(dataArr: [rally: Rally]): void {
    [this.massInfo] = dataArr;
    timer.loop(SECOND, this, this.refreshTime);
    if (this.massInfo) this.ui.m_input.text = `一起去会会${targetOf(this.massInfo).name}！`;
    this.refreshTime();
    this.redraw();
  }

  /**
   * Milliseconds until the next word to all; zero or less means it may go out. With 12500 passed
   * of the 30000, 17500 are left and the button reads 17秒. In the last second it reads 0秒 and
   * still refuses.
   */
  private get pause(): number {
    return VQGuildWorldTeamList.inviteChannelCD - (clock.now - this.lastTime);
  }

  refreshTime(): void {
    const { pause } = this;
    this.ui.m_btn_invite.title = pause > 0 ? `${Math.floor(pause / SECOND)}秒` : "发布招募";
    if (this.massInfo && hasSetOff(this.massInfo)) this.close();
  }

  onInviteChannel(): void {
    const { massInfo: rally, ui } = this;
    if (!rally) return;
    if (ServerTime.serverTime > rally.endtime) return FloatEffect.upItems("队伍已失效");
    const words = ui.m_input.text;
    const { guid, type, cfgID, mowuId, joinUsernames } = rally;
    // A line in the player's words would shift the fields behind them.
    const plain = words.replaceAll("|", "");
    // The fields are read by position, so their order is part of the card. The count is one more
    // than the joined names, for the leader is not among them.
    const fields = [plain, joinUsernames.length + 1, guid, type, cfgID, mowuId];
    const card = [z7z8ChatType.GuildMassInvite, ...fields].join("|");
    // The pause starts in the callback and not with the tap, so a word that does not get out costs
    // no waiting. By then the panel may be gone, hence the look at destroyed before the button is
    // touched.
    ChatManager.ins.sendChat(enumChatType.family, words, "", card, () => {
      FloatEffect.upItems("发布招募成功");
      this.lastTime = clock.now;
      if (!this.destroyed) this.refreshTime();
    });
  }

  protected override redraw(): void {
    // Swaps the rally for the current record under the same guid; without one the field becomes
    // undefined and the panel closes below.
    this.massInfo = VQGuildSLGDataMgr.ins.slgMassInfoMap?.[this.massInfo?.guid ?? ""];
    // There is nothing left to invite anybody to.
    if (!this.massInfo || hasSetOff(this.massInfo)) return this.close();
    const { username } = DC.selfVo;
    this.allMemberInfo = (VQGuildMgr.ins.guildAllMemberInfo ?? [])
      .filter((member) => member.username !== username)
      .toSorted((a, b) => b.online - a.online || b.combat - a.combat);
    this.ui.m_list.setData(this.allMemberInfo);
  }

  private onRender(index: number, cell: GuestRow): void {
    const { username, nickname, headIcon, cLv, sex, combat, online } = this.allMemberInfo[index];
    cell.m_name.text = nickname;
    cell.m_power.text = `战力:${StringUtils.convertNum(combat)}`;
    showPlayerHead(cell.m_head, { username, headIcon, cLv, sex }, cell);
    cell.m_c1.selectedIndex = this.stateOf(username);
    cell.m_c2.selectedIndex = Number(online > 0);
    // Username is fixed for this drawing of the row, while massInfo is read when the closures run,
    // so they go by the rally that the last redraw found.
    offer(
      this,
      cell.m_btn_invite,
      () => this.massInfo && SLGMassMgr.ins.whyNotInvite(this.massInfo, username),
      () => this.onInviteUser(username),
    );
  }

  private stateOf(username: string): number {
    const { joinUsernames = [], inviteList = [] } = this.massInfo ?? {};
    // Joined is asked first: whoever was invited and then came is on both lists and has to show 2,
    // not 1.
    if (joinUsernames.includes(username)) return JOINED;
    return [...inviteList, ...this.inviteArr].includes(username) ? INVITED : FREE;
  }

  private onInviteUser(username: string): void {
    if (!this.massInfo) return;
    SLGMassMgr.ins.sendMassInvite(this.massInfo.guid, username, () => {
      // Kept here so that the row turns to INVITED at once, even before the rally's own inviteList
      // holds the name.
      this.inviteArr.push(username);
      if (!this.destroyed) this.ui.m_list.setData(this.allMemberInfo);
    });
  }
}
