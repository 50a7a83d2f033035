import { closeSign } from "../../../art/things/signs/first";
import { mainSigns } from "../../../art/things/signs/mainScreen";
import { signNames } from "../../../art/things/signs/names";
import type { SignKey } from "../../../art/things/signs/signs";
import { tell } from "../../../art/things/tell";
import type { Drawing } from "../../../engine/res/drawing";
import { firstSign, framedSign } from "./firstSigns";
import { lazy } from "./lazy";

const others = lazy(() => import("../../../art/things/signs/signs"));

/** Signs that no name speaks of. */
const MUTE = ["starHalf", "starEmpty", "crown1", "crown2", "crown3"];

const isMain = (key: string): key is keyof typeof mainSigns => Object.hasOwn(mainSigns, key);

export const isSignKey = (name: string): name is SignKey =>
  Object.hasOwn(signNames, name) || !!firstSign(name) || MUTE.includes(name);

/** A sign by its key or by the Chinese name of a function. */
export function signPicture(name: string): Drawing {
  const key = isSignKey(name) ? name : (tell(signNames, name)?.key ?? "");
  return framedSign(name, () =>
    isMain(key)
      ? closeSign(mainSigns[key]())
      : (firstSign(key)?.svg() ??
        others((art) => (isSignKey(name) ? art.sign(name) : art.signFor(name)))),
  );
}

/** By the `showTabIcon` of a ranking; that of an unselected tab ends in "_n". */
const RANKINGS: Record<string, string> = {
  power: "战力",
  title: "头衔",
  pet: "灵兽",
  explore: "探宝",
  antique: "古董",
  boss: "首领",
  season: "赛季",
  world: "大世界",
  tower: "塔",
  guild: "探宝团",
  trial: "试炼",
  maze: "迷宫",
  travel: "旅行",
  escort: "押车",
  wonder: "奇观",
  treasure: "宝箱",
  material: "挖宝",
};

export function rankingSign(name: string): Drawing {
  const key = name.replace(/_n$/, "");
  return signPicture(RANKINGS[key] ?? key);
}
