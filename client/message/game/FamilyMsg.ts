/*
 * Declares the records for running a guild: its listing, applications, members, posts, sciences,
 * help requests, boxes and card shop. Shared fields sit in base classes, and a derived record puts
 * its own `DES` entries first and then spreads the parent's, so a change to a base reaches each
 * record built on it. Most classes hold plain data; two override `clear` so that a list goes back
 * to undefined instead of staying an array, and the card shop adds a lookup by card id.
 */
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT32,
  FLOAT64,
  MessageBase,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
  findLastEntry,
} from "../messageBase";
import type { Found, RecordIds } from "../messageBase";
import { BaseUserData } from "./BaseUserData";
import { InventoryAddGS2C } from "./Inventory";

export class FamilyInfoBase extends MessageBase {
  /**
   * These four entries are also spread into the guild records of the league and the mine grab, so
   * a field added here lengthens those messages too.
   */
  static override DES = fields(() => [
    ["fId", STRING],
    ["fName", STRING],
    ["fFlagStr", STRING],
    ["fLv", UINT16],
  ]);

  /** The guild's uid and its server's id, joined by an underscore. */
  fId = "";
  fName = "";
  fFlagStr = "";
  fLv = 0;
}

export class FamilyListInfo extends FamilyInfoBase {
  /**
   * The spread goes last, so the four fields of `FamilyInfoBase` follow `creatTime`.
   */
  static override DES = fields(() => [
    ["userCount", UINT16],
    ["nickname_leader", STRING],
    ["allPower", FLOAT64],
    ["creatTime", UINT32],
    ...FamilyInfoBase.DES,
  ]);

  userCount = 0;
  nickname_leader = "";
  allPower = 0;
  creatTime = 0;
}

export class FamilyListGS2C extends MessageBase {
  static override DES = fields(() => [["familyArr", ARRAY, [CLASS, FamilyListInfo]]]);
  /**
   * The string has to match the field's name exactly, so renaming `familyArr` means changing it
   * here, in `DES` and in the declaration.
   */
  static override RENEWED = ["familyArr"];

  familyArr: FamilyListInfo[] = [];
}

/** Lists the guilds, or fetches, levels, leaves or dissolves one's own, by `type`. */
export class FamilyMsgBaseC2GS extends MessageBase {
  static override DES = fields(() => [["type", UINT8]]);

  type = 0;
}

export class FamilyApplyData extends BaseUserData {
  static override DES = fields(() => [["applyTime", UINT32], ...BaseUserData.DES]);

  applyTime = 0;
}

/** Pushed at the login and when the player's rights change. */
export class FamilyApplyListGS2C extends MessageBase {
  static override DES = fields(() => [["applyArr", ARRAY, [CLASS, FamilyApplyData]]]);

  /**
   * Undefined means that no list is held, which an empty array, a list without applications, does
   * not. Readers must check for it first.
   */
  applyArr: FamilyApplyData[] | undefined;

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    // Runs after the base's `clear`, so the field ends up undefined whatever that call has left in
    // it.
    this.applyArr = undefined;
  }
}

/** One member. */
export class FamilyUserData extends BaseUserData {
  static override DES = fields(() => [
    ["position", UINT8],
    ["offlineTime", UINT32],
    ...BaseUserData.DES,
  ]);

  /** His post. */
  position = 0;
  /** 0 while he is online. */
  offlineTime = 0;
}

export class FamilyDataBaseGS2C extends FamilyInfoBase {
  /**
   * `allGHGX` is a FLOAT32, which holds whole numbers exactly only up to 16777216: 16777217
   * arrives as 16777216. Compare it with computed totals with that in mind.
   */
  static override DES = fields(() => [
    ["notice", STRING],
    ["allGHGX", FLOAT32],
    ["all130", UINT32],
    ...FamilyInfoBase.DES,
  ]);

  /** Empty stands for the default notice. */
  notice = "";
  /** The guild's total contribution. */
  allGHGX = 0;
  /** How much of item 130 the guild's building has gathered. */
  all130 = 0;
}

/** The science that is being activated. */
export class UpdateFamilyScienceGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fScienceId", UINT16],
    ["fScienceEndTime", UINT32],
  ]);

  fScienceId = 0;
  fScienceEndTime = 0;
}

/**
 * Adds the list of active sciences to the one in progress. `FamilyDataGS2C` nests only the parent
 * class, so the guild's data does not bring that list.
 */
export class FamilyScienceGS2C extends UpdateFamilyScienceGS2C {
  static override DES = fields(() => [
    ["fScienceIdArr", ARRAY, [UINT16]],
    ...UpdateFamilyScienceGS2C.DES,
  ]);

  /** The sciences already active. */
  fScienceIdArr: number[] = [];
}

export class FamilyDataGS2C extends FamilyDataBaseGS2C {
  static override DES = fields(() => [
    ["userArr", ARRAY, [CLASS, FamilyUserData]],
    ["uScience", CLASS, UpdateFamilyScienceGS2C],
    ...FamilyDataBaseGS2C.DES,
  ]);

  /**
   * Undefined until members are set and again after `clear`, so code that walks the members has to
   * allow for a missing list.
   */
  userArr: FamilyUserData[] | undefined;
  uScience = new UpdateFamilyScienceGS2C();

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.userArr = undefined;
    // Emptied in place and not replaced, so `uScience` is never undefined and references to it
    // stay valid. It is cleared with the default argument, whatever `isResetDic` was.
    this.uScience.clear();
  }
}

/** Accepts or refuses an application. */
export class FamilyAgreeJoinInC2GS extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["agree", BOOLEAN],
  ]);

  username = "";
  agree = false;
}

export class JoinFamilyC2GS extends MessageBase {
  static override DES = fields(() => [["fId", STRING]]);

  fId = "";
}

/** Gives a member another post. */
export class FamilyChgPosotionC2GS extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["newPosotion", UINT8],
  ]);

  username = "";
  newPosotion = 0;
}

export class CreateFamilyC2GS extends MessageBase {
  static override DES = fields(() => [
    ["familyName", STRING],
    ["flagStr", STRING],
  ]);

  familyName = "";
  flagStr = "";
}

/** Asks the guild for help. */
export class FamilyHelpCreateC2GS extends MessageBase {
  static override DES = fields(() => [["family_help_id", UINT32]]);

  /** 1 is stamina. */
  family_help_id = 0;
}

export class FamilyHelpC2GS extends MessageBase {
  static override DES = fields(() => [
    ["eventuuid", UINT32],
    ["valStr", STRING],
  ]);

  eventuuid = 0;
  valStr = "";
}

export class FamilyHelpTakeRewardC2GS extends MessageBase {
  static override DES = fields(() => [["eventuuid", UINT32]]);

  eventuuid = 0;
}

export class FamilyOpenBoxGS2C extends MessageBase {
  /**
   * Both day counters are UINT8 and so end at 255.
   */
  static override DES = fields(() => [
    ["dayOpenBox", UINT8],
    ["dayOpenFBBox", UINT8],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);
  static override CLEARED = ["invArr"];

  dayOpenBox = 0;
  dayOpenFBBox = 0;
  /** Gains, and the items spent. */
  invArr: InventoryAddGS2C[] = [];
}

/** The fragments of one crew card on offer. Sent alone it adds or updates the entry. */
export class OneFamilyCardShopData extends MessageBase {
  static override DES = fields(() => [
    ["cardId", UINT32],
    ["count", UINT32],
  ]);

  cardId = 0;
  count = 0;
}

export class FamilyCardShopData extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, OneFamilyCardShopData]]]);

  arr: OneFamilyCardShopData[] = [];

  getOne(cardId: number): Found<OneFamilyCardShopData> | null {
    // Searches from the end, so if a card is listed twice the later entry wins; a card that is not
    // on offer gives null, which the caller must handle.
    return findLastEntry(this.arr, (card) => card.cardId === cardId);
  }
}

/**
 * The keys must stay unique, and both ends of the connection need the same number for a class, so
 * add new ids instead of renumbering.
 */
export const FamilyMsg: RecordIds = {
  1901: FamilyInfoBase,
  1902: FamilyListInfo,
  1903: FamilyListGS2C,
  1904: FamilyMsgBaseC2GS,
  1905: FamilyApplyData,
  1906: FamilyApplyListGS2C,
  1907: FamilyUserData,
  1908: FamilyDataBaseGS2C,
  1909: UpdateFamilyScienceGS2C,
  1910: FamilyScienceGS2C,
  1911: FamilyDataGS2C,
  1912: FamilyAgreeJoinInC2GS,
  1913: JoinFamilyC2GS,
  1914: FamilyChgPosotionC2GS,
  1915: CreateFamilyC2GS,
  1916: FamilyHelpCreateC2GS,
  1917: FamilyHelpC2GS,
  1918: FamilyHelpTakeRewardC2GS,
  1919: FamilyOpenBoxGS2C,
  1920: OneFamilyCardShopData,
  1921: FamilyCardShopData,
};
