import { enumArenaType } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  INT16,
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

/** Another player in the arena. */
export class ArenaUserData extends BaseUserData {
  static override DES = fields(() => [
    ["robot_id", UINT32],
    ["arenaScore", UINT16],
    ["arenaRank", UINT16],
    ["protectTime", UINT32],
    ...BaseUserData.DES,
  ]);

  /** 0 for a real player. */
  robot_id = 0;
  arenaScore = 0;
  arenaRank = 0;
  /** When he was last beaten, which protects him for a minute; 0 for never. */
  protectTime = 0;
  /** His place in a list of the client; it never travels. */
  idx = 0;
}

/** One fight of the log; the user's fields are the opponent's. */
export class ArenaLogUserData extends BaseUserData {
  static override DES = fields(() => [
    ["fightuuid", STRING],
    ["createIime", UINT32],
    ["isWin", BOOLEAN],
    ["score", UINT16],
    ["selfScore", UINT16],
    ["protectTime", UINT32],
    ["robot_id", UINT32],
    ...BaseUserData.DES,
  ]);

  /** The key of the replay. */
  fightuuid = "";
  createIime = 0;
  isWin = false;
  /** The opponent's. */
  score = 0;
  selfScore = 0;
  protectTime = 0;
  robot_id = 0;
}

/** One fight between two of the best. */
export class ArenaDianFengLogUserData extends MessageBase {
  static override DES = fields(() => [
    ["fightuuid", STRING],
    ["createIime", UINT32],
    ["attacker", CLASS, ArenaUserData],
    ["defender", CLASS, ArenaUserData],
    ["isWin", BOOLEAN],
  ]);

  fightuuid = "";
  createIime = 0;
  attacker = new ArenaUserData();
  defender = new ArenaUserData();
  /** The attacker has won. */
  isWin = false;
}

export class GetArenaSeasonGS2C extends MessageBase {
  static override DES = fields(() => [
    ["dayEndTime", UINT32],
    ["weekEndTime", UINT32],
    ["weekStartTime", UINT32],
    ["seasonId", UINT32],
  ]);

  /** The daily settlement, at 22:00. */
  dayEndTime = 0;
  /** The season's settlement, every second Sunday at 22:00. */
  weekEndTime = 0;
  /** The season's start, every second Monday at 10:00. */
  weekStartTime = 0;
  seasonId = 0;
}

/** Asks for a page of the ranking. */
export class GetArenaRankC2GS extends MessageBase {
  static override DES = fields(() => [
    ["offset", UINT16],
    ["count", UINT16],
    ["arenaType", UINT8],
    ["duan", UINT8],
  ]);

  /** The first place of the page, from 0. */
  offset = 0;
  count = 0;
  arenaType = enumArenaType.common;
  /** The tier; 0 for the whole ranking. */
  duan = 0;
}

/** One page of the ranking. */
export class GetArenaRankGS2C extends MessageBase {
  static override DES = fields(() => [
    ["offset", UINT16],
    ["total", UINT16],
    ["rankList", ARRAY, [CLASS, ArenaUserData]],
    ["arenaType", UINT8],
  ]);

  offset = 0;
  /** The rows that exist. */
  total = 0;
  rankList: ArenaUserData[] = [];
  arenaType = enumArenaType.common;
}

/** Asks for the opponents to challenge. */
export class ArenaStartC2GS extends MessageBase {
  static override DES = fields(() => [
    ["isRefresh", BOOLEAN],
    ["arenaType", UINT8],
  ]);

  isRefresh = false;
  arenaType = enumArenaType.common;
}

export class ArenaStartGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fightUserList", ARRAY, [CLASS, ArenaUserData]],
    ["lastRefreshTime", UINT32],
    ["arenaType", UINT8],
  ]);

  fightUserList: ArenaUserData[] = [];
  lastRefreshTime = 0;
  arenaType = enumArenaType.common;
}

/** Asks for the players who stand about in the venue. */
export class ArenaSceneUserListC2GS extends MessageBase {
  static override DES = fields(() => [
    ["isRefresh", BOOLEAN],
    ["arenaType", UINT8],
  ]);

  isRefresh = false;
  arenaType = enumArenaType.common;
}

export class ArenaSceneUserListGS2C extends MessageBase {
  static override DES = fields(() => [
    ["userList", ARRAY, [CLASS, ArenaUserData]],
    ["arenaType", UINT8],
  ]);

  userList: ArenaUserData[] = [];
  arenaType = enumArenaType.common;
}

/** How the players of the venue are dressed. It comes ahead of their list. */
export class ArenaSceneLooksGS2C extends MessageBase {
  static override DES = fields(() => [
    ["usernames", ARRAY, [STRING]],
    ["looks", ARRAY, [UINT32]],
  ]);

  usernames: string[] = [];
  /** Three a player: clothes, weapon, wings. */
  looks: number[] = [];
}

export class ArenaRewardTakenC2GS extends MessageBase {
  static override DES = fields(() => [
    ["rewardType", UINT8],
    ["rewardId", UINT16],
    ["arenaType", UINT8],
  ]);

  /** An `ArenaRewardKind`. */
  rewardType = 0;
  /** The target's row, or the tier. */
  rewardId = 0;
  arenaType = enumArenaType.common;
}

export class ArenaRewardTakenGS2C extends MessageBase {
  static override DES = fields(() => [
    ["rewardType", UINT8],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["arenaType", UINT8],
  ]);

  /** 0 the daily ranking, 1 the weekly ranking, 2 a target. */
  rewardType = 0;
  invArr: InventoryAddGS2C[] = [];
  arenaType = enumArenaType.common;
}

/** Marks the logs as read; the answer brings them. */
export class ArenaLogMarkReadC2GS extends MessageBase {
  static override DES = fields(() => [["arenaType", UINT8]]);

  arenaType = enumArenaType.common;
}

export class ArenaLogMarkReadGS2C extends MessageBase {
  static override DES = fields(() => [
    ["logUserList", ARRAY, [CLASS, ArenaLogUserData]],
    ["attacklogUserList", ARRAY, [CLASS, ArenaLogUserData]],
    ["arenaType", UINT8],
  ]);

  logUserList: ArenaLogUserData[] = [];
  /** The fights in which the player has attacked. */
  attacklogUserList: ArenaLogUserData[] = [];
  arenaType = enumArenaType.common;
}

/** Tells everybody that a player's protection has changed. */
export class ArenaProtectedTimeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["protectTime", UINT32],
    ["arenaType", UINT8],
  ]);

  username = "";
  protectTime = 0;
  arenaType = enumArenaType.common;
}

/** Asks for a fight's replay. */
export class ArenaFightLogC2GS extends MessageBase {
  static override DES = fields(() => [
    ["fightuuid", STRING],
    ["fightType", UINT8],
  ]);

  fightuuid = "";
  /** An `ArenaLogKind`. */
  fightType = 1;
}

export class ArenaFightLogGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fightuuid", STRING],
    ["fightData", STRING],
  ]);

  fightuuid = "";
  fightData = "";
}

/** Asks for the latest peak fights. */
export class ArenaDianFengLogC2GS extends MessageBase {}

/** The latest peak fights. */
export class ArenaDianFengLogGS2C extends MessageBase {
  static override DES = fields(() => [["logUserList", ARRAY, [CLASS, ArenaDianFengLogUserData]]]);

  logUserList: ArenaDianFengLogUserData[] = [];
}

/** Buys a challenge ticket. */
export class ArenaBuyItemC2GS extends MessageBase {
  static override DES = fields(() => [["count", UINT32]]);

  /** The purchases made today; the older dialogs send 1. */
  count = 0;
}

/** The outcome of an arena fight. Scores and ranks are those after it. */
export class ArenaFightEnd extends MessageBase {
  static override DES = fields(() => [
    ["win", BOOLEAN],
    ["score", UINT16],
    ["scoreChange", INT16],
    ["rank", UINT16],
    ["lastRank", UINT16],
    ["opponent", CLASS, ArenaUserData],
    ["opponentScoreChange", INT16],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["arenaType", UINT8],
  ]);

  win = false;
  score = 0;
  scoreChange = 0;
  rank = 0;
  /** The rank before the fight. */
  lastRank = 0;
  opponent = new ArenaUserData();
  opponentScoreChange = 0;
  invArr: InventoryAddGS2C[] = [];
  arenaType = enumArenaType.common;
}

export const ArenaMsg: RecordIds = {
  601: ArenaUserData,
  602: ArenaLogUserData,
  603: ArenaDianFengLogUserData,
  604: GetArenaSeasonGS2C,
  605: GetArenaRankC2GS,
  606: ArenaStartC2GS,
  607: ArenaStartGS2C,
  608: ArenaSceneUserListC2GS,
  609: ArenaSceneUserListGS2C,
  610: ArenaRewardTakenC2GS,
  611: ArenaRewardTakenGS2C,
  612: ArenaLogMarkReadC2GS,
  613: ArenaLogMarkReadGS2C,
  614: ArenaProtectedTimeGS2C,
  615: ArenaFightLogC2GS,
  616: ArenaFightLogGS2C,
  617: ArenaDianFengLogGS2C,
  618: ArenaBuyItemC2GS,
  619: ArenaFightEnd,
  620: GetArenaRankGS2C,
  621: ArenaSceneLooksGS2C,
  622: ArenaDianFengLogC2GS,
};
