/*
 * Declares the records for drawing fates, activating them and their suit skills, and taking the
 * blessing of a draw. `UserFateData` holds the player's whole state, while the other records are
 * small requests and answers that carry an id, a choice or nothing at all.
 */
import type { FateDraw } from "../enums";
import { ARRAY, INT32, INT8, MessageBase, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

export class UserFateData extends MessageBase {
  static override DES = fields(() => [
    ["fateIdArr", ARRAY, [UINT32]],
    ["fateId", UINT32],
    ["level", UINT8],
    ["isApply", UINT8],
    ["buffTime", UINT32],
    ["dailyFateTime", UINT32],
    ["skillIdArr", ARRAY, [UINT32]],
  ]);

  /** The fates activated. */
  fateIdArr: number[] = [];
  /** The fate drawn last; 0 for none. */
  fateId = 0;
  /** Its luck, 1 to 4. */
  level = 0;
  isApply = 0;
  /** The fights that the blessing still lasts. */
  buffTime = 0;
  /** The draws made today. */
  dailyFateTime = 0;
  /** The suit skills activated, from 1. */
  skillIdArr: number[] = [];
}

export class ActiveFateSkillC2GS extends MessageBase {
  /**
   * The request names the skill by its index, the answer by `skillId`; the two numbers are not
   * interchangeable.
   */
  static override DES = fields(() => [["suitSkillIdx", INT32]]);

  suitSkillIdx = 0;
}

export class ActiveFateSkillGS2C extends MessageBase {
  static override DES = fields(() => [["skillId", INT32]]);

  skillId = 0;
}

export class ActivateFateC2GS extends MessageBase {
  /**
   * Signed here but UINT32 in `UserFateData`, so an id has to stay at or below 2147483647 to fit
   * both.
   */
  static override DES = fields(() => [["fateId", INT32]]);

  fateId = 0;
}

export class ActivateFateGS2C extends MessageBase {
  static override DES = fields(() => [["fateId", INT32]]);

  fateId = 0;
}

export class RandomFateC2GS extends MessageBase {
  static override DES = fields(() => [["isFate", INT8]]);

  isFate: FateDraw = 0;
}

/**
 * Without a `DES` of its own it adds no fields, so the drawn fate and its luck have to be read
 * from elsewhere, such as a `UserFateData`.
 */
export class RandomFateGS2C extends MessageBase {}

/** Takes the drawn blessing. */
export class ApplyFateC2GS extends MessageBase {}

export class ApplyFateGS2C extends MessageBase {}

export class ActivateFateSkillGS2C extends MessageBase {
  static override DES = fields(() => [
    ["type", INT8],
    ["skillId", INT32],
  ]);

  /** A `FateSkillSource`. */
  type = 0;
  skillId = 0;
}

export const FateMsg: RecordIds = {
  2401: UserFateData,
  2402: ActiveFateSkillC2GS,
  2403: ActiveFateSkillGS2C,
  2404: ActivateFateC2GS,
  2405: ActivateFateGS2C,
  2406: RandomFateC2GS,
  2407: RandomFateGS2C,
  2408: ApplyFateGS2C,
  2409: ActivateFateSkillGS2C,
  2410: ApplyFateC2GS,
};
