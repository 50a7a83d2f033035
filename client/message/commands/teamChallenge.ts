/*
 * Types the messages of the team challenge: for each command number, the shape of what travels in
 * either direction. `value` and `strvalue` carry the client's request, `numbers` and `texts` what
 * comes back, so a `Push` has only the second pair and a `OneWay` only the first. Structured data
 * goes as JSON text inside a string slot, which `Json` marks with the type it parses to. The
 * tuples are read by position: their labels are for the reader, but their order is the protocol.
 * All of this is erased when compiled, so nothing here checks a message at run time.
 */
import type {
  ChallengeBetState,
  eTeamChallengeStatus,
  LetterAnswer,
  RecruitChannel,
} from "../enums";
import type { InventoryText, Json } from "../json";
import type { cTeamChallengeInfo, cTeamChallengeUser, cTeamUserBase2 } from "../vq/teamData";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** `winner` is empty until the match is decided, `fightGUID` where no record was kept. */
export type ChallengeMatch = [
  left: string,
  right: string,
  winner: string,
  fightGUID: string,
  leftAlive: number,
  rightAlive: number,
];

/** Of each match of the finals. */
type Finals<T> = T[];

/** The state of the challenge on one server. */
export interface ChallengeServer {
  svr: string;
  status: eTeamChallengeStatus;
  stateStartTime: number;
  season: number;
  /**
   * A round's entry can be null, so test it before going through its matches.
   */
  matchData: (ChallengeMatch[] | null)[]; // by round
  activeJoinNum: number;
  /**
   * This list and the three after it run parallel: one index means the same match of the finals in
   * each of them.
   */
  betNumLeftArr: Finals<number>;
  betNumRightArr: Finals<number>;
  betAmountLeftArr: Finals<number>;
  betAmountRightArr: Finals<number>;
  // The player's own:
  myTeamGUID: string;
  myBetAmountArr: Finals<number>;
  myBetStateArr: Finals<ChallengeBetState>;
  hasGuessed: boolean; // his coins are exchanged with the reward
  rewardIsGet: boolean;
}

/**
 * The whole team rather than a change to it, so a receiver can replace its copy instead of
 * patching it.
 */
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
    /**
     * One string holds the whole list, so a single request can ask for several teams.
     */
    strvalue: [GUIDs: Json<string[]>];
    texts: [teams: Json<cTeamChallengeInfo[]>];
  }>;
  [eCmdType.teamChallengeCreate]: Command<{ texts: [team: Team] }>;
  [eCmdType.teamChallengeQuit]: Command<{ strvalue: [GUID: string]; texts: [GUID: string] }>;
  [eCmdType.teamChallengeRecruit]: Command<{
    value: [channel: RecruitChannel, chatLine: number];
    strvalue: [text: string];
    numbers: [channel: RecruitChannel];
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
  [eCmdType.teamChallengeRecInvite]: Push<{ numbers: [time: number]; texts: [team: Team] }>;
  /** The leader hears by name who has refused his invitation. */
  [eCmdType.teamChallengeJoin]: Command<{
    value: [answer: LetterAnswer];
    strvalue: [GUID: string];
    numbers: [answer: LetterAnswer];
    /**
     * The first entry can be an empty string, on which `JSON.parse` throws, so test it before
     * parsing. `guest` can be absent altogether.
     */
    texts: [team: Json<cTeamChallengeInfo> | "", guest?: string];
  }>;
  /** The leader hears the same as the applicant. */
  [eCmdType.teamChallengeApply]: Command<{
    strvalue: [GUID: string];
    numbers: [time: number];
    texts: [applicant: Json<cTeamChallengeUser>];
  }>;
  /**
   * The leader's side of `teamChallengeApply`. The request names only the applicant; the reply
   * adds the team's GUID and the leader.
   */
  [eCmdType.teamChallengeAgreeRefuseApplyJoin]: Command<{
    value: [answer: LetterAnswer];
    strvalue: [applicant: string];
    numbers: [answer: LetterAnswer];
    texts: [GUID: string, leader: string, applicant: string];
  }>;
  [eCmdType.teamChallengeAdjustPosition]: Command<{
    strvalue: [users: Json<string[]>];
    texts: [users: Json<string[]>];
  }>;
  /** Rows of the player's own group, from 0 at the front. */
  [eCmdType.teamChallengeAdjustSelfPosition]: Command<{
    value: [from: number, to: number];
    texts: [team: Team];
  }>;
  [eCmdType.teamChallengeReplacePet]: Command<{
    value: [row: number];
    strvalue: [GUID: string, petId: string];
    texts: [team: Team];
  }>;
  [eCmdType.teamChallengeResult]: Push<{
    numbers: [round: number];
    texts: [matches: Json<ChallengeMatch[]>];
  }>;
  /**
   * A flag sent as a number, since `value` holds numbers; no reply comes to wait for.
   */
  [eCmdType.teamChallengeEnterFinal]: OneWay<{ value: [isWatching: number] }>;
  [eCmdType.teamChallengeBet]: Command<{
    value: [coins: number];
    strvalue: [server: string, GUID: string];
    /**
     * Indices 1 to 4 hold the same totals as in `teamChallengeBetInfo`, but index 0 is the
     * player's remaining coins here and the status there. Here the status is at index 6.
     */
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
  /** Once a season, when the player first comes to the finals. */
  [eCmdType.teamChallengeFreeCoin]: Push<{
    numbers: [item: number, coins: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.teamChallengeReward]: Command<{
    value: [reward: number];
    numbers: [reward: number];
    texts: [inv: InventoryText];
  }>;
}
