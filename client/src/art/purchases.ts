/*
 * Chooses the picture for a name on the purchase screens: a title in words, a heap of jade, the
 * shelf or a stage. The tests run in that order, and a name that nothing else claims falls back to
 * the counter.
 */
import { STAGE } from "../../../art/scenes/places/idling";
import { HEAP, jadeHeap, purchaseStages, SHELF, shelf } from "../../../art/scenes/places/purchases";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { title } from "./ornaments";

/** The words on the funds' screens. */
const WORDS: Readonly<Record<string, string>> = {
  title_growth: "成长基金",
  title_pet: "灵兽基金",
  zi1: "买一回领到九十级",
  2000: "两卷各值400%",
};

const STAGES: Readonly<Record<string, string>> = {
  top_growth: "growth",
  top_pet: "pet",
  bgTop: "growth",
};

/** A heap of jade, a small stage, or words on a band. */
export function purchasePicture(address: Address): Drawing {
  const { name } = address;
  if (name in WORDS) return title({ ...address, name: WORDS[name] });
  if (name.startsWith("jade"))
    return placed(`jade heap ${name}`, HEAP, () => jadeHeap(numberIn(name)));
  if (name === "shelf") return placed("purchase shelf", SHELF, shelf);
  // "top_pet" is drawn by the stage "pet"; a name without an entry in STAGES is looked up as it
  // stands.
  const draw = purchaseStages[STAGES[name] ?? name] ?? purchaseStages.counter;
  return placed(`purchase ${name}`, STAGE, draw);
}
