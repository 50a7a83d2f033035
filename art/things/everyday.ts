import { at, ink, inside, outline, path } from "../svg";
import { silver } from "./brush";
import { equip, equipment, equipmentNames, type Position } from "./equipment";
import { gemNames, gems, type Gem } from "./gems";
import { drawGood, type Good } from "./goods/goods";
import { goodsNames } from "./goods/names";
import { lettered, shardShape } from "./lettered";
import { tell, type Told } from "./tell";

const names = { ...goodsNames, ...gemNames, ...equipmentNames };

function draw(key: keyof typeof names, name: string, rank: number): string {
  if (key in gems) return gems[key as Gem]();
  if (key in equipment) return equip(key as Position, rank);
  return drawGood(key as Good, name);
}

/** One character tells only at the end of a name: a snow fox is no snow. */
const isSure = ({ word, end }: Told<string>, name: string): boolean =>
  word.length > 1 || !/\p{Script=Han}/u.test(name.slice(end).replace(/[子头把儿块片条个]/g, ""));

/** A drawing broken into a fragment. */
export const shard = (drawing: string): string =>
  path(shardShape, silver.fill) +
  inside(path(shardShape, ink), at(2, 0, drawing, { scale: 1.05 })) +
  path(shardShape, "none", outline(ink, 5));

const wholeOf = (name: string): string => name.replace(/[(（·].*$/, "").replace(/(碎片|残片)$/, "");

function thingIn(whole: string): Told<keyof typeof names> | undefined {
  const told = tell(names, whole);
  return told && isSure(told, whole) ? told : undefined;
}

/** Whether there is a picture for what a name speaks of. */
export const isEverydayThing = (name: string): boolean => thingIn(wholeOf(name)) !== undefined;

/** Draws what a name speaks of, and the name's character where no picture suits. */
export function everydayThing(name: string, rank: number): string {
  const whole = wholeOf(name);
  const told = thingIn(whole);
  if (!told) return lettered(name);
  const drawing = draw(told.key, whole, rank);
  return /(碎片|残片)$/.test(name) ? shard(drawing) : drawing;
}
