/** `ShopBuyMsg.type`; `allDailyGoods` and `ladderLimits` come from the server only. */
export enum eShopType {
  daily = 1,
  allDailyGoods = 2,
  ladderLimits = 3,
  ladder = 4,
  cycle = 8,
  horcrux = 11,
  jinjichang = 12, // arena
  union = 13,
  gacha_petshop = 14,
  heishi = 15, // the black market
  gongfu = 16, // the tournament
  sideEvent = 17, // the stalls of the lands
  huo = 18, // the shop of many floors
  dog = 19,
  arenaCross = 20,
  sacrifice = 21,
  rogue = 22, // the labyrinth
  teamChapter = 23,
  wabao = 24, // the treasure dig
  baoku = 25, // the treasury
}

/** Tabs of the redeem shop, by position. */
export enum ShopTypeEm {
  GuildShop = 0,
  AreanShop = 1,
  GongFu = 2,
  HQ = 3,
  Ladder = 4,
  ArenaCross = 5,
  Rogue = 6,
}

export enum enumShopLimitType {
  day = 1,
  week = 2,
  month = 3,
  life = 4,
  season = 5,
}

/** `Ad.id`. Custom data is stored under these numbers. */
export enum enumAdvKey {
  daily_free_gift = 1,
  weekly_free_gift = 2,
  monthly_free_gift = 3,
  movie_gift = 4,
  quick_cruise = 5,
}

/** `VQPresentGroup.system` */
export enum PresentEm {
  Role = 1,
  PlayerLevel = 2,
  LingBao = 3,
  Horcrux = 4,
  TeamPlay = 5,
  FindPet = 6,
  dogFriendship = 100, // plus the partner's id
}

export enum enumBPType {
  def = 0,
  loginDay = 1,
  career = 2,
  lottery3 = 3,
}

/** State of a reward; a task's `status` and a mail's `isGetBonus` use the same numbers. */
export enum enumStatus {
  def0 = 0,
  kelingqu = 2, // claimable
  yilingqu = 4, // claimed
}

/** `VQActivity1.pos`; the first digit is the `ActivityPosKind`. */
export enum VQActivityPos {
  None = 0,
  DailyOptimization = 101,
  ReLi = 102,
  XinFuTeHui = 104,
  Compete = 107,
  XinFuTeHui3 = 109,
  YiJi = 117,
  TrialTask = 118,
  ExplorationPass = 120,
  /** The offers of the celebration's second week. */
  XinFuTeHuiEncore = 158,
  TrialTaskPlus = 201,
  ZhanLing2025 = 202,
  KaiFuQingDian2026LB = 301,
  /** The sea trail: the beasts' games. */
  NuHaiXunZong = 306,
}

export enum ActivityPosKind {
  Hall = 1,
  OnlyOne = 2,
  Multi = 3,
}

export enum ActivityHallStyle {
  General = 1,
  General3 = 4,
}

/** The lists of the auction house. */
export enum AuctionList {
  Own = 1,
  Followed = 2,
  Page = 3,
}

export enum AuctionAction {
  PutUp = 1,
  TakeDown = 2,
}

/** `ac_type` of a lot. */
export enum AuctionKind {
  Collectible = 1,
  Item = 2,
}

export enum TradeRecordAction {
  List = 1,
  Read = 2,
  Claim = 3,
  Delete = 4,
  Knock = 5, // on a stone of the stone auction
}

export enum ExchangeSide {
  Sell = 1,
  Ask = 2,
  Both = 3,
}

/** What `gambleStone1` does in the stones' hall. */
export enum BoutAction {
  Enter = 1,
  Knock = 2,
}

/** What `gambleStone4` does with the day's stone of the pavilion. */
export enum PavilionAction {
  Knock = 1,
  Buy = 2,
}

/** What `ga_chatList` does with the lines about a stone. */
export enum StoneTalkAction {
  Read = 1,
  Say = 2,
}
