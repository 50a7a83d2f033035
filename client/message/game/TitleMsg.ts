import type { TitleNoticeKind } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  MessageBase,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** An owned title, head frame or chat frame. Sent alone, it adds or updates. */
export class OneTitleData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["eT", UINT32],
  ]);

  cfgId = 0;
  eT = 0; // when it expires, 0 for never
}

/** One title achievement. Sent alone, it adds or updates. */
export class OneTAData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT16],
    ["okT", UINT32],
  ]);

  cfgId = 0;
  okT = 0; // when it was reached, 0 while open
}

/** Progress of one kind of title achievement. */
export class OneTAPData extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT16],
    ["valJson", STRING],
  ]);

  type = 0;
  valJson = ""; // an empty text removes the entry
}

export class TitleData extends MessageBase {
  static override DES = fields(() => [
    ["oneArr", ARRAY, [CLASS, OneTitleData]],
    ["hfArr", ARRAY, [CLASS, OneTitleData]],
    ["chatArr", ARRAY, [CLASS, OneTitleData]],
    ["taArr", ARRAY, [CLASS, OneTAData]],
    ["tapArr", ARRAY, [CLASS, OneTAPData]],
  ]);

  oneArr: OneTitleData[] = []; // titles
  hfArr: OneTitleData[] = []; // head frames
  chatArr: OneTitleData[] = []; // chat frames
  taArr: OneTAData[] = [];
  tapArr: OneTAPData[] = [];

  static getOneTA(titleData: TitleData, cfgId: number): Found<OneTAData> | null {
    return findEntry(titleData.taArr, (one) => one.cfgId === cfgId);
  }

  static getOneTAP(titleData: TitleData, type: number): Found<OneTAPData> | null {
    return findEntry(titleData.tapArr, (one) => one.type === type);
  }
}

/** A title has expired, or is worn or taken off. */
export class TitleNoticeMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT32],
  ]);

  type: TitleNoticeKind | 0 = 0;
  val = 0; // the title, 0 to wear none
}

export const TitleMsg: RecordIds = {
  5701: OneTitleData,
  5702: OneTAData,
  5703: OneTAPData,
  5704: TitleData,
  5705: TitleNoticeMsg,
};
