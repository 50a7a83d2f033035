/*
 * Makes a picture out of nothing but a name. The name is reduced to one character, this picks the
 * shape, and toneOf() picks the colours; lettered() then lays the shape, a gloss and the character
 * on top of each other. Where no character decides, a hash of the name does, so the same name
 * gives the same picture without anything being stored. The medal at the end skips these choices
 * and draws the character it is given.
 */
import { at, hash, ink, outline, path, vertical } from "../svg";
import { colours, toneOf, letter } from "./letter";

/**
 * The outlines have to stay centred on 0, 0: lettered() draws the same path again at 0.8 for the
 * gloss, which shrinks it towards that point.
 */
const shapes = {
  orb: "M0-42A42 42 0 1 1 0 42A42 42 0 1 1 0-42Z",
  gem: "M-22-38H22L42-12L0 42L-42-12Z",
  ore: "M-18-40L16-42L40-16L42 16L20 40L-16 42L-42 14L-38-18Z",
  shard: "M-12-44L20-30L14-10L40 6L18 42L-14 30L-40 34L-30-6Z",
  flask:
    "M-14-44H14V-32H10V-18C34-8 44 8 40 26C36 40 20 42 0 42S-36 40-40 26C-44 8-34-8-10-18V-32H-14Z",
  blade: "M0-47L19-24V10H34V22H12V44H-12V22H-34V10H-19V-24Z",
  shield: "M0-44L38-30V2C38 26 20 38 0 46C-20 38-38 26-38 2V-30Z",
  scroll:
    "M-34-42H34Q42-42 42-34T34-26H30V26H34Q42 26 42 34T34 42H-34Q-42 42-42 34T-34 26H-30V-26H-34Q-42-26-42-34T-34-42Z",
  pouch: "M-22-44Q-8-36 0-42Q8-36 22-44L16-24C50-2 46 42 0 42S-50-2-16-24Z",
  plaque: "M-20-46H20V-36H30Q36-36 36-30V30L22 44H-22L-36 30V-30Q-36-36-30-36H-20Z",
  egg: "M0-46C26-46 40-8 40 10C40 32 22 44 0 44S-40 32-40 10C-40-8-26-46 0-46Z",
  box: "M-34-34H34L42-8V34Q42 40 36 40H-36Q-42 40-42 34V-8Z",
};
type Shape = keyof typeof shapes;

/**
 * Characters that call for a shape. The shard has no row because the end of the name decides it.
 * No character stands in two rows; if one did, the upper row would win.
 */
const shapeOf: Partial<Record<Shape, string>> = {
  blade: "剑刀斧枪戟矛弓刃",
  flask: "丹药水酒露油",
  ore: "石矿铁铜晶砂",
  gem: "玉珠宝钻",
  shield: "甲盾衣袍铠盔靴",
  scroll: "书卷图诀谱符券",
  pouch: "袋包囊",
  plaque: "令牌证印卡",
  egg: "蛋卵",
  box: "箱盒匣",
  orb: "币灯镜铃盘",
};
/**
 * The hash picks by position, so adding, removing or moving an entry changes the shape of names
 * that are drawn already.
 */
const anyShape: Shape[] = ["orb", "gem", "plaque", "pouch", "box", "scroll"];

const isShard = (name: string): boolean => name.endsWith("碎片");

/** The character that stands for a name. */
function glyphOf(name: string): string {
  // Spreading the string keeps characters beyond 16 bits whole. Latin letters and digits lie below
  // the limit and drop out, as do the listed filler words: 木块 leaves 木, and 玄铁剑碎片 leaves 玄铁剑, of
  // which the last character counts.
  const han = [...name.replace(/碎片$/, "")].filter(
    (char) => char > "\u2e80" && !"子头把儿块片条个".includes(char),
  );
  // A name such as ABC leaves nothing and gets 宝, which shapeFor() finds in the gem row.
  return han.at(-1) ?? "宝";
}

function shapeFor(name: string, glyph: string): Shape {
  // This must come before the search by character, or 玄铁剑碎片 would become a blade because of its 剑.
  if (isShard(name)) return "shard";
  const known = (Object.keys(shapeOf) as Shape[]).find((shape) => shapeOf[shape]?.includes(glyph));
  // Reached when the character is in no row. The remainder depends on the name alone, so the
  // choice stays the same.
  return known ?? anyShape[hash(name) % anyShape.length]!;
}

/**
 * How far the character is moved from the middle, downwards if positive. The flask's belly lies
 * below its neck, hence 12; the gem narrows towards the bottom, hence -6. Shapes without an entry
 * use 0.
 */
const letterHeight: Partial<Record<Shape, number>> = {
  flask: 12,
  pouch: 10,
  blade: -4,
  gem: -6,
  box: 12,
  egg: 4,
};

/** A thing of which no picture exists: its character on a shape and a colour that suit it. */
export function lettered(name: string): string {
  const glyph = glyphOf(name);
  const shape = shapeFor(name, glyph);
  // The colour may come from another character than the glyph: in 玉剑 the 剑 gives glyph and blade,
  // but the tones know just 玉, which gives the second set.
  const [light, dark, edge] = colours[toneOf(name)]!;
  const d = shapes[shape];
  return (
    path(d, vertical(light, dark), outline(edge, 5)) +
    at(0, -2, path(d, vertical([0, "#FFFFFF", 0.75], [0.55, "#FFFFFF", 0])), { scale: 0.8 }) +
    letter(glyph, letterHeight[shape] ?? 0, shape === "blade" ? 40 : 46, "#FFFDF2", edge)
  );
}

export const shardShape = shapes.shard;

/** A medal with one character, for functions that no sign suits. */
export const letteredMedal = (char: string): string =>
  path(
    "M0-45A45 45 0 1 1 0 45A45 45 0 1 1 0-45Z",
    vertical("#FFE9A0", "#D98F25", "#8C4F12"),
    outline(ink, 5),
  ) +
  path(
    "M0-35A35 35 0 1 1 0 35A35 35 0 1 1 0-35Z",
    vertical("#4E93AC", "#1D4A62", "#123247"),
    outline(ink, 3),
  ) +
  letter(char, 0, 44, "#FFE9A0", ink);
