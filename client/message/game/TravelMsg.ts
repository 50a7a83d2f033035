import { EnumTravelEventStatusDetail } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  INT32,
  MessageBase,
  type RecordIds,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** An event on the travel board. Sent alone, it adds or updates. */
export class OneTravelEvent extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["eCfgId", UINT32],
    ["val", UINT32],
    ["status", UINT8],
    ["storyId", UINT32],
    ["resultId", UINT32],
  ]);

  id = 0;
  eCfgId = 0;
  val = 0; // strength of its monster, in ten-thousandths
  status = EnumTravelEventStatusDetail.UNSTART;
  storyId = 0; // what an investigation tells
  resultId = 0; // what it came to
}

/** The dog's trip. */
export class TravelData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["curHPC", INT32],
    ["initHPC", UINT32],
    ["maxHPC", UINT32],
    ["maxATT", UINT32],
    ["maxSpeed", UINT32],
    ["dayPower", UINT32],
    ["delPower", UINT32],
    ["dayNum", UINT32],
    ["saoDang", UINT8],
    ["eArr", ARRAY, [CLASS, OneTravelEvent]],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["weekRewardArr", ARRAY, [UINT32]],
    ["weekInvArr", ARRAY, [CLASS, InventoryAddGS2C]],
    ["erIdArr", ARRAY, [UINT32]],
    ["weekNumArr", ARRAY, [UINT32]],
    ["buyPowerNum", UINT8],
    ["buyHPNum", UINT8],
  ]);

  cfgId = 0; // the route, 0 while at home
  curHPC = 0;
  initHPC = 0;
  maxHPC = 0;
  maxATT = 0;
  maxSpeed = 0;
  dayPower = 0; // strength left today
  delPower = 0; // cancel points
  dayNum = 0; // today's score
  saoDang = 0; // 1 once today's trip is over
  eArr: OneTravelEvent[] = [];
  invArr: InventoryAddGS2C[] = []; // all that the trip has won, as one entry
  weekRewardArr: number[] = [];
  weekInvArr: InventoryAddGS2C[] = []; // winnings of the week's earlier trips
  erIdArr: number[] = []; // result rows collected, oldest first
  weekNumArr: number[] = []; // the week's score on each route, in the table's order
  buyPowerNum = 0; // rests bought on this trip
  buyHPNum = 0;

  getOne(id: number): Found<OneTravelEvent> | null {
    return findEntry(this.eArr, (event) => event.id === id);
  }
}

/** The dog's values after a fight. */
export class TravelFightData extends MessageBase {
  static override DES = fields(() => [
    ["eventId", UINT32],
    ["curHPC", INT32],
    ["maxATT", UINT32],
    ["maxHPC", UINT32],
    ["maxSpeed", UINT32],
  ]);

  eventId = 0;
  curHPC = 0;
  maxATT = 0;
  maxHPC = 0;
  maxSpeed = 0;
}

/** All that one step of a trip may change beside its event. */
export class TravelStepData extends MessageBase {
  static override DES = fields(() => [
    ["curHPC", INT32],
    ["maxATT", UINT32],
    ["maxHPC", UINT32],
    ["maxSpeed", UINT32],
    ["dayPower", UINT32],
    ["delPower", UINT32],
    ["dayNum", UINT32],
    ["erIdArr", ARRAY, [UINT32]],
    ["weekNumArr", ARRAY, [UINT32]],
    ["buyPowerNum", UINT8],
    ["buyHPNum", UINT8],
  ]);

  curHPC = 0;
  maxATT = 0;
  maxHPC = 0;
  maxSpeed = 0;
  dayPower = 0;
  delPower = 0;
  dayNum = 0;
  erIdArr: number[] = [];
  weekNumArr: number[] = [];
  buyPowerNum = 0;
  buyHPNum = 0;
}

export const TravelMsg: RecordIds = {
  6301: OneTravelEvent,
  6302: TravelData,
  6303: TravelFightData,
  6304: TravelStepData,
};
