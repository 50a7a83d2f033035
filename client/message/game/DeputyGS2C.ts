import { ARRAY, CLASS, fields, FLOAT64, MessageBase, UINT16, UINT32, UINT8 } from "../messageBase";
import { EquipGS2C } from "./EquipGS2C";

/** What a pet wears. Each list holds the piece of its slot, or nothing. */
export class DeputyEquipPos extends MessageBase {
  static override DES = fields(() => [
    ["pos1", ARRAY, [CLASS, EquipGS2C]],
    ["pos2", ARRAY, [CLASS, EquipGS2C]],
    ["pos3", ARRAY, [CLASS, EquipGS2C]],
    ["pos4", ARRAY, [CLASS, EquipGS2C]],
  ]);

  pos1: EquipGS2C[] = [];
  pos2: EquipGS2C[] = [];
  pos3: EquipGS2C[] = [];
  pos4: EquipGS2C[] = [];
}

/** One pet. In a lineup, a record with the `id` 1 stands for the hero. */
export class DeputyGS2C extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["cfgId", UINT32],
    ["lv", UINT16],
    ["swLv", UINT8],
    ["gemIdArr", ARRAY, [UINT32]],
    ["equipArr", ARRAY, [CLASS, DeputyEquipPos]],
    ["fIdArr", ARRAY, [UINT32]],
    ["combatPower", FLOAT64],
    ["cardId", UINT32],
    ["fusion", ARRAY, [UINT32]],
  ]);

  static readonly baseLv = 1;

  id = 0; // unique id
  cfgId = 0;
  lv: number = DeputyGS2C.baseLv;
  swLv = 0; // level of its super weapon
  gemIdArr: number[] = []; // the gem in each hole, 0 for a free one
  equipArr: DeputyEquipPos[] = []; // only the first entry counts
  fIdArr: number[] = []; // the partners that assist it
  combatPower = 0;
  cardId = 0;
  fusion: number[] = [];
}
