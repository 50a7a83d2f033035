import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { GetSvrTimeGS2C } from "../../message/game/GCommonMsg";
import { E } from "../manager/E";
import { EventName } from "../manager/EventName";
import { adjustAreaMS, weeksBetween } from "./calendar";
import { ServerClock } from "./ServerClock";
import { minutesAndSeconds, splitDuration } from "./timeText";

/** The clock for all that the server decides by time. Between its answers it runs with the device. */
export class ServerTime {
  /** Whole seconds since 1970. */
  static get serverTime(): number {
    return ServerClock.ins.seconds;
  }

  static get serverMS(): number {
    return ServerClock.ins.ms;
  }

  /** While it is false, wait for `SERVER_TIME_UPDATE`. */
  static get isInited(): boolean {
    return ServerClock.ins._isInited;
  }

  /** Runs before the data centre starts, so that every other listener finds the clock set. */
  static init(): void {
    GameSocketManager.ins.onRecord(GetSvrTimeGS2C, ServerTime, ServerTime.onTime);
  }

  /** The question is the answer's own record, empty. */
  static sendGetTime(): void {
    ServerClock.ins.isAsked = true;
    GameSocketManager.sendServer(new GetSvrTimeGS2C());
  }

  /** What comes unasked may have lain on a sleeping phone: it only ever sets the clock forward. */
  static onTime({ time }: GetSvrTimeGS2C): void {
    const { ins: held } = ServerClock;
    if (held._isInited && !held.isAsked && time * 1000 <= held.ms) return;
    held.isAsked = false;
    ServerTime.resetServerTime(time);
  }

  static resetServerTime(svrTime: number): void {
    if (svrTime === 0) return;
    if (ServerTime.isInited) {
      console.debug(
        `最新的服务器时间：${svrTime}, 客户端计算的服务器时间为：${ServerTime.serverTime}`,
      );
    }
    ServerClock.ins.set(svrTime);
    console.debug("resetServerTime", svrTime);
    E.ins.event(EventName.SERVER_TIME_UPDATE, svrTime);
  }

  /** `ms`, shifted so that the device's own calendar fields read as the display zone's wall clock. */
  static adjustAreaMS(ms: number): number {
    return adjustAreaMS(ms);
  }

  /** By the device's calendar. */
  static isTimestampInToday(timestamp: number): boolean {
    return ServerTime.checkTimeOneDay(timestamp, ServerTime.serverTime);
  }

  /** By the device's calendar. */
  static checkTimeOneDay(time1: number, time2: number): boolean {
    return new Date(time1 * 1000).toDateString() === new Date(time2 * 1000).toDateString();
  }

  /** Monday to Sunday, in the display zone. */
  static checkTimeSameWeek(date1: number, date2: number): boolean {
    return weeksBetween(date1, date2) === 0;
  }

  /** The months from the first time to the second by the device's calendar: 0 in the same month. */
  static checkTimeSameMonth(date1: number, date2: number): number {
    const [first, second] = [new Date(date1 * 1000), new Date(date2 * 1000)];
    return (second.getFullYear() - first.getFullYear()) * 12 + second.getMonth() - first.getMonth();
  }

  /** A duration in its two largest units: "1天1小时", "1小时2分", "1分5秒". */
  static getTimeText(seconds: number): string {
    const left = Math.max(0, Math.floor(seconds));
    const { days, hours, minutes } = splitDuration(left);
    if (days > 0) return ServerTime.getTimeText2(left);
    return hours > 0 ? `${hours}小时${minutes}分` : ServerTime.getTimeText3(left);
  }

  /** "1天1小时", with `ismint` "1天1小时1分". */
  static getTimeText2(num: number, ismint = false): string {
    const { days, hours, minutes } = splitDuration(num);
    return `${days}天${hours}小时${ismint ? `${minutes}分` : ""}`;
  }

  /** "1小时2分5秒"; the hours only when there are any. */
  static getTimeText3(num: number): string {
    const { allHours, minutes, seconds } = splitDuration(num);
    return `${allHours === 0 ? "" : `${allHours}小时`}${minutes}分${seconds}秒`;
  }

  /** "62:05". */
  static getTimeText5(num: number): string {
    return minutesAndSeconds(Math.max(0, num));
  }
}

declare module "../manager/E" {
  interface Payloads {
    [EventName.SERVER_TIME_UPDATE]: [serverTime: number];
  }
}
