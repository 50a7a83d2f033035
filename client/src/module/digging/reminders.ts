/** What waits in the crystal mine. */
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { DiggingShopTbl } from "../../tbl";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { DiggingData } from "./DiggingData";
import {
  LayerShopKind,
  type LayerShopRow,
  LayerShopState,
  layerShopState,
} from "./rules/layerShop";
import { PICKAXE } from "./rules/cells";

/** Something lies free, the way down is open under an empty layer, or there is a pickaxe for what is left. */
export function canDig(): boolean {
  const { ins } = DiggingData;
  if (ins.itemArr.some(({ isWaiting }) => isWaiting)) return true;
  if (ins.info && ins.isDiggingAll()) return ins.canEnterNext();
  return DC.getItemCostNum(PICKAXE) > 0;
}

const isOpen = (row: LayerShopRow): boolean =>
  row.show > 0 && layerShopState(row, DiggingData.ins.info) === LayerShopState.Open;

export const freeRows = (): LayerShopRow[] =>
  DiggingShopTbl.getAllCfg().filter((row) => isOpen(row) && row.type === LayerShopKind.Free);

/** Those that the player could pay for in goods. */
export const payableRows = (): LayerShopRow[] =>
  DiggingShopTbl.getAllCfg().filter(
    (row) =>
      isOpen(row) && row.type === LayerShopKind.Cost && DC.chkItemCostEnough(row.cost, false),
  );

export const isGiftLeft = ({ config }: Pick<VQActivityNode, "config">): boolean =>
  !RechargeMgr.checkGiftIsReward(Number(config.value));

export const DiggingReddotData = {
  getReddotCount: (node: Pick<VQActivityNode, "config">) =>
    Number(canDig()) + Number(isGiftLeft(node)) + freeRows().length,
};
