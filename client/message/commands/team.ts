import type {
  ApplicantHindrance,
  eTeambattleType,
  eTeamLeaveReason,
  eTeamtype,
  RecruitChannel,
  TeamChapterRewardType,
} from "../enums";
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

/** By wave: the line chosen there, from 1 (0: the one before), and when it was fought (0: not yet). */
export type FightLine = [line: number, time: number][];

/** Three players who have been found for each other, while they are asked whether they want to. */
export interface TeamMatch {
  type: eTeambattleType;
  mainland: number;
  fightType: number;
  users: cTeamUser[]; // `isAgree` tells who has answered
  endTime: number;
}

/** Somebody who can be taken along into a team chapter or to the guild boss. */
export interface TeamMate extends userBaseInfo {
  lv: number;
  power: number;
  online: number;
  antiqueIds: number[];
  antiqueLvs: number[];
  /** What he wears. */
  skinCloth?: number;
  skinWeapon?: number;
  skin2Weapon?: number;
  skinWing?: number;
  guildName?: string;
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

/** A run as far as it has gone. */
export interface TeamRunInfo {
  fightLine: FightLine;
  /** By line and wave: what is left of the nine fighters, in ten-thousandths. */
  fightLineHps: number[][][];
  fightSpecialEvts: number[];
  isWon: boolean;
}

/** A card that somebody has turned, from 1, and what it held. */
export type TurnedCard = [card: number, user: string, nickname: string, inv: InventoryText];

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
  /** Found, somebody has agreed, or, with an empty text, called off. */
  [eCmdType.teamMatchInfo]: Push<{ texts: [match: Json<TeamMatch> | ""] }>;
  /** Who refuses too often may not be matched for a while. */
  [eCmdType.teamMatchAnswer]: Command<{
    value: [isAgreed: number];
    numbers: [isAgreed: number, barredUntil: number];
  }>;
  /** He is in this team now, by a match or because its leader has agreed. */
  [eCmdType.teamMatchSuccess]: Push<{ texts: [team: Team] }>;
  /** His team has changed: somebody has come, or it has become official. */
  [eCmdType.teamRoomInfo]: Push<{ texts: [team: Team] }>;
  [eCmdType.teamCreate]: Command<{
    value: [kind: eTeambattleType, land: number, difficulty: number];
    numbers: [tickets: number, ticketsTime: number];
    texts: [team: Team];
  }>;
  /**
   * The team and the run that the player is still in after a login, whole. Without a team, why his last
   * one has ended for him while he was away.
   */
  [eCmdType.teamOnlineInfo]: Command<{
    numbers: [choosingSince: number, missed: eTeamLeaveReason | 0];
    texts: [team: Json<cTeamInfo> | "", run: Json<TeamRunInfo> | "", cards: Json<TurnedCard[]>];
  }>;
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
  /** Wave 1 begins a run; any other takes one up again. */
  [eCmdType.teamFightStart]: Push<{
    numbers: [wave: number];
    texts: [GUID: string, run: Json<TeamRunInfo>];
  }>;
  [eCmdType.teamFightWave]: Push<{
    numbers: [wave: number, isWin: number];
    texts: [run: Json<TeamRunInfo>, fight: Json<FightResult> | ""];
  }>;
  /** His screen has shown that wave to its end: the run goes on once all have. */
  [eCmdType.teamWaveSeen]: OneWay<{ value: [wave: number] }>;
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
      time: number,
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
    value: [channel: RecruitChannel, unused1: number, chatLine: number];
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
  [eCmdType.teamApplyJoin]: Command<{
    strvalue: [user: string];
    numbers: [hindrance: ApplicantHindrance];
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
    numbers: [
      tickets: number,
      ticketsTime: number,
      ticketsBought: number,
      boughtTime: number,
      barredUntil: number,
    ];
    texts: [
      history: Json<TeamGrades>,
      maxHistory: Json<TeamGrades>,
      unlockLingjingCfgId: Json<Record<string, number>>, // by land
      mainLevelPassIds: Json<number[]>,
      lingjingRankRewardStats: Json<Record<string, boolean[]>>, // by row
      paidToday: Json<string[]>, // by `goalKey`
      passedGates: Json<number[]>,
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
    texts: [user: string, nickname: string, inv: InventoryText];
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
    texts: [entriesOrDeletedGuids: Json<TeamHelpLog[] | string[]>];
  }>;
  /** The whole team in fighting order. The fight itself comes first, by `teamFight`. */
  [eCmdType.teamChapterFight]: Command<{
    value: [chapter: number];
    strvalue: [users: Json<string[]>];
    numbers: [bossHp: number];
    texts: [players: Json<TeamMate[]>];
  }>;
  /** What he has won, and what each of the team has done in a fight that has just ended. */
  [eCmdType.teamChapterInfo]: Push<{
    numbers: [winsToday: number, time: number, times: number];
    texts: [first: Json<number[]>, harm: Json<Record<string, number>>];
  }>;
  [eCmdType.teamChapterReward]: Command<{
    value: [kind: TeamChapterRewardType, chapterOrTask: number];
    numbers: [kind: TeamChapterRewardType, chapterOrTask: number];
  }>;
}
