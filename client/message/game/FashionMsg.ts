/*
 * Declares the records for wearing and taking off fashions, for the level of looks and for the
 * look that a weapon gives. Putting on names a fashion by id, while taking off names only the
 * part's type, and in both cases `idx` picks the place of a medal. The answers carry the same
 * fields as their requests.
 */
import { FashionPartType } from "../enums";
import { ARRAY, INT8, MessageBase, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

export class VQ_FashionData extends MessageBase {
  static override DES = fields(() => [
    ["fashion_clothes", ARRAY, [UINT32]],
    ["faceLv", UINT8],
  ]);

  /** The fashions activated. */
  fashion_clothes: number[] = [];
  /** The level of looks. */
  faceLv = 0;
}

export class FashionWearC2GS extends MessageBase {
  /**
   * `idx` has to be signed because -1 is its default, for no place given; as a UINT8 that value
   * would turn into 255.
   */
  static override DES = fields(() => [
    ["fashionId", UINT32],
    ["idx", INT8],
  ]);

  fashionId = 0;
  /** For a medal, its place. */
  idx = -1;
}

export class FashionWearGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fashionId", UINT32],
    ["idx", INT8],
  ]);

  fashionId = 0;
  idx = -1;
}

export class FashionTakeOffC2GS extends MessageBase {
  static override DES = fields(() => [
    ["fashionType", UINT8],
    ["idx", INT8],
  ]);

  /** A `FashionPartType`. */
  fashionType = 0;
  /** For a medal, its place. */
  idx = -1;
}

export class FashionTakeOffGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fashionType", UINT8],
    ["idx", INT8],
  ]);

  fashionType = 0;
  idx = -1;
}

export class UpgradeFashionFaceLvGS2C extends MessageBase {
  static override DES = fields(() => [["faceLv", UINT8]]);

  faceLv = 0;
}

/** The look that the equipped weapon gives has changed. */
export class Skin2WeaponChangedGS2C extends MessageBase {
  static override DES = fields(() => [
    ["skin2Weapon", UINT32],
    ["fashionType", UINT8],
  ]);

  skin2Weapon = 0;
  /**
   * Preset to the weapon part, so a sender has only `skin2Weapon` to fill in.
   */
  fashionType = FashionPartType.WEAPON;
}

export const FashionMsg: RecordIds = {
  2301: VQ_FashionData,
  2302: FashionWearC2GS,
  2303: FashionWearGS2C,
  2304: FashionTakeOffC2GS,
  2305: FashionTakeOffGS2C,
  2306: UpgradeFashionFaceLvGS2C,
  2307: Skin2WeaponChangedGS2C,
};
