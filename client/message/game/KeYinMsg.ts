import {
  ARRAY,
  CLASS,
  INT16,
  INT32,
  INT8,
  MessageBase,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { Flag, RecordIds } from "../messageBase";

/** One affix of an engraving. Sent alone it updates that affix. */
export class KeYinAffix extends MessageBase {
  static override DES = fields(() => [
    ["idx", UINT8],
    ["slot", UINT8],
    ["cfgId", UINT16],
    ["rate", UINT32],
    ["locked", UINT8],
  ]);

  /** The equipment slot, from 1. */
  idx = 0;
  /** The affix slot, 1 to 4. */
  slot = 0;
  cfgId = 0;
  /** Its strength in basis points. */
  rate = 0;
  locked: Flag = false;
}

/** The engraving of one equipment slot. Sent alone it updates that slot. */
export class KeYinPos extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["affixArr", ARRAY, [CLASS, KeYinAffix]],
  ]);
  static override RENEWED = ["affixArr"];

  idx = 0;
  affixArr: KeYinAffix[] = [];
}

export class UserKeYinData extends MessageBase {
  static override DES = fields(() => [
    ["exp", INT32],
    ["keYinArr", ARRAY, [CLASS, KeYinPos]],
    ["keYinBackup", ARRAY, [CLASS, KeYinPos]],
    ["resonanceArr", ARRAY, [UINT16]],
  ]);

  exp = 0;
  keYinArr: KeYinPos[] = [];
  /** The rolled engravings that wait for a decision. */
  keYinBackup: KeYinPos[] = [];
  /** The stages of resonance whose rewards are claimed. */
  resonanceArr: number[] = [];
}

export class LockKeYinC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["slot", INT8],
    ["locked", INT8],
  ]);

  idx = 0;
  slot = 0;
  locked: Flag = false;
}

/** Rolls a new engraving for a slot. */
export class CreateKeYinC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["affixType", INT8],
  ]);

  idx = 0;
  /** A `KeYinKind`. */
  affixType = 0;
}

export class CreateKeYinGS2C extends MessageBase {
  static override DES = fields(() => [
    ["exp", INT32],
    ["keYinArr", ARRAY, [CLASS, KeYinPos]],
  ]);

  exp = 0;
  /** The slot's present engraving, then the new one. */
  keYinArr: KeYinPos[] = [];
}

/** Takes the rolled engraving, or keeps the old one. */
export class ConfirmKeYinC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["useNew", INT8],
  ]);

  idx = 0;
  useNew: Flag = false;
}

export class ConfirmKeYinGS2C extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["useNew", INT8],
    ["keYinPos", ARRAY, [CLASS, KeYinPos]],
  ]);

  idx = 0;
  useNew: Flag = false;
  /** The engraving that was taken; empty when the old one stays. */
  keYinPos: KeYinPos[] = [];
}

export class EnableResonanceC2GS extends MessageBase {
  static override DES = fields(() => [["cfgId", INT16]]);

  cfgId = 0;
}

export const KeYinMsg: RecordIds = {
  701: KeYinAffix,
  702: KeYinPos,
  703: UserKeYinData,
  704: LockKeYinC2GS,
  705: CreateKeYinC2GS,
  706: CreateKeYinGS2C,
  707: ConfirmKeYinC2GS,
  708: ConfirmKeYinGS2C,
  709: EnableResonanceC2GS,
};
