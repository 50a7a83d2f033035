/*
 * Describes a ranking row as a player's base data plus the ranked value, medals and three strings,
 * with the added fields first on the wire.
 */
import { ARRAY, fields, FLOAT64, STRING, UINT32 } from "../messageBase";
import { BaseUserData1 } from "./BaseUserData";

/** One row of a ranking. */
export class OneRankInfo extends BaseUserData1 {
  static override DES = fields(() => [
    ["value1", FLOAT64],
    ["skinMedal", ARRAY, [UINT32]],
    ["fId", STRING],
    ["fName", STRING],
    ["fFlagStr", STRING],
    ...BaseUserData1.DES,
  ]);

  value1 = 0; // what is ranked
  skinMedal: number[] = [];
  fId = "";
  fName = "";
  fFlagStr = "";
}
