/** The shop of many floors: what stands where, and what opens a floor. Client and server judge by it. */
import { eShopType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  type ItemPair,
  VQExploreSideEventTbl,
  VQHuoshopGiftTbl,
  VQHuoshopTaskTbl,
  VQHuoshopTbl,
} from "../../tbl";

const SHELVES = 3;
/** The goods of a floor are told apart by the last digit of their id. */
const PLACES = 10;

export interface FloorGoods {
  id: number;
  goods: ItemPair[];
  price: number;
}

export const floorOf = (land: number, layer: number): VQHuoshopTbl | undefined =>
  VQHuoshopTbl.getAllCfg().find((row) => row.geologyId === land && row.shop_layer === layer);

export function goodsOf(row: VQHuoshopTbl | undefined): FloorGoods[] {
  if (!row) return [];
  return [row.shop_item1, row.shop_item2, row.shop_item3].slice(0, SHELVES).map((goods, at) => ({
    id: row.id * PLACES + at,
    goods,
    price: row.cost_number[at] ?? 0,
  }));
}

export function findGoods(id: number): { row: VQHuoshopTbl; goods: FloorGoods } | undefined {
  const row = VQHuoshopTbl.getCfg(Math.floor(id / PLACES));
  const goods = goodsOf(row).find((one) => one.id === id);
  return row && goods && { row, goods };
}

export const isSold = ({ shopData }: UserDataGS2C, id: number): boolean =>
  (shopData.getOne(eShopType.huo, id)?.[0].count ?? 0) > 0;

/** `condition` goods of the floor below must be sold. */
export function isFloorOpen(record: UserDataGS2C, land: number, layer: number): boolean {
  const row = floorOf(land, layer);
  if (!row) return false;
  const below = goodsOf(floorOf(land, layer - 1)).filter(({ id }) => isSold(record, id)).length;
  return below >= row.condition && (layer === 1 || isFloorOpen(record, land, layer - 1));
}

/** Side lines of the task's kind that are finished in its land. */
export function taskProgress(
  { exploreMapUserData }: UserDataGS2C,
  { sub_type, param1, param2 }: VQHuoshopTaskTbl,
): [reached: number, target: number] {
  const land = exploreMapUserData.exploreMapList.find(
    ({ exploreMapId }) => exploreMapId === param1,
  );
  const done = (land?.subLineFinishArr ?? []).filter(
    (id) => VQExploreSideEventTbl.getCfg(id)?.exploreSideType === sub_type,
  );
  return [Math.min(done.length, param2), param2];
}

export const isClaimed = ({ shopData }: UserDataGS2C, task: number): boolean =>
  shopData.huoTaskArr.includes(task);

export const giftsOf = (land: number): VQHuoshopGiftTbl[] =>
  VQHuoshopGiftTbl.getAllCfg().filter(({ geologyId }) => geologyId === land);
