import { heroLook, type Look, outfit } from "../../../art/people/look";
import { person } from "../../../art/people/person";
import { posed } from "../../../art/people/pose";
import { prop } from "../../../art/scenes/props";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";
import { title } from "./ornaments";

/** The looks by their numbers: the clothes first, then the tents. */
const clothes: Record<string, string | undefined> = {
  1: "探宝短衫",
  2: "探宝短衫",
  1001: "探宝短衫",
  1501: "探宝短衫",
  7003: "青布褂",
  7004: "蓑衣",
  7005: "锦绣袍",
  7006: "铜甲",
  7007: "雪裘",
  7008: "灯会绣袍",
};
const tents = { 7301: "tent", 7302: "roundTent", 7303: "dogTent" } as const;
const tentNames: Record<string, string | undefined> = {
  7301: "旧帐篷",
  7302: "圆毡帐",
  7303: "狗头帐",
};
const WOMANS = ["2", "1501"];

/** A look as it hangs in the wardrobe: "7005", or its name in letters, "7005_name". */
export function lookPicture(address: Address): Drawing {
  const [id, isName] = address.name.split("_");
  if (isName) return title({ ...address, name: clothes[id] ?? tentNames[id] ?? "外观" });
  if (id in tents) {
    const { box, drawing } = prop(tents[Number(id) as keyof typeof tents]);
    return placed(`look ${id}`, box, () => drawing);
  }
  return outfitPicture(clothes[id] ?? "探宝短衫", WOMANS.includes(id) ? "female" : "male");
}

export const isOutfit = (name: string): boolean => Object.values(clothes).includes(name);

/** Clothes are known by whoever wears them. */
export function outfitPicture(name: string, sex: Look["sex"] = "male"): Drawing {
  const look = { ...heroLook(sex, outfit(name)), weapon: undefined };
  return placed(`outfit ${sex} ${name}`, [-158, -304, 316, 316], () => posed(person(look).front));
}
