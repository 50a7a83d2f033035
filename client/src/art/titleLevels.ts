/*
 * Turns a title level into the sign of its grade, three levels to a grade.
 */
import type { SignKey } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { signPicture } from "./signs";

const LEVELS_A_GRADE = 3;
const EMBLEMS: readonly SignKey[] = [
  "lantern",
  "compass",
  "collectibles",
  "torch",
  "treasureMap",
  "tomb",
  "pickaxe",
  "book",
  "soulLamp",
  "title",
];

/** "entry_id_" + a title level: the emblem of its grade. */
export function titleEmblem({ name }: Address): Drawing {
  // Levels 1 to 3 give "lantern", 4 gives "compass"; beyond 30 the list ends and "title" stands
  // in.
  return signPicture(EMBLEMS[Math.floor((numberIn(name) - 1) / LEVELS_A_GRADE)] ?? "title");
}
