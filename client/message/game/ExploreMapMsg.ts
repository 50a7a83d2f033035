import { ARRAY, CLASS, INT32, INT8, MessageBase, STRING, UINT32, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** An open side line of the big world map. */
export class ExploreSubLine extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["stage", INT32],
    ["roulettes", ARRAY, [UINT32]],
  ]);

  subLineId = 0;
  /** For a dungeon, its present special event. */
  stage = 0;
  /** For a roulette, the prizes already won, from 0. */
  roulettes: number[] = [];
}

/** One land of the big world map. Sent alone it adds or replaces that land. */
export class ExploreMapInfo extends MessageBase {
  static override DES = fields(() => [
    ["exploreMapId", UINT32],
    ["subLineArr", ARRAY, [CLASS, ExploreSubLine]],
    ["subLineFinishArr", ARRAY, [UINT32]],
    ["godidleRewardProgress", UINT32],
    ["shopBuyScore", UINT32],
  ]);

  exploreMapId = 0;
  subLineArr: ExploreSubLine[] = [];
  subLineFinishArr: number[] = [];
  godidleRewardProgress = 0;
  /** The experience of the land's shop. */
  shopBuyScore = 0;
}

export class ExploreMapUserData extends MessageBase {
  static override DES = fields(() => [
    ["exploreMapList", ARRAY, [CLASS, ExploreMapInfo]],
    ["idleSideLvRewardIds", ARRAY, [UINT32]],
  ]);

  exploreMapList: ExploreMapInfo[] = [];
  /** The idle side levels whose reward is claimed. */
  idleSideLvRewardIds: number[] = [];
}

export class ExploreSubLineFinishC2GS extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["stage", INT32],
    ["itemId", UINT32],
    ["friendUsernames", ARRAY, [STRING]],
  ]);

  subLineId = 0;
  stage = 0;
  /** The item spent on it, or the spirit beast. */
  itemId = 0;
  /** The friends who take part in an element contest. */
  friendUsernames: string[] = [];
}

export class ExploreSubLineFinishGS2C extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["reward", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  subLineId = 0;
  reward: InventoryAddGS2C[] = [];
}

/** Moves a dungeon on after the fight of `stage`. */
export class ExploreDungeonStepC2GS extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["stage", INT32],
  ]);

  subLineId = 0;
  stage = 0;
}

export class ExploreDungeonStepGS2C extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["stage", INT32],
    ["reward", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  subLineId = 0;
  stage = 0;
  reward: InventoryAddGS2C[] = [];
}

export class ExploreRouletteTurnC2GS extends MessageBase {
  static override DES = fields(() => [["subLineId", INT32]]);

  subLineId = 0;
}

export class ExploreRouletteTurnGS2C extends MessageBase {
  static override DES = fields(() => [
    ["subLineId", INT32],
    ["roulette", INT32],
    ["reward", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  subLineId = 0;
  /** The prize won, from 0. */
  roulette = 0;
  reward: InventoryAddGS2C[] = [];
}

/** The player has seen a group of dialogues. */
export class ExploreDialogueGroupCompleteC2GS extends MessageBase {
  static override DES = fields(() => [["dialogGroupId", INT32]]);

  dialogGroupId = 0;
}

export class ExploreIdleSideLvRewardC2GS extends MessageBase {
  static override DES = fields(() => [["rewardId", INT32]]);

  rewardId = 0;
}

export class ExploreIdleSideLvRewardGS2C extends MessageBase {
  static override DES = fields(() => [["rewardId", INT32]]);

  rewardId = 0;
}

/** Claims a land's next god-idol reward. */
export class ExploreGodidleRewardC2GS extends MessageBase {
  static override DES = fields(() => [["rewardId", INT32]]);

  /** The land. */
  rewardId = 0;
}

export class ExploreGodidleRewardGS2C extends MessageBase {
  static override DES = fields(() => [
    ["rewardId", INT32],
    ["newProgress", INT8],
    ["reward", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  /** The row of `VQGodIdleRewardTbl` that was granted, which names its land. */
  rewardId = 0;
  newProgress = 0;
  reward: InventoryAddGS2C[] = [];
}

export const ExploreMapMsg: RecordIds = {
  1701: ExploreSubLine,
  1702: ExploreMapInfo,
  1703: ExploreMapUserData,
  1704: ExploreSubLineFinishC2GS,
  1705: ExploreSubLineFinishGS2C,
  1706: ExploreDungeonStepC2GS,
  1707: ExploreDungeonStepGS2C,
  1708: ExploreRouletteTurnC2GS,
  1709: ExploreRouletteTurnGS2C,
  1710: ExploreDialogueGroupCompleteC2GS,
  1711: ExploreIdleSideLvRewardC2GS,
  1712: ExploreIdleSideLvRewardGS2C,
  1713: ExploreGodidleRewardC2GS,
  1714: ExploreGodidleRewardGS2C,
};
