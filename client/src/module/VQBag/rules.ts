import type { BagDataGS2C } from "../../../message/game/BagMsg";
import {
  type ItemPair,
  VQCollectibleInfoTbl,
  VQEquipmentTbl,
  VQPetEquipmentTbl,
  VQPetTbl,
} from "../../tbl";

/** "背包满了" */
const BAG_FULL = 3023;

/**
 * Why bought goods find no room: a code of the error table, or a sentence. Judged by the counts, before
 * any piece is made: a request may ask for millions.
 */
export function lackOfRoom(
  bag: BagDataGS2C,
  goods: readonly Readonly<ItemPair>[],
): number | string | undefined {
  const isOver = (
    table: { getCfg(id: number): unknown },
    held: readonly unknown[],
    room: number,
  ): boolean => {
    const pieces = goods.filter(([key]) => table.getCfg(Number(key)));
    const more = pieces.reduce((sum, [, amount]) => sum + amount, 0);
    return more > 0 && held.length + more > room;
  };
  if (isOver(VQEquipmentTbl, bag.equipArr, bag.equBagCount)) return BAG_FULL;
  if (isOver(VQPetEquipmentTbl, bag.depEquArr, bag.depEquCount))
    return "灵兽装备放不下了，先分解几件";
  if (isOver(VQPetTbl, bag.deputyBagData.deputyArr, bag.deputyBagCount))
    return "灵兽窝满了，先合成或放归几只";
  if (isOver(VQCollectibleInfoTbl, bag.collectionArr, bag.collectionCount))
    return "藏品放不下了，先分解几件";
  return undefined;
}
