import { type AntiqueAction, VQ_MSG_ENUM } from "../enums";
import type { PropMap } from "../game/PropGS2C";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  INT8,
  JSON_TEXT,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** One magic weapon. */
export class VQ_OneAntiqueData extends MessageBase {
  static override DES = fields(() => [
    ["antiqueId", UINT32],
    ["antiqueLv", UINT32],
    ["antiqueLvId", UINT32],
    ["isAwakening", BOOLEAN],
  ]);

  antiqueId = 0;
  antiqueLv = 0;
  antiqueLvId = 0; // its row in the level table
  isAwakening = false;
}

export class VQ_AntiqueData_Msg extends MessageBase {
  static override DES = fields(() => [
    ["loong", UINT32],
    ["antiqueArr", ARRAY, [CLASS, VQ_OneAntiqueData]],
  ]);

  loong = 0; // the stage of the dragon vein reached
  antiqueArr: VQ_OneAntiqueData[] = [];
}

export class VQ_AuraData extends MessageBase {
  static override DES = fields(() => [
    ["auraId", UINT32],
    ["auraCount", UINT16],
    ["taskUUID", UINT32],
    ["isComplete", BOOLEAN],
  ]);

  auraId = 0;
  auraCount = 0;
  taskUUID = 0; // the task that grants it
  isComplete = false;
}

/** A map of auras, sent as two parallel lists. */
export class VQ_AntiqueAuraData_Msg extends MessageBase {
  static override DES = fields(() => [
    ["key", ARRAY, [STRING]],
    ["value", ARRAY, [CLASS, VQ_AuraData]],
  ]);

  key: string[] = [];
  value: VQ_AuraData[] = [];
}

/** The activated auras. */
export class VQ_AntiqueAuraData extends MessageBase {
  static override DES = fields(() => [["aura", OBJECT, { type: CLASS, des: VQ_AuraData }]]);

  aura: Record<string, VQ_AuraData> = {};
}

/** What the active auras add. It travels as JSON only. */
export class VQ_AntiqueAuraEffectData extends MessageBase {
  hero_prop: PropMap = {};
  pet_prop: PropMap = {};
  /** More weight by drop row, then by weapon group. */
  lottery: Record<string, Record<string, number>> = {};
}

/** The dragon vein with the auras, as the player record holds them. */
export class DragonVeinData extends VQ_AntiqueData_Msg {
  static override DES = fields(() => [
    ["auraData", CLASS, VQ_AntiqueAuraData],
    ...VQ_AntiqueData_Msg.DES,
  ]);

  auraData = new VQ_AntiqueAuraData();
}

/** Carries JSON texts of the kind that `head` names. */
export class VQ_StringArray_Msg extends MessageBase {
  static override DES = fields(() => [
    ["head", UINT8],
    ["data", ARRAY, [STRING]],
  ]);
  static override RENEWED = ["data"];

  head: VQ_MSG_ENUM | 0 = 0;
  data: string[] = [];
}

/** Opens the next stage of the dragon vein. */
export class VQ_OpenLoong_Msg extends MessageBase {
  static override DES = fields(() => [["openId", UINT16]]);

  openId = 0;
}

/** A magic weapon was gained. */
export class VQ_AntiqueAdd_Msg extends MessageBase {
  static override DES = fields(() => [
    ["antiqueId", UINT32],
    ["curNum", UINT8],
  ]);

  antiqueId = 0;
  curNum = 0; // how many of it are held now
}

/** Levels up one slot. */
export class VQ_AntiqueLevelup_Msg extends MessageBase {
  static override DES = fields(() => [
    ["type", INT8],
    ["pos", INT8],
    ["level", UINT16],
  ]);

  type = 0; // 1 for an active slot, else a passive one
  pos = 0; // from 0
  level = 0; // after the level-up
}

/** Several level-ups at once. Sending empties the list that was put into `arr`. */
export class VQ_AntiqueLevelup_Arr_Msg extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, VQ_AntiqueLevelup_Msg]]]);

  arr: VQ_AntiqueLevelup_Msg[] = [];

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.arr.length = 0;
  }
}

/** A slot for a magic weapon. The level belongs to the slot, not to the weapon. */
export class VQ_EquipPos extends MessageBase {
  static override DES = fields(() => [
    ["level", UINT32],
    ["antiqueId", UINT32],
  ]);

  level = 1;
  antiqueId = 0; // 0 when empty
}

export class VQ_AntiquesMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["id", UINT16],
    ["val", UINT16],
  ]);

  type: AntiqueAction | 0 = 0;
  id = 0;
  val = 0; // how many are held, for a break-up, else the new star level
}

/** The counters of one kind of sacrifice. */
export class VQ_AntiqueSacrificeOne {
  cfgId = 0;
  allCount = 0;
  count2 = 0; // draws towards the first guarantee
  count3 = 0; // towards the second
}

/** What one draw has brought. */
export interface SacrificeResult {
  /** A lingbao also where it came in fragments. */
  id: number;
  num: number;
  /** It was owned already. */
  isDecompose?: boolean;
}

export class AntiqueSacrificeData extends MessageBase {
  static override DES = fields(() => [
    ["lv", UINT16],
    ["oneDic", OBJECT, { type: JSON_TEXT }],
    ["scoreTaken", UINT16],
    ["levelTaken", ARRAY, [UINT16]],
  ]);

  lv = 0;
  oneDic: Record<string, VQ_AntiqueSacrificeOne> = {}; // by kind
  scoreTaken = 0; // rewards for points that are claimed, in their order
  levelTaken: number[] = []; // claimed rows of `VQAntiqueSacrificeReward`
}

/** The player's magic weapons. */
export class AntiqueUserData extends MessageBase {
  static override DES = fields(() => [
    ["antiques", OBJECT, { type: UINT8 }],
    ["antiqueNum", OBJECT, { type: UINT16 }],
    ["antiquesStar", OBJECT, { type: UINT16 }],
    ["newAntiqueIdArr", ARRAY, [UINT32]],
    ["equipPos1", OBJECT, { type: CLASS, des: VQ_EquipPos }],
    ["equipPos2", OBJECT, { type: CLASS, des: VQ_EquipPos }],
    ["tujianLv", UINT16],
    ["sacrifice", CLASS, AntiqueSacrificeData],
  ]);

  antiques: Record<string, number> = {}; // 1 for each weapon owned
  antiqueNum: Record<string, number> = {};
  antiquesStar: Record<string, number> = {};
  newAntiqueIdArr: number[] = []; // gained and not yet looked at
  equipPos1: Record<string, VQ_EquipPos> = {}; // active slots, from 0
  equipPos2: Record<string, VQ_EquipPos> = {}; // passive slots
  tujianLv = 0; // atlas level
  sacrifice = new AntiqueSacrificeData();
}

export const VQAntiqueMsg: RecordIds = {
  7301: VQ_OneAntiqueData,
  7302: VQ_AntiqueData_Msg,
  7303: VQ_AuraData,
  7304: VQ_AntiqueAuraData_Msg,
  7305: VQ_AntiqueAuraData,
  7306: VQ_AntiqueAuraEffectData,
  7307: DragonVeinData,
  7308: VQ_StringArray_Msg,
  7309: VQ_OpenLoong_Msg,
  7310: VQ_AntiqueAdd_Msg,
  7311: VQ_AntiqueLevelup_Msg,
  7312: VQ_AntiqueLevelup_Arr_Msg,
  7313: VQ_EquipPos,
  7314: VQ_AntiquesMSG,
  7315: AntiqueSacrificeData,
  7316: AntiqueUserData,
};
