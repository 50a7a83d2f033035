/** The packs of looks that are sold for money. */
import { stockOf } from "../../../../message/applyInventory";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { type ItemPair, VQFashionGiftpackTbl, VQItemTbl } from "../../../tbl";

const MAN = 1;

/** The pieces that an item brings stand in its `args`, a man's first. */
export const pieceOfItem = (item: number, sex: number): number =>
  Number(VQItemTbl.getCfg(item)?.args?.[sex - 1] ?? 0);

export function itemsOfPack(pack: VQFashionGiftpackTbl, sex: number): ItemPair[] {
  const { item_man, item_woman, weapon_man, weapon_woman } = pack;
  return (sex === MAN ? [item_man, weapon_man] : [item_woman, weapon_woman]).flatMap(
    (id): ItemPair[] => (id ? [[id, 1]] : []),
  );
}

/** Whoever has all of it, activated or still in the bag, is not sold it again. */
export function isPackOwned(pack: VQFashionGiftpackTbl, record: UserDataGS2C): boolean {
  const { fashion_clothes: owned } = record.fashionData;
  return itemsOfPack(pack, record.sex).every(
    ([item]) => owned.includes(pieceOfItem(Number(item), record.sex)) || stockOf(record, item) > 0,
  );
}

/** The pack, still on sale, that has the item. */
export function packWithItem(item: number, record: UserDataGS2C): VQFashionGiftpackTbl | undefined {
  return VQFashionGiftpackTbl.getAllCfg().find(
    (pack) =>
      itemsOfPack(pack, record.sex).some(([id]) => id === item) && !isPackOwned(pack, record),
  );
}
