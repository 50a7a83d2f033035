import { DC } from "../../manager/DataCenter";
import { VQOpenBoxTbl } from "../../tbl";
import { GachaMgr } from "../VQGacha/GachaMgr";

/** Chest i of the table is opened through pool i. */
export const CHEST_POOLS = [9, 10, 11, 12, 13];

export const chestIds = (): number[] =>
  VQOpenBoxTbl.getAllCfg()
    .slice(0, CHEST_POOLS.length)
    .map(({ id }) => id);

/** Some can be opened, or what was opened has earned a reward. */
export const areChestsDue = (): boolean =>
  chestIds().some((id) => DC.getItemCostNum(id) > 0) ||
  CHEST_POOLS.some((pool) => GachaMgr.getOneCanGet(pool) > 0);
