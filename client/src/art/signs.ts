import { closeSign } from "../../../art/things/signs/first";
import { mainSigns } from "../../../art/things/signs/mainScreen";
import type { SignKey } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { firstSign, framedSign } from "./firstSigns";
import { lazy } from "./lazy";

const others = lazy(() => import("../../../art/things/signs/signs"));

/**
 * The names by which the first screens ask: these need not fetch the names of all signs. A function that opens has
 * the sign of its entrance, to which that flies.
 */
const firstNames: Partial<Record<string, SignKey>> = {
  快速探宝: "boots",
  多倍探宝: "fast",
  大世界: "map",
  活动: "lantern",
  每日任务: "checklist",
  自动探宝: "auto",
  头衔: "vip",
  体力: "stamina",
  对话: "chat",
  探宝: "pickaxe",
  灵兽: "pets",
  玉币: "jade",
  营地: "camp",
  装备: "equipment",
  金币: "coin",
};

const isMain = (key: string): key is keyof typeof mainSigns => Object.hasOwn(mainSigns, key);

/** A sign by its key or by the Chinese name of a function. */
export function signPicture(name: string): Drawing {
  const key = firstNames[name] ?? name;
  return framedSign(name, () =>
    isMain(key)
      ? closeSign(mainSigns[key]())
      : (firstSign(key)?.svg() ?? others((art) => art.signFor(key))),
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
