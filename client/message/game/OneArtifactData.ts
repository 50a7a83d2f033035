import {
  ARRAY,
  BOOLEAN,
  fields,
  INT16,
  INT32,
  MessageBase,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** One artifact. */
export class OneArtifactData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["num", INT32],
    ["star", UINT8],
    ["score", INT16],
    ["oldScore", INT16],
    ["price", UINT32],
    ["oldPrice", UINT32],
    ["isAwakening", BOOLEAN],
    ["isNew", BOOLEAN],
    ["signs", ARRAY, [UINT16]],
    ["hasTakenSuitReward", BOOLEAN],
    ["lv", UINT8],
  ]);

  id = 0;
  num = 0; // copies gained and not yet identified
  star = 0;
  score = 0; // integrity of the kept copy
  oldScore = -1; // integrity before an identification whose result still waits, else -1
  price = 0;
  oldPrice = 0;
  isAwakening = false;
  isNew = false;
  signs: number[] = []; // newest last
  hasTakenSuitReward = false;
  lv = 0;
}
