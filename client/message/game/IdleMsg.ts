/*
 * Moves the state of the idle lines and what they yield between client and server. `IdleItem` is
 * the shared unit: the player's data, the opening notice and the answers to a collection and a
 * level-up carry lists of it. Requests hold only ids or counts, and gains come back as inventory
 * deltas beside the lines.
 */
import { ARRAY, BOOLEAN, CLASS, INT32, MessageBase, UINT32, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** One idle line. */
export class IdleItem extends MessageBase {
  static override DES = fields(() => [
    ["idleId", UINT32],
    ["level", UINT32],
    ["lastTime", UINT32],
    ["isActive", BOOLEAN],
  ]);

  idleId = 0;
  level = 0;
  /** The last collection. */
  lastTime = 0;
  isActive = false;
}

export class IdleUserData extends MessageBase {
  static override DES = fields(() => [["idleList", ARRAY, [CLASS, IdleItem]]]);

  idleList: IdleItem[] = [];
}

export class IdleRewardTakenC2GS extends MessageBase {
  static override DES = fields(() => [["idleReward", INT32]]);

  /** 0 for the cave's lines, else a row of the idle-experience table. */
  idleReward = 0;
}

export class IdleRewardTakenGS2C extends MessageBase {
  /**
   * The two lists run in step: `itemList[2]` is the reward of `idleList[2]`, so sorting or
   * filtering one alone would credit rewards to the wrong lines.
   */
  static override DES = fields(() => [
    ["idleList", ARRAY, [CLASS, IdleItem]],
    ["itemList", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  idleList: IdleItem[] = [];
  /** The reward of each line of `idleList`. */
  itemList: InventoryAddGS2C[] = [];
}

export class IdleActivateC2GS extends MessageBase {
  static override DES = fields(() => [["idleId", UINT32]]);

  idleId = 0;
}

export class IdleOpenGS2C extends MessageBase {
  /**
   * The same shape as `IdleUserData`, but registered under its own number, 2706 instead of 2702,
   * which tells the two apart.
   */
  static override DES = fields(() => [["idleList", ARRAY, [CLASS, IdleItem]]]);

  idleList: IdleItem[] = [];
}

export class IdleLevelUpC2GS extends MessageBase {
  static override DES = fields(() => [["idleId", UINT32]]);

  idleId = 0;
}

export class IdleLevelUpGS2C extends MessageBase {
  static override DES = fields(() => [
    ["idleList", ARRAY, [CLASS, IdleItem]],
    ["inv", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  idleList: IdleItem[] = [];
  inv: InventoryAddGS2C[] = [];
}

export class IdleUseItemC2GS extends MessageBase {
  static override DES = fields(() => [
    ["itemIdArr", ARRAY, [UINT32]],
    ["itemNumArr", ARRAY, [UINT32]],
  ]);

  itemIdArr: number[] = [];
  itemNumArr: number[] = [];
}

export const IdleMsg: RecordIds = {
  2701: IdleItem,
  2702: IdleUserData,
  2703: IdleRewardTakenC2GS,
  2704: IdleRewardTakenGS2C,
  2705: IdleActivateC2GS,
  2706: IdleOpenGS2C,
  2707: IdleLevelUpC2GS,
  2708: IdleLevelUpGS2C,
  2709: IdleUseItemC2GS,
};
