import { type CandidateTie, eTeambattleType, eTeamFithtType } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { Json } from "../json";
import { userBaseInfo } from "./userInfo";

/** In a member's `pos`: his hero. From 1 on, a number names a pet of his list, and 0 is empty. */
export const TEAM_SLOT_HERO = 9;
export const TEAM_SLOT_SOUL_LAMP = -1;
/** In a team. */
export const SEATS = 3;

export class cTeamUserBase extends userBaseInfo {
  FID = ""; // his guild
}

/** A candidate for a team. */
export class cTeamUserBase2 extends cTeamUserBase {
  isMatch = false; // he meets the mode's conditions
  isInTeam = false;
  isOnline = false;
  isMatching = false;
  isFight = false;
  lastInviteTime = 0;
  double = 0; // doubling tokens held
  friendOrUnion: CandidateTie = 0;
}

/** A member, with the fighters that he brings. */
export class cTeamUser extends cTeamUserBase2 {
  pet: Json<DeputyGS2C>[] = [];
  pos: number[] = []; // his column of the grid, front row first
  skinWing = 0;
  isReady = false;
  horcruxId = 0;
  horcruxLv = 0; // level of the soul plate
  horcruxHsfLv = 0; // level of the lamp itself
  isAgree = false;
}

export class cTeamInfo {
  GUID = "";
  type = eTeambattleType.lingjing;
  mainland = 0; // a land or a row, by `type`
  fightType = eTeamFithtType.simple;
  teamMembers: cTeamUser[] = []; // without the leader
  teamLeader = new cTeamUser();
  doubleUser = ""; // who has used a doubling token
  luckyStar = false;
  pos: string[] = []; // accounts by seat
  isOfficial = false;
  inviteTeamMember = false; // members may invite too
  createTime = 0;
  publishTime = 0; // when it was last cried out in the chat
  isMatching = false;
}

/** A member in the cross-server challenge; his fighters are given as a `cTeamUser`'s. */
export class cTeamChallengeUser extends userBaseInfo {
  skinWing = 0;
  pet: Json<DeputyGS2C>[] = [];
  pos: number[] = [];
  horcruxId = 0;
  horcruxLv = 0;
  horcruxHsfLv = 0;
  linbaoIds: [pos: number, lingbao: number][] = [];
}

export class cTeamChallengeInfo {
  GUID = "";
  teamMembers: cTeamChallengeUser[] = []; // without the leader
  teamLeader = new cTeamChallengeUser();
  pos: string[] = []; // accounts in fighting order
  createTime = 0;
  publishTime = 0;
  batch = 0; // its server
  applyList: Record<string, number> = {}; // times, by account
  inviteList: Record<string, number> = {};
}

export class cQinlingTrialUser extends userBaseInfo {
  skinWing = 0;
  isInTeam = false;
  isOnline = false;
  friendOrUnion: CandidateTie = 0;
}

/** The two players of a vault trial. */
export class cQinlingTrialTeam {
  teamGuid = "";
  teamMembers: cQinlingTrialUser[] = []; // the host, then who assists him
  createTime = 0;
  period = 0;
  level = 0; // the vault floor
  publishTime = 0;
}

export class cQinlingTrialHelpLog {
  isHelp = false; // true when the player gave the help
  helpTime = 0;
  helpUserNickname = "";
  helpUserBatch = 0;
  cfgId = 0;
  score = 0;
  level = 0;
}

export class FriendshipCoinUserInfo {
  username = "";
  nickname = "";
  headUrl = "";
  headIcon = 0;
  cLv = 0;
  curTitle = 0;
  sex = 0;
}

/** A fight whose friendship coins wait to be collected. */
export class FriendshipCoinUserInfoList {
  fightType = 0;
  userInfoList: FriendshipCoinUserInfo[] = []; // the other players
  friendshipValue = 0;
  timestamp = 0;
}

/** Everybody in a team, its leader too, by account. */
export function membersByUsername<User extends userBaseInfo>(team: {
  teamLeader: User;
  teamMembers: readonly User[];
}): Map<string, User> {
  return new Map([team.teamLeader, ...team.teamMembers].map((user) => [user.username, user]));
}

/** The three seats of a team, in order; an empty seat holds nothing. */
export function seatsOf(team: cTeamInfo): (cTeamUser | undefined)[] {
  const members = membersByUsername(team);
  return Array.from({ length: SEATS }, (_, seat) =>
    team.pos[seat] ? members.get(team.pos[seat]) : undefined,
  );
}
