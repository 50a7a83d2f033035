/*
 * Wraps one configured meal and tells, by the server's clock, whether it can be taken. The hours
 * are fixed at construction, while the state is read anew at each call.
 */
import { DC } from "../../manager/DataCenter";
import { ServerTime } from "../../utils/ServerTime";
import { isBetweenHours, isMealTaken, type Meal, STAMINA } from "./rules";

/** A meal is announced so many hours ahead. */
const COOKING_HOURS = 1;

export enum MealState {
  NotYet = 0,
  Ready = 1,
  Taken = 2,
}

/** A gift of stamina that can be taken once a day, within its hours. */
export class VQHangUpBunFixedTimeData {
  readonly index: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly btnStartTime: number;
  readonly btnEndTime: number;
  readonly itemId = STAMINA;
  readonly count: number;

  constructor({ index, startTime, endTime, count }: Meal) {
    this.index = index;
    this.startTime = startTime;
    this.endTime = this.btnEndTime = endTime;
    // A start of 12 gives 11.
    this.btnStartTime = startTime - COOKING_HOURS;
    this.count = count;
  }

  isInGetTime(): boolean {
    return isBetweenHours(ServerTime.serverMS, this.startTime, this.endTime);
  }

  /**
   * The wider span, which includes the hour before serving.
   */
  isInBtnTime(): boolean {
    return isBetweenHours(ServerTime.serverMS, this.btnStartTime, this.btnEndTime);
  }

  getState(): MealState {
    // Tested first, so a meal taken within its hours is not offered again. A missed meal falls
    // back to NotYet.
    if (isMealTaken(DC.selfVo.giftData.power_time, this.index)) return MealState.Taken;
    return this.isInGetTime() ? MealState.Ready : MealState.NotYet;
  }
}
