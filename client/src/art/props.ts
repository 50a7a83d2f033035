/*
 * Turns a name into one of the known props, finds what that prop looks like once opened, and makes
 * its picture. A name is tried as a prop's own name, then as a numbered box, then against the
 * Chinese words, and last against the spellings.
 */
import { isProp, prop, type PropName } from "../../../art/scenes/props";
import { tell } from "../../../art/things/tell";
import { clamp } from "../../../engine/core";
import type { Drawing } from "../../../engine/res/drawing";
import { matching, numberIn } from "./address";
import { once, placed } from "./drawings";

/** The Chinese names of props that the tables use. */
const words: Partial<Record<PropName, string>> = {
  tent: "帐篷",
  roundTent: "毡帐",
  dogTent: "狗头帐",
  boat: "船",
  bathTub: "木盆 澡桶 澡盆",
  jadeTub: "白玉澡盆",
  rock: "石头",
  chest1: "箱子 木箱",
  chest4: "大宝箱",
  basketBed: "窝",
  sackBed: "麻袋窝",
  cloudBed: "云锦狗窝",
  teaTable: "茶几 桌",
  squareTable: "八仙桌",
  sofa: "椅",
  bambooChair: "竹椅",
  grandChair: "太师椅",
  stove: "灶",
  copperStove: "铜灶",
  clock: "挂钟",
  fishBowl: "鱼缸",
  bookcase: "书架",
  swing: "秋千",
  bridge: "桥",
  lionStatue: "石狮",
  stall: "小摊 货郎 铺子",
  cushion: "被子 坐垫",
  caveLair: "地裂",
};

/**
 * Most spellings are tied to the start of the name by "^"; "dz_gu" has to be the whole name.
 */
const spellings: [RegExp, PropName][] = [
  [/dixiadongfu|door/i, "stoneDoor"],
  [/baoxiang|kuaidi/, "chest3"],
  [/^idol/, "lionStatue"],
  [/^ore_iron/, "goldVein"],
  [/^ore_fruit/, "blossomTree"],
  [/^ore_china/, "brokenJar"],
  [/^dz_gu$/, "drum"],
  [/hunqi/, "stoneLantern"],
  [/juanzhou/, "noticeBoard"],
  [/zazhuan/, "stoneBox"],
  [/^trap/i, "trapArmed"],
  [/cave/i, "caveLair"],
];

export function propNamed(name: string): PropName | undefined {
  if (isProp(name)) return name;
  // "box3" becomes "chest3". The number is held between 1 and 5, so "box9" ends at "chest5".
  const chest = /^box\d$/.test(name) && `chest${clamp(numberIn(name), 1, 5)}`;
  if (chest && isProp(chest)) return chest;
  const told = tell(words, name);
  // The word must reach the end of the name, otherwise the spellings decide.
  return told?.end === name.length ? told.key : matching(name, spellings);
}

/** What a prop turns into when it is opened, sprung or pulled. */
export function openedProp(name: PropName): PropName | undefined {
  const opened = name.replace(/Off$/, "On").replace(/Armed$/, "Sprung");
  // A name with neither ending comes out of the replacing unchanged and is itself a prop, so
  // without the last test it would count as its own opened state.
  return [`${name}Open`, opened].filter(isProp).find((other) => other !== name);
}

export function propPicture(name: PropName): Drawing {
  const { box, drawing } = prop(name);
  return placed(
    `prop ${name}`,
    box,
    once(drawing, () => prop(name).drawing),
  );
}
