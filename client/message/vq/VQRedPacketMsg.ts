import type { InventoryText } from "../json";
import { fields, JSON_TEXT, MessageBase, OBJECT, type RecordIds } from "../messageBase";

export class OneRedPacketRainData {
  guid = "";
  cfgId = 0;
  eT = 0;
  str = ""; // for the pavilion's rain: the JSON text of the `GambleSmallStoneData` bought
  ownerNickname = "";
}

/** A packet that was collected. */
export class OneRedPacketRainRecordData {
  guid = ""; // of the rain
  cfgId = 0;
  invStr: InventoryText = "";
  time = 0;
  ownerNickname = "";
}

export class RedPacketRainUserData extends MessageBase {
  static override DES = fields(() => [["rpDic", OBJECT, { type: JSON_TEXT }]]);

  rpDic: Record<string, OneRedPacketRainData> = {}; // by guid
}

export const VQRedPacketMsg: RecordIds = {
  8401: RedPacketRainUserData,
};
