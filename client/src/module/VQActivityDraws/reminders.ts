/** What waits on the draws' pages beside their entries. */
import { enumStatus } from "../../../message/enums";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQActivity2Tbl } from "../../tbl";
import { isSoldOut, productOf } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { openLayers, openRounds } from "./rules";

type Counted = Pick<VQActivityNode, "activityData" | "config">;

/** The lottery or the cellar of a draw. */
const sourceOf = ({ activityData }: Counted): number =>
  VQActivity2Tbl.getCfg(activityData.children.at(0)?.cfgId ?? 0)?.value ?? 0;

export const TowerReddotData = {
  getReddotCount: (node: Counted) => openRounds(sourceOf(node), node.activityData).length,
};

export const CellarReddotData = {
  getReddotCount: (node: Counted) => openLayers(sourceOf(node), node.activityData).length,
};

/** The free pack, and the great gift once all days are bought; before that it must be chosen. */
export const RoadReddotData = {
  getReddotCount({ activityData: { children, numArr }, config }: Counted): number {
    const rows = children.flatMap((data) => {
      const row = VQActivity2Tbl.getCfg(data.cfgId);
      return row ? [{ data, row }] : [];
    });
    const isDone = rows.every(({ row, data }) => !productOf(row) || isSoldOut(row, data));
    const isTaken = children.some(({ status }) => status === enumStatus.yilingqu);
    const isReady = isDone && !isTaken && numArr[0] > 0;
    return Number(!RechargeMgr.checkGiftIsReward(Number(config.value))) + Number(isReady);
  },
};
