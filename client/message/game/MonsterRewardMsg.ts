/*
 * Describes the messages for bounties, whose progress is kept by continent. One continent's record
 * is the shared building block: it travels alone, in the list of all continents, and beside the
 * rewards in both answers. The requests carry a single id each, and the closing map gives the
 * classes their message ids.
 */
import { ARRAY, BOOLEAN, CLASS, INT32, MessageBase, UINT32, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** One continent's bounties. Sent alone it updates that continent. */
export class MonsterRewardExploreMapInfo extends MessageBase {
  static override DES = fields(() => [
    ["geoId", UINT32],
    ["groupId", UINT32],
    ["finishIds", ARRAY, [UINT32]],
    ["takenBossReward", BOOLEAN],
  ]);

  geoId = 0;
  /** The present group; those before it are won. */
  groupId = 0;
  /** The bounties won in the present group. */
  finishIds: number[] = [];
  /**
   * Stands apart from `finishIds`, so winning bounties does not by itself mark the boss reward as
   * taken.
   */
  takenBossReward = false;
}

export class UserMonsterRewardData extends MessageBase {
  static override DES = fields(() => [["mapInfos", ARRAY, [CLASS, MonsterRewardExploreMapInfo]]]);
  static override RENEWED = ["mapInfos"];

  mapInfos: MonsterRewardExploreMapInfo[] = [];
}

/** Wins a bounty without a fight. */
export class MonsterRewardQuickFightC2GS extends MessageBase {
  /**
   * Signed, unlike the UINT32 ids around it, so the largest id that fits is 2147483647.
   */
  static override DES = fields(() => [["cfgId", INT32]]);

  cfgId = 0;
}

export class MonsterRewardQuickFightGS2C extends MessageBase {
  static override DES = fields(() => [
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["monsterRewardData", CLASS, MonsterRewardExploreMapInfo],
  ]);

  invArr: InventoryAddGS2C[] = [];
  /**
   * Carries the continent's whole record and not just the bounty won, so a changed `groupId`
   * arrives together with the `finishIds` that belong to it.
   */
  monsterRewardData = new MonsterRewardExploreMapInfo();
}

export class MonsterRewardTakenBossC2GS extends MessageBase {
  static override DES = fields(() => [["geoId", UINT32]]);

  geoId = 0;
}

/**
 * Same layout as the quick-fight answer, but under its own message id, so the two can be told
 * apart on arrival.
 */
export class MonsterRewardTakenBossGS2C extends MessageBase {
  static override DES = fields(() => [
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["monsterRewardData", CLASS, MonsterRewardExploreMapInfo],
  ]);

  invArr: InventoryAddGS2C[] = [];
  monsterRewardData = new MonsterRewardExploreMapInfo();
}

export const MonsterRewardMsg: RecordIds = {
  3101: MonsterRewardExploreMapInfo,
  3102: UserMonsterRewardData,
  3103: MonsterRewardQuickFightC2GS,
  3104: MonsterRewardQuickFightGS2C,
  3105: MonsterRewardTakenBossC2GS,
  3106: MonsterRewardTakenBossGS2C,
};
