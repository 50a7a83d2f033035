/** The packs of looks that are sold for money. */
import { Sex } from "../../../../message/enums";
import { stockOf } from "../../../../message/applyInventory";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { type ItemPair, VQFashionGiftpackTbl, VQItemTbl } from "../../../tbl";

/** The pieces that an item brings stand in its `args`, a man's first. */
export const pieceOfItem = (item: number, sex: number): number =>
  Number(VQItemTbl.getCfg(item)?.args?.[sex - 1] ?? 0);

export function itemsOfPack(pack: VQFashionGiftpackTbl, sex: number): ItemPair[] {
  const { item_man, item_woman, weapon_man, weapon_woman } = pack;
  return (sex === Sex.Male ? [item_man, weapon_man] : [item_woman, weapon_woman]).flatMap(
    (id): ItemPair[] => (id ? [[id, 1]] : []),
  );
}

/** Activated, or still in the bag. */
export const isPieceOwned = (item: ItemPair[0], record: UserDataGS2C): boolean =>
  record.fashionData.fashion_clothes.includes(pieceOfItem(Number(item), record.sex)) ||
  stockOf(record, item) > 0;

/** Whoever has all of it is not sold it again. */
export const isPackOwned = (pack: VQFashionGiftpackTbl, record: UserDataGS2C): boolean =>
  itemsOfPack(pack, record.sex).every(([item]) => isPieceOwned(item, record));

/** The pack, still on sale, that has the item. */
export function packWithItem(item: number, record: UserDataGS2C): VQFashionGiftpackTbl | undefined {
  return VQFashionGiftpackTbl.getAllCfg().find(
    (pack) =>
      itemsOfPack(pack, record.sex).some(([id]) => id === item) && !isPackOwned(pack, record),
  );
}
