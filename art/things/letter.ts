/** What stands for a name: its colour, and a character drawn with an edge. */
import { element, hash, outline } from "../svg";

/** Light, dark and edge, in the order of the tones. */
export const colours = [
  ["#FFF0B8", "#F2A93A", "#8A4A0A"],
  ["#D4F7E4", "#45B592", "#12544A"],
  ["#D9F0FF", "#4C9BDC", "#133F73"],
  ["#FFD3C2", "#EA6446", "#74190F"],
  ["#EBDCFF", "#9A68DE", "#3D1B78"],
  ["#F1F4EC", "#A9B7B0", "#3B4A48"],
  ["#FFE2BF", "#C97F3E", "#5E2E0E"],
  ["#E9F7B8", "#8CB83A", "#38540E"],
] as const;

const toneWords = [
  "金铜钱币阳灯蜜",
  "玉翠草木竹毒",
  "水冰雷星盐",
  "火赤血丹蛋",
  "魂幽梦符",
  "铁石银锁",
  "骨皮布匣绳",
  "风叶",
];

/** The colour of a name, 0 to 7: its last telling character decides, else chance that stays the same. */
export function toneOf(name: string): number {
  const telling = [...name]
    .reverse()
    .find((char) => toneWords.some((words) => words.includes(char)));
  return telling
    ? toneWords.findIndex((words) => words.includes(telling))
    : (hash(name) >>> 6) % colours.length;
}

export const letter = (char: string, y: number, size: number, fill: string, edge: string): string =>
  element(
    "text",
    {
      y: y + size * 0.365,
      "font-family": "Noto Sans CJK SC, sans-serif",
      "font-size": size,
      "font-weight": 700,
      "text-anchor": "middle",
      "paint-order": "stroke",
      fill,
      ...outline(edge, size * 0.19),
    },
    char,
  );
