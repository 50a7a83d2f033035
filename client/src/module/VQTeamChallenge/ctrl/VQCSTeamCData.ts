import type { ChallengeMatch, FightResult, Plain } from "../../../../message/commands";
import { ChallengeBetState, eTeamChallengeStatus } from "../../../../message/enums";
import type { cTeamChallengeInfo, cTeamChallengeUser } from "../../../../message/vq/teamData";
import { emptyTree, type VQCSTeamCMatchTree } from "../rules/bracket";
import { TeamChallengeStatus } from "../rules/season";

export type ChallengeTeam = Plain<cTeamChallengeInfo>;
export type ChallengeUser = Plain<cTeamChallengeUser>;

/** The season on one server. The arrays of the guesses have an entry for each match of the finals. */
export class VQCSTeamCSvrData {
  status = eTeamChallengeStatus.NotOpen;
  stateStartTime = 0;
  season = 0;
  timeInfo = { clientStatus: TeamChallengeStatus.NotBegun, endTime: 0 };
  matchData: (ChallengeMatch[] | null)[] = [];
  matchTree: VQCSTeamCMatchTree = emptyTree();
  /** By result node of the finals. */
  readonly fightEndTimes = new Map<string, number>();
  betNumLeftArr = [0, 0, 0, 0];
  betNumRightArr = [0, 0, 0, 0];
  betAmountLeftArr = [0, 0, 0, 0];
  betAmountRightArr = [0, 0, 0, 0];
  myBetAmountArr = [0, 0, 0, 0];
  myBetStateArr: ChallengeBetState[] = [0, 0, 0, 0];
  activeJoinNum = 0;
  /** He has taken this season's coins: what is left of them is exchanged with the reward. */
  hasGuessed = false;
  rewardIsGet = false;
  showExchangeTip = false;
}

/** What the client knows of the challenge. Only the controller writes it. Times are in seconds. */
export class VQCSTeamCData {
  /** The player's own server. */
  mySvr = "";
  svrIdArr: string[] = [];
  readonly svrMap = new Map<string, VQCSTeamCSvrData>();
  readonly teamMap = new Map<string, ChallengeTeam>();
  readonly teamQueryTimeMap = new Map<string, number>();
  myTeamGUID: string | undefined = undefined;
  /** Invitations to the player: when each team's has come. */
  readonly inviteMeTeamTime = new Map<string, number>();
  /** Applications to his team, by user name. */
  readonly applyMeUserTime = new Map<string, { user: ChallengeUser; time: number }>();
  lastApplyTime = 0;
  lastRecruitTime = 0;
  coin = 0;
  readonly battleResultMap = new Map<string, FightResult>();
  enteredFromEditView = false;
  /** Which of the stakes he has chosen: a replay closes the page. */
  stakeAt = 0;
}
