import type { ByteBuffer } from "../../../engine/core";
import { EquipOwner } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  INT8,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { EquipGS2C } from "./EquipGS2C";

const NO_SLOT = -1;
const NO_SLOT_BYTE = 0xff;

/** One equipment slot of the role. */
export class EquipPos extends MessageBase {
  static override DES = fields(() => [
    ["idx", UINT8],
    ["equArr", ARRAY, [CLASS, EquipGS2C]],
    ["gemArr", ARRAY, [UINT32]],
    ["level", UINT16],
  ]);

  idx = 0; // from 1
  equArr: EquipGS2C[] = []; // the worn piece, or nothing
  gemArr: number[] = [];
  level = 0; // refine level
}

export class UserEquipData extends MessageBase {
  static override DES = fields(() => [
    ["equipPosArr", ARRAY, [CLASS, EquipPos]],
    ["refineSuitId", UINT32],
  ]);

  equipPosArr: EquipPos[] = [];
  refineSuitId = 0; // the highest refine resonance reached
}

export class EquipPutonC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["equipId", UINT32],
    ["deputyId", UINT32],
    ["equipBody", INT8],
  ]);

  idx: number = NO_SLOT; // the slot's `EquipPos.idx`
  equipId = 0;
  deputyId = 0; // 0 for the role
  equipBody = 0; // 0 equipment, 1 wing
}

/** A piece was put on. */
export class EquipPutonGS2C extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["equPos", CLASS, EquipPos],
    ["deputyId", UINT32],
    ["equipBody", INT8],
  ]);

  idx: number = NO_SLOT; // position in `equipPosArr`, from 0
  equPos: EquipPos | null = null;
  deputyId = 0; // 0 for the role
  equipBody = 0; // 0 equipment, 1 wing

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.idx = NO_SLOT;
    this.equPos = null;
  }
}

/** Takes a piece off. */
export class EquipPutOutMsg extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["equipBody", INT8],
  ]);

  /** Asked with the slot's `EquipPos.idx`, answered with its position in `equipPosArr`. */
  idx: number = NO_SLOT;
  equipBody = 0; // 0 equipment, 1 wing

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.idx = NO_SLOT;
  }
}

/** The grade of an equipment slot. */
export class EquipPosLvMSG extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["curLv", UINT16],
  ]);

  idx = 0;
  curLv = 0;
}

/** Breaks up equipment; the answer names what is gone. */
export class EquipDisassembleMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["equipIdArr", ARRAY, [UINT32]],
    ["payload", BOOLEAN],
    ["z7z8", STRING],
  ]);

  type = EquipOwner.Role;
  equipIdArr: number[] = [];
  payload = false; // set for the role's equipment
  z7z8 = ""; // the tag for the resulting bag change
}

/** The gems of one equipment slot. */
export class OneGemData extends MessageBase {
  static override DES = fields(() => [
    ["idx", UINT8],
    ["cfgIdArr", ARRAY, [UINT32]],
  ]);

  idx: number = NO_SLOT;
  cfgIdArr: number[] = []; // the gem in each socket, 0 for none

  override read(byte: ByteBuffer): boolean {
    const isRead = super.read(byte);
    if (this.idx === NO_SLOT_BYTE) this.idx = NO_SLOT;
    return isRead;
  }
}

export class GemUserData extends MessageBase {
  static override DES = fields(() => [["returnDic", OBJECT, { type: UINT32 }]]);

  returnDic: Record<string, number> = {}; // the state of the smelting rewards
}

export const UserEquipMsg: RecordIds = {
  5201: EquipGS2C,
  5202: EquipPos,
  5203: UserEquipData,
  5204: EquipPutonC2GS,
  5205: EquipPutonGS2C,
  5206: EquipPutOutMsg,
  5207: EquipPosLvMSG,
  5208: EquipDisassembleMSG,
  5209: OneGemData,
  5210: GemUserData,
};
