import { marked } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ApplicantHindrance, type eTeambattleType, RecruitChannel } from "../../../message/enums";
import type { cTeamUserBase2 } from "../../../message/vq/teamData";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQChatCtrl } from "../VQChat/VQChatCtrl";
import { whyNotFollow } from "../VQTeamBtn/whyNotFollow";
import { APPLICATION_SECONDS } from "./rules";
import { TeamRooms } from "./TeamRooms";
import { VQTeamInvitationLetter, VQTeamData } from "./VQTeamData";

/** The player's own applications to one room. */
const APPLY_AGAIN_SECONDS = 5;
const SOCIAL = "社交行为";
const CHANNELS: Record<RecruitChannel, string> = {
  [RecruitChannel.World]: "世界",
  [RecruitChannel.Guild]: "探宝团",
  [RecruitChannel.AllServers]: "跨服",
};
const HINDRANCES: Record<ApplicantHindrance, string> = {
  [ApplicantHindrance.None]: "",
  [ApplicantHindrance.Fighting]: "玩家下在组队战斗中",
  [ApplicantHindrance.InTeam]: "玩家已经加入队伍",
  [ApplicantHindrance.Matching]: "玩家正在自动匹配中",
};

/** Who comes into a room, other than by a match: invitations, applications and recruiting. */
export abstract class TeamInvitations extends TeamRooms {
  /** Asks for the friends and guild members who could come along. */
  static rTeamInviteList(kind: eTeambattleType, land: number, difficulty: number): void {
    ask(VQTeamData.ins, eCmdType.teamInviteList, { value: [kind, land, difficulty] });
  }

  static rSendTeamInvite(userName = ""): void {
    const room = VQTeamData.ins.getRoom();
    if (!room) return;
    const { type, mainland, fightType } = room;
    // Who has found a team since stands so on the list.
    const onFailed = (error?: string) =>
      error && TeamInvitations.rTeamInviteList(type, mainland, fightType);
    const isSent = ask(
      VQTeamData.ins,
      eCmdType.teamInvite,
      { value: [type, mainland, fightType], strvalue: [userName], onFailed },
      () => FloatEffect.upItems("已发出邀请"),
    );
    if (isSent)
      DataCenter.ShuShuClient(
        SOCIAL,
        "邀请组队",
        `邀请-${roomName(type, mainland, fightType)}`,
        "",
      );
  }

  static rTeamAcceptInvite(GUID: string): void {
    const reason = whyNotFollow(VQTeamData.ins.getRoom() !== undefined);
    if (reason) return FloatEffect.upItems(reason);
    const { choice } = VQTeamData.ins;
    if (!choice.take(GUID, () => TeamInvitations.rTeamAcceptInvite(GUID))) return;
    // A refused letter is dead; one that the line has swallowed is not.
    const onFailed = (error?: string) => {
      if (error !== undefined) dropLetter(GUID);
      choice.end(error !== undefined);
    };
    const request = { strvalue: [GUID] as [string], about: GUID, onFailed };
    const isSent = ask(VQTeamData.ins, eCmdType.teamAcceptInvite, request, () => choice.end(false));
    if (!isSent) choice.end(false);
  }

  /** Declines an invitation. */
  static rTeamDelInviteLetter(GUID: string): void {
    ask(VQTeamData.ins, eCmdType.teamRejectInvite, {
      strvalue: [GUID],
      about: GUID,
    });
  }

  static rTeamInviteTeamMember(allow: boolean): void {
    const { myRoomId } = VQTeamData.ins;
    if (myRoomId === undefined) return;
    ask(VQTeamData.ins, eCmdType.teamInviteTeamMember, {
      value: [Number(allow)],
      strvalue: [myRoomId],
    });
  }

  static rTeamApply(GUID: string): void {
    const waited = ServerTime.serverTime - (VQTeamData.ins.applyTime.get(GUID) ?? 0);
    if (waited < APPLY_AGAIN_SECONDS)
      return FloatEffect.upItems("你已经发过申请，请耐心等待队长回复");
    ask(VQTeamData.ins, eCmdType.teamApply, { strvalue: [GUID] });
  }

  static rTeamCancelApply(GUID: string): void {
    ask(VQTeamData.ins, eCmdType.teamCancelApply, { strvalue: [GUID] });
  }

  static rTeamApplyAgree(userName: string): void {
    ask(VQTeamData.ins, eCmdType.teamApplyJoin, {
      strvalue: [userName],
      about: userName,
    });
  }

  static rTeamApplyReject(userName: string): void {
    ask(VQTeamData.ins, eCmdType.teamApplyReject, {
      strvalue: [userName],
      about: userName,
    });
  }

  /** Without a text the chat line's own stands. */
  static rTeamPublishRecruit(
    GUID: string,
    channel: RecruitChannel,
    chatId: number,
    text: string,
  ): void {
    const isSent = ask(VQTeamData.ins, eCmdType.teamPublishRecruit, {
      value: [channel, 0, chatId],
      strvalue: [GUID, text],
      alone: true,
    });
    const name = TeamRooms.getCurrTeamCfg()?.name ?? "";
    if (isSent) VQChatCtrl.addPlayChatTrackingPoint(CHANNELS[channel], name, "招募");
  }

  /** The others of the room see that he reads the chat. */
  static sendChatViewOpenState(open: boolean): void {
    if (VQTeamData.ins.getRoom()) GSMIns.send(eCmdType.teamTeamChatPush, [Number(open)]);
  }

  /** Whether it has asked: once a day, and after a change. */
  static rTeamFriendshipCoinList(): boolean {
    const data = VQTeamData.ins;
    if (TeamRooms.isStale(data.friendshipCoinListUpdateTime)) data.friendshipCoinListChanged = true;
    if (!data.friendshipCoinListChanged) return false;
    return ask(data, eCmdType.teamFriendshipCoinList, { quiet: true });
  }

  static rTeamFriendshipCoinGet(): void {
    ask(VQTeamData.ins, eCmdType.teamFriendshipCoinGet, {});
  }

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.teamInviteList, this, this.onTeamInviteList)
      .onGranted(eCmdType.teamInvite, this, this.onTeamInvite)
      .onGranted(eCmdType.teamInviteLetter, this, this.onAddTeamInviteLetter)
      .onGranted(eCmdType.teamAcceptInvite, this, this.onTeamAcceptInvite)
      .onGranted(eCmdType.teamRejectInvite, this, this.onTeamRejectInvite)
      .onGranted(eCmdType.teamInviteTeamMember, this, this.onTeamInviteTeamMember)
      .onGranted(eCmdType.teamApply, this, this.onTeamApply)
      .onGranted(eCmdType.teamApplyList, this, this.onTeamApplyList)
      .onGranted(eCmdType.teamApplyJoin, this, this.onTeamApplyJoin)
      .onGranted(eCmdType.teamApplyReject, this, this.onTeamApplyReject)
      .onGranted(eCmdType.teamCancelApply, this, this.onTeamCancalApply)
      .onGranted(eCmdType.teamPublishRecruit, this, this.onTeamPublishRecruit)
      .onGranted(eCmdType.teamChatState, this, this.onTeamChatState)
      .onGranted(eCmdType.teamFriendshipCoinList, this, this.onTeamFriendshipCoinList)
      .onGranted(eCmdType.teamFriendshipCoinGet, this, this.onTeamFriendshipCoinGet);
  }

  checkInviteExpired(): void {
    if (sweep(VQTeamData.ins.invitationLetter, inviteSeconds()))
      E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
  }

  checkApplyExpired(): void {
    if (sweep(VQTeamData.ins.applyList, APPLICATION_SECONDS))
      E.ins.event(EventName.VQ_TEAM_APPLY_LIST_CHANGED, false);
  }

  onTeamInviteList({ value1 }: Granted<eCmdType.teamInviteList>): void {
    const candidates = fromJson(value1[1]);
    const { userInviteTime } = VQTeamData.ins;
    for (const { username, lastInviteTime } of candidates)
      if (lastInviteTime > 0) userInviteTime.set(username, lastInviteTime);
    E.ins.event(EventName.VQ_TEAM_INVITE_LIST_RECEIVE, [candidates]);
  }

  onTeamInvite({ value1 }: Granted<eCmdType.teamInvite>): void {
    for (const username of fromJson(value1[1]))
      VQTeamData.ins.userInviteTime.set(username, ServerTime.serverTime);
    E.ins.event(EventName.VQ_TEAM_INVITE_SUCCESS);
  }

  onAddTeamInviteLetter({ value1, value2 }: Granted<eCmdType.teamInviteLetter>): void {
    const [, type, mainland, fightType, isLucky, isSameGuild, time] = value2;
    const [, GUID, leader] = value1;
    const { invitationLetter } = VQTeamData.ins;
    // The newest stands last, also when it renews an older one.
    invitationLetter.delete(GUID);
    const letter = Object.assign(new VQTeamInvitationLetter(), {
      GUID,
      type,
      mainland,
      fightType,
      luckyStar: isLucky === 1,
      sameFamily: isSameGuild === 1,
      teamLeader: fromJson(leader),
      time: time || ServerTime.serverTime,
    });
    // The line may have held it back until nobody waits for him any more.
    if (!isExpired(letter, inviteSeconds())) invitationLetter.set(GUID, letter);
    E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
  }

  onTeamAcceptInvite({ value1, value2 }: Granted<eCmdType.teamAcceptInvite>): void {
    const [, tickets, ticketsTime] = value2;
    const room = fromJson(value1[1]);
    Object.assign(VQTeamData.ins, { tickets, ticketsTime });
    dropLetter(room.GUID);
    E.ins.event(EventName.VQ_TEAM_TICKETS_NUM_CHANGED);
    // The leader may have let him in at the same moment.
    if (room.GUID !== VQTeamData.ins.myRoomId) this.enterRoom(room);
    const name = roomName(room.type, room.mainland, room.fightType);
    DataCenter.ShuShuClient(SOCIAL, "接受组队", `加入-${name}`);
  }

  onTeamRejectInvite({ value1 }: Granted<eCmdType.teamRejectInvite>): void {
    const [, username, nickname, GUID] = value1;
    if (username === DC.selfVo.username) return dropLetter(GUID);
    FloatEffect.upItems(marked`玩家${nickname}回复[不好意思，不方便下次约。]`);
  }

  onTeamInviteTeamMember({ value1, value2 }: Granted<eCmdType.teamInviteTeamMember>): void {
    const room = VQTeamData.ins.teamRooms.get(value1[1]);
    if (!room) return;
    room.inviteTeamMember = value2[1] === 1;
    E.ins.event(EventName.VQ_TEAM_ALLOW_OTHERS_INTIVE_CHANGED);
  }

  onTeamApply({ value1, value2 }: Granted<eCmdType.teamApply>): void {
    const data = VQTeamData.ins;
    const [, GUID, error] = value1;
    if (error) {
      FloatEffect.upItems(error);
      if (value2[1] === 1 && !data.applyInvalidRoom.includes(GUID))
        data.applyInvalidRoom.push(GUID);
      return;
    }
    data.applyTime.set(GUID, ServerTime.serverTime);
    // He waits for the room that he has chosen last.
    const { applyGuid: other } = data;
    data.applyGuid = GUID;
    if (other !== undefined && other !== GUID) TeamInvitations.rTeamCancelApply(other);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamApplyingView, { args: GUID });
    FloatEffect.upItems("已发出申请");
  }

  onTeamApplyList({ value1 }: Granted<eCmdType.teamApplyList>): void {
    const data = VQTeamData.ins;
    if (!data.getRoom()) return;
    const [user, time] = fromJson(value1[1]);
    const application = { user, time: time || ServerTime.serverTime };
    if (isExpired(application, APPLICATION_SECONDS)) return;
    data.applyList.set(user.username, application);
    E.ins.event(EventName.VQ_TEAM_APPLY_LIST_CHANGED, true);
  }

  onTeamApplyJoin({ value1, value2 }: Granted<eCmdType.teamApplyJoin>): void {
    FloatEffect.upItems(HINDRANCES[value2[1]]);
    dropApplication(value1[1]);
  }

  onTeamApplyReject({ value1 }: Granted<eCmdType.teamApplyReject>): void {
    const [, GUID, username] = value1;
    if (GUID === VQTeamData.ins.myRoomId) return dropApplication(username);
    FloatEffect.upItems("队长回复[不好意思，不方便下次约。]");
    if (GUID === VQTeamData.ins.applyGuid) this.endApplying();
  }

  onTeamCancalApply({ value1 }: Granted<eCmdType.teamCancelApply>): void {
    const [, GUID, username] = value1;
    if (username !== DC.selfVo.username) dropApplication(username);
    else if (GUID === VQTeamData.ins.applyGuid) this.endApplying();
  }

  onTeamPublishRecruit({ value1 }: Granted<eCmdType.teamPublishRecruit>): void {
    const data = VQTeamData.ins;
    if (value1[1] !== data.myRoomId) return;
    data.lastRecruitTime = ServerTime.serverTime;
    FloatEffect.upItems("发布招募成功");
  }

  onTeamChatState({ value1, value2 }: Granted<eCmdType.teamChatState>): void {
    VQTeamData.ins.heroChatState.set(value1[1], value2[1] === 1);
    E.ins.event(EventName.VQ_TEAM_CHAT_STATE_CHANGED, value1[1]);
  }

  onTeamFriendshipCoinList({ value1, value2 }: Granted<eCmdType.teamFriendshipCoinList>): void {
    VQTeamData.ins.friendshipCoinNum = value2[1];
    this.setCoinList(fromJson(value1[1]));
  }

  onTeamFriendshipCoinGet({ value1 }: Granted<eCmdType.teamFriendshipCoinGet>): void {
    DC.onInventoryData(fromJson(value1[1]));
    VQTeamData.ins.friendshipCoinNum = 0;
    this.setCoinList([]);
  }

  private setCoinList(friendshipCoinList: VQTeamData["friendshipCoinList"]): void {
    Object.assign(VQTeamData.ins, {
      friendshipCoinList,
      friendshipCoinListUpdateTime: ServerTime.serverTime,
      friendshipCoinListChanged: false,
    });
    E.ins.event(EventName.VQ_TEAM_FIRENDSHIP_COIN_LIST_UPDATED);
  }
}

const roomName = (...room: [eTeambattleType, number, number]): string =>
  TeamRooms.getTeamCfg(...room)?.name ?? "";

function dropLetter(GUID: string): void {
  VQTeamData.ins.invitationLetter.delete(GUID);
  E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
}

function dropApplication(username: string): void {
  VQTeamData.ins.applyList.delete(username);
  E.ins.event(EventName.VQ_TEAM_APPLY_LIST_CHANGED, false);
}

const inviteSeconds = (): number => VQTeamTreasureSetTbl.pervate_invation_cd ?? 0;

const isExpired = ({ time }: { time: number }, life: number): boolean =>
  ServerTime.serverTime - time >= life;

/** Whether something was `life` seconds old. */
function sweep(entries: Map<string, { time: number }>, life: number): boolean {
  const count = entries.size;
  for (const [key, entry] of entries) if (isExpired(entry, life)) entries.delete(key);
  return entries.size < count;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_APPLY_LIST_CHANGED]: [hasArrived: boolean];
    [EventName.VQ_TEAM_INVITE_LIST_RECEIVE]: [candidates: cTeamUserBase2[]];
    [EventName.VQ_TEAM_CHAT_STATE_CHANGED]: [username: string];
  }
}
