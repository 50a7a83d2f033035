import { sign, signFor, type SignKey, signs } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { framedSign } from "./firstSigns";

export const isSignKey = (name: string): name is SignKey => Object.hasOwn(signs, name);

/** A sign by its key or by the Chinese name of a function. */
export const signPicture = (name: string): Drawing =>
  framedSign(name, () => (isSignKey(name) ? sign(name) : signFor(name)));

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
