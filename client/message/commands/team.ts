import type { eTeambattleType, eTeamLeaveReason, eTeamtype, TeamChapterRewardType } from "../enums";
import type { InventoryAddGS2C } from "../game/Inventory";
import type { InventoryText, Json } from "../json";
import type {
  cTeamInfo,
  cTeamUser,
  cTeamUserBase2,
  FriendshipCoinUserInfoList,
} from "../vq/teamData";
import type { userBaseInfo } from "../vq/userInfo";
import type { eCmdType } from "./eCmdType";
import type { FightResult } from "./fights";
import type { Command, OneWay, Push } from "./layout";

/** The grades reached or claimed, by battle kind, land and difficulty. */
export type TeamGrades = Record<string, Record<string, Record<string, number>>>;

/** By wave, the road taken: 0 left, 1 right. */
export type FightLine = number[];

/** Somebody who can be taken along into a team chapter or to the guild boss. */
export interface TeamMate extends userBaseInfo {
  lv: number;
  power: number;
  online: number;
  antiqueIds: number[];
  antiqueLvs: number[];
  /** How often his shadow can still be taken along today. */
  shadowsLeft?: number;
}

export interface TeamHelpLog {
  guid: string;
  username: string;
  nickname: string;
  cfgId: number;
  time: number;
}

export interface TeamRankRow {
  members: userBaseInfo[];
  score: number;
  time: number;
}

type Team = Json<cTeamInfo>;

export interface TeamCommands {
  [eCmdType.teamAutoMatch]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    numbers: [
      kind: eTeambattleType,
      land: number,
      difficulty: number,
      tickets: number,
      ticketsTime: number,
    ];
  }>;
  [eCmdType.teamLeaveAutoMatch]: Command<{ numbers: [tickets: number, ticketsTime: number] }>;
  [eCmdType.teamMatchSuccess]: Push<{ texts: [team: Team] }>;
  [eCmdType.teamCreate]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    numbers: [tickets: number, ticketsTime: number];
    texts: [team: Team];
  }>;
  /** The team that the player is still in after a login. */
  [eCmdType.teamOnlineInfo]: Command<{ texts: [team: Json<cTeamInfo> | ""] }>;
  [eCmdType.teamLeave]: Command<{
    strvalue: [GUID: string];
    numbers: [reason: eTeamLeaveReason];
    texts: [GUID: string, user: string];
  }>;
  [eCmdType.teamKick]: Command<{
    strvalue: [GUID: string, user: string];
    texts: [user: string, team: Team];
  }>;
  [eCmdType.teamMatchState]: Command<{
    value: [isOpen: number, unused1: number, chatLine: number];
    strvalue: [GUID: string, text: string];
    numbers: [isOpen: number];
    texts: [GUID: string];
  }>;
  [eCmdType.teamPos]: Command<{
    value: [from: number, to: number];
    strvalue: [GUID: string];
    texts: [team: Team];
  }>;
  /** A pet of "0" empties the slot. */
  [eCmdType.teamPet]: Command<{
    value: [slot: number];
    strvalue: [GUID: string, petId: string];
    texts: [team: Team];
  }>;
  [eCmdType.teamFightPos]: Command<{
    strvalue: [usersBySeat: Json<string[]>];
    texts: [usersBySeat: Json<string[]>];
  }>;
  [eCmdType.teamReady]: Command<{
    value: [isReady: number];
    strvalue: [GUID: string];
    numbers: [isReady: number];
    texts: [GUID: string, user: string];
  }>;
  [eCmdType.teamTrackingPoint]: OneWay<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    strvalue: [label: string];
  }>;
  [eCmdType.teamSelectTime]: Push<{ numbers: [startTime: number] }>;
  [eCmdType.teamRecommendSelectRoute]: Command<{
    value: [wave: number, side: number];
    numbers: [wave: number, side: number];
    texts: [user: string];
  }>;
  [eCmdType.teamSelectRoute]: Command<{
    value: [wave: number, side: number];
    numbers: [wave: number, side: number];
    texts: [fightLine: Json<FightLine>];
  }>;
  [eCmdType.teamFightStart]: Push<{ numbers: [wave: number]; texts: [room: string] }>;
  [eCmdType.teamFightWave]: Push<{
    numbers: [wave: number, isWin: number];
    texts: [fightLine: Json<FightLine>, fight: Json<FightResult>];
  }>;
  [eCmdType.teamInviteList]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    numbers: [kind: eTeambattleType, land: number, difficulty: number];
    texts: [candidates: Json<cTeamUserBase2[]>];
  }>;
  [eCmdType.teamInvite]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    strvalue: [user: string];
    numbers: [kind: eTeambattleType, land: number, difficulty: number];
    texts: [users: Json<string[]>];
  }>;
  /** Lets members invite. */
  [eCmdType.teamInviteTeamMember]: Command<{
    value: [isAllowed: number];
    strvalue: [GUID: string];
    numbers: [isAllowed: number];
    texts: [GUID: string];
  }>;
  [eCmdType.teamInviteLetter]: Push<{
    numbers: [
      kind: eTeambattleType,
      land: number,
      difficulty: number,
      isLuckyStar: number,
      isSameGuild: number,
    ];
    texts: [GUID: string, leader: Json<cTeamUser>];
  }>;
  /** A refusal has the team's GUID in the team's place. */
  [eCmdType.teamAcceptInvite]: Command<{
    strvalue: [GUID: string];
    numbers: [tickets: number, ticketsTime: number];
    texts: [team: Team];
  }>;
  [eCmdType.teamRejectInvite]: Command<{
    strvalue: [GUID: string];
    texts: [user: string, nickname: string, GUID: string];
  }>;
  [eCmdType.teamPublishRecruit]: Command<{
    value: [channel: number, unused1: number, chatLine: number];
    strvalue: [GUID: string, text: string];
    texts: [GUID: string];
  }>;
  [eCmdType.teamApply]: Command<{
    strvalue: [GUID: string];
    numbers: [isRoomGone: number];
    texts: [GUID: string, error: string];
  }>;
  [eCmdType.teamCancelApply]: Command<{
    strvalue: [GUID: string];
    texts: [GUID: string, user: string];
  }>;
  [eCmdType.teamApplyList]: Push<{
    texts: [application: Json<[user: cTeamUserBase2, time: number]>];
  }>;
  /** The applicant is fighting (1), in a team (2) or matching (3). */
  [eCmdType.teamApplyJoin]: Command<{
    strvalue: [user: string];
    numbers: [hindrance: number];
    texts: [user: string];
  }>;
  [eCmdType.teamApplyReject]: Command<{
    strvalue: [user: string];
    texts: [GUID: string, user: string];
  }>;
  [eCmdType.teamTeamChatPush]: OneWay<{ value: [isOpen: number] }>;
  [eCmdType.teamChatState]: Push<{ numbers: [isOpen: number]; texts: [user: string] }>;
  [eCmdType.teamFriendshipCoinList]: Command<{
    numbers: [coins: number];
    texts: [fights: Json<FriendshipCoinUserInfoList[]>];
  }>;
  [eCmdType.teamFriendshipCoinGet]: Command<{ texts: [inv: InventoryText] }>;
  [eCmdType.teamTicketBuy]: Command<{
    value: [count: number];
    numbers: [boughtToday: number, buyTime: number, tickets: number, ticketsTime: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.teamDouble]: Command<{ strvalue: [GUID: string]; texts: [GUID: string, user: string] }>;
  /** Answered by `teamDoubleUpdate`. */
  [eCmdType.teamDoubleGet]: OneWay;
  [eCmdType.teamDoubleUpdate]: Push<{ numbers: [tokens: number, lastClaimTime: number] }>;
  [eCmdType.teamLuckyStar]: Command<{ numbers: [state: number, time: number] }>;
  [eCmdType.teamHistory]: Command<{
    texts: [
      history: Json<TeamGrades>,
      maxHistory: Json<TeamGrades>,
      unlockLingjingCfgId: Json<number[]>,
      mainLevelPassIds: Json<number[]>,
    ];
  }>;
  [eCmdType.teamUnlockLingjing]: Command<{ value: [row: number]; numbers: [row: number] }>;
  [eCmdType.teamFirstReward]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    numbers: [kind: eTeambattleType, land: number, difficulty: number, grade: number];
    texts: [inv: InventoryText];
  }>;
  /** Turns one of the three reward cards. */
  [eCmdType.teamFanpai]: Command<{
    value: [card: number, isGivenUp: number];
    strvalue: [GUID: string];
    numbers: [card: number, isGivenUp: number];
    texts: [user: string, rewards: Json<InventoryAddGS2C[]>];
  }>;
  [eCmdType.teamTurnplate]: Push<{ numbers: [boxRow: number]; texts: [inv: InventoryText] }>;
  [eCmdType.teamElementLordInfo]: Command<{ numbers: [unused1: number, serverOpenTime: number] }>;
  [eCmdType.teamElementLordRank]: Command<{
    numbers: [ownPlace: number];
    texts: [rows: Json<TeamRankRow[]>];
  }>;
  [eCmdType.teamlinjingRank]: Command<{
    value: [row: number];
    numbers: [row: number, ownPlace: number];
    texts: [rows: Json<TeamRankRow[]>];
  }>;
  [eCmdType.teamlinjingRankGet]: Command<{
    value: [row: number, tier: number];
    numbers: [row: number, tier: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.teamlinjingRankNum]: Command<{ texts: [countsByRow: Json<Record<string, number>>] }>;
  [eCmdType.teamList]: Command<{
    value: [kind: eTeamtype];
    numbers: [kind: eTeamtype];
    texts: [candidates: Json<TeamMate[]>];
  }>;
  [eCmdType.teamSelect]: Command<{
    value: [kind: eTeamtype, isRemoved: number, isInPerson: number];
    strvalue: [user: string, mate?: Json<TeamMate>];
    numbers: [kind: eTeamtype, isRemoved: number, isOnline: number];
    texts: [user: string, chosen: Json<TeamMate[]>];
  }>;
  [eCmdType.teamDismiss]: Command<{ value: [kind: eTeamtype]; numbers: [kind: eTeamtype] }>;
  /** An empty error text means success. */
  [eCmdType.teamBossInvite]: Command<{
    value: [kind: eTeamtype];
    texts: [chosen: Json<TeamMate[]>];
  }>;
  [eCmdType.teamLog]: Push<{
    numbers: [isAdded: number, helpCount: number, helpTime: number];
    texts: [entries: Json<TeamHelpLog[]>] | [deletedGuids: Json<string[]>];
  }>;
  [eCmdType.teamChapterReward]: Command<{
    value: [kind: TeamChapterRewardType, chapterOrTask: number];
    numbers: [kind: TeamChapterRewardType, chapterOrTask: number];
  }>;
}
