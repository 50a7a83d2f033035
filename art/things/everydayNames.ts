import { equipmentNames, gemNames, goodsNames } from "./goods/names";
import { tell, type Told } from "./tell";

const names = { ...goodsNames, ...gemNames, ...equipmentNames };

/** One character tells only at the end of a name: a snow fox is no snow. */
const isSure = ({ word, end }: Told<string>, name: string): boolean =>
  word.length > 1 || !/\p{Script=Han}/u.test(name.slice(end).replace(/[子头把儿块片条个]/g, ""));

export const wholeOf = (name: string): string =>
  name.replace(/[(（·].*$/, "").replace(/(碎片|残片)$/, "");

/** What the name of a whole thing speaks of. */
export function thingIn(whole: string): Told<keyof typeof names> | undefined {
  const told = tell(names, whole);
  return told && isSure(told, whole) ? told : undefined;
}

/** Whether there is a picture for what a name speaks of. */
export const isEverydayThing = (name: string): boolean => thingIn(wholeOf(name)) !== undefined;
