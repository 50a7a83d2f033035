import { ARRAY, fields, MessageBase, UINT16, UINT32, UINT8 } from "../messageBase";

/** One piece of the role's or a pet's equipment. */
export class EquipGS2C extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["cfgId", UINT32],
    ["pv", UINT16],
    ["pos", UINT8],
    ["affixArr", ARRAY, [UINT32]],
    ["affixMutilArr", ARRAY, [UINT16]],
    ["affixArr2", ARRAY, [UINT32]],
    ["affixMutilArr2", ARRAY, [UINT16]],
    ["affixArr3", ARRAY, [UINT8]],
  ]);

  id = 0; // unique id
  cfgId = 0;
  pv = 100; // its base attributes, in per cent of the table's
  pos = 0; // the position that it fits
  affixArr: number[] = [];
  affixMutilArr: number[] = []; // strength of each affix, in per cent
  affixArr2: number[] = [];
  affixMutilArr2: number[] = [];
  /** Tier of each of `affixArr2`: 1 to 7 for equipment, 8 to 14 for the role. */
  affixArr3: number[] = [];

  /** Becomes a copy of another piece. */
  clone(equ: object): this {
    return this.copydata(equ);
  }
}
