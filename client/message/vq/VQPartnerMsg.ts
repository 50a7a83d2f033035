import type { Plain } from "../json";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  MessageBase,
  MsgTool,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** The dog. Its field list holds only what other players see; the player's own comes as JSON. */
export class VQ_PartnerData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["isOpenInteract", BOOLEAN],
    ["moodNum", UINT8],
    ["fLv", UINT8],
    ["nuveNum", UINT32],
  ]);

  id = 0; // its look
  isOpenInteract = false; // its home has been opened
  moodNum = 0;
  fLv = 0; // splendour of the furniture
  nuveNum = 0; // praises received
  sNum = 0; // satiety
  sTime = 0;
  giTime = 0; // from when illness is counted, 0 for never
  dieTime = 0; // 0 for never
  moodTime = 0;
  iNum = 0; // intimacy
  iLv = 0;
  iTime = 0;
  t_iNum = 0;
  mrTime = 0; // when the last delivery box was taken
  fNum = 0; // feedings
  fnArr: number[] = []; // feeding rewards claimed
  fIdArr: number[] = []; // furniture owned
  hfArr: number[] = []; // furniture placed, by `VQFurnitureType`
  fCfgIdDic: Record<string, number> = {};
  haArr: number[] = []; // pending home events
  haEndArr: number[] = [];
  haTime = 0; // the last of them, 0 when none is due
  hoDic: Record<string, number[]> = {};
  diaryArr: number[] = []; // diary entries not yet claimed
  dEndArr: number[] = [];
  dcArr: string[] = [];
  ptAddId = 0; // the turntable milestone last claimed
  ptAddNum = 0; // turns towards the next

  override copydata(obj: Partial<Plain<VQ_PartnerData>> | null | undefined): this {
    if (!obj) return this;
    super.copydata(obj);
    for (const list of [
      "fnArr",
      "fIdArr",
      "hfArr",
      "haArr",
      "haEndArr",
      "diaryArr",
      "dEndArr",
    ] as const) {
      MsgTool.copyDataArrB2A(Number, this[list], obj[list]);
    }
    MsgTool.copyDataArrB2A(String, this.dcArr, obj.dcArr);
    MsgTool.copyDataObj2(Number, this.fCfgIdDic, obj.fCfgIdDic);
    MsgTool.copyDataObjArr(Number, this.hoDic, obj.hoDic);
    return this;
  }
}

/** One partner of the friendship ledger. */
export class OneFLData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["lv", UINT16],
    ["exp", UINT32],
    ["star", UINT8],
    ["storyLvArr", ARRAY, [UINT16]],
  ]);

  cfgId = 0;
  lv = 0; // affinity
  exp = 0;
  star = 0;
  storyLvArr: number[] = []; // levels whose story reward is collected
}

export class FriendshipLedgerData extends MessageBase {
  static override DES = fields(() => [["dic", OBJECT, { type: CLASS, des: OneFLData }]]);

  dic: Record<string, OneFLData> = {}; // by partner
}

/** An errand for partners. */
export class OneETData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["fArr", ARRAY, [UINT32]],
    ["eT", UINT32],
    ["isReward", BOOLEAN],
  ]);

  id = 0;
  fArr: number[] = []; // the partners sent
  eT = 0;
  isReward = false;
}

export class ExplorationTaskData extends MessageBase {
  static override DES = fields(() => [
    ["oneDic", OBJECT, { type: CLASS, des: OneETData }],
    ["dayNum", UINT16],
  ]);

  oneDic: Record<string, OneETData> = {};
  dayNum = 0; // refreshes today
}

export const VQPartnerMsg: RecordIds = {
  7801: VQ_PartnerData,
  7802: OneFLData,
  7803: FriendshipLedgerData,
  7804: OneETData,
  7805: ExplorationTaskData,
};
