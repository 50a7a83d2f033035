/*
 * Describes the traffic of the cross-server arena: the player's standing, the opponents on offer,
 * the fight log, the ladder, and the results of fights, sweeps and reward claims.
 * `JJCDataUpdateGS2C` holds the standing alone, and `JJCData` extends it with the log. Ladder
 * places and log entries are records of their own that several answers reuse in lists. Whatever
 * the player gains arrives as inventory deltas in `invArr`.
 */
import type { RevengeState } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT64,
  MessageBase,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { RecordIds } from "../messageBase";
import { BaseUserData } from "./BaseUserData";
import { InventoryAddGS2C } from "./Inventory";
import { OtherDataGS2C } from "./OtherDataGS2C";

/** A place on the cross-server arena's ladder. */
export class JJCUserBriefData extends MessageBase {
  static override DES = fields(() => [
    ["robot_id", UINT32],
    ["rank", UINT16],
    ["userinfo", CLASS, BaseUserData],
  ]);

  /** 0 for a real player. */
  robot_id = 0;
  rank = 0;
  /**
   * The initialiser runs for every new record, so two places never share one user object.
   */
  userinfo = new BaseUserData();
}

export class JJCUserData extends MessageBase {
  /**
   * The counterpart of `JJCUserBriefData` with `OtherDataGS2C` in place of the brief user data;
   * the field is called `userdata` here, not `userinfo`.
   */
  static override DES = fields(() => [
    ["robot_id", UINT32],
    ["rank", UINT16],
    ["userdata", CLASS, OtherDataGS2C],
  ]);

  robot_id = 0;
  rank = 0;
  userdata = new OtherDataGS2C();
}

/** One fight of the log; head, title and power are the opponent's. */
export class JJCLogUserData extends MessageBase {
  /**
   * The names must match the fields below. `combatPower` is a FLOAT64 because a power can outgrow
   * 32 bits; a double keeps whole numbers exact up to 2 to the power of 53.
   */
  static override DES = fields(() => [
    ["logId", UINT32],
    ["tar_username", STRING],
    ["tar_nickname", STRING],
    ["attack", BOOLEAN],
    ["win", BOOLEAN],
    ["state", UINT8],
    ["createTime", UINT32],
    ["headIcon", UINT32],
    ["headUrl", STRING],
    ["curTitle", UINT32],
    ["combatPower", FLOAT64],
  ]);

  logId = 0;
  tar_username = "";
  tar_nickname = "";
  /** The player has attacked. */
  attack = true;
  win = false;
  /**
   * `RevengeState` is imported as a type only, so at run time this is a plain number, sent in one
   * byte.
   */
  state: RevengeState = 0;
  createTime = 0;
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  combatPower = 0;
}

export class JJCDataUpdateGS2C extends MessageBase {
  /**
   * `JJCData` spreads this list into its own, so a field added here reaches both records.
   */
  static override DES = fields(() => [
    ["rank", UINT16],
    ["best_rank", UINT16],
    ["left_count", UINT32],
    ["recover_stamp", UINT32],
    ["day_buy_count", UINT32],
    ["day_reward_rank", UINT16],
    ["week_reward_rank", UINT16],
    ["day_reward_taken", BOOLEAN],
    ["week_reward_taken", BOOLEAN],
  ]);

  rank = 0;
  best_rank = 0;
  /** The challenges left at `recover_stamp`. */
  left_count = 0;
  /**
   * Belongs to `left_count`: the two describe one moment and have to be replaced together, or the
   * challenges regained since then would be counted from the wrong time.
   */
  recover_stamp = 0;
  day_buy_count = 0;
  day_reward_rank = 0;
  week_reward_rank = 0;
  day_reward_taken = false;
  week_reward_taken = false;
}

/** The player's standing in the cross-server arena. */
export class JJCData extends JJCDataUpdateGS2C {
  /**
   * A static `DES` replaces the parent's instead of adding to it, so the nine inherited fields are
   * spread in by hand. Without the spread they would still exist on the object but be absent from
   * its description. The log stands first in the list.
   */
  static override DES = fields(() => [
    ["logUserList", ARRAY, [CLASS, JJCLogUserData]],
    ...JJCDataUpdateGS2C.DES,
  ]);

  logUserList: JJCLogUserData[] = [];
}

/** Asks for the opponents to challenge. */
export class JJCStartC2GS extends MessageBase {
  static override DES = fields(() => [["isRefresh", BOOLEAN]]);

  /** A new list, which has its price. */
  isRefresh = false;
}

export class JJCStartGS2C extends MessageBase {
  /**
   * Uses the brief form of a user, as the ladder in `GetJJCRankGS2C` does.
   */
  static override DES = fields(() => [["userList", ARRAY, [CLASS, JJCUserBriefData]]]);

  userList: JJCUserBriefData[] = [];
}

/** Buys a challenge. */
export class JJCBuyCountC2GS extends MessageBase {}

export class JJCLogListGS2C extends MessageBase {
  /**
   * The log on its own, in the same form in which `JJCData` holds it next to the standing.
   */
  static override DES = fields(() => [["logUserList", ARRAY, [CLASS, JJCLogUserData]]]);

  logUserList: JJCLogUserData[] = [];
}

export class GetJJCRankC2GS extends MessageBase {}

export class GetJJCRankGS2C extends MessageBase {
  /**
   * `my_rank` is a UINT32 here, while the ranks in the other records are UINT16 and end at 65535.
   */
  static override DES = fields(() => [
    ["my_rank", UINT32],
    ["top_user_list", ARRAY, [CLASS, JJCUserBriefData]],
    ["kf_username", STRING],
  ]);
  static override RENEWED = ["top_user_list"];

  /** 0 when unranked. */
  my_rank = 0;
  top_user_list: JJCUserBriefData[] = [];
  kf_username = "";
}

export class JJCFightEnd extends MessageBase {
  /**
   * Brings the new rank and best rank along with the result, the same two fields that
   * `JJCDataUpdateGS2C` has.
   */
  static override DES = fields(() => [
    ["win", BOOLEAN],
    ["rank", UINT16],
    ["best_rank", UINT16],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  win = true;
  rank = 0;
  best_rank = 0;
  invArr: InventoryAddGS2C[] = [];
}

export class JJCRewardTakenC2GS extends MessageBase {
  static override DES = fields(() => [["reward_type", UINT8]]);

  /** A `CrossArenaRewardKind`. */
  reward_type = 0;
}

export class JJCRewardTakenGS2C extends MessageBase {
  /**
   * Repeats `reward_type` from the request, so the answer itself says which reward was claimed.
   */
  static override DES = fields(() => [
    ["reward_type", UINT8],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  reward_type = 0;
  invArr: InventoryAddGS2C[] = [];
}

/** Sweeps. */
export class JJCQuickC2GS extends MessageBase {
  static override DES = fields(() => [["count", UINT8]]);

  /**
   * A request starts at one sweep, the answer's `count` at 0. As a UINT8 it can hold at most 255.
   */
  count = 1;
}

export class JJCQuickGS2C extends MessageBase {
  static override DES = fields(() => [
    ["count", UINT8],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  count = 0;
  /**
   * A list of deltas, not one merged delta, so a reader has to go through all of them to get the
   * total gain.
   */
  invArr: InventoryAddGS2C[] = [];
}

export const JJCMsg: RecordIds = {
  2801: JJCUserBriefData,
  2802: JJCUserData,
  2803: JJCLogUserData,
  2804: JJCDataUpdateGS2C,
  2805: JJCData,
  2806: JJCStartC2GS,
  2807: JJCStartGS2C,
  2808: JJCBuyCountC2GS,
  2809: JJCLogListGS2C,
  2810: GetJJCRankGS2C,
  2811: JJCFightEnd,
  2812: JJCRewardTakenC2GS,
  2813: JJCRewardTakenGS2C,
  2814: JJCQuickC2GS,
  2815: JJCQuickGS2C,
  2816: GetJJCRankC2GS,
};
