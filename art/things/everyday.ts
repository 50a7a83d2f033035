/*
 * Turns an item's name into a picture: the name is cut down to the whole thing, matched to a key
 * and drawn, then given its own mark, veil or broken form where the name asks for it.
 */
import { equip, equipment, type Position } from "./equipment";
import { thingIn, wholeOf } from "./everydayNames";
import { gems, type Gem } from "./gems";
import { drawGood, type Good } from "./goods/goods";
import { ownMarks } from "./goods/ownMarks";
import { veiled } from "./goods/village";
import { lettered } from "./lettered";
import { emblazoned, marked } from "./marks";
import { shard } from "./shard";

function draw(key: Good | Gem | Position, name: string, rank: number): string {
  if (key in gems) return gems[key as Gem]();
  if (key in equipment) return equip(key as Position, rank, name);
  return drawGood(key as Good, name);
}

/** Draws what a name speaks of, and the name's character where no picture suits. */
export function everydayThing(name: string, rank: number): string {
  const whole = wholeOf(name);
  const told = thingIn(whole);
  if (!told) return lettered(name);
  const own = ownMarks[whole];
  const plain = draw(told.key, whole, rank);
  const bear = told.key === "badge" ? emblazoned : marked;
  const drawing = own ? bear(plain, own) : plain;
  // The full name is tested here, since `whole` has lost the ending for fragments. A veiled thing
  // returns first and is never broken.
  if (name.startsWith("蒙布")) return veiled(drawing, name);
  return /(碎片|残片)$/.test(name) ? shard(drawing) : drawing;
}
