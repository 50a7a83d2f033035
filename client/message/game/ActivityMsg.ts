import { ActivityAction, enumStatus } from "../enums";
import { ARRAY, CLASS, MessageBase, STRING, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { OneRankInfo } from "./OneRankInfo";

/** One goal, gift or task of an activity. */
export class Activity2Data extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["status", UINT8],
    ["count", UINT32],
    ["numArr", ARRAY, [UINT32]],
  ]);

  cfgId = 0;
  status = enumStatus.def0;
  /** How often it was done, bought or drawn. */
  count = 0;
  numArr: number[] = [];
}

/** An activity's progress. Sent alone it updates the activity of that `id`. */
export class Activity1BaseData extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["children", ARRAY, [CLASS, Activity2Data]],
    ["allCount", UINT32],
    ["numArr", ARRAY, [UINT32]],
    ["strArr", ARRAY, [STRING]],
  ]);

  id = 0;
  children: Activity2Data[] = [];
  /** Score, layer or draws, as the activity defines it. */
  allCount = 0;
  numArr: number[] = [];
  strArr: string[] = [];
}

/** One activity of the player. Sent alone it updates or adds it. */
export class Activity1Data extends Activity1BaseData {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["sT", UINT32],
    ["rT", UINT32],
    ["eT", UINT32],
    ["rankArr", ARRAY, [CLASS, OneRankInfo]],
    ["groups", ARRAY, [UINT32]],
    ...Activity1BaseData.DES,
  ]);

  cfgId = 0;
  /** The start. */
  sT = 0;
  /** Its close, when it leaves the list. */
  rT = 0;
  /** From here on nothing counts any more. */
  eT = 0;
  rankArr: OneRankInfo[] = [];
  /** The servers that share its ranking. */
  groups: number[] = [];

  /** Fills a record that is new to the list. */
  copydata2(obj: object | null | undefined): this {
    return this.copydata(obj);
  }
}

export class UserActivityData extends MessageBase {
  static override DES = fields(() => [["listArr", ARRAY, [CLASS, Activity1Data]]]);
  static override RENEWED = ["listArr"];

  listArr: Activity1Data[] = [];
}

/** Adds or updates several activities. */
export class AddActivityGS2C extends MessageBase {
  static override DES = fields(() => [["ad1Arr", ARRAY, [CLASS, Activity1Data]]]);

  ad1Arr: Activity1Data[] = [];

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.ad1Arr = this.voidList(this.ad1Arr);
  }
}

export class DelActivityGS2C extends MessageBase {
  static override DES = fields(() => [["idArr", ARRAY, [UINT32]]]);
  static override CLEARED = ["idArr"];

  idArr: number[] = [];
}

export class GetActivityDataC2GS extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["id", UINT32],
  ]);

  /** An `ActivityDataKind`. */
  type = 0;
  id = 0;
}

export class ActivityRankGS2C extends GetActivityDataC2GS {
  static override DES = fields(() => [
    ["rankArr", ARRAY, [CLASS, OneRankInfo]],
    ...GetActivityDataC2GS.DES,
  ]);
  static override RENEWED = ["rankArr"];

  rankArr: OneRankInfo[] = [];
}

/** An action on one entry of an activity; the answer repeats it. */
export class ActivityMSG extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["activity2CfgId", UINT32],
    ["type", UINT8],
    ["valStr", STRING],
  ]);

  id = 0;
  activity2CfgId = 0;
  /** An `ActivityAction`, or one that is the activity's own. */
  type: number = ActivityAction.Take;
  valStr = "";
}

/** An activity as the whole server has it. */
export class SvrActivity1BaseGS2C extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["cfgId", UINT32],
    ["sT", UINT32],
    ["rT", UINT32],
    ["eT", UINT32],
  ]);

  id = 0;
  cfgId = 0;
  sT = 0;
  rT = 0;
  eT = 0;
}

export const ActivityMsg: RecordIds = {
  1001: Activity2Data,
  1002: Activity1BaseData,
  1003: Activity1Data,
  1004: UserActivityData,
  1005: AddActivityGS2C,
  1006: DelActivityGS2C,
  1007: GetActivityDataC2GS,
  1008: ActivityRankGS2C,
  1009: ActivityMSG,
  1010: SvrActivity1BaseGS2C,
};
