/*
 * Joins a table row with the server's idle record to tell what a line makes, what waits in it and
 * whether it can be raised. Nothing is cached: the getters look the record up anew, so one object
 * stays current through server updates. outputAt gives the rate and the limit, from which waiting
 * and isFull follow, while levelRow gives the cost and the needed main level.
 */
import type { IdleItem } from "../../../message/game/IdleMsg";
import { DC } from "../../manager/DataCenter";
import {
  type ItemKey,
  type ItemPair,
  VQFunctionOpenTbl,
  type VQIdleExpTbl,
  VQIdleRewardLvTbl,
  type VQIdleRewardTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { shownRate } from "../VQHangeUp/HangUpSource";
import { mainLevelOf, type Output, outputOf, waitingIn, WHOLE } from "./rules";
import { VQHangUpCaveItemDetailData as Detail } from "./VQHangUpCaveItemDetailData";

/**
 * The numbers carry meaning: a cell uses them as its page index, and the red dot counts everything
 * from CanLevelUp up, Inactive included.
 */
export enum CaveLineState {
  Locked = 0,
  Open = 1,
  CanLevelUp = 2,
  Inactive = 3,
}

/**
 * 2500 becomes 25.
 */
const percent = (tenThousandths: number): number => (tenThousandths * 100) / WHOLE;
/** What comes slowly is told by the day, so that each level shows. */
const SLOW = 10;
/** A part is told by the same span as its `whole`. */
export const hourly = (amount: number, whole = amount): string =>
  whole < SLOW ? `${shownRate(amount * 24)}/天` : `${shownRate(amount)}/小时`;

/** A line of the cave, or with `idelExpTbl` of the experience camp. */
export class VQHangUpCaveItemData {
  constructor(
    readonly rewardTbl?: VQIdleRewardTbl,
    readonly idelExpTbl?: VQIdleExpTbl,
  ) {}

  get id(): number {
    return (this.rewardTbl ?? this.idelExpTbl)?.id ?? 0;
  }

  /** None until the server has opened the line. */
  get info(): IdleItem | undefined {
    return DC.selfVo.idleUserData.idleList.find(({ idleId }) => idleId === this.id);
  }

  get itemId(): ItemKey {
    return (this.rewardTbl?.reward ?? this.idelExpTbl?.basicReward)?.[0][0] ?? 0;
  }

  get waiting(): number {
    const { info } = this;
    return info
      ? waitingIn(info, this.getIdleSpawnPerHourAndMaxNum(), Math.floor(ServerTime.serverTime))
      : 0;
  }

  /** What it makes from now on is lost. */
  get isFull(): boolean {
    // Without output both numbers are 0, and the first test keeps that from counting as full.
    return this.waiting > 0 && this.waiting >= this.getIdleSpawnPerHourAndMaxNum().maxNum;
  }

  private get levelRow(): VQIdleRewardLvTbl | undefined {
    const { info } = this;
    return info && VQIdleRewardLvTbl.getCfgByType2Lv(info.idleId, info.level);
  }

  /** The main level that the next level needs. */
  get neededMainLv(): number {
    return this.levelRow?.mainLv ?? 0;
  }

  /** At its level, or so many above it. */
  outputAt(levelsUp = 0): Output | undefined {
    // A line without a record is reckoned at level 1, so its rate can be told before it opens.
    return outputOf(DC.selfVo, this.id, (this.info?.level ?? 1) + levelsUp);
  }

  getIdleSpawnPerHourAndMaxNum(): Pick<Output, "spawnPerHour" | "maxNum"> {
    return this.outputAt() ?? { spawnPerHour: 0, maxNum: 0 };
  }

  getState(): CaveLineState {
    const { info, rewardTbl } = this;
    if (!info) return CaveLineState.Locked;
    // Must come before the next test, which would call a camp line locked for want of a reward
    // row.
    if (this.idelExpTbl) return CaveLineState.Open;
    if (!rewardTbl || !VQFunctionOpenMgr.ins.isOpen(rewardTbl.openId)) return CaveLineState.Locked;
    if (!info.isActive) return CaveLineState.Inactive;
    const [isAllowed, cost] = this.getLvCost();
    return isAllowed && DC.chkItemCostEnough(cost, false)
      ? CaveLineState.CanLevelUp
      : CaveLineState.Open;
  }

  /**
   * A level row without a cost, or no level row, ends the climb; a line without a record is not at
   * its maximum.
   */
  isMaxLv(): boolean {
    return !this.idelExpTbl && this.info !== undefined && !this.levelRow?.cost?.length;
  }

  getLvCost(): [allowed: boolean, cost: ItemPair[]] {
    const row = this.rewardTbl && this.levelRow;
    if (!row?.cost?.length) return [false, []];
    return [row.mainLv <= mainLevelOf(DC.selfVo).mainLv, row.cost];
  }

  /**
   * An empty text lets the cell show the rate instead.
   */
  getLockDesc(): string {
    if (!this.rewardTbl) return "";
    const { openId } = this.rewardTbl;
    if (VQFunctionOpenMgr.ins.isOpen(openId) && this.info) return "";
    return VQFunctionOpenTbl.getCfg(openId)?.error ?? "";
  }

  getDetailExp(): Detail[] {
    const output = this.outputAt();
    if (!output) return [];
    const { mainLv, name } = mainLevelOf(DC.selfVo);
    // The total decides the span for both figures: a basic 8 in a total of 12 reads as 8 an hour,
    // not 192 a day.
    const child = [
      Detail.of("基础产出", hourly(output.basic, output.spawnPerHour), { isp: false }),
      ...(this.idelExpTbl
        ? [Detail.of(`${mainLv}级炉火 · ${name}`, percent(output.rate - WHOLE))]
        : []),
      Detail.of("支线与神像", percent(output.bonus)),
    ];
    // The panel takes the children of the first entry, so the output must stay first.
    return [
      Detail.of(`${ItemMgr.getItemName(this.itemId)}产出`, hourly(output.spawnPerHour), {
        isp: false,
        child,
      }),
      Detail.of("最多存放", StringUtils.convertNum(output.maxNum), { isp: false }),
    ];
  }
}
