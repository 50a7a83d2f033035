/** How a maze cell is shown, as the page of its controller; from `Empty` on it is open. */
export enum RestrictGridState {
  Init = 0,
  HighLight = 1,
  Empty = 2,
  PointAdd = 3,
}

/** What the server puts into a maze cell (`VQRestrictArea.map`). */
export enum RestrictGridContent {
  Nothing = 0,
  SmallFind = 1,
  Fight = 2,
  Fight2 = 3,
  Treasure = 4,
}

/** Squares of the dice board, `VQExpdeventdesc.event`. */
export enum eAnabasis {
  start = 1,
  fight = 2,
  find = 3,
  encounter = 4,
  treasure = 5,
  rest = 6,
  gate = 7,
  empty = 8,
}

/** What a request of the dog's trip asks for, with what follows in its numbers. */
export enum TravelRequest {
  Start = 1, // route, and the points for health, attack and speed
  Stroll = 2,
  Cancel = 3, // event
  Event = 4, // event, option: its next step
  BuyPower = 5,
  BuyHealth = 6,
  Home = 7,
  WeekReward = 8, // row
  Shop = 9, // row
  Open = 11,
}

/** The kinds of `VQTravelEvent.type`. */
export enum TravelEventKind {
  Battle = 1,
  Investigation = 2,
  None = 3,
}

/** `status_code` of a travel event, in order. */
export enum EnumTravelEventStatusDetail {
  UNSTART = 0,
  ING_0 = 1,
  ING_1 = 2,
  DONE = 3,
  END = 4,
}

export enum EnumTravelEventStatus {
  UNSTART = 0,
  ING = 1,
  DONE = 2,
  END = 3,
}

export enum GambleStoneStage {
  Sale = 1,
  Wait = 2,
  Process = 3,
  Show = 4,
  End = 5,
}

export enum WaBaoDropType {
  None = 0,
  Fixed = 1,
  TreasureBox = 2,
  Completed = 3,
}

/** Keys of `crossDayResetCount`; the same numbers as `VQGuildBox.id`. */
export enum eCrossDayResetType {
  guildBox_1 = 1,
  guildBox_2 = 2,
  guildBox_3 = 3,
}

/** `VQGamePlay.id` */
export enum PlayType {
  RestrictArea = 29,
  JiangHuQieCuo = 30, // arena
  WorldBoss = 31,
  GambleStone = 37,
  TeamRealm = 38,
  Ladder = 39,
  GongFu = 40, // weekly tournament
  SanShanHuiWu = 41, // challenge between the towns
  PetTower = 42,
  Rogue = 43,
  Tomb = 44,
  Travel = 45,
  Anabasis = 46,
  DailyLevel = 48,
  Season = 49,
  LevelTrial = 50,
  Boom = 55, // quick exploration
  GuildWorld = 58,
  GuildMirage = 59,
  GuildRuin = 60,
  GuildEscort = 61,
  GuildSandworm = 62,
  GuildWonder = 64,
  GuildBoss = 65,
  ForbiddenLandBoss = 66,
  GuildGVG = 67,
  QinlingTrial = 68,
  MainTower = 75,
  TreasureCompetition = 76,
  RareTreasure = 77,
  TeamChapter = 79,
  ArenaCross = 83,
}

/** `VQGamePlay.type` */
export enum PlayGroupType {
  Guild = 1,
  Single = 2,
  Versus = 3,
  Team = 4,
  Season = 5,
  Party = 6,
}

/** What a cell of the ancient tomb holds. */
export enum TombCell {
  Nothing = 0,
  Inhabitant = 1,
  Key = 2,
  Signpost = 3,
  Mirror = 4,
  Cloth = 5,
  Spring = 6,
  SmallBox = 7,
  GreatChest = 8,
}

/** What a step through the relics asks for. */
export enum RelicsStep {
  Forward = 1,
  /** On by itself. */
  Auto = 2,
  Gate = 3,
}

/** The first number of the season's commands that have several actions. */
export enum SeasonAction {
  /** Claims a pass task. In the other commands it is progress that the server tells. */
  Progress = 1,
  /** Buys levels of the pass, or claims. */
  Claim = 2,
  /** Claims the rewards of the trial's score, or of a kind's level. */
  ClaimScore = 3,
}
