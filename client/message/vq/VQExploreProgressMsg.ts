import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** One floor of a side tower. */
export class OneExploresideTownData extends MessageBase {
  static override DES = fields(() => [
    ["tId", UINT32],
    ["t", UINT32],
    ["s", UINT8],
  ]);

  tId = 0;
  t = 0; // when it was cleared
  s = 0; // 1 once its timed reward is collected
}

export class SideTowerData extends MessageBase {
  static override DES = fields(() => [
    ["curMapDic", OBJECT, { type: UINT32 }],
    ["stDic", OBJECT, { type: CLASS, des: OneExploresideTownData }],
  ]);

  curMapDic: Record<string, number> = {}; // the floor reached, by land
  stDic: Record<string, OneExploresideTownData> = {}; // by floor
}

export class TreasurePotData extends MessageBase {
  static override DES = fields(() => [
    ["curId", UINT32],
    ["eT", UINT32],
    ["uHid", STRING],
    ["bigId", UINT32],
    ["sE", UINT32],
    ["qurArr", ARRAY, [UINT32]],
    ["pqurArr", ARRAY, [UINT32]],
    ["extra", UINT16],
  ]);

  curId = 0; // its level
  eT = 0; // end of the running upgrade, 0 when idle
  uHid = ""; // that upgrade's help request
  bigId = 0; // the highest level whose big reward is claimed
  sE = 0;
  qurArr: number[] = []; // rewards of kind 1 claimed
  pqurArr: number[] = []; // of kind 2
  extra = 0; // big bursts today
}

/** The tomb digger's notes. */
export class MoJinNoteData extends MessageBase {
  static override DES = fields(() => [
    ["taskArr", ARRAY, [UINT32]],
    ["areaArr", ARRAY, [UINT32]],
    ["tcDic", OBJECT, { type: OBJECT, des: { type: UINT32 } }],
  ]);

  taskArr: number[] = []; // tasks claimed
  areaArr: number[] = []; // areas claimed
  /** Counters by a task's `sub_type`, then its `param1`. */
  tcDic: Record<string, Record<string, number>> = {};
}

/** A passing event of quick exploration. */
export class BoomHintData extends MessageBase {
  static override DES = fields(() => [
    ["guid", STRING],
    ["cfgId", UINT32],
    ["eT", UINT32],
    ["boughtArr", ARRAY, [UINT8]],
  ]);

  guid = "";
  cfgId = 0;
  eT = 0;
  boughtArr: number[] = []; // of a merchant: the places of the goods bought
}

/** A roulette of quick exploration that waits to be turned. */
export class BoomRouletteData extends MessageBase {
  static override DES = fields(() => [
    ["guid", STRING],
    ["cLv", UINT32],
  ]);

  guid = "";
  cLv = 0; // the title level when it was made x 10000 + the grade of its rows
}

/** Quick exploration. */
export class BoomData extends MessageBase {
  static override DES = fields(() => [
    ["dayCount", UINT16],
    ["hintArr", ARRAY, [CLASS, BoomHintData]],
    ["rouletteArr", ARRAY, [CLASS, BoomRouletteData]],
    ["dailyArr", ARRAY, [UINT8]],
  ]);

  dayCount = 0;
  hintArr: BoomHintData[] = [];
  rouletteArr: BoomRouletteData[] = [];
  dailyArr: number[] = []; // the rows of `VQBoomDaily` taken today

  getOneBRData(guid: string): Found<BoomRouletteData> | null {
    return findEntry(this.rouletteArr, (one) => one.guid === guid);
  }
}

/** A soul-catching box of the chapters. */
export class ExploreChapterBox extends MessageBase {
  static override DES = fields(() => [
    ["status", UINT8],
    ["cStr", STRING],
  ]);

  status = 0; // 1 once collected
  cStr = ""; // a text that the client keeps with it

  /** A box may be stored as a bare number, which tells nothing. */
  override copydata(obj: object | number | null | undefined): this {
    return typeof obj === "number" ? this : super.copydata(obj);
  }
}

/** The pile of one material. */
export class OneMaterialData extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["allCount", UINT32],
    ["volNum", UINT32],
    ["count", UINT32],
    ["buyCount", UINT16],
  ]);

  type = 0;
  allCount = 0; // piles dug out
  volNum = 0; // what is left of this one, 0 for untouched
  count = 0; // digs on this one
  buyCount = 0; // items bought today
}

export class MaterialData extends MessageBase {
  static override DES = fields(() => [["dic", OBJECT, { type: CLASS, des: OneMaterialData }]]);

  dic: Record<string, OneMaterialData> = {}; // by type
}

/** Small modes that need no record of their own in the player's. */
export class Z7z8Data extends MessageBase {
  static override DES = fields(() => [
    ["boomData", CLASS, BoomData],
    ["gtArr", ARRAY, [UINT8]],
    ["exBox", OBJECT, { type: CLASS, des: ExploreChapterBox }],
  ]);

  boomData = new BoomData();
  gtArr: number[] = []; // the six-harmony box: 1 while it is open, then 1 for each keyhole opened
  exBox: Record<string, ExploreChapterBox> = {}; // by box index
}

export const VQExploreProgressMsg: RecordIds = {
  7601: OneExploresideTownData,
  7602: SideTowerData,
  7603: TreasurePotData,
  7604: MoJinNoteData,
  7605: BoomHintData,
  7606: BoomRouletteData,
  7607: BoomData,
  7608: ExploreChapterBox,
  7609: OneMaterialData,
  7610: MaterialData,
  7611: Z7z8Data,
};
