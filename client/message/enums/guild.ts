/** `VQGuildOrder.id` */
export enum eUnionJob {
  president = 1,
  VPresident = 2,
  elder = 3,
  member = 4,
}

export enum GuildMemberChange {
  Joined = 1,
  Left = 2,
  Changed = 3, // his position, or what he has given
  Online = 4, // come or gone
}

export enum GuildMemberRank {
  DonatedToday = 0,
  DonatedThisWeek = 1,
  Popularity = 2,
  Power = 3,
}

export enum eUnionHelp {
  kanyidao = 1, // bargaining in the help shop
  mine = 2,
  science = 3,
  explorationTask = 4,
}

/** What the words of a line of the guild's log stand for, parted by blanks. */
export enum eUnionLog {
  none = 0,
  sign = 1, // name, row of `VQGuildChekin`
  cave = 2,
  sameName = 3, // new name, old name
  join = 4, // name
  leave = 5, // name
  position = 6, // name, `eUnionJob`
}

export enum eEventType {
  Null = 0,
  unionBoss = 1,
}

export enum eUnionBossStatue {
  normal = 0,
  weak = 1,
}

/** What the guild boss pays for. */
export enum GuildBossReward {
  Hits = 0, // of the whole guild
  Kills = 1, // with what he has dropped
  Harm = 2, // the player's own
  Help = 3, // his shadow's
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

/** Of one fight of a pairing, and of the pairing. */
export enum BoutWinner {
  None = 0,
  First = 1,
  Second = 2,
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
