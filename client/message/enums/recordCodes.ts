// What the `type` field of a record message asks for or reports, record by record.

/** `GongNengKaiQiMSG` */
export enum IdleIncomeKind {
  Idle = 1,
  Collectibles = 2,
}

/** `CombatChgPreviewC2GS` */
export enum PowerPreviewKind {
  NextTitleLevel = 1,
}

/** `GuideChgNicknameMSG` */
export enum RenameKind {
  Other = 0,
  Free = 1,
  ForcedByGuild = 2,
}

/** `DelEquipGS2C`, `EquipDisassembleMSG` */
export enum EquipOwner {
  Role = 0,
  Pet = 1,
}

/** `BuyPowerC2GS` */
export enum StaminaSource {
  Buy = 0,
  FixedTime = 1,
}

/** `ArenaRewardTakenC2GS`; the answer uses the first three, its 2 for either target. */
export enum ArenaRewardKind {
  DailyRank = 0,
  WeeklyRank = 1,
  DailyTarget = 2,
  WeeklyTarget = 3,
  FirstTier = 4,
}

/** `ArenaFightLogC2GS` */
export enum ArenaLogKind {
  Log = 1,
  PeakFight = 2,
}

/** `JJCRewardTakenC2GS`, `JJCRewardTakenGS2C` */
export enum CrossArenaRewardKind {
  Daily = 1,
  Weekly = 2,
}

/** `rType` of `GetBPRewardMSG` and `GetFundGrowthMsg` */
export enum PassRewardKind {
  Free = 1,
  Paid = 2,
  All = 3,
  Fund = 4,
}

/** `CreateKeYinC2GS` */
export enum KeYinKind {
  Ordinary = 1,
  Wind = 2,
  Forest = 3,
  Fire = 4,
  Mountain = 5,
  Shadow = 6,
  Thunder = 7,
}

/** `MailMsg` */
export enum MailAction {
  Read = 1,
  Claim = 2,
  Delete = 4,
}

/** `GetRankRewardMSG`: the rewards reached so far, those just reached, and the request for one. */
export enum RankRewardAction {
  All = 1,
  New = 2,
  Claim = 3,
}

/** `MineNoteMsg` */
export enum MineNoteAction {
  Push = 1,
  Ask = 2,
}

/** `StartShangJinBossFight`, `BossTowerFight` */
export enum BossFightAction {
  Fight = 0,
  Sweep = 1,
  Buy = 2,
}

/** `type0` of `ActiveValUpdateGS2C` */
export enum ActivePeriod {
  Day = 1,
  Week = 2,
}

/** `ActiveMsg` */
export enum ActiveClaimKind {
  Daily = 1,
  ShareCount = 2,
  Weekly = 3,
}

/** `ShipOrEC_LvMsg` */
export enum RoleChangeKind {
  Cultivation = 1,
  RoleGrade = 2,
  SkinWorn = 3,
  SkinUnlocked = 4,
  MiniGameSkin = 5,
  SuitLevel = 6,
}

/** `PlayerMsg` */
export enum PlayerAction {
  LevelUp = 3,
}

/** `VQ_AntiquesMSG` */
export enum AntiqueAction {
  Star = 1,
  Compose = 2,
  BreakUp = 3,
}

/** `eCmdType.antiqueSacrifice` */
export enum SacrificeAction {
  Draw = 1,
  /** Buys what a draw costs. */
  Buy = 2,
  /** Claims the next reward for points. */
  Score = 3,
  /** Claims a reward of a level. */
  Level = 4,
}

/** `VQ_ChapterMsg` */
export enum ChapterAction {
  Claim = 1,
}

/** `ShareRestrictOnFamilyChatC2GS` */
export enum RestrictShareKind {
  Share = 0,
  Request = 1,
}

/** `VQ_RogueKillMonster_Msg` */
export enum RogueTargetKind {
  Monster = 1,
  Chest = 2,
  Boss = 3,
  Door = 4,
  Altar = 5,
}

/** `RewardResultMsg` */
export enum RewardResultKind {
  Currency = 1,
  Item = 2,
  Equip = 3,
  Reward = 4,
}

/** `KillVirsuLevelUpGS2C` */
export enum VirusGameKind {
  Virus = 0,
  Pixel = 2,
}

/** `ActivateFateSkillGS2C` */
export enum FateSkillSource {
  Suit = 1,
  Fashion = 2,
}

/** `GetActivityDataC2GS` */
export enum ActivityDataKind {
  Ranking = 3,
  NextRound = 4,
  FirstEntry = 5,
}

/** The notice of a title. */
export enum TitleNoticeKind {
  Drop = 1,
  Wear = 2,
}

/** `worldBossBuy` */
export enum WorldBossPurchase {
  Attempt = 1,
  QuickFight = 2,
}

/** `cBetData` */
export enum BetKind {
  Winner = 1,
  Survivors = 2,
}

/** `TournamentUserData.fightStatus` */
export enum FighterState {
  Unfought = 0,
  Lost = 1,
  Won = 2,
}

/** `cBetPlayer.isSettle` */
export enum BetOutcome {
  Open = 0,
  Won = 1,
  Lost = 2,
}

/** `JJCLogUserData.state`: what has become of the revenge for a defeat. */
export enum RevengeState {
  None = 0,
  Won = 1,
  Lost = 2,
}

/** `RandomFateC2GS` */
export enum FateDraw {
  Change = 0,
  Blessing = 1,
}

/** `ActivityMSG`. The draws and the circuit have further ones, in their rules. */
export enum ActivityAction {
  /** Claims, buys or draws, as the activity has it. */
  Take = 1,
}

/** `unionActivityUserList` */
export enum ScoreScope {
  Player = 1,
  Guild = 2,
}

/** `GetOutPutMsg`. Its `val` repeats a field of `OutPutData`, so that no claim is paid twice. */
export enum OutPutKind {
  Stamina = 1, // t1
  QuickIdle = 2, // count
  Idle = 3, // idleTime
  QuickStamina = 4, // powerCount
  Meal = 5, // no field: the meal's index
  SecretPlace = 6, // no field: the kind of place
}
