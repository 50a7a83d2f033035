import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** One soul stone. */
export class VQ_oneHSData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["cfgId", UINT16],
    ["colorArr", ARRAY, [UINT8]],
  ]);

  id = 0;
  cfgId = 0; // its shape
  colorArr: number[] = []; // cell by cell, and the first gives the stone its colour
}

/** Soul stones handed to the player. Listeners may keep them. */
export class VQ_oneHSDataArr extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, VQ_oneHSData]]]);
  static override RENEWED = ["arr"];

  arr: VQ_oneHSData[] = [];
}

/** A soul lamp, gained or raised. */
export class VQ_oneHorcruxData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT16],
    ["lv", UINT16],
  ]);

  id = 0;
  lv = 0;
}

/** The soul plate of one colour. */
export class HorcruxPlateData extends MessageBase {
  static override DES = fields(() => [
    ["lv", UINT16],
    ["storeArr", ARRAY, [CLASS, VQ_oneHSData]],
    ["storeX_Y", ARRAY, [ARRAY, [UINT8]]],
  ]);

  lv = 1;
  storeArr: VQ_oneHSData[] = [];
  storeX_Y: number[][] = []; // the anchor of each stone: column and row, from 1
}

export class HorcruxFireData extends MessageBase {
  static override DES = fields(() => [
    ["lv", UINT16],
    ["layer", UINT16],
    ["num", UINT8],
  ]);

  lv = 0;
  layer = 0;
  num = 0; // lights lit in this layer
}

/** What a summon has left to ripen. One bubble after the other ripens. */
export class HorcruxBubbleData extends MessageBase {
  static override DES = fields(() => [
    ["item", UINT32],
    ["num", UINT16],
    ["time", UINT32],
  ]);

  item = 0;
  num = 0;
  time = 0; // the server's second at which it can be taken; 0 while another ripens
}

/** The player's soul lamps. A stage's key is the lamp, "_" and the stage's first level. */
export class HorcruxUserData extends MessageBase {
  static override DES = fields(() => [
    ["curId", UINT16],
    ["horcruxDic", OBJECT, { type: CLASS, des: VQ_oneHorcruxData }],
    ["hsfDic", OBJECT, { type: CLASS, des: HorcruxPlateData }],
    ["stoneDic", OBJECT, { type: CLASS, des: VQ_oneHSData }],
    ["fire", CLASS, HorcruxFireData],
    ["countBig", UINT16],
    ["countSmall", UINT16],
    ["allCount", UINT32],
    ["isGetReward3To1", BOOLEAN],
    ["hl_reward", ARRAY, [STRING]],
    ["hl_arr", ARRAY, [STRING]],
    ["hl_top", ARRAY, [STRING]],
    ["paoArr", ARRAY, [CLASS, HorcruxBubbleData]],
  ]);

  curId = 0; // the lamp that fights
  horcruxDic: Record<string, VQ_oneHorcruxData> = {};
  hsfDic: Record<string, HorcruxPlateData> = {}; // by `HorcruxColor`
  stoneDic: Record<string, VQ_oneHSData> = {}; // stones in the bag
  fire = new HorcruxFireData();
  countBig = 0; // big prizes drawn
  countSmall = 0;
  allCount = 0;
  isGetReward3To1 = false; // the free stones are taken
  hl_reward: string[] = []; // stages whose own reward is claimed
  hl_arr: string[] = []; // whose all-server reward
  hl_top: string[] = []; // whose top-ten reward
  paoArr: HorcruxBubbleData[] = [];
}

export const VQHorcruxMsg: RecordIds = {
  8001: VQ_oneHSData,
  8002: VQ_oneHSDataArr,
  8003: VQ_oneHorcruxData,
  8004: HorcruxPlateData,
  8005: HorcruxFireData,
  8006: HorcruxUserData,
  8007: HorcruxBubbleData,
};
