import {
  ARRAY,
  BOOLEAN,
  CLASS,
  INT32,
  INT8,
  MessageBase,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { Flag, RecordIds } from "../messageBase";

export class CollectionAffix extends MessageBase {
  static override DES = fields(() => [
    ["affixId", INT32],
    ["affixVal", INT8],
  ]);

  affixId = 0;
  /** Which of the row's seven attributes applies, from 1. */
  affixVal = 0;
}

/** One collectible. Sent alone it updates that of the bag. */
export class CollectionItem extends MessageBase {
  static override DES = fields(() => [
    ["id", STRING],
    ["cfgId", UINT32],
    ["isIdentify", BOOLEAN],
    ["isLock", BOOLEAN],
    ["price", UINT32],
    ["affixArr", ARRAY, [CLASS, CollectionAffix]],
    ["rate", UINT16],
  ]);

  id = "";
  /** Its variant, a row of `VQCollectibleInfoTbl`. */
  cfgId = 0;
  isIdentify = false;
  isLock = false;
  price = 0;
  affixArr: CollectionAffix[] = [];
  /** How well it is made, in ten-thousandths of its row's attributes. */
  rate = 10_000;
}

/** A collectible on the deck, by its top left cell, from 0. */
export class CollectionPosMsg extends MessageBase {
  static override DES = fields(() => [
    ["pos_x", UINT8],
    ["pos_y", UINT8],
    ["collection", CLASS, CollectionItem],
  ]);

  pos_x = 0;
  pos_y = 0;
  collection = new CollectionItem();
}

/** A collectible's place in a preset. */
export class CollectionPresetMsg extends MessageBase {
  static override DES = fields(() => [
    ["pos_x", UINT8],
    ["pos_y", UINT8],
    ["id", STRING],
  ]);

  pos_x = 0;
  pos_y = 0;
  id = "";
}

/** One of the three presets. Sent alone it replaces that preset. */
export class CollectionPresetGroup extends MessageBase {
  static override DES = fields(() => [
    ["presetId", UINT8],
    ["name", STRING],
    ["presetArr", ARRAY, [CLASS, CollectionPresetMsg]],
  ]);

  presetId = 1;
  name = "";
  presetArr: CollectionPresetMsg[] = [];
}

export class CollectionTalent extends MessageBase {
  static override DES = fields(() => [
    ["talentId", INT32],
    ["level", UINT8],
  ]);

  talentId = 0;
  level = 0;
}

export class CollectionDeckData extends MessageBase {
  static override DES = fields(() => [
    ["stage", UINT8],
    ["gridBitmap", ARRAY, [UINT16]],
    ["collectionArr", ARRAY, [CLASS, CollectionPosMsg]],
    ["openTime", UINT32],
  ]);

  /** 1 is a grid of 5 by 5; each stage adds a row and a column. */
  stage = 1;
  /** The unlocked cells: a number a row, a bit a column. */
  gridBitmap: number[] = [];
  collectionArr: CollectionPosMsg[] = [];
  /** From when on the next cell can be unlocked, in the server's seconds. */
  openTime = 0;

  static isOpen(gridBitmap: readonly number[], x: number, y: number): boolean {
    return (((gridBitmap[y] ?? 0) >> x) & 1) === 1;
  }
}

/** The atlas. Levels and scores go by volume, the first at index 0. */
export class CollectionLibraryData extends MessageBase {
  static override DES = fields(() => [
    ["haveQualityScoreArr", ARRAY, [UINT32]],
    ["libraryLv", ARRAY, [UINT32]],
    ["libraryScore", ARRAY, [UINT32]],
  ]);

  /** Of each collectible ever held, the best variant. */
  haveQualityScoreArr: number[] = [];
  libraryLv: number[] = [];
  libraryScore: number[] = [];
}

export class CollectionUserData extends MessageBase {
  static override DES = fields(() => [
    ["curPresetId", UINT8],
    ["presetArr", ARRAY, [CLASS, CollectionPresetGroup]],
    ["talentArr", ARRAY, [CLASS, CollectionTalent]],
    ["libraryData", CLASS, CollectionLibraryData],
  ]);

  curPresetId = 1;
  presetArr: CollectionPresetGroup[] = [];
  talentArr: CollectionTalent[] = [];
  libraryData = new CollectionLibraryData();
}

/** Places a collectible on a preset's deck, or moves it there. */
export class CollectionDeckDataC2GS extends MessageBase {
  static override DES = fields(() => [
    ["id", STRING],
    ["pos_x", UINT8],
    ["pos_y", UINT8],
    ["presetId", UINT8],
  ]);

  id = "";
  pos_x = 0;
  pos_y = 0;
  presetId = 1;
}

/** Takes a collectible off a preset's deck. */
export class CollectionUnDeckDataC2GS extends MessageBase {
  static override DES = fields(() => [
    ["id", STRING],
    ["presetId", UINT8],
  ]);

  id = "";
  presetId = 1;
}

/** Places, or takes off, all collectibles of a preset. */
export class CollectionOneKeyDeckC2GS extends MessageBase {
  static override DES = fields(() => [
    ["isDeck", UINT8],
    ["presetId", UINT8],
  ]);

  isDeck: Flag = true;
  presetId = 1;
}

export class CollectionIdentifyC2GS extends MessageBase {
  static override DES = fields(() => [["id", STRING]]);

  id = "";
}

export class CollectionIdentifyGS2C extends MessageBase {
  static override DES = fields(() => [
    ["id", STRING],
    ["collection", CLASS, CollectionItem],
    ["libraryScore", ARRAY, [UINT32]],
  ]);

  id = "";
  collection = new CollectionItem();
  libraryScore: number[] = [];
}

/** Asks to unlock a cell of the deck. */
export class CollectionOpenGridC2GS extends MessageBase {
  static override DES = fields(() => [["slotCfgId", UINT32]]);

  /** The slot row's `slotNum`. */
  slotCfgId = 0;
}

/** A cell is unlocked. The slot row tells which; `pos_x` and `pos_y` are always 0. */
export class CollectionOpenGridGS2C extends MessageBase {
  static override DES = fields(() => [
    ["pos_x", UINT8],
    ["pos_y", UINT8],
    ["slotCfgId", UINT32],
    ["deckData", CLASS, CollectionDeckData],
  ]);

  pos_x = 0;
  pos_y = 0;
  slotCfgId = 0;
  deckData = new CollectionDeckData();
}

/** Spends speed-up items on the running unlock. */
export class CollectionSlotUseItemC2GS extends MessageBase {
  static override DES = fields(() => [["useNum", UINT32]]);

  useNum = 0;
}

/** The deck has reached a new stage. */
export class CollectionStageChangeC2GS extends MessageBase {
  static override DES = fields(() => [["stage", UINT8]]);

  stage = 1;
}

export class CollectionChangePresetC2GS extends MessageBase {
  static override DES = fields(() => [["presetId", UINT8]]);

  presetId = 1;
}

export class CollectionPresetRenameC2GS extends MessageBase {
  static override DES = fields(() => [
    ["presetId", UINT8],
    ["presetName", STRING],
  ]);

  presetId = 0;
  presetName = "";
}

export class CollectionLockC2GS extends MessageBase {
  static override DES = fields(() => [
    ["id", STRING],
    ["isLock", UINT8],
  ]);

  id = "";
  isLock: Flag = true;
}

export class CollectionDecomposeC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idArr", ARRAY, [STRING]],
    ["itemIdArr", ARRAY, [UINT32]],
  ]);

  idArr: string[] = [];
  /** Fragments to break up. */
  itemIdArr: number[] = [];
}

export class CollectionDecomposeGS2C extends MessageBase {
  static override DES = fields(() => [["idArr", ARRAY, [STRING]]]);

  idArr: string[] = [];
}

export class CollectionTalentUpC2GS extends MessageBase {
  static override DES = fields(() => [
    ["talentId", INT32],
    ["oneKey", UINT8],
  ]);

  talentId = 0;
  /** Raises it as far as the stock allows. */
  oneKey: Flag = false;
}

export class CollectionTalentUpGS2C extends MessageBase {
  static override DES = fields(() => [
    ["talentId", INT32],
    ["level", UINT8],
  ]);

  talentId = 0;
  level = 0;
}

export class CollectionLibraryUpC2GS extends MessageBase {
  static override DES = fields(() => [["volume", UINT8]]);

  volume = 1;
}

export const CollectionMsg: RecordIds = {
  901: CollectionAffix,
  902: CollectionItem,
  903: CollectionPosMsg,
  904: CollectionPresetMsg,
  905: CollectionPresetGroup,
  906: CollectionTalent,
  907: CollectionDeckData,
  908: CollectionLibraryData,
  909: CollectionUserData,
  910: CollectionDeckDataC2GS,
  911: CollectionUnDeckDataC2GS,
  912: CollectionOneKeyDeckC2GS,
  913: CollectionIdentifyC2GS,
  914: CollectionIdentifyGS2C,
  915: CollectionOpenGridC2GS,
  916: CollectionOpenGridGS2C,
  917: CollectionSlotUseItemC2GS,
  918: CollectionStageChangeC2GS,
  919: CollectionChangePresetC2GS,
  920: CollectionPresetRenameC2GS,
  921: CollectionLockC2GS,
  922: CollectionDecomposeC2GS,
  923: CollectionDecomposeGS2C,
  924: CollectionTalentUpC2GS,
  925: CollectionTalentUpGS2C,
  926: CollectionLibraryUpC2GS,
};
