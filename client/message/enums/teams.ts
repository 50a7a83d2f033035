/** What a team room is formed for. */
export enum eTeambattleType {
  lingjing = 1,
  subTeam = 2,
  mainLevel = 3,
  elementLord = 4,
  forbiddenLandBoss = 5,
  qiyu = 6,
}

/** Depth of a team realm, `VQTeamTreasure.fightType`. */
export enum eTeamFithtType {
  simple = 1,
  depth2 = 2,
  depth3 = 3,
  depth4 = 4,
}

export enum eTeamLeaveReason {
  leaderDisband = 1,
  ticketNotEnough = 2,
  kickOut = 3,
  specialLeave = 4,
  fightFail = 5,
  autoMatchFightEnd = 6,
  forbiddenLandBossFightFail = 7,
  forbiddenLandBossFightEnd = 8,
}

/**
 * Stages of a cross-server challenge, in order. The preliminaries last up to `PreMatch`; each match of
 * the finals has a stage for the guesses and one for the fight.
 */
export enum eTeamChallengeStatus {
  NotOpen = 0,
  SignUp = 1,
  GroupComplete = 2,
  Adjust = 3,
  PreMatch = 4,
  PostMatch = 5,
  FinalsPreMatch = 6,
  FinalsPostMatchEnd = 7,
  FinalsPreMatch2 = 8,
  FinalsPostMatch2End = 9,
  FinalsPreMatch3 = 10,
  FinalsPostMatch3End = 11,
  FinalsPreMatch4 = 12,
  FinalsPostMatch4End = 13,
  Settle = 14,
  End = 15,
}

/** What has become of a player's guess on a match of the finals. */
export enum ChallengeBetState {
  None = 0,
  Left = 1,
  Right = 2,
  Won = 3,
  Lost = 4,
}

export enum TeamChapterRewardType {
  FirstTime = 1,
  Normal = 2,
}

/** What keeps an applicant from the team that would let him in. */
export enum ApplicantHindrance {
  None = 0,
  Fighting = 1,
  InTeam = 2,
  Matching = 3,
}
