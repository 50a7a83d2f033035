/*
 * Declares the records for guild bosses, their rankings, log and season rewards, and for invasions
 * between guilds. A class pairs a `DES` list, which gives the name and type of what travels, with
 * instance fields of the same names that hold the values. Ranking rows, log rows and first kills
 * are records of their own, nested as arrays in the message that carries them. The table at the
 * end gives every class a numeric id, the nested ones included, so a new record needs its class
 * and an entry there.
 */
import {
  ARRAY,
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

/** Opens a boss chest; the answer is `FamilyBossStateGS2C`. */
export class FamilyBossTakeRewardC2GS extends MessageBase {
  static override DES = fields(() => [["bossCfgId", UINT16]]);

  bossCfgId = 0;
}

export class FamilyBossStateGS2C extends MessageBase {
  /**
   * Hit points travel as FLOAT64 because UINT32 ends at 4294967295, while a double holds whole
   * numbers exactly up to 9007199254740991. The chest ids have the same UINT16 width as
   * `bossCfgId`, so an id above 65535 fits neither.
   */
  static override DES = fields(() => [
    ["bossCfgId", UINT16],
    ["bossHP", FLOAT64],
    ["takenIdArr", ARRAY, [UINT16]],
  ]);

  bossCfgId = 0;
  bossHP = 0;
  /** The chests that the player has opened. */
  takenIdArr: number[] = [];
}

/**
 * The numbers of `rank_type` are not shared with `FamilyBossTakeRankRewardC2GS`: 3 asks for the
 * log here, but claims the war god's reward there.
 */
export class FamilyBossRankC2GS extends MessageBase {
  static override DES = fields(() => [["rank_type", UINT8]]);

  /** 1 guilds, 2 players, 3 the log. */
  rank_type = 0;
}

export class FamilyBossUserRankData extends MessageBase {
  /**
   * CLASS takes the nested record's class directly as the third item, while an ARRAY wraps its
   * element type in brackets.
   */
  static override DES = fields(() => [
    ["rank", UINT16],
    ["bossHp", FLOAT64],
    ["userinfo", CLASS, BaseUserData],
  ]);

  rank = 0;
  /** His highest damage of the season. */
  bossHp = 0;
  /**
   * Built anew for each row, so two rows never share one user and the field is an object before
   * any data arrives.
   */
  userinfo = new BaseUserData();
}

export class FamilyBossUserRankGS2C extends MessageBase {
  /**
   * The player's own best and rank travel beside the list, so they can be shown even when
   * `user_list` does not hold him.
   */
  static override DES = fields(() => [
    ["user_list", ARRAY, [CLASS, FamilyBossUserRankData]],
    ["my_maxBossHP", FLOAT64],
    ["my_rank", UINT16],
  ]);

  user_list: FamilyBossUserRankData[] = [];
  my_maxBossHP = 0;
  my_rank = 0;
}

export class FamilyBossFamilyRankData extends MessageBase {
  /**
   * `fId` is text because a guild's id joins two ids with an underscore, so it fits no numeric
   * type.
   */
  static override DES = fields(() => [
    ["rank", UINT16],
    ["totalBossHP", FLOAT64],
    ["fId", STRING],
    ["fName", STRING],
    ["fFlagStr", STRING],
  ]);

  rank = 0;
  totalBossHP = 0;
  fId = "";
  fName = "";
  fFlagStr = "";
}

export class FamilyBossFamilyRankGS2C extends MessageBase {
  static override DES = fields(() => [
    ["family_list", ARRAY, [CLASS, FamilyBossFamilyRankData]],
    ["my_family_totalBossHP", FLOAT64],
    ["my_family_rank", UINT16],
  ]);

  family_list: FamilyBossFamilyRankData[] = [];
  my_family_totalBossHP = 0;
  my_family_rank = 0;
}

/** The guild that has first killed a boss. */
export class FamilyBossFamilyFirstKillData extends MessageBase {
  static override DES = fields(() => [
    ["familybattle_id", UINT16],
    ["fName", STRING],
    ["fFlagStr", STRING],
  ]);

  familybattle_id = 0;
  fName = "";
  fFlagStr = "";
}

export class FamilyBossGetTopUserGS2C extends MessageBase {
  /**
   * The top players reuse the ranking row, so a change to `FamilyBossUserRankData` alters this
   * message and `FamilyBossUserRankGS2C` alike.
   */
  static override DES = fields(() => [
    ["top_user_list", ARRAY, [CLASS, FamilyBossUserRankData]],
    ["family_kill_list", ARRAY, [CLASS, FamilyBossFamilyFirstKillData]],
  ]);

  top_user_list: FamilyBossUserRankData[] = [];
  family_kill_list: FamilyBossFamilyFirstKillData[] = [];
}

export class FamilyBossLogData extends MessageBase {
  static override DES = fields(() => [
    ["nickname", STRING],
    ["bossHP", FLOAT64],
    ["createTime", UINT32],
  ]);

  nickname = "";
  /** The damage dealt. */
  bossHP = 0;
  createTime = 0;
}

export class FamilyBossLogGS2C extends MessageBase {
  static override DES = fields(() => [["log_list", ARRAY, [CLASS, FamilyBossLogData]]]);

  log_list: FamilyBossLogData[] = [];
}

/** Claims the last season's reward. */
export class FamilyBossTakeRankRewardC2GS extends MessageBase {
  static override DES = fields(() => [["rank_type", UINT8]]);

  /** 1 guild, 2 personal, 3 war god. */
  rank_type = 0;
}

export class FamilyBossTakeRankRewardGS2C extends MessageBase {
  /**
   * Since a `last_rank` of 0 means that nothing can be claimed, real ranks have to start at 1.
   */
  static override DES = fields(() => [
    ["rank_type", UINT8],
    ["last_rank", UINT16],
  ]);

  rank_type = 0;
  /** 0 when there is nothing to claim. */
  last_rank = 0;
}

/** One invasion. */
export class FamilyInvadeMsg extends MessageBase {
  static override DES = fields(() => [
    ["invade_id", UINT32],
    ["fId", STRING],
  ]);

  invade_id = 0;
  /** The invading guild. */
  fId = "";
}

export class FamilyInvadeCountMsg extends MessageBase {
  /**
   * The two invasion ids have the UINT32 width of `invade_id` in `FamilyInvadeMsg`, so an id taken
   * from there fits; the counters stop at 65535.
   */
  static override DES = fields(() => [
    ["add_buff_count", UINT16],
    ["attack_count", UINT16],
    ["invade_id_attack", UINT32],
    ["invade_id_defence", UINT32],
    ["invade_day_count", UINT16],
  ]);

  /** Inspirations used. */
  add_buff_count = 0;
  attack_count = 0;
  /** The invasion whose attack reward is claimed. */
  invade_id_attack = 0;
  /** The invasion whose defence reward is claimed. */
  invade_id_defence = 0;
  invade_day_count = 0;
}

/** The servers fill `position` on its way. */
export class FamilyInvadeGetStateC2GS extends MessageBase {
  static override DES = fields(() => [
    ["position", UINT8],
    ["fId", STRING],
    ["familyArr", ARRAY, [CLASS, FamilyInvadeMsg]],
    ["kf_username", STRING],
  ]);

  position = 0;
  fId = "";
  familyArr: FamilyInvadeMsg[] = [];
  kf_username = "";
}

export class FamilyInvadeGetStateGS2C extends MessageBase {
  /**
   * The order differs from the request's, which starts with `position` and also carries `fId`, so
   * the two lists cannot stand in for each other.
   */
  static override DES = fields(() => [
    ["familyArr", ARRAY, [CLASS, FamilyInvadeMsg]],
    ["position", UINT8],
    ["kf_username", STRING],
  ]);

  familyArr: FamilyInvadeMsg[] = [];
  position = 0;
  kf_username = "";
}

export const FamilyBossMsg: RecordIds = {
  2101: FamilyBossTakeRewardC2GS,
  2102: FamilyBossStateGS2C,
  2103: FamilyBossRankC2GS,
  2104: FamilyBossUserRankData,
  2105: FamilyBossUserRankGS2C,
  2106: FamilyBossFamilyRankData,
  2107: FamilyBossFamilyRankGS2C,
  2108: FamilyBossFamilyFirstKillData,
  2109: FamilyBossGetTopUserGS2C,
  2110: FamilyBossLogData,
  2111: FamilyBossLogGS2C,
  2112: FamilyBossTakeRankRewardC2GS,
  2113: FamilyBossTakeRankRewardGS2C,
  2114: FamilyInvadeMsg,
  2115: FamilyInvadeCountMsg,
  2116: FamilyInvadeGetStateC2GS,
  2117: FamilyInvadeGetStateGS2C,
};
