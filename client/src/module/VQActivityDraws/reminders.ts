/** What waits on the draws' pages beside their entries. */
import { enumStatus } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { type ItemPair, VQActivity2Tbl } from "../../tbl";
import { isSoldOut, productOf } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { openLayers, openRounds, priceOfDraw, Relic, relicRow } from "./rules";

type Counted = Pick<VQActivityNode, "activityData" | "config">;

/** `value` of a draw: its lottery or cellar. */
const sourceOf = ({ activityData }: Counted): number =>
  VQActivity2Tbl.getCfg(activityData.children.at(0)?.cfgId ?? 0)?.value ?? 0;

const isCovered = (price: ItemPair | undefined): boolean =>
  !!price && DC.getItemCostNum(price[0]) >= price[1];

/** The player holds the price of the next draw. */
export const DrawReddotData = {
  getReddotCount({ activityData: { children, numArr } }: Counted): number {
    const cost = VQActivity2Tbl.getCfg(children.at(0)?.cfgId ?? 0)?.cost ?? [];
    return Number(isCovered(priceOfDraw(cost, numArr.length)));
  },
};

/** In place of an empty board the page deals the next, but for the last. */
export const BoardReddotData = {
  getReddotCount({ activityData: { children, numArr } }: Counted): number {
    const first = children.at(0);
    const row = VQActivity2Tbl.getCfg(first?.cfgId ?? 0);
    const isEmpty = numArr.length >= (row?.value ?? 0);
    if (isEmpty && (first?.count ?? 0) >= (row?.value2 ?? 1) - 1) return 0;
    return Number(isCovered(priceOfDraw(row?.cost ?? [], isEmpty ? 0 : numArr.length)));
  },
};

export const TowerReddotData = {
  getReddotCount: (node: Counted) =>
    openRounds(sourceOf(node), node.activityData).length + DrawReddotData.getReddotCount(node),
};

export const CellarReddotData = {
  getReddotCount: (node: Counted) =>
    openLayers(sourceOf(node), node.activityData).length + DrawReddotData.getReddotCount(node),
};

export const RelicReddotData = {
  getReddotCount({ activityData: { numArr }, config }: Counted): number {
    const cost = relicRow(config.id, numArr[Relic.Cycle] ?? 1)?.cost ?? [];
    // The way on to the next cycle is free.
    return Number(numArr[Relic.Choice] === 1 || isCovered(cost[numArr[Relic.Ring] ?? 0]));
  },
};

/** The free pack, and the great gift once all days are bought: it is to be chosen, then claimed. */
export const RoadReddotData = {
  getReddotCount({ activityData: { children }, config }: Counted): number {
    const rows = children.flatMap((data) => {
      const row = VQActivity2Tbl.getCfg(data.cfgId);
      return row ? [{ data, row }] : [];
    });
    const isDone = rows.every(({ row, data }) => !productOf(row) || isSoldOut(row, data));
    const isTaken = children.some(({ status }) => status === enumStatus.yilingqu);
    const isReady = isDone && !isTaken;
    return Number(!RechargeMgr.checkGiftIsReward(Number(config.value))) + Number(isReady);
  },
};
