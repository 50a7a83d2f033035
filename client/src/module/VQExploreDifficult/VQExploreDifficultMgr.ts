/*
 * Keeps a record per chapter and the ids of claimed star rewards, both filled from server
 * messages. The handlers registered in the constructor change this state and then send an event,
 * so that listeners read the new values. Stars and claimable counts are worked out from the
 * records on each call and not stored.
 */
import type { Granted, Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQAreaRewardTbl, VQExploreDifficultyTbl, VQMainLevelTbl } from "../../tbl";
import { type BossRecord, levelIdOf, starsOf, starsOfLand } from "./rules";

/** The difficulties and stars of the chapter bosses, as the server has them. */
export class VQExploreDifficultMgr {
  static get ins(): VQExploreDifficultMgr {
    return single(VQExploreDifficultMgr);
  }

  /** By chapter id. */
  readonly difficultData = new Map<number, BossRecord>();
  /** The chapters that have got their third star in this run. */
  readonly _firstStar3ChapterId: number[] = [];
  /** The row and the position (1 to 3) of the boss who was last challenged. */
  lastDifficultId = 0;
  lastDifficultIdx = 0;

  /**
   * Ids of the star rewards already claimed: a full message replaces them, a successful claim adds
   * one.
   */
  private _rewardIdArr: number[] = [];

  constructor() {
    GSMIns.onGranted(eCmdType.exploreDifficulty, this, this.onDifficultData)
      .onReply(eCmdType.setExploreDifficulty, this, this.setDifficultData)
      .onReply(eCmdType.exploreDifficultyReward, this, this.getReward);
  }

  static sendGetReward(id: number): void {
    ask(VQExploreDifficultMgr.ins, eCmdType.exploreDifficultyReward, {
      value: [id],
    });
  }

  getChapterStar(chapterId: number): number {
    return starsOf(this.difficultData.get(chapterId));
  }

  getTotalStar(land: number): number {
    return starsOfLand(this.difficultData, land);
  }

  /** An id without a row of difficulties is that of a main level. */
  getMainLevelCFGByCFGIdAndDiff(id: number, diff: number): VQMainLevelTbl | undefined {
    const row = VQExploreDifficultyTbl.getCfg(id);
    return VQMainLevelTbl.getCfg(row ? levelIdOf(row, diff) : id);
  }

  /**
   * The first element of a record is the chosen difficulty; without a row or a record it is 0.
   */
  getSelectDiffByCFGId(id: number): number {
    const row = VQExploreDifficultyTbl.getCfg(id);
    return (row && this.difficultData.get(row.chapterId)?.[0]) ?? 0;
  }

  isRewardGetted(id: number): boolean {
    return this._rewardIdArr.includes(id);
  }

  /**
   * With 5 stars in the land, rewards at 3, 5 and 9 stars and the first one claimed, the count is
   * 1.
   */
  countClaimable(land: number): number {
    const total = this.getTotalStar(land);
    return VQAreaRewardTbl.getArrByMapId(land).filter(
      ({ id, star }) => star <= total && !this.isRewardGetted(id),
    ).length;
  }

  /**
   * A zero in `value2[1]` marks a full message, which replaces records and claims. Any other is
   * merged chapter by chapter and leaves the claims as they are.
   */
  onDifficultData({ value1, value2 }: Granted<eCmdType.exploreDifficulty>): void {
    const [, chapters, claimed] = value1;
    const isPartial = value2[1] !== 0;
    const records = Object.entries(fromJson(chapters));
    if (!isPartial) {
      this.difficultData.clear();
      this._rewardIdArr = claimed ? fromJson(claimed) : [];
    }
    for (const [key, record] of records) {
      // JSON keys are strings, but the map is looked up by number.
      const chapterId = Number(key);
      // This has to compare with the old record, so it comes before the new one is stored. Full
      // messages don't count, or third stars won earlier would pass as new.
      if (isPartial && record[3] && !this.difficultData.get(chapterId)?.[3])
        this._firstStar3ChapterId.push(chapterId);
      this.difficultData.set(chapterId, record);
    }
    E.ins.event(EventName.VQ_CHAPTER_BOSS_DIFFICULT_DATA);
  }

  setDifficultData({ value2 }: Reply<eCmdType.setExploreDifficulty>): void {
    const [, chapterId = 0, difficulty = 0] = value2;
    if (!VQExploreDifficultyTbl.getCfgByChapterId(chapterId)) return;
    // A chapter without a record starts with no stars; an existing record is changed in place and
    // keeps its own.
    const record = this.difficultData.get(chapterId) ?? [0, false, false, false];
    record[0] = difficulty;
    this.difficultData.set(chapterId, record);
    E.ins.event(EventName.VQ_CHAPTER_BOSS_DIFFICULT_CHANGED);
  }

  /** A refusal names no row. */
  getReward({ value1, value2: [, id] }: Reply<eCmdType.exploreDifficultyReward>): void {
    if (!id) return;
    // A repeated reply must not list the id twice.
    if (!this.isRewardGetted(id)) this._rewardIdArr.push(id);
    if (value1[1]) DC.onInventoryData(fromJson(value1[1]));
    E.ins.event(EventName.VQ_CHAPTER_BOSS_DIFFICULT_REWARD);
  }
}
