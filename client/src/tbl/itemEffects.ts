/** The forms of an item's `effect` cell, for the tips that offer a use and the server that grants it. */
import { enumItemType } from "../../message/enums";
import type { ItemPair } from "./cells";
import { VQEquipmentTbl } from "./equipment";
import { VQItemTbl } from "./items";
import { ownRecord } from "./neighbours";

const { tp_2, tp_9, tp_17, tp_20, tp_28 } = enumItemType;
const FRAGMENTS: readonly number[] = [tp_9, tp_17, tp_20, tp_28];
const TITLES_A_TIER = 3;

export interface Recipe {
  /** The fragments that one composition takes. */
  needNum: number;
  /** One result, or for `isChoice` those to choose from. */
  results: ItemPair[];
  isChoice: boolean;
}

/** The entries without a weight: what always comes, or what may be chosen. */
export function fixedGains(row: VQItemTbl): ItemPair[] {
  return (row.effect ?? []).filter((entry) => entry.length === 2).map(pairOf);
}

/** The entries of which each opening draws one. */
export function drawnGains(row: VQItemTbl): { gain: ItemPair; weight: number }[] {
  return (row.effect ?? [])
    .filter((entry) => entry.length > 2)
    .map((entry) => ({ gain: pairOf(entry), weight: Number(entry[2]) }));
}

/**
 * Whether using it gives goods. Some items of the bag are spent by a screen of their own: the renaming
 * card has no effect, and that of the double reward's reset is [[kind of reward, count]].
 */
export function givesGoods(row: VQItemTbl): boolean {
  if (!row.effect) return false;
  const isStock = ([key]: ItemPair) => typeof key === "string" || VQItemTbl.getCfg(key);
  return row.type !== tp_2 || fixedGains(row).every(isStock);
}

/** For the own title, unless another is named. Nothing for an item that composes into nothing. */
export function recipeOf(
  row: VQItemTbl | null | undefined,
  title = ownRecord()?.cLv ?? 1,
): Recipe | undefined {
  const entry = row && FRAGMENTS.includes(row.type) ? row.effect?.at(0) : undefined;
  if (!row || !entry) return undefined;
  const isChoice = row.type === tp_28;
  const results: ItemPair[] = isChoice
    ? (row.boxItemShow ?? []).map((piece) => inTierOf(title, piece))
    : [[entry[1], 1]];
  return { needNum: Number(entry[0]), results, isChoice };
}

/** Equipment is made in the tier that is found under this title. */
function inTierOf(title: number, [model, count]: ItemPair): ItemPair {
  const { type, quality } = VQEquipmentTbl.getCfg(Number(model)) ?? {};
  const tier = Math.ceil(title / TITLES_A_TIER);
  const made = VQEquipmentTbl.getAllCfg().find(
    (row) => row.grade === tier && row.type === type && row.quality === quality,
  );
  return [made?.id ?? model, count];
}

function pairOf([key, count]: (number | string)[]): ItemPair {
  return [key, Number(count)];
}
