import { ARRAY, CLASS, fields, MessageBase, type RecordIds, UINT16, UINT32 } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** One talent tree. All pets whose rows name the same three groups share it. */
export class PetTalenData extends MessageBase {
  static override DES = fields(() => [
    ["frontTalentGroup", UINT32],
    ["talentGroupA", UINT32],
    ["talentGroupB", UINT32],
    ["frontTalentLv", UINT16],
    ["talentStage", UINT16],
    ["talentLv", UINT16],
    ["selectTalent", UINT32],
    ["inv", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  frontTalentGroup = 0;
  talentGroupA = 0;
  talentGroupB = 0;
  frontTalentLv = 0;
  talentStage = 0;
  talentLv = 0;
  selectTalent = 0; // the chosen follow-up group, 0 for none, which also keys the pet's skin
  inv: InventoryAddGS2C[] = []; // what a reset gives back
}

export class UserPetTalenData extends MessageBase {
  static override DES = fields(() => [["petTalenArr", ARRAY, [CLASS, PetTalenData]]]);

  petTalenArr: PetTalenData[] = [];
}

export class UserPetTalenUpgradeC2GS extends MessageBase {
  static override DES = fields(() => [
    ["petId", UINT32],
    ["talentGroup", UINT32],
    ["costPetIdArr", ARRAY, [UINT32]],
  ]);

  petId = 0;
  talentGroup = 0; // the front group, or the follow-up group
  costPetIdArr: number[] = [];
}

export class UserPetTalenUpgradeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["petTalenData", CLASS, PetTalenData],
    ["costPetIdArr", ARRAY, [UINT32]],
  ]);

  petTalenData = new PetTalenData();
  costPetIdArr: number[] = [];
}

/** Chooses a pet's follow-up talent group, and with it its skin and name. */
export class SelectTalentGroupC2GS extends MessageBase {
  static override DES = fields(() => [
    ["petId", UINT32],
    ["talentGroup", UINT32],
  ]);

  petId = 0;
  talentGroup = 0;
}

export class UserPetTalenResetC2GS extends MessageBase {
  static override DES = fields(() => [["petId", UINT32]]);

  petId = 0;
}

export class UserPetTalenResetGS2C extends MessageBase {
  static override DES = fields(() => [
    ["petTalenData", CLASS, PetTalenData],
    ["inv", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  petTalenData = new PetTalenData();
  inv: InventoryAddGS2C[] = []; // the refund, as its only entry
}

export const userPetTalenMsg: RecordIds = {
  5301: PetTalenData,
  5302: UserPetTalenData,
  5303: UserPetTalenUpgradeC2GS,
  5304: UserPetTalenUpgradeGS2C,
  5305: SelectTalentGroupC2GS,
  5306: UserPetTalenResetC2GS,
  5307: UserPetTalenResetGS2C,
};
