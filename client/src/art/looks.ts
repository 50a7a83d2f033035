import type { Quality } from "../../../art/parts";
import { heroLook, outfit } from "../../../art/people/look";
import { person } from "../../../art/people/person";
import { posed } from "../../../art/people/pose";
import { prop } from "../../../art/scenes/props";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";
import { band } from "./ornaments";

/** The looks by their numbers, with their qualities. A woman's cut stands 500 further on. */
const clothes: Record<string, [name: string, quality: Quality] | undefined> = {
  1: ["探宝短衫", 1],
  1001: ["探宝短衫", 1],
  7001: ["探宝短衫", 1],
  7003: ["青布褂", 2],
  7004: ["蓑衣", 3],
  7005: ["锦绣袍", 4],
  7006: ["铜甲", 4],
  7007: ["雪裘", 5],
  7008: ["灯会绣袍", 6],
};
const tents = { 7301: "tent", 7302: "roundTent", 7303: "dogTent" } as const;
const tentNames: typeof clothes = {
  7301: ["旧帐篷", 1],
  7302: ["圆毡帐", 4],
  7303: ["狗头帐", 5],
};
const WOMAN = "女";

/** A look as it hangs in the wardrobe: "7005", or its name in letters, "7005_name". */
export function lookPicture(address: Address): Drawing {
  const [id, isName] = address.name.split("_");
  const own = clothes[id] ?? tentNames[id];
  const [name, quality] = own ?? clothes[Number(id) - 500] ?? ["探宝短衫", 1];
  if (isName) return band(name, quality);
  if (id in tents) {
    const { box, drawing } = prop(tents[Number(id) as keyof typeof tents]);
    return placed(`look ${id}`, box, () => drawing);
  }
  return outfitPicture(own ? name : name + WOMAN);
}

const cutOf = (name: string): string => name.replace(WOMAN, "");

export const isOutfit = (name: string): boolean =>
  Object.values(clothes).some((look) => look?.[0] === cutOf(name));

/** Clothes are known by whoever wears them: "锦绣袍", or "锦绣袍女" on a woman. */
export function outfitPicture(name: string): Drawing {
  const sex = name.endsWith(WOMAN) ? "female" : "male";
  const look = { ...heroLook(sex, outfit(cutOf(name))), weapon: undefined };
  return placed(`outfit ${name}`, [-158, -304, 316, 316], () => posed(person(look).front));
}
