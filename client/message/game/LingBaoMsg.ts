import { ARRAY, CLASS, MessageBase, STRING, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

/** A player holds one of each `cfgId`. Sent alone it adds or updates that of the bag. */
export class LingBaoItem extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["starLvId", UINT32],
  ]);

  cfgId = 0;
  starLvId = 0;
}

/** A lingbao in its slot: 1 to 3 are active, 11 to 16 passive. */
export class LingBaoPos extends MessageBase {
  static override DES = fields(() => [
    ["pos", UINT8],
    ["lingbao", CLASS, LingBaoItem],
  ]);

  pos = 0;
  lingbao = new LingBaoItem();
}

/** One slot of a preset group. */
export class LingBaoPreset extends MessageBase {
  static override DES = fields(() => [
    ["pos", UINT8],
    ["lingbaoId", UINT32],
  ]);

  pos = 0;
  /** 0 for an empty slot. */
  lingbaoId = 0;
}

/** One of the three preset groups. Sent alone it updates that group. */
export class LingBaoPresetGroup extends MessageBase {
  static override DES = fields(() => [
    ["presetId", UINT8],
    ["presetName", STRING],
    ["presetArr", ARRAY, [CLASS, LingBaoPreset]],
  ]);

  presetId = 0;
  presetName = "方案一";
  presetArr: LingBaoPreset[] = [];
}

export class LingBaoSlotData extends MessageBase {
  static override DES = fields(() => [
    ["pos", UINT8],
    ["lv", UINT32],
  ]);

  pos = 0;
  lv = 0;
}

/** The lingbao that fight. */
export class LingBaoBattleData extends MessageBase {
  static override DES = fields(() => [
    ["lingbaoArr", ARRAY, [CLASS, LingBaoPos]],
    ["slotArr", ARRAY, [CLASS, LingBaoSlotData]],
    ["tujianLv", UINT32],
  ]);

  lingbaoArr: LingBaoPos[] = [];
  slotArr: LingBaoSlotData[] = [];
  /** The level of the atlas. */
  tujianLv = 0;
}

export class LingBaoUserData extends MessageBase {
  static override DES = fields(() => [
    ["presetGroupArr", ARRAY, [CLASS, LingBaoPresetGroup]],
    ["curPresetId", UINT8],
  ]);

  presetGroupArr: LingBaoPresetGroup[] = [];
  curPresetId = 1;
}

/** Places, moves or removes a lingbao. */
export class LingBaoOnBattleC2GS extends MessageBase {
  static override DES = fields(() => [
    ["presetId", UINT8],
    ["lingbaoId", UINT32],
    ["pos", UINT8],
  ]);

  presetId = 1;
  lingbaoId = 0;
  /** 0 removes it; a lingbao that stands there swaps with it. */
  pos = 0;
}

export class LingBaoSlotUpLvC2GS extends MessageBase {
  static override DES = fields(() => [
    ["slot", UINT8],
    ["oneKey", UINT8],
  ]);

  slot = 0;
  /** 1 raises the slot as far as the stock allows. */
  oneKey = 0;
}

export class LingBaoPresetSaveC2GS extends MessageBase {
  static override DES = fields(() => [["presetId", UINT8]]);

  presetId = 1;
}

export class LingBaoUpStarC2GS extends MessageBase {
  static override DES = fields(() => [["lingbaoId", UINT32]]);

  lingbaoId = 0;
}

export class LingBaoUpStarGS2C extends MessageBase {
  static override DES = fields(() => [
    ["lingbaoId", UINT32],
    ["starLvId", UINT32],
  ]);

  lingbaoId = 0;
  starLvId = 0;
}

export class LingBaoPresetRenameC2GS extends MessageBase {
  static override DES = fields(() => [
    ["presetId", UINT8],
    ["presetName", STRING],
  ]);

  presetId = 0;
  presetName = "";
}

/** Makes a lingbao from its fragments. */
export class LingBaoSynthesizeC2GS extends MessageBase {
  static override DES = fields(() => [["lingbaoId", UINT32]]);

  lingbaoId = 0;
}

export const LingBaoMsg: RecordIds = {
  801: LingBaoItem,
  802: LingBaoPos,
  803: LingBaoPreset,
  804: LingBaoPresetGroup,
  805: LingBaoSlotData,
  806: LingBaoBattleData,
  807: LingBaoUserData,
  808: LingBaoOnBattleC2GS,
  809: LingBaoSlotUpLvC2GS,
  810: LingBaoPresetSaveC2GS,
  811: LingBaoUpStarC2GS,
  812: LingBaoUpStarGS2C,
  813: LingBaoPresetRenameC2GS,
  814: LingBaoSynthesizeC2GS,
};
