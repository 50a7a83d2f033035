/** What waits at the mine carts. */
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import {
  VQActivityminecarShopTbl,
  VQActivityMineCarStandardTbl,
  VQActivityMineCarTbl,
} from "../../tbl";
import { LayerShopKind, LayerShopState, layerShopState } from "../digging/rules/layerShop";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { isGoalReached, nextCarOf } from "./rules";

/** Free goods that can be taken. */
export const countFreeRows = (): number =>
  VQActivityminecarShopTbl.getAllCfg().filter(
    (row) =>
      row.type === LayerShopKind.Free &&
      layerShopState(row, DC.selfVo.activityMineCarUserData) === LayerShopState.Open,
  ).length;

export const MineCartReddotData = {
  // Adds up single things to do: two goals, one free row and enough oil for a send make 4 while
  // the gift adds nothing.
  getReddotCount({ config }: Pick<VQActivityNode, "config">): number {
    const record = DC.selfVo.activityMineCarUserData;
    const now = VQActivityMineCarTbl.getCfg(record.carId);
    // The price is that of the row to be sent next, not of the one `carId` names. Behind the last
    // row `nextCarOf` turns back to the start of the layer, so there is still a price to ask for.
    const cost = now && nextCarOf(now)?.costitem;
    const goals = VQActivityMineCarStandardTbl.getAllCfg().filter(
      (goal) => !record.standardIdArr.includes(goal.id) && isGoalReached(goal, record),
    );
    // Goals and free goods count one by one, the send and the gift at most one each.
    return (
      goals.length +
      countFreeRows() +
      Number(!!cost && DC.chkItemCostEnough(cost, false)) +
      Number(!RechargeMgr.checkGiftIsReward(Number(config.value)))
    );
  },
};
