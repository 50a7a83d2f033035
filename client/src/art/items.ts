import { firstItem } from "../../../art/things/firstItems";
import type { ItemLook } from "../../../art/things/items";
import { lazy, type Soon } from "./lazy";

const others = lazy(() => import("../../../art/things/items"));

/** An item as a closed picture. */
export const drawItem = (name: string, look: ItemLook = {}): Soon<string> =>
  firstItem(name, look) ?? others((art) => art.item(name, look));
