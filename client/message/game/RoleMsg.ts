import type { RoleChangeKind } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findLastEntry,
  type Found,
  INT16,
  MessageBase,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { CurrencyData } from "./CurrencyData";
import { PropGS2C } from "./PropGS2C";
import { SkillMSG } from "./SkillMSG";

export class cKeyVale extends MessageBase {
  static override DES = fields(() => [
    ["key", STRING],
    ["value", UINT32],
  ]);

  key = "";
  value = 0;
}

/** One activated energy core. Sent alone, it adds or updates. */
export class OneEnergyCoreData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["ecLv", UINT16],
  ]);

  id = 0;
  ecLv = 0;
}

export class EnergyCoreData extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, OneEnergyCoreData]]]);

  arr: OneEnergyCoreData[] = [];

  /** Of two cores with one id, the later. */
  getOne(id: number): Found<OneEnergyCoreData> | null {
    return findLastEntry(this.arr, (core) => core.id === id);
  }

  getAllLv(): number {
    return this.arr.reduce((sum, core) => sum + core.ecLv, 0);
  }
}

/** Takes no bytes on the wire. */
export class ScienceData extends MessageBase {
  override copydata(_obj?: object | null): this {
    return this;
  }
}

/** Asks for or reports a level of the role, or a skin that a level brings. */
export class ShipOrEC_LvMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["idx", UINT8],
    ["curLv", UINT32],
  ]);

  type: RoleChangeKind | 0 = 0;
  idx = 0; // the cultivation stage, from 0
  curLv = 0; // a level or a skin id, by `type`
}

export class MagicWeaponMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT16],
  ]);

  type = 0; // 1 switches the weapon, 2 levels it up
  val = 0; // the weapon, or the current level
}

export class ShipBookUnlockRewardMsg extends MessageBase {
  static override DES = fields(() => [["shipbook_id", INT16]]);

  shipbook_id = 0;
}

/** Redeems a gift code. */
export class ActivationCodeC2GS extends MessageBase {
  static override DES = fields(() => [["code", STRING]]);

  code = "";
}

export const RoleMsg: RecordIds = {
  5401: SkillMSG,
  5402: PropGS2C,
  5403: CurrencyData,
  5404: cKeyVale,
  5405: OneEnergyCoreData,
  5406: EnergyCoreData,
  5407: ScienceData,
  5408: ShipOrEC_LvMsg,
  5409: MagicWeaponMsg,
  5410: ShipBookUnlockRewardMsg,
  5411: ActivationCodeC2GS,
};
