/** `VQGuildOrder.id` */
export enum eUnionJob {
  president = 1,
  VPresident = 2,
  elder = 3,
  member = 4,
}

export enum eUnionHelp {
  kanyidao = 1, // bargaining in the help shop
  mine = 2,
  science = 3,
  explorationTask = 4,
}

export enum eUnionLog {
  none = 0,
  sign = 1,
  cave = 2,
}

export enum eEventType {
  Null = 0,
  unionBoss = 1,
}

export enum eUnionBossStatue {
  normal = 0,
}

export enum eMirageType {
  all = 0,
}

/** `VQGuildWonder.type` */
export enum eUnionWonderType {
  Null = 0,
  jiaoban = 1,
  shakemoney = 2,
  zhangcai = 3,
  other = 4,
}

/** Divisions of the guild competition, `VQGuildGVGRank.rankId`. */
export enum eUnionRankingCompetition {
  Silver = 1,
  Gold = 2,
  Jade = 3,
  Star = 4,
  Eternal = 5,
}

/** Stages of a competition week, in order; grouping runs until `GroupEnd`. */
export enum eUnionRankingCompetitionStatus {
  SignUp = 1,
  Grouping = 2,
  GroupEnd = 3,
  Fight1_1 = 4,
  Award1 = 5,
  Fight2_1 = 6,
  Award2 = 7,
  Fight3_1 = 8,
  Award3 = 9,
}

export enum GuildDonateType {
  Normal = 1,
  Diamond = 2,
}

/** `VQGuildScience.type` */
export enum GuildSkillType {
  GrowUp = 1,
  Battle = 2,
}

export enum GuildScienceUnLockType {
  Lv = 1,
  Predecessor = 2,
}

export enum GuildHelpShopChoice {
  Buy = 0,
  GiveUp = 1,
}

/** What a need of a mine site tests of a pet. */
export enum GuildMineNeed {
  PetQuality = 0,
  PetType = 1,
  PetLevel = 2,
}

export enum QinLingRoomType {
  None = 0,
  Fight = 1,
  BaoKu = 2,
}

export enum QinLingItemCode {
  NormalCharge = 1,
  PowerCharge = 2,
  AssistScore = 3,
}
