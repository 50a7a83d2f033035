import { timer } from "../../../../engine";
import type { Plain } from "../../../message/commands";
import { CandidateTie, RecruitChannel } from "../../../message/enums";
import type { cTeamUserBase2 } from "../../../message/vq/teamData";
import type { CandidateRow, UI_VQCSTeamFindMateView } from "../../../res/ui/VQTeamChallenge";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { whyNoGuild } from "../VQGuild/whyNoGuild";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { recruitWait, whyAskedAlready, whyNoInvitation, whyNoRecruit } from "./rules";

export type Candidate = Plain<cTeamUserBase2>;

const TIES: Record<CandidateTie, string> = {
  [CandidateTie.None]: "",
  [CandidateTie.Guildmate]: "同团",
  [CandidateTie.Friend]: "好友",
  [CandidateTie.Both]: "好友",
};
const READY = 10;

/** Whom the player may ask along, and what he cries out in the chat. Each kind of team says how. */
export abstract class MateFinder extends FUIBase<UI_VQCSTeamFindMateView> {
  protected lastChatId = 0;
  private readonly rows = new Map<CandidateRow, Candidate>();

  /** When the team was last cried out, in the server's seconds. */
  protected abstract readonly lastRecruitTime: number;
  /** A line of the team's kind; 0 is any. */
  protected abstract lineOf(id: number): { id: number; recruitment: string } | undefined;
  protected abstract members(): readonly string[];
  protected abstract invitedAt(username: string): number;
  protected abstract invite(username: string): void;
  protected abstract publish(channel: RecruitChannel, chatId: number, text: string): void;
  /** Asks who could come along. */
  protected abstract override inquire(): void;

  /** In seconds, between two cries. */
  protected get recruitCooldown(): number {
    return VQTeamTreasureSetTbl.getCfg()?.cross_cd ?? 0;
  }

  /** In seconds, until somebody can be asked again. */
  protected get inviteCooldown(): number {
    return VQTeamTreasureSetTbl.getCfg()?.pervate_invation_cd ?? 0;
  }

  override onAwake(): void {
    const { ui } = this;
    offer(this, ui.m_btn_recruit, this.whyNoRecruit, this.onRecruitClick);
    ui.m_btn_other.onClick(this, this.offerLine);
    offer(this, ui.m_channel1, whyNoGuild);
    // Until the server has answered, nobody knows whether somebody is about.
    ui.m_hasList.selectedIndex = 1;
  }

  override onEnable(): void {
    // Whom he waits for may come while he looks.
    E.ins
      .on(EventName.VQ_FRIEND_ONLINE_REFRESH, this, () => this.inquire())
      .on(EventName.VQ_GUILD_MEMBER_ONLINE, this, () => this.inquire());
    this.offerLine();
    timer.loop(1000, this, this.update);
    this.update();
  }

  onReceiveInviteList(candidates: readonly Candidate[]): void {
    const { ui } = this;
    const shown = inOrder(candidates, this.members());
    this.rows.clear();
    ui.m_list.setData(shown, (one, cell) => this.renderCandidate(one, cell));
    ui.m_hasList.selectedIndex = Number(shown.length > 0);
    this.updateInviteTimes();
  }

  onRecruitClick(): void {
    const { text } = this.ui.m_input;
    const offered = this.lineOf(this.lastChatId)?.recruitment;
    this.publish(this.ui.m_channel.selectedIndex, this.lastChatId, text === offered ? "" : text);
  }

  updateRecruitTime(): void {
    const left = recruitWait(this.lastRecruitTime, this.recruitCooldown, ServerTime.serverTime);
    this.ui.m_btn_recruit.title = left > 0 ? DateUtil.getMS_countdown(left) : "发布招募";
  }

  update(): void {
    const { m_channel } = this.ui;
    // He has been sent out of his guild meanwhile.
    if (m_channel.selectedIndex === RecruitChannel.Guild && whyNoGuild())
      m_channel.selectedIndex = RecruitChannel.World;
    this.updateRecruitTime();
    this.updateInviteTimes();
  }

  protected whyNoRecruit(): string | undefined {
    return whyNoRecruit(this.lastRecruitTime, this.recruitCooldown, ServerTime.serverTime);
  }

  /** Whether one of them is on the list. */
  protected lists(usernames: readonly string[]): boolean {
    return [...this.rows.values()].some(({ username }) => usernames.includes(username));
  }

  protected updateInviteTimes(): void {
    for (const [cell, one] of this.rows) this.showInviteTime(one, cell);
  }

  private offerLine(): void {
    const line = this.lineOf(0);
    if (!line) return;
    this.lastChatId = line.id;
    this.ui.m_input.text = line.recruitment;
  }

  private renderCandidate(one: Candidate, cell: CandidateRow): void {
    this.rows.set(cell, one);
    cell.m_online.selectedIndex = Number(one.isMatch && one.isOnline);
    showPlayerHead(cell.m_head, one, cell);
    cell.m_name.text = one.nickname;
    cell.m_power.text = `战力：${StringUtils.convertNum(one.combatPower)}`;
    cell.m_tie.set({
      title: TIES[one.friendOrUnion],
      visible: one.friendOrUnion !== CandidateTie.None,
    });
    cell.m_btn_invite.setClick(() => {
      const hindrance = whyNoInvitation(one.isInTeam, one.isMatch, one.isOnline);
      if (hindrance) {
        FloatEffect.upItems(hindrance);
        return this.inquire(); // it may hold no more
      }
      const reason = whyAskedAlready(this.waitFor(one.username) > 0);
      if (reason) return FloatEffect.upItems(reason);
      this.invite(one.username);
    });
    this.showInviteTime(one, cell);
  }

  /** In seconds, until he can be asked again. */
  private waitFor(username: string): number {
    return this.invitedAt(username) + this.inviteCooldown - ServerTime.serverTime;
  }

  private showInviteTime(one: Candidate, cell: CandidateRow): void {
    const { isInTeam, isMatch, isOnline } = one;
    const left = this.waitFor(one.username);
    cell.m_btn_invite.title = left > 0 ? `${left}秒` : isInTeam ? "有队了" : "邀请";
    const reason = whyNoInvitation(isInTeam, isMatch, isOnline);
    cell.m_btn_invite.grayed = left > 0 || reason !== undefined;
  }
}

/** Whoever can come at once first, then by how close he is to the player, then by power. */
export function inOrder<
  One extends Pick<
    Candidate,
    "username" | "combatPower" | "isMatch" | "isOnline" | "friendOrUnion"
  >,
>(candidates: readonly One[], members: readonly string[]): One[] {
  const key = ({ isMatch, isOnline, friendOrUnion }: One) =>
    (isMatch && isOnline ? READY : 0) + friendOrUnion;
  return candidates
    .filter(({ username }) => !members.includes(username))
    .toSorted((a, b) => key(b) - key(a) || b.combatPower - a.combatPower);
}
