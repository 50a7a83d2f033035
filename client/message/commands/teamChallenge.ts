import type { eTeamChallengeStatus } from "../enums";
import type { InventoryText, Json } from "../json";
import type { cTeamChallengeInfo, cTeamUserBase2 } from "../vq/teamData";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

export interface ChallengeMatch {
  left: string;
  right: string;
  winner: string;
  fightGUID: string;
  endTime: number;
}

/** The state of the challenge on one server. */
export interface ChallengeServer {
  svr: string;
  status: eTeamChallengeStatus;
  stateStartTime: number;
  season: number;
  matchData: ChallengeMatch[][]; // by round
  activeJoinNum: number;
  rewardIsGet: boolean;
}

type Team = Json<cTeamChallengeInfo>;

export interface TeamChallengeCommands {
  [eCmdType.teamChallengeSvrList]: Command<{ texts: [ownServer: string, servers: Json<string[]>] }>;
  [eCmdType.teamChallengeSvrInfo]: Command<{
    strvalue: [server: string];
    texts: [entry: Json<ChallengeServer>];
  }>;
  [eCmdType.teamChallengeStatus]: Push<{
    numbers: [status: eTeamChallengeStatus, startTime: number, season: number];
  }>;
  [eCmdType.teamChallengeJoinNum]: Command<{ numbers: [count: number] }>;
  [eCmdType.teamChallengeInfo]: Command<{
    strvalue: [GUIDs: Json<string[]>];
    texts: [teams: Json<cTeamChallengeInfo[]>];
  }>;
  [eCmdType.teamChallengeCreate]: Command<{ texts: [team: Team] }>;
  [eCmdType.teamChallengeQuit]: Command<{ strvalue: [GUID: string]; texts: [GUID: string] }>;
  /** Channel 0 is the world, 1 the guild, 2 all servers. */
  [eCmdType.teamChallengeRecruit]: Command<{
    value: [channel: number, chatLine: number];
    strvalue: [text: string];
    numbers: [channel: number];
  }>;
  [eCmdType.teamChallengeInviteList]: Command<{ texts: [candidates: Json<cTeamUserBase2[]>] }>;
  [eCmdType.teamChallengeInvite]: Command<{
    strvalue: [user: string];
    texts: [
      GUID: string,
      invitee: string,
      invitation: Json<[inviter: string, invitee: string, time: number]>,
    ];
  }>;
  [eCmdType.teamChallengeRecInvite]: Push<{ texts: [team: Team] }>;
  /** Answer 1 agrees to an invitation, 2 refuses. */
  [eCmdType.teamChallengeJoin]: Command<{
    value: [answer: number];
    strvalue: [GUID: string];
    numbers: [answer: number];
    texts: [team: Json<cTeamChallengeInfo> | ""];
  }>;
  /** Only the leader's reply names the applicant. */
  [eCmdType.teamChallengeApply]: Command<{
    strvalue: [GUID: string];
    texts: [applicant: Json<cTeamUserBase2> | ""];
  }>;
  [eCmdType.teamChallengeAgreeRefuseApplyJoin]: Command<{
    value: [answer: number];
    strvalue: [applicant: string];
    numbers: [answer: number];
    texts: [GUID: string, leader: string, applicant: string];
  }>;
  [eCmdType.teamChallengeAdjustPosition]: Command<{
    strvalue: [users: Json<string[]>];
    texts: [users: Json<string[]>];
  }>;
  [eCmdType.teamChallengeAdjustSelfPosition]: Command<{
    value: [from: number, to: number];
    texts: [team: Team];
  }>;
  [eCmdType.teamChallengeReplacePet]: Command<{
    value: [slot: number];
    strvalue: [GUID: string, petId: string];
    texts: [team: Team];
  }>;
  [eCmdType.teamChallengeResult]: Push<{
    numbers: [round: number];
    texts: [matches: Json<ChallengeMatch[]>];
  }>;
  [eCmdType.teamChallengeEnterFinal]: OneWay<{ value: [isWatching: number] }>;
  [eCmdType.teamChallengeBet]: Command<{
    value: [coins: number];
    strvalue: [server: string, GUID: string];
    numbers: [
      coinsLeft: number,
      leftBets: number,
      leftCoins: number,
      rightBets: number,
      rightCoins: number,
      ownCoins: number,
      status: eTeamChallengeStatus,
      ownState: number,
    ];
    texts: [server: string, GUID: string];
  }>;
  [eCmdType.teamChallengeBetInfo]: Push<{
    numbers: [
      status: eTeamChallengeStatus,
      leftBets: number,
      leftCoins: number,
      rightBets: number,
      rightCoins: number,
    ];
    texts: [server: string];
  }>;
  [eCmdType.teamChallengeFreeCoin]: Command<{
    value: [row: number];
    numbers: [coins: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.teamChallengeReward]: Command<{
    value: [reward: number];
    numbers: [reward: number];
    texts: [inv: InventoryText];
  }>;
}
