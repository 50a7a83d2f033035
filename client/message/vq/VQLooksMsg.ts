/*
 * Pairs each look record's properties with a field list that gives their names and number widths,
 * then ties each class to a numeric message id in the closing table.
 */
import {
  ARRAY,
  CLASS,
  fields,
  MessageBase,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

export class OneDressFashion extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["star", UINT8],
  ]);

  cfgId = 0;
  /**
   * Declared UINT8 above, so it must stay within 0 to 255.
   */
  star = 0;
}

/** The looks owned. */
export class DressFashionData extends MessageBase {
  static override DES = fields(() => [
    ["dic", OBJECT, { type: CLASS, des: OneDressFashion }],
    ["dicW", OBJECT, { type: CLASS, des: OneDressFashion }],
  ]);

  dic: Record<string, OneDressFashion> = {}; // clothes and tents
  dicW: Record<string, OneDressFashion> = {}; // weapons
}

/** What everybody sees of a player's mythical beast. */
export class dogzMsg extends MessageBase {
  static override DES = fields(() => [
    ["stage", UINT16],
    ["skinLv", UINT16],
    ["skin", UINT16],
    ["skill", ARRAY, [UINT32]],
  ]);
  static override CLEARED = ["skill"];

  stage = 0;
  skinLv = 0;
  skin = 0; // 0 for its own look
  skill: number[] = [];
}

/**
 * `OneDressFashion` has its own id here, although it is also the entry type of both maps in
 * `DressFashionData`.
 */
export const VQLooksMsg: RecordIds = {
  8101: OneDressFashion,
  8102: DressFashionData,
  8103: dogzMsg,
};
