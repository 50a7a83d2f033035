import { type ActiveClaimKind, ActivePeriod } from "../enums";
import {
  ARRAY,
  fields,
  INT8,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** Daily and weekly tasks. */
export class ActiveData extends MessageBase {
  static override DES = fields(() => [
    ["idArr", ARRAY, [UINT32]],
    ["numArr", ARRAY, [UINT32]],
    ["weekIdArr", ARRAY, [UINT32]],
    ["weekNumArr", ARRAY, [UINT32]],
  ]);

  idArr: number[] = []; // tasks and boxes claimed today
  numArr: number[] = []; // today's progress, indexed by task type
  weekIdArr: number[] = [];
  weekNumArr: number[] = [];
}

export class ActiveValUpdateGS2C extends MessageBase {
  static override DES = fields(() => [
    ["type0", UINT8],
    ["type", UINT8],
    ["curVal", UINT32],
  ]);

  type0: ActivePeriod | 0 = 0;
  type = 0; // the index into the progress list
  curVal = 0;
}

/** Claims a daily or weekly reward; the answer means success. */
export class ActiveMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT16],
  ]);

  type: ActiveClaimKind | 0 = 0;
  cfgId = 0;
}

/** The check-in of the running seven days. */
export class DailySignData extends MessageBase {
  static override DES = fields(() => [
    ["group", UINT8],
    ["rdArr", ARRAY, [UINT8]],
    ["repairDArr", ARRAY, [UINT8]],
    ["repairNum", UINT8],
  ]);

  group = 0;
  rdArr: number[] = []; // days claimed, from 1
  repairDArr: number[] = []; // days made up later
  repairNum = 0; // make-ups done: one covers all days missed until then

  getRepairNum(): number {
    return this.repairNum;
  }
}

/**
 * Claims a check-in reward or makes up missed days. Never send a cleared one: 0 asks for a
 * make-up.
 */
export class DailySignMsg extends MessageBase {
  static override DES = fields(() => [
    ["repairNum", INT8],
    ["cfgId", UINT8],
  ]);

  /** As `cfgId`, claims every day that can be claimed. No check-in row has this id. */
  static readonly getAllId = 255;

  repairNum = -1; // -1 for an ordinary claim, else the number of the make-up
  cfgId = 0;
}

export const DailyTaskMsg: RecordIds = {
  5901: ActiveData,
  5902: ActiveValUpdateGS2C,
  5903: ActiveMsg,
  5904: DailySignData,
  5905: DailySignMsg,
};
