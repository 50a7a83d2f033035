/*
 * Defines the wire records for achievement counters, claimed achievements and reward claims, and
 * maps message numbers to them. A counter is identified by one number that packs its sub type and
 * parameter, so a lookup in the player's data first builds that same key.
 */
import { ACHIEVEMENT_SUB_TYPE_FACTOR } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
} from "../messageBase";

/** One counter behind the achievements. Sent alone, it adds or updates. */
export class OneAchievement extends MessageBase {
  static override DES = fields(() => [
    ["st_param1", UINT32],
    ["val", UINT32],
  ]);

  st_param1 = 0; // see `keyOf`
  val = 0;

  /**
   * Keys stay distinct only for whole `param1` from 0 to below the factor; a `param1` equal to it
   * would give the next sub type's key for 0.
   */
  static keyOf(sub_type: number, param1: number): number {
    return sub_type * ACHIEVEMENT_SUB_TYPE_FACTOR + param1;
  }
}

export class AchieveData extends MessageBase {
  static override DES = fields(() => [
    ["type1Arr", ARRAY, [CLASS, OneAchievement]],
    ["gettedIdArr", ARRAY, [UINT32]],
  ]);

  type1Arr: OneAchievement[] = [];
  gettedIdArr: number[] = []; // achievements claimed

  getType1One(sub_type: number, param1: number): Found<OneAchievement> | null {
    const key = OneAchievement.keyOf(sub_type, param1);
    return findEntry(this.type1Arr, (one) => one.st_param1 === key);
  }
}

/** Claims achievement rewards. */
export class GetAchievementMSG extends MessageBase {
  static override DES = fields(() => [["cfgIds", ARRAY, [UINT16]]]);

  cfgIds: number[] = [];
}

export const AchievementMsg: RecordIds = {
  6001: OneAchievement,
  6002: AchieveData,
  6003: GetAchievementMSG,
};
