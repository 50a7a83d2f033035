/** What a reward key stands for. */
export enum ItemKindEm {
  Currency = 0,
  Item = 1,
  Equip = 2,
  Pet = 3,
  LingBao = 4,
  Antique = 5, // magic weapon
  Badge = 6,
  Adventure = 7,
  PetEquip = 14,
  Collection = 15,
  Artifact = 16,
}

/** `VQItem.type` */
export enum enumItemType {
  tp_1 = 1, // material
  tp_2 = 2, // used from the bag
  tp_3 = 3, // random box
  tp_4 = 4, // used on arrival
  tp_5 = 5, // gem
  tp_6 = 6, // ticket or key
  tp_7 = 7, // lucky bag
  tp_8 = 8, // points, head frame
  tp_9 = 9, // fragment of a weapon or artifact
  tp_10 = 10, // speed-up
  tp_11 = 11, // choose-one box
  tp_12 = 12, // timed box
  tp_13 = 13, // dog food
  tp_14 = 14, // clothes, by sex
  tp_15 = 15, // weapon look, by sex
  tp_16 = 16, // artifact
  tp_17 = 17, // composes itself
  tp_18 = 18, // magic weapon
  tp_19 = 19, // lingbao
  tp_20 = 20, // lingbao fragment
  tp_21 = 21, // pet choice
  tp_22 = 22, // partner gift
  tp_23 = 23, // keepsake
  tp_24 = 24, // head or title
  tp_25 = 25, // dog furniture
  tp_28 = 28, // equipment fragment
  tp_31 = 31, // chat frame
}

/** `VQCurrency.define`. "GOLD" is the precious jade; coins are "MONEY". */
export type CurrencyKey =
  | "GOLD"
  | "MONEY"
  | "POWER"
  | "ACTIVE"
  | "STORYEXP"
  | "WEEKEXP"
  | "WBB"
  | "CAVEGOLD"
  | "DRAGON"
  | "TECHEXP"
  | "GDFUND"
  | "GDEXP";

/** Tags of a bag change (`z7z8Str`), which decide how its rewards are shown. */
export enum enumInvZ7Z8Str {
  // A request names these and the server sends them back.
  disassemble = "dis",
  playerLevelWait = "PLWaitLvUp",
  guildGiftBag = "giftbag_unionSnatchGiftBag",

  // The server sets these; `mail`, `petExchange`, `activityBox` and `activityDraw` are parts of longer tags.
  mail = "MailMsg-",
  /** What an old mail held, when nobody has asked for it. */
  oldMail = "oldMail",
  bigSacrifice = "antiqueSacrifice-big",
  travelEvent = "TravelMsg4",
  carnival = "getCarnival1",
  digging = "digging",
  other = "invOther",
  playerLevelUp = "PLLvUp",
  petExchange = "DeputyExchangeMSG",
  petReturned = "petReturned",
  activityBox = "VQ_activitybox_1",
  activityDraw = "activityDraw_",

  // The client sets these.
  drop = "vq_drop",
  floatingText = "vq_piaozi",
  noPopSettlement = "noPopSettlement",
  wabao = "wabao",
  boomRoulette = "boomRoulette",
  boomFast = "boomFast",
  superSlot = "superSlot",
  dailySuper = "dailysuper",
}

/** `reward_send` of a bag change; other numbers change nothing. */
export enum RewardSendType {
  /** The treasure pot's burst. */
  dabao = 3,
  /** Equipment to compare with what is worn. */
  mibao = 4,
}
