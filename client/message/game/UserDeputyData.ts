import {
  ARRAY,
  CLASS,
  fields,
  INT8,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { DeputyEquipPos, DeputyGS2C } from "./DeputyGS2C";
import { PropGS2C } from "./PropGS2C";
import { SkillMSG } from "./SkillMSG";

/** One occupied slot of the pet formation. */
export class DeputyPos extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["deputy", CLASS, DeputyGS2C],
  ]);

  idx = 0; // from 1
  deputy = new DeputyGS2C();

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.deputy?.clear(isResetDic);
    // Only a spent message is without its pet, and nobody keeps one.
    this.deputy = null!;
  }
}

/** The pet formation. Pets that left it come back as bag pets in a message of their own. */
export class UserDeputyDataGS2C extends MessageBase {
  static override DES = fields(() => [["deputyPosArr", ARRAY, [CLASS, DeputyPos]]]);

  deputyPosArr: DeputyPos[] = [];
}

/** Places pets in formation slots or takes them out. */
export class DeputyPutonC2GS extends MessageBase {
  static override DES = fields(() => [
    ["idxArr", ARRAY, [UINT8]],
    ["depIdArr", ARRAY, [UINT32]],
  ]);
  static override CLEARED = "all" as const;

  idxArr: number[] = [];
  depIdArr: number[] = []; // position by position with `idxArr`
}

/** Breaks up pets. */
export class DeputyDelMSG extends MessageBase {
  static override DES = fields(() => [["depIdArr", ARRAY, [UINT32]]]);

  depIdArr: number[] = [];
}

/** Pets of the bag or the formation that have changed. */
export class DeputyUpdateGS2C extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, DeputyGS2C]]]);
  static override RENEWED = ["arr"];

  arr: DeputyGS2C[] = [];
}

export class DeputyComposeC2GS extends MessageBase {
  static override DES = fields(() => [
    ["newCfgId", UINT32],
    ["depId", UINT32],
    ["compoundDepId", ARRAY, [UINT32]],
    ["auto", UINT8],
  ]);

  newCfgId = 0;
  depId = 0; // the main pet
  compoundDepId: number[] = []; // the material pets
  auto = 0; // 1 composes all that can be, and the other fields do not count
}

export class DeputyComposeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["depIdArr", ARRAY, [UINT32]],
    ["newDeputyArr", ARRAY, [CLASS, DeputyGS2C]],
    ["newDeputyPosArr", ARRAY, [CLASS, DeputyGS2C]],
  ]);
  static override RENEWED = ["depIdArr", "newDeputyArr"];

  depIdArr: number[] = []; // the pets that are gone
  newDeputyArr: DeputyGS2C[] = []; // new in the bag
  newDeputyPosArr: DeputyGS2C[] = []; // new in the formation
}

/** Restores one pet and levels up another. */
export class DeputyDelAndUpgradeC2GS extends MessageBase {
  static override DES = fields(() => [["depIdArr", ARRAY, [UINT32]]]);

  depIdArr: number[] = []; // first the restored pet, then the raised one
}

export class DeputyRebirthC2GS extends MessageBase {
  static override DES = fields(() => [["depId", UINT32]]);

  depId = 0;
}

export class DeputyRebirthGS2C extends MessageBase {
  static override DES = fields(() => [["depId", UINT32]]);

  depId = 0;
}

/** Raises a pet's super weapon. */
export class DeputySuperWeaponMsg extends MessageBase {
  static override DES = fields(() => [
    ["depId", UINT32],
    ["swLv", UINT8],
    ["costIdArr", ARRAY, [UINT32]],
  ]);

  depId = 0;
  swLv = 0; // the level after the change
  costIdArr: number[] = []; // pets consumed, always from the bag
}

export class DeputyExchangeMSG extends MessageBase {
  static override DES = fields(() => [["depIdArr", ARRAY, [UINT32]]]);

  depIdArr: number[] = []; // the material pets
}

/** Puts pet equipment on or takes it off. */
export class DeputyEquipMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val1", UINT32],
    ["val2Arr", ARRAY, [UINT8]],
    ["val3Arr", ARRAY, [UINT32]],
  ]);

  type = 0; // 1, the only action
  val1 = 0; // the pet
  val2Arr: number[] = []; // slots, from 1
  val3Arr: number[] = []; // the piece for each slot, 0 to take it off
}

export class DeputyLevelUpC2GS extends MessageBase {
  static override DES = fields(() => [
    ["depId", UINT32],
    ["curLv", UINT16],
    ["count", UINT16],
  ]);

  depId = 0;
  curLv = 0; // the level held now
  count = 1; // levels to gain
}

export class DeputyLevelUpGS2C extends MessageBase {
  static override DES = fields(() => [
    ["depId", UINT32],
    ["curLv", UINT16],
  ]);

  depId = 0;
  curLv = 0;
}

/** The skills of one pet slot. */
export class DeputySkillArrMSG extends MessageBase {
  static override DES = fields(() => [
    ["idx", UINT32],
    ["skillArr", ARRAY, [CLASS, SkillMSG]],
  ]);

  idx!: number;
  skillArr: SkillMSG[] = [];
  skillPassiveArr: SkillMSG[] = []; // the pet's traits, which only the server uses

  /** Nothing of this message is kept. */
  override copydata(_obj?: object | null): this {
    return this;
  }
}

/** The attribute totals of one pet slot. */
export class DeputyPropMSG extends MessageBase {
  static override DES = fields(() => [
    ["idx", UINT32],
    ["propFight", CLASS, PropGS2C],
  ]);

  idx!: number;
  propFight = new PropGS2C();
}

export const UserDeputyData: RecordIds = {
  5001: DeputyGS2C,
  5002: DeputyEquipPos,
  5003: DeputyPos,
  5004: UserDeputyDataGS2C,
  5005: DeputyPutonC2GS,
  5006: DeputyDelMSG,
  5007: DeputyUpdateGS2C,
  5008: DeputyComposeC2GS,
  5009: DeputyComposeGS2C,
  5010: DeputyDelAndUpgradeC2GS,
  5011: DeputyRebirthC2GS,
  5012: DeputyRebirthGS2C,
  5013: DeputySuperWeaponMsg,
  5014: DeputyExchangeMSG,
  5015: DeputyEquipMSG,
  5016: DeputyLevelUpC2GS,
  5017: DeputyLevelUpGS2C,
  5018: DeputySkillArrMSG,
  5019: DeputyPropMSG,
};
