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

/** Stages of a cross-server challenge, in order; the preliminaries last up to `PreMatch`. */
export enum eTeamChallengeStatus {
  SignUp = 1,
  PreMatch = 2,
  PostMatch = 3,
  GroupComplete = 4,
  Adjust = 5,
  FinalsPreMatch = 6,
  FinalsPostMatchEnd = 7,
  FinalsPreMatch2 = 8,
  FinalsPostMatch2End = 9,
  FinalsPreMatch3 = 10,
  FinalsPostMatch3End = 11,
  FinalsPreMatch4 = 12,
}

export enum TeamChapterRewardType {
  FirstTime = 1,
  Normal = 2,
}
