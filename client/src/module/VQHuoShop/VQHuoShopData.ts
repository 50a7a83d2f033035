/*
 * Answers what the tower's pages and red dots ask: which land is on show, which floors are open or
 * sold out, and how far a task has come. Apart from the chosen land it stores nothing; each answer
 * is worked out from the tables and DC.selfVo at the moment of the call, so it follows the record
 * without a refresh.
 */
import { DC } from "../../manager/DataCenter";
import { VQHuoshopTaskTbl, VQHuoshopTbl } from "../../tbl";
import { findGoods, floorOf, goodsOf, isClaimed, isFloorOpen, isSold, taskProgress } from "./rules";

/** A task's row and where it stands. */
export enum TaskState {
  /**
   * The task page uses these numbers as page indexes of a row's m_state, so they must keep
   * matching its pages.
   */
  Claimed = 0,
  Goto = 1,
  Receive = 2,
}

/** The land on show, and what the player's record says of its tower. */
export class VQHuoShopData {
  static readonly LAYER_COUNT = 4;
  private static land = 0;

  static get mainlandId(): number {
    // 0 stands for no choice, so setting mainlandId to 0 brings back the table's start land.
    return VQHuoShopData.land || VQHuoshopTbl.startMainlandId;
  }
  static set mainlandId(land: number) {
    VQHuoShopData.land = land;
  }

  static get lands(): number[] {
    return [...new Set(VQHuoshopTbl.getAllCfg().map(({ geologyId }) => geologyId))];
  }

  /** The highest open floor that still has goods. */
  static getLayer(land: number): number {
    // Goes from the top down. With floors 1 to 3 open and floor 3 sold out, 4 and 3 are passed
    // over and 2 is returned. Floor 1 is the answer when nothing above it fits, even if it is sold
    // out.
    for (let layer = VQHuoShopData.LAYER_COUNT; layer > 1; layer--) {
      if (VQHuoShopData.isUnlock(land, layer) && !VQHuoShopData.checkLayerSellOut(land, layer))
        return layer;
    }
    return 1;
  }

  static isUnlock(land: number, layer: number): boolean {
    return isFloorOpen(DC.selfVo, land, layer);
  }

  static checkLayerSellOut(land: number, layer: number): boolean {
    // A floor without goods counts as sold out too, since every() is true for an empty list.
    return goodsOf(floorOf(land, layer)).every(({ id }) => isSold(DC.selfVo, id));
  }

  static stateOf(task: VQHuoshopTaskTbl): TaskState {
    // Must come before the progress, as a claimed task may well have reached its target.
    if (isClaimed(DC.selfVo, task.id)) return TaskState.Claimed;
    const [reached, target] = taskProgress(DC.selfVo, task);
    return reached < target ? TaskState.Goto : TaskState.Receive;
  }

  static hasReward(land: number): boolean {
    return VQHuoshopTaskTbl.getAllCfg().some(
      (task) => task.geologyId === land && VQHuoShopData.stateOf(task) === TaskState.Receive,
    );
  }

  /** Something on an open floor can be paid for. */
  static canBuy(land: number): boolean {
    // One currency, the first in costArr, is compared with the price of all goods; having exactly
    // the price is enough.
    const purse = DC.getItemCostNum(VQHuoshopTbl.costArr[0] ?? "");
    return Array.from({ length: VQHuoShopData.LAYER_COUNT }, (_, at) => at + 1).some(
      (layer) =>
        VQHuoShopData.isUnlock(land, layer) &&
        goodsOf(floorOf(land, layer)).some(
          ({ id, price }) => price <= purse && !isSold(DC.selfVo, id),
        ),
    );
  }

  static layerOf(goods: number): number {
    // Goods that are not found give 0, which is no floor, as floors count from 1.
    return findGoods(goods)?.row.shop_layer ?? 0;
  }
}
