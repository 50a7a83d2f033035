import { marked } from "../../../../engine";
import { type Granted, type Reply, replyKey } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { RecruitChannel } from "../../../message/enums";
import type { cQinlingTrialTeam, cQinlingTrialUser } from "../../../message/vq/teamData";
import { ask, isAsking, sendCommandOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";
import { LetterChoice } from "../VQTeamBtn/LetterChoice";
import { whyNotFollow } from "../VQTeamBtn/whyNotFollow";
import { TrialRecord } from "./TrialRecord";
import {
  type JoinTeamRequest,
  QinLingEvents,
  QinLingPlayerType,
  QinLingRoomType,
  type QLSession,
  QLSessionType,
} from "./VQQinLingTypes";

export type TrialTeam = Plain<cQinlingTrialTeam>;
export type TrialUser = Plain<cQinlingTrialUser>;

/** The guild trial: the player's record, and the rooms of two in which the vault's bosses are met. */
export class VQQinLingMgr extends TrialRecord {
  static get ins(): VQQinLingMgr {
    return single(VQQinLingMgr);
  }

  session: QLSession = { type: QLSessionType.None };
  /** One for each room at the most. They wait until he answers. */
  inviteLetters: { team: TrialTeam }[] = [];
  joinTeamRequests: JoinTeamRequest[] = [];
  /** Others' rooms that he wants to be in, by guid: he may be there before he hears of it. */
  private readonly wanted = new Set<string>();
  private readonly choice = new LetterChoice();

  constructor() {
    super();
    // Its error text alone tells whether it has succeeded.
    GSMIns.onReply(eCmdType.qinlingTrialInviteList, this, this.resInviteList)
      .onGranted(eCmdType.qinlingTrialInvite, this, this.resInvite)
      .onGranted(eCmdType.qinlingTrialApplyTeam, this, this.resChannelJoinTeam)
      .onGranted(eCmdType.qinlingTrialAcceptInvite, this, ({ value1: [, , guest] }) => {
        if (guest) FloatEffect.upItems(marked`玩家${guest}回复[不好意思，不方便下次约。]`);
      })
      .onGranted(eCmdType.qinlingTrialAcceptApply, this, this.onTurnedAway)
      .onGranted(eCmdType.qinlingTrialJoinTeam, this, ({ value1 }) => this.onRoom(value1))
      // Only a refusal comes: the room may have changed.
      .on(replyKey(eCmdType.qinlingTrialFight), this, () =>
        E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE),
      );
  }

  get isInRoom(): boolean {
    return this.session.type !== QLSessionType.None;
  }

  getTeam(type: QinLingPlayerType): TrialTeam | undefined {
    const role = type === QinLingPlayerType.Hoster ? QLSessionType.Hoster : QLSessionType.Assist;
    return this.session.type === role ? this.session.team : undefined;
  }

  peekP2(pop: boolean): TrialUser | undefined {
    const members = this.session.team?.teamMembers;
    return pop ? members?.splice(1, 1)[0] : members?.[1];
  }

  // The own room.

  tryCreateTeam(): boolean {
    const level = this.info?.level ?? 0;
    if (this.session.type !== QLSessionType.None) return false;
    if (this.getLevelRoomType(level) !== QinLingRoomType.Fight) return false;
    this.session = { type: QLSessionType.Hoster, created: false };
    this.reqCreateTeam(level);
    return true;
  }

  reqCreateTeam(level: number): void {
    const { session } = this;
    // He may have left that room by now, and be on his way into the next one.
    const ifAwaited = (then: () => void) => this.session === session && then();
    const onFailed = () => ifAwaited(() => this.endSession());
    const request = { value: [level] as [number], onFailed, parallel: true };
    ask(this, eCmdType.qinlingTrialCreateTeam, request, (reply) =>
      ifAwaited(() => this.resCreateTeam(reply)),
    );
  }

  resCreateTeam({ value1 }: Granted<eCmdType.qinlingTrialCreateTeam>): void {
    this.session = { type: QLSessionType.Hoster, created: true, team: fromJson(value1[1]) };
    E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE);
  }

  reqInviteList(): void {
    ask(this, eCmdType.qinlingTrialInviteList, {});
  }

  resInviteList({ value1: [error, candidates] }: Reply<eCmdType.qinlingTrialInviteList>): void {
    if (error || !candidates) return;
    const others = fromJson(candidates).filter(({ username }) => username !== DC.selfVo.username);
    E.ins.event(EventName.VQ_QIN_LING_INVITE_LIST_UPDATE, [others]);
  }

  /** Without a name he plants a flag, and somebody of the town comes at once. */
  reqInvite(username: string, onGranted?: () => void): void {
    const onFailed = (error?: string) => error && username && this.reqInviteList();
    ask(this, eCmdType.qinlingTrialInvite, { strvalue: [username], onFailed }, onGranted);
  }

  /** Without words of his own, the settings' line is cried out. */
  reqRecruit(channel: RecruitChannel, text: string): void {
    const value: [RecruitChannel] = [channel];
    const request = { value, strvalue: [text] as [string], alone: true };
    ask(this, eCmdType.qinlingTrialRecruit, request, ({ value2 }) => {
      if (this.session.team) this.session.team.publishTime = value2[1];
      E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE);
    });
  }

  reqTeamFight(): void {
    const { team } = this.session;
    if (team)
      sendCommandOnce(eCmdType.qinlingTrialFight, { value: [1], strvalue: [team.teamGuid] });
  }

  /** His own name: he goes himself. The host's other one is sent home. */
  leaveTeam(username: string): void {
    if (this.session.type === QLSessionType.None) return;
    this.reqLeaveTeam(username);
    if (username === DC.selfVo.username) this.endSession();
  }

  reqLeaveTeam(username: string): void {
    const user = username === DC.selfVo.username ? "" : username;
    ask(this, eCmdType.qinlingTrialLeaveTeam, { strvalue: [user], quiet: true, parallel: true });
  }

  /** Their fight is won, and the room has served. */
  onTeamFightWon(): void {
    if (this.session.type === QLSessionType.Hoster) this.events |= QinLingEvents.KillBoss;
    this.endSession(true);
    this.reqInfo();
  }

  // Other players' rooms.

  resInvite({ value1 }: Granted<eCmdType.qinlingTrialInvite>): void {
    const [, , , invitee, text] = value1;
    if (invitee !== DC.selfVo.username) return;
    const team = fromJson(text);
    if (!this.inviteLetters.some((letter) => letter.team.teamGuid === team.teamGuid))
      this.inviteLetters.push({ team });
    E.ins.event(EventName.VQ_QIN_LING_ON_INVITE_UPDATE);
  }

  /** He can be in one room only; the letter waits until he has left it. */
  acceptInvite(teamGuid: string, yes: boolean): void {
    const reason = yes && whyNotFollow(this.isInRoom);
    if (reason) return FloatEffect.upItems(reason);
    if (yes && !this.choice.take(teamGuid, () => this.acceptInvite(teamGuid, true))) return;
    if (this.localAcceptInvite(teamGuid, yes)) this.reqAcceptInvite(teamGuid, yes);
    else if (yes) this.choice.end(true);
  }

  localAcceptInvite(teamGUID: string, _yes: boolean): boolean {
    const at = this.inviteLetters.findIndex(({ team }) => team.teamGuid === teamGUID);
    if (at < 0) return false;
    this.inviteLetters.splice(at, 1);
    E.ins.event(EventName.VQ_QIN_LING_ON_INVITE_UPDATE);
    return true;
  }

  reqAcceptInvite(teamGUID: string, yes: boolean): void {
    const strvalue: [string] = [teamGUID];
    if (yes) this.wanted.add(teamGUID);
    const end = (leadsNowhere: boolean) => yes && this.choice.end(leadsNowhere);
    const onFailed = (error?: string) => end(error !== undefined);
    const request = { value: [Number(yes)] as [number], strvalue, onFailed };
    ask(this, eCmdType.qinlingTrialAcceptInvite, request, () => end(false));
  }

  /** Asks to join a room that somebody has cried out. */
  reqApplyTeam(teamGuid: string, onGranted?: () => void): void {
    this.wanted.add(teamGuid);
    ask(this, eCmdType.qinlingTrialApplyTeam, { strvalue: [teamGuid] }, onGranted);
  }

  /** To the host somebody's wish to join; to the applicant the echo of his own. */
  resChannelJoinTeam({ value1 }: Granted<eCmdType.qinlingTrialApplyTeam>): void {
    const [, team, applicant] = value1;
    if (!applicant || this.getTeam(QinLingPlayerType.Hoster)?.teamGuid !== team) return;
    const user = fromJson(applicant);
    // The server tells again of whoever waits.
    if (this.joinTeamRequests.some((one) => one.user.username === user.username)) return;
    this.joinTeamRequests.push({ team, user });
    E.ins.event(EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE, [true]);
  }

  channelAcceptJoinTeam(yes: boolean, username: string): void {
    const at = this.joinTeamRequests.findIndex(({ user }) => user.username === username);
    if (at < 0) return;
    this.joinTeamRequests.splice(at, 1);
    E.ins.event(EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE);
    this.reqChannelAcceptJoinTeam(yes, username);
  }

  reqChannelAcceptJoinTeam(yes: boolean, username: string): void {
    const strvalue: [string] = [username];
    ask(this, eCmdType.qinlingTrialAcceptApply, {
      value: [Number(yes)],
      strvalue,
    });
  }

  /** The host, who has said so himself, has it as his reply. */
  private onTurnedAway({ value2 }: Granted<eCmdType.qinlingTrialAcceptApply>): void {
    if (value2[1] || isAsking(this, eCmdType.qinlingTrialAcceptApply)) return;
    FloatEffect.upItems("队长回复[不好意思，不方便下次约。]");
  }

  onP2JoinGame(p2Username: string, teamGUID: string, teamStr: string): void {
    const { type } = this.session;
    if (type === QLSessionType.Hoster) return void this.tryRefreshHosterTeam(teamGUID, teamStr);
    if (type === QLSessionType.Assist)
      return console.error("有问题, 已经答应一个邀请了, 结果又有新的邀请");
    if (p2Username !== DC.selfVo.username) return;
    this.session = { type: QLSessionType.Assist, team: JSON.parse(teamStr) };
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_BOSS_ASSIST_OPEN_CLOSE, [true]);
  }

  tryRefreshHosterTeam(teamGUID: string, teamStr: string): boolean {
    const { team } = this.session;
    if (team && team.teamGuid !== teamGUID) return false;
    this.session.team = JSON.parse(teamStr);
    // The place is taken: whoever else has asked can be let in no more.
    if (this.peekP2(false)) this.dropRequests();
    E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE);
    return true;
  }

  /** The record tells the room in which the server sees him. */
  protected override resInfo(reply: Granted<eCmdType.qinlingTrialInfo>): void {
    super.resInfo(reply);
    const { type, created = true, team } = this.session;
    const { team: room = "", level = 0 } = this.info ?? {};
    // The notice that he is in was lost with the line. Else the page was loaded anew: its room's screen
    // is gone, and so is he.
    if (room && type === QLSessionType.None) {
      if (this.wanted.has(room)) this.reqAcceptInvite(room, true);
      else this.reqLeaveTeam(DC.selfVo.username);
    } else if (!room && type !== QLSessionType.None && created) {
      if (type === QLSessionType.Hoster && team && level > team.level) this.onLateWin();
      else this.endSession();
    }
  }

  /** Only the word of their won fight was lost with the line. */
  private onLateWin(): void {
    this.events |= QinLingEvents.KillBoss;
    this.endSession(true);
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_BOSS_ASSIST_OPEN_CLOSE, [false]);
    E.ins.event(EventName.VQ_QIN_LING_REFRESH);
  }

  private onRoom([, user, guid, team]: Granted<eCmdType.qinlingTrialJoinTeam>["value1"]): void {
    if (team) return this.onP2JoinGame(user, guid, team);
    this.localAcceptInvite(guid, false);
    if (this.session.team?.teamGuid !== guid) return;
    FloatEffect.upItems("队伍散了");
    this.endSession();
  }

  private dropRequests(): void {
    if (this.joinTeamRequests.length === 0) return;
    this.joinTeamRequests = [];
    E.ins.event(EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE);
  }

  private endSession(isWon = false): void {
    this.wanted.delete(this.session.team?.teamGuid ?? "");
    this.session = { type: QLSessionType.None };
    this.dropRequests();
    // A won fight leads back to the vault, and not out of it.
    if (!isWon) E.ins.event(EventName.VQ_QIN_LING_TEAM_UPDATE);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_QIN_LING_BAO_KU_BOSS_ASSIST_OPEN_CLOSE]: [opens: boolean];
    [EventName.VQ_QIN_LING_BAO_KU_MAIN_OPEN_CLOSE]: [opens: boolean];
    [EventName.VQ_QIN_LING_INVITE_LIST_UPDATE]: [candidates: TrialUser[]];
    [EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE]: [isNew?: boolean];
  }
}
