import type { InventoryAddGS2C } from "./game/Inventory";
import { ItemGS2C } from "./game/ItemGS2C";
import type { UserDataGS2C } from "./game/UserDataGS2C";

/** Whether there is room is settled before a delta is made: what it holds always enters. */
const ANY_ROOM = Infinity;

/** The record's currencies by key. A key that the record does not know has no amount. */
export function currenciesOf(record: UserDataGS2C): Record<string, number | undefined> {
  return record.currency as object as Record<string, number | undefined>;
}

/** How many of an item (a number, or a text of digits) or how much of a currency the player has. */
export function stockOf(record: UserDataGS2C, key: number | string): number {
  const itemId = Number(key);
  if (!Number.isNaN(itemId)) return record.bagData.getItemCount(itemId);
  const amount = currenciesOf(record)[key];
  return typeof amount === "number" ? amount : 0;
}

/** Books a delta. Server and client both do it here, so that their records stay the same. */
export function applyInventory(record: UserDataGS2C, inv: InventoryAddGS2C): void {
  const {
    bagData: bag,
    vq_antique: weapons,
    vq_artifact: { artifactArr },
  } = record;
  for (const { key, val } of inv.currencyArr)
    currenciesOf(record)[key] = stockOf(record, key) + val;
  for (const item of inv.itemArr) addToStack(bag.itemArr, item);
  for (const badge of inv.badgeArr) addToStack(bag.badgeArr, badge);
  for (const adventure of inv.adventureArr) addToStack(bag.adventureArr, adventure);
  for (const piece of inv.equipArr) bag.addEquip(piece, ANY_ROOM);
  for (const piece of inv.depEquArr) bag.addDepEquip(piece, ANY_ROOM);
  for (const pet of inv.deputyArr) bag.addDeputy(pet, ANY_ROOM);
  for (const lingbao of inv.lingbaoArr) bag.addLingbao(lingbao);
  for (const collectible of inv.collectionArr) {
    if (!bag.getCollection(collectible.id)) bag.collectionArr.push(collectible.copyOne());
  }
  for (const { id, num } of inv.antiqueArr) {
    weapons.antiques[id] = 1;
    weapons.antiqueNum[id] = (weapons.antiqueNum[id] ?? 0) + num;
  }
  for (const artifact of inv.artifactArr) {
    if (artifact.id in artifactArr) artifactArr[artifact.id].num += artifact.num;
    else artifactArr[artifact.id] = artifact.copyOne();
  }
}

/** A stack that is used up leaves the bag. Of its units, the one that ends first goes first. */
function addToStack(stacks: ItemGS2C[], { id, num, eTArr }: ItemGS2C): void {
  let at = stacks.findIndex((stack) => stack.id === id);
  if (at < 0) at = stacks.push(ItemGS2C.of(id, 0)) - 1;
  const stack = stacks[at];
  stack.num += num;
  const ends = [...stack.eTArr, ...eTArr].toSorted((a, b) => a - b);
  stack.eTArr = ends.slice(Math.max(0, -num, ends.length - stack.num));
  if (stack.num <= 0) stacks.splice(at, 1);
}
