/** The codes of config/errorcord.json that the local server refuses with. */
export enum Refused {
  NoSuchAccount = 3001,
  LoggedInElsewhere = 3003,
  LoginExpired = 3004,
  Banned = 3005,
  Maintenance = 3006,
  NameTaken = 3008,
  NameForbidden = 3009,
  NameTooLong = 3010,
  NameEmpty = 3011,
  NoSuchPlayer = 3012,
  BadRequest = 3014,
  NotOpen = 3015,
  NoTimesLeft = 3016,
  TooEarly = 3017,
  AlreadyClaimed = 3018,
  ConditionUnmet = 3019,
  LevelTooLow = 3020,
  TitleTooLow = 3021,
  TooLittleStamina = 3022,
  BagFull = 3023,
  Outdated = 3024,
  Ended = 3025,
  TooFewItems = 3027,
  TopLevel = 3028,
  TooLittleCurrency = 3029,
  SoldOut = 3031,
  PurchaseLimit = 3032,
  Muted = 3034,
  NoGuild = 3035,
  InGuild = 3036,
  NoSuchGuild = 3037,
  GuildFull = 3038,
  NoRight = 3039,
  AlreadyApplied = 3040,
  JustQuitGuild = 3041,
  GuildNameTaken = 3042,
  TooLittleFund = 3043,
  HasOtherGuild = 3045,
  LeaderStays = 3046,
  CodeUnknown = 3050,
  CodeUsed = 3051,
  CodeExpired = 3052,
  ServerFault = 3069,
  OffSale = 3070,
  PriceChanged = 3071,
  BoughtByAnother = 3072,
  NoSaleSlot = 3073,
  PetInUse = 3076,
  NoSuchEquip = 3082,
  WeaponWorn = 3083,
  StoneMisfit = 3088,
  NoSpace = 3087,
  AlreadyHelped = 3090,
  LayerLocked = 3095,
}

/** Ends a request that the rules do not allow. The frame turns it into the answer. */
export class Refusal extends Error {}

/**
 * Refuses the request at hand with a code, or with a sentence where the table has none. Nothing
 * is rolled back: a handler checks everything before it changes anything.
 */
export function refuse(reason: Refused | string): never {
  throw new Refusal(String(reason));
}
