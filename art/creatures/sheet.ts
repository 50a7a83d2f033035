/*
 * Draws the creatures and bosses on one large sheet and saves it as a picture beside this module.
 * Each call of rows adds to the shared drawing and moves top down, so the calls stand in the order
 * seen on the sheet, and the page can only be built after the last one, when top is its full
 * height. Before that, a check stops the run if a kind has no example in the lists.
 */
import { writeFileSync } from "node:fs";
import { photographPage } from "../../tools/look/photographPage";
import type { Figure } from "../figure";
import { at, element, svg } from "../svg";
import { bosses } from "./bosses";
import { creature } from ".";
import { boss } from "./boss";
import { kinds } from "./kinds";
import type { Lexicon, Stage } from "./look";
import { withPalette } from "./palette";
import { bareFace, still } from "./portrait";

const words = (text: string): string[] => text.split(" ");

const pets = words(
  "雪狐 灵猫 赤虎 墨狼 石狮 幽熊 水鼠 金鼬 玉兔 铜猴 白鹿 铁牛 金羊 夜猪 红马 黄驼 玉象 青雀 玄枭 雪鹤 赤凤 紫蝠 风蝶 玄龟 金蟾 竹蛇 青龙 泥鳄 火鲤 赤蟹 幽蛛 翠虫 提灯萤 铁蝎 蓝蜗 谷灵 陶俑 僵尸 石像 山岩 红灯 怒焰 陶罐 铜箱 白骨 灵符 木偶 草参 翠葫 红菇",
);
const lords = words(
  "青铜牛 九头鸟 九尾雪狐 驮碑石龟 青江龙 赤沙虫 白玉将 木棺巨尸 红灯后 紫镜妖 幽傀儡师 玄冥帝 古树 铁鼎",
);
const growing = words("雪狐 玉兔 青龙 金蟾 赤凤 红菇 白鹿 幽猫");
const stages: Stage[] = [1, 2, 3];

const width = 1560;
let drawing = "";
let top = 0;

/** Sets drawings side by side in rows, each with its feet in the middle of its cell. */
function rows(list: string[], cellWidth: number, cellHeight: number): void {
  // Cells of 312 give 5 columns on a width of 1560, cells of 390 give 4.
  const columns = Math.floor(width / cellWidth);
  list.forEach((one, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    // The feet stand 20 above the lower edge of the cell, which leaves room for the name written
    // at y 16.
    drawing += at((column + 0.5) * cellWidth, top + (row + 1) * cellHeight - 20, one);
  });
  // A row that is only partly filled still takes its full height.
  top += Math.ceil(list.length / columns) * cellHeight;
}

const small = (figure: Figure, scale: number, x = 0): string => at(x, 0, still(figure), { scale });

const named = (name: string, figures: string): string =>
  figures +
  element("text", { y: 16, "font-size": 13, "text-anchor": "middle", fill: "#CFE3E4" }, name);

/** As a pet, as an enemy, and from behind. */
const threefold = (name: string): string => {
  const { front, back } = creature(name);
  const enemy = creature(name, { enemy: true }).front;
  return named(name, small(front, 0.46, -100) + small(enemy, 0.46) + small(back, 0.46, 100));
};

/**
 * Despite its name, address holds the SVG markup itself, which is embedded as an image of its own.
 */
const icon = (address: string): string =>
  element("image", {
    x: -24,
    y: -32,
    width: 48,
    height: 48,
    href: `data:image/svg+xml;base64,${Buffer.from(address).toString("base64")}`,
  });

rows(pets.map(threefold), 312, 128);
rows(
  growing.map((name) =>
    named(
      name,
      stages
        .map((stage, i) => small(creature(name, { stage }).front, 0.46, i * 112 - 116))
        .join(""),
    ),
  ),
  390,
  156,
);
rows(
  lords.map((name) => {
    const { front, back } = boss(name);
    return named(name, small(front, 0.36, -92) + small(back, 0.36, 94));
  }),
  390,
  206,
);
rows(
  [...pets.map((name) => creature(name)), ...lords.map(boss)].map((one) => icon(bareFace(one))),
  53,
  56,
);

/**
 * Keeps the rows of a lexicon in which no name's last character occurs. Only that last character
 * counts here, so a kind named earlier in a name is still reported.
 */
const absent = (lexicon: Lexicon<unknown>, names: string[]): string[] =>
  lexicon
    .map(([characters]) => characters)
    .filter((characters) => !names.some((name) => characters.includes(name.at(-1)!)));
const forgotten = [...absent(kinds, pets), ...absent(bosses, lords)];
if (forgotten.length) throw new Error(`Nobody on the sheet shows ${forgotten.join(", ")}`);

const page =
  `<meta charset="utf-8"><body style="margin:0;background:#1B4055;font-family:'Noto Sans CJK SC'">` +
  svg(drawing, [0, 0, width, top]);
const shot = await photographPage(page, width, top);
writeFileSync(new URL("sheet.png", import.meta.url), withPalette(shot));
