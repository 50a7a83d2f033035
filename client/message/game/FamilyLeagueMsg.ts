/*
 * Declares the records of the guild league: its logs, the top division, red packets and bets. The
 * classes hold data only, and their `DES` lists name the fields that travel.
 * `FamilyLeagueUserData` gathers one player's state by nesting the bet record that is also a
 * message of its own. `FamilyInfoBase` is needed as a value when this module loads, because a
 * class here extends it, so `FamilyMsg` must never come to import this module in turn.
 */
import { ARRAY, CLASS, MessageBase, STRING, UINT16, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { BaseUserData } from "./BaseUserData";
import { FamilyInfoBase } from "./FamilyMsg";

export class FamilyLeagueLogData extends MessageBase {
  static override DES = fields(() => [
    ["logType", UINT8],
    ["fName", STRING],
    ["nickname", STRING],
    ["username", STRING],
    ["createTime", UINT32],
    ["nickname2", STRING],
    ["wave", UINT16],
  ]);

  logType = 0;
  fName = "";
  nickname = "";
  username = "";
  createTime = 0;
  nickname2 = "";
  wave = 0;
}

export class FamilyLeagueLogArrData extends MessageBase {
  static override DES = fields(() => [
    ["fId", STRING],
    ["logArr", ARRAY, [CLASS, FamilyLeagueLogData]],
  ]);

  fId = "";
  logArr: FamilyLeagueLogData[] = [];
}

/** The guilds of the top division; pushed at every login. */
export class FamilyLeagueTopAreaMSG extends MessageBase {
  /**
   * Divisions count from 0, so a `top_area_id` of 4 means five divisions, 0 to 4.
   */
  static override DES = fields(() => [
    ["fIdArr", ARRAY, [STRING]],
    ["top_area_id", UINT32],
  ]);

  fIdArr: string[] = [];
  /** The season's highest division, from 0. A bet stakes at most 1200 a division. */
  top_area_id = 0;
}

export class FamilyLeagueTakenRedPackageC2GS extends MessageBase {
  static override DES = fields(() => [["redType", UINT8]]);

  redType = 1;
}

export class FamilyLeagueTakenRedPackageGS2C extends MessageBase {
  static override DES = fields(() => [
    ["redPackageId", UINT16],
    ["takenRedCount", UINT16],
  ]);

  redPackageId = 1;
  takenRedCount = 0;
}

/** Red packets rain while fewer than the most are taken. */
export class FamilyLeagueRedPackageMSG extends MessageBase {
  /**
   * With both counters at their default of 0 no packets rain, since 0 is not below 0; with 3 of 10
   * taken they still do.
   */
  static override DES = fields(() => [
    ["takenRedCount", UINT16],
    ["maxRedCount", UINT16],
  ]);

  takenRedCount = 0;
  maxRedCount = 0;
}

export class FamilyLeagueTopInfo extends FamilyInfoBase {
  /**
   * A static `DES` replaces the parent's instead of adding to it, so the parent's list has to be
   * spread in, or the guild's id, name, flag and level would not travel. The own fields come
   * first.
   */
  static override DES = fields(() => [
    ["username_leader", STRING],
    ["username_power", STRING],
    ["userInfo", ARRAY, [CLASS, BaseUserData]],
    ...FamilyInfoBase.DES,
  ]);

  username_leader = "";
  /** The strongest member. */
  username_power = "";
  userInfo: BaseUserData[] = [];
}

/** The top division across all channels. */
export class FamilyLeagueTopFamilyListGS2C extends MessageBase {
  static override DES = fields(() => [["familyArr", ARRAY, [CLASS, FamilyLeagueTopInfo]]]);

  familyArr: FamilyLeagueTopInfo[] = [];
}

export class FamilyLeagueBetC2GS extends MessageBase {
  static override DES = fields(() => [
    ["betPoint", UINT32],
    ["fId", STRING],
  ]);

  /** The stake, in `TROPHY`; 0 cancels the bet. */
  betPoint = 0;
  fId = "";
}

export class FamilyLeagueBetGS2C extends MessageBase {
  static override DES = fields(() => [
    ["betfId", STRING],
    ["betfName", STRING],
    ["betPoint", UINT32],
  ]);

  betfId = "";
  betfName = "";
  betPoint = 0;
}

export class FamilyLeagueUserData extends MessageBase {
  /**
   * The nested bet is the same class as the answer to a bet, so a field added there travels in
   * both.
   */
  static override DES = fields(() => [
    ["bet", CLASS, FamilyLeagueBetGS2C],
    ["takenRedCount", UINT16],
  ]);

  bet = new FamilyLeagueBetGS2C();
  takenRedCount = 0;
}

export const FamilyLeagueMsg: RecordIds = {
  2201: FamilyLeagueLogData,
  2202: FamilyLeagueLogArrData,
  2203: FamilyLeagueTopAreaMSG,
  2204: FamilyLeagueTakenRedPackageC2GS,
  2205: FamilyLeagueTakenRedPackageGS2C,
  2206: FamilyLeagueRedPackageMSG,
  2207: FamilyLeagueTopInfo,
  2208: FamilyLeagueTopFamilyListGS2C,
  2209: FamilyLeagueBetC2GS,
  2210: FamilyLeagueBetGS2C,
  2211: FamilyLeagueUserData,
};
