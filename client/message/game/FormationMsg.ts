import { enumSkillDamageType } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  type RecordIds,
  UINT32,
  UINT8,
} from "../messageBase";

export class FormationOne extends MessageBase {
  static override DES = fields(() => [
    ["formation_type", UINT8],
    ["idx", ARRAY, [UINT8]],
    ["deputyId", ARRAY, [UINT32]],
    ["damageTypHpD", UINT32],
    ["allPower", FLOAT64],
  ]);

  formation_type = 1; // 1, the default formation, is the only valid kind
  idx: number[] = []; // slots, from 1
  deputyId: number[] = []; // the pet in each of `idx`
  damageTypHpD: number = enumSkillDamageType.common; // the formation's shield type
  allPower = 0; // filled by the server
}

export class FormationData extends MessageBase {
  static override DES = fields(() => [["formationArr", ARRAY, [CLASS, FormationOne]]]);

  formationArr: FormationOne[] = [];
}

export class SetFormationC2GS extends MessageBase {
  static override DES = fields(() => [["formation", CLASS, FormationOne]]);

  formation = new FormationOne();
}

export const FormationMsg: RecordIds = {
  5101: FormationOne,
  5102: FormationData,
  5103: SetFormationC2GS,
};
