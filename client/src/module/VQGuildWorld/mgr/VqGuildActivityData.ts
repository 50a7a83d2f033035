import type { VQGuildWorldActivityTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import {
  GuildActivity,
  isItsDay,
  isOpenAt,
  type Period,
  periodsOf,
  secondsOfTime,
} from "../rules/activities";

const { unionActivityAssmbly, unionActivityPresent, unionActivityWill } = VQReddotConst;
const RED_DOTS: Partial<Record<number, string>> = {
  [GuildActivity.Rallies]: unionActivityAssmbly,
  [GuildActivity.GoldenPigs]: unionActivityPresent,
  [GuildActivity.Sandworm]: unionActivityWill,
  [GuildActivity.Escort]: VQReddotConst.guildEscort,
  [GuildActivity.Competition]: VQReddotConst.guildGVG,
};

/** One timed activity of the guild's world, and its periods of the day. */
export class VqGuildActivityData {
  _periodOfTimeArr: Period[] = [];
  private _initTimestr = 0;

  constructor(readonly tbl: VQGuildWorldActivityTbl) {}

  get redDotData(): string | undefined {
    return RED_DOTS[this.tbl.id];
  }

  /** Something of it waits for the player, also when its hours are over. */
  get calls(): boolean {
    return VQReddotManager.ins.getReddotCount(this.redDotData) > 0;
  }

  /** Whether the server is old enough; `offset` -1 a day ahead. */
  isOpen(offset = 0): boolean {
    return isOpenAt(this.tbl, DateUtil.getKFDay(), offset || 0);
  }

  /** Whether it runs on the day of `time`, at whatever hour. */
  isDayOpen(time = ServerTime.serverTime): boolean {
    const days = DateUtil.getDiffDay(ServerTime.serverTime, time) - 1;
    return this.isOpen(-days) && isItsDay(this.tbl, DateUtil.getKFDaysTime(1), time);
  }

  /** Whether it runs now. */
  isRunning(): boolean {
    return this.isDayOpen() && this.getTime()?.isInTime(ServerTime.serverTime) === true;
  }

  /** The period that runs, else the next one today, else the day's first. */
  getTime(): Period | undefined {
    const now = ServerTime.serverTime;
    if (this._periodOfTimeArr.length === 0 || !DateUtil.isSameDay(this._initTimestr, now))
      this.initTime();
    const ahead = this._periodOfTimeArr.filter((period) => period.isBefore(now));
    const next = ahead.toSorted((a, b) => a.startTime - b.startTime).at(0);
    return (
      this._periodOfTimeArr.find((period) => period.isInTime(now)) ??
      next ??
      this._periodOfTimeArr.at(0)
    );
  }

  convertTimes(time: string | readonly (number | string)[]): number {
    return secondsOfTime(time);
  }

  private initTime(): void {
    this._initTimestr = ServerTime.serverTime;
    this._periodOfTimeArr = periodsOf(this.tbl, this._initTimestr);
  }
}
