/** First number of a pair in `VQFunctionOpen.require`. Each asks for at least its parameter. */
export enum FunctionConditionType {
  Default = 0, // always holds
  MainLevel = 1, // strictly above
  PlayerLevel = 2, // title level
  OpenDay = 3,
  CreatePlayerDay = 4,
  FinishAdventure = 5,
  FinishEventId = 6,
  TanBaoCount = 7,
  ArtifactSuit = 8,
  RadarCount = 9,
  SubLine = 10,
  NoviceGuide = 98, // only the guide opens it
  NeverOpen = 99,
}

/** `achieve_type`: how the progress of a task is counted. */
export enum TaskType {
  Count = 1, // since the task was taken
  Count2 = 2, // since the role was made
  Condition = 3,
  FuncOpen = 4,
}

/** `VQTask.task_type` */
export enum TaskLine {
  Main = 1,
  Branch = 2,
  Title = 3,
}

/**
 * `Upgradecondition.type`, and `sub_type` of a task of `TaskType.Condition`.
 * The comments name `param1` and `param2`; a single parameter has `param2` 1.
 */
export enum UpgradeConditionType {
  MainLevel = 1,
  Bounties = 3, // land, count
  CollectionPresetPrice = 4,
  GodIdol = 5, // land, finished side lines
  TitleLevel = 6,
  Power = 7,
  MainTower = 8, // land, layer
  Item = 9, // item, count
  RefineLevelSum = 10,
  Cultivation = 11, // stage, level
  PetsOfQuality = 12, // quality code, count
  HighestPetLevel = 13,
  SideLine = 14,
  ExploreEvent = 15,
  Artifacts = 16, // `ArtifactType`, count
  InGuild = 17,
  ArenaTier = 18, // above 100: row `param1` - 100 of the cross-server arena
  EquipQuality1 = 21, // grade, count of positions with at least this quality
  EquipQuality2 = 22,
  EquipQuality3 = 23,
  EquipQuality4 = 24,
  EquipQuality5 = 25,
  EquipQuality6 = 26,
  EquipQuality7 = 27,
}

/** What the server counts: `sub_type` of counting tasks, `type` of daily and weekly ones. */
export enum ServerCounter {
  Explorations = 1,
  LoginDays = 2,
  MonstersBeaten = 3,
  BossesBeaten = 4,
  BoxesOpened = 5,
  EquipPutOn = 6,
  EquipBrokenUp = 7,
  EquipRefined = 8,
  PetLevels = 9,
  PetsComposed = 10,
  PetDraws = 11,
  TreasureDraws = 12,
  IdleClaims = 13,
  QuickIdling = 14,
  DogFed = 15,
  DogPlayed = 16,
  ArenaFights = 17,
  ArenaWins = 18,
  LadderFights = 19,
  Bounties = 20,
  WantedBosses = 21,
  TeamRealms = 22,
  FightsHelped = 23,
  GuildDonations = 24,
  GuildHelps = 25,
  GuildBossFights = 26,
  Marches = 27,
  FriendGifts = 28,
  ChatLines = 29,
  ShopPurchases = 30,
  BlackMarketPurchases = 31,
  PowerSpent = 32,
  MoneySpent = 33,
  GoldSpent = 34,
  SideLines = 35,
  Digs = 36,
  Idols = 37,
  MazeCells = 38,
  MainTower = 39,
  PetTower = 40,
  Tomb = 41,
  Relics = 42,
  Travel = 43,
  Dice = 44,
  Collectibles = 45,
  WeaponLevels = 46,
  ArtifactsIdentified = 47,
  Sacrifices = 48,
  LampsLit = 49,
  SoulStonesPlaced = 50,
  Cultivation = 51,
  Fate = 52,
  Engravings = 53,
  GemsComposed = 54,
  Dispatches = 55,
  PartnerGifts = 56,
  MiniGames = 57,
  RawStones = 58,
  Ads = 59,
  Shares = 60,
  CheckIns = 61,
  DailyTasksDone = 62,
  ActivityPoints = 63,
  GiftPacks = 64,
  QuickExplorations = 65,
  WorldBoss = 66,
  DailyLevels = 67,
  SeasonTasks = 68,
  PetsInLineup = 69,
  AutoExplorations = 70,
  WeeklyBox = 100, // no counter: marks the boxes of `VQWeekTask`
}

/** A counter column above this holds it plus an `UpgradeConditionType`. */
export const COUNTER_CONDITION_OFFSET = 100;

/** `OneAchievement.st_param1` is `sub_type` times this, plus `param1`. */
export const ACHIEVEMENT_SUB_TYPE_FACTOR = 1_000_000;
