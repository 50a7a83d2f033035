import { currencyNamed, firstItem } from "../../../art/things/firstItems";
import type { ItemLook } from "../../../art/things/items";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { framed } from "./drawings";
import { lazy, type Soon } from "./lazy";
import { subjectOf } from "./subjects";

export const ITEM = 108;
const COLLECTIBLE_CELL = 100;

const others = lazy(() => import("../../../art/things/items"));

/** An item as a closed picture. */
export const drawItem = (name: string, look: ItemLook = {}): Soon<string> =>
  firstItem(name, look) ?? others((art) => art.item(name, look));

export function itemPicture(name: string, look: ItemLook = {}): Drawing {
  const [width, height] = look.cells?.split("x").map((n) => +n * COLLECTIBLE_CELL) ?? [ITEM, ITEM];
  return framed(`item ${name} ${JSON.stringify(look)}`, width, height, () => drawItem(name, look));
}

/** A currency, or what the tables know as a thing by its name; nothing for all others. */
export function knownItem({ name }: Address): Drawing | undefined {
  const { look } = subjectOf(name);
  return look || currencyNamed(name) ? itemPicture(name, look) : undefined;
}
