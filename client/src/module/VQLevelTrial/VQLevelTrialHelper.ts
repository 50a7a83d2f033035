/*
 * Works out which trial is current and what the player can claim in it. `init` listens for changes
 * of the server's time, the player's data and the day, and each of them makes `refreshCurrent`
 * replace the shared status. That status is kept until the next such event, whereas the methods
 * that take a trial id compute their answer from the tables and the player's record at each call.
 */
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { single } from "../../single";
import { VQTrialGift1Tbl, type VQTrialLevelTbl, VQTrialTbl, z7z8Tbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { dueLevel, levelAt, ReceiveStatus, trialOfDay } from "./rules";

export enum TrialState {
  NotOpened = 0,
  InProgress = 1,
  Ended = 2,
}

export interface LevelTrialStatus {
  trialId: number;
  state: TrialState;
  /** In the server's seconds; 0 unless it runs. */
  endTime: number;
}

class Current {
  resetTime = 0;
  status: LevelTrialStatus = { trialId: 0, state: TrialState.NotOpened, endTime: 0 };
}

/** Where a trial stands, and what it has for the player. */
export class VQLevelTrialHelper {
  /** The hour at which the day begins. */
  static get resetTime(): number {
    return single(Current).resetTime;
  }

  /** Of the trial that runs, else of the last one that has ended. */
  static get trialStatus(): LevelTrialStatus {
    return single(Current).status;
  }

  static init(): void {
    const current = single(Current);
    // Read before the listeners are set, since `refreshCurrent` needs it for the end time. They
    // are called with `current` as their object, so `refreshCurrent` must name the class instead
    // of using `this`.
    current.resetTime = z7z8Tbl.getValueToNumber("server_reset") ?? 0;
    E.ins
      .on(EventName.SERVER_TIME_UPDATE, current, VQLevelTrialHelper.refreshCurrent)
      .on(EventName.INIT_SELFSETOVER, current, VQLevelTrialHelper.refreshCurrent)
      .on(EventName.ON_EVERY_DAY, current, VQLevelTrialHelper.refreshCurrent);
  }

  static getScore(trialId: number): number {
    return DC.selfVo.trialData.etd[trialId]?.score ?? 0;
  }

  static getScoreCfg(trialId: number): VQTrialLevelTbl | undefined {
    return levelAt(trialId, VQLevelTrialHelper.getScore(trialId));
  }

  /**
   * Both days are inclusive. A trial from day 1 to day 7 still runs on day 7, and its `endTime` is
   * the reset hour of day 8. An unknown id counts as not opened.
   */
  static getLevelTrialStatus(trialId: number): LevelTrialStatus {
    const row = VQTrialTbl.getCfg(trialId);
    const day = DateUtil.getKFDay();
    if (!row || day < row.star_time) return { trialId, state: TrialState.NotOpened, endTime: 0 };
    if (day > row.end_time) return { trialId, state: TrialState.Ended, endTime: 0 };
    const endTime = DateUtil.getKFDaysTime(row.end_time + 1, VQLevelTrialHelper.resetTime);
    return { trialId, state: TrialState.InProgress, endTime };
  }

  /** The free gift beside a running trial's own, or a share of that which he has bought. */
  static get isGiftDue(): boolean {
    const { trialId, state } = VQLevelTrialHelper.trialStatus;
    const gift = VQTrialGift1Tbl.getCfg(trialId);
    if (!gift || state !== TrialState.InProgress) return false;
    const { gb1, gr1 } = DC.selfVo.trialData;
    const today = DateUtil.getKFDay();
    // With shares on days 1, 3, 5 and 7, day 1 taken and today day 4, the share of day 3 is owed.
    const owesShare = gb1 === 1 && gift.collect.some((day) => day <= today && !gr1.includes(day));
    return owesShare || !RechargeMgr.checkGiftIsReward(gift.gift);
  }

  /** Of the final reward. */
  static getReceiveStatus(trialId: number): ReceiveStatus {
    const row = VQTrialTbl.getCfg(trialId);
    const record = DC.selfVo.trialData.etd[trialId];
    // The last day still belongs to the trial, so the reward is due from the day after. Without a
    // record there is nothing to claim.
    if (!row || DateUtil.getKFDay() <= row.end_time || !record) return ReceiveStatus.NotReceived;
    return record.r2 > 0 ? ReceiveStatus.Received : ReceiveStatus.CanReceive;
  }

  /**
   * The lowest level that can be claimed, or 0 when there is none.
   */
  static getRewardId(trialId: number): number {
    return dueLevel(trialId, DC.selfVo.trialData.etd[trialId]);
  }

  /** A level's reward, or the final one. */
  static isDue(trialId: number): boolean {
    const final = VQLevelTrialHelper.getReceiveStatus(trialId);
    return final === ReceiveStatus.CanReceive || VQLevelTrialHelper.getRewardId(trialId) > 0;
  }

  private static refreshCurrent(): void {
    const day = DateUtil.getKFDay();
    // Takes the last match in the table's order, so the rows must stand in order of time. It
    // serves between two trials and after the last one; before the first the id is 0.
    const past = VQTrialTbl.getAllCfg().findLast(({ end_time }) => end_time < day);
    const id = (trialOfDay(day) ?? past)?.id ?? 0;
    single(Current).status = VQLevelTrialHelper.getLevelTrialStatus(id);
  }
}
