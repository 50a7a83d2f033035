/*
 * Describes the activated talents of a role and the two requests that activate a talent skill or a
 * talent. `UserRoleTalentData` holds the whole state and nests a `RoleTalentLine` for each
 * element's main line, while the table at the end gives each class its record id.
 */
import { ARRAY, CLASS, fields, MessageBase, type RecordIds, UINT32, UINT8 } from "../messageBase";

/** The main line of one element. */
export class RoleTalentLine extends MessageBase {
  static override DES = fields(() => [["IdArr", ARRAY, [UINT32]]]);

  IdArr: number[] = []; // activated nodes
}

export class UserRoleTalentData extends MessageBase {
  static override DES = fields(() => [
    ["roleType", UINT8],
    ["mainTalentArr", ARRAY, [CLASS, RoleTalentLine]],
    ["subTalentArr", ARRAY, [UINT32]],
    ["talentSkillArr", ARRAY, [UINT32]],
  ]);

  roleType = 0; // the chosen element, 0 before the choice
  /**
   * With `roleType` 3 the chosen line is at index 2. While `roleType` is 0 the index would be -1,
   * which reads as undefined, so check for the choice first.
   */
  mainTalentArr: RoleTalentLine[] = []; // element t at t - 1
  subTalentArr: number[] = []; // activated branch nodes
  talentSkillArr: number[] = [];
}

export class ActivateRoleTalentSkillC2GS extends MessageBase {
  static override DES = fields(() => [["talentSkillId", UINT32]]);

  talentSkillId = 0;
}

export class ActivateTalentC2GS extends MessageBase {
  static override DES = fields(() => [["talentId", UINT32]]);

  talentId = 0;
}

export const RoleTalentMsg: RecordIds = {
  5501: RoleTalentLine,
  5502: UserRoleTalentData,
  5503: ActivateRoleTalentSkillC2GS,
  5504: ActivateTalentC2GS,
};
