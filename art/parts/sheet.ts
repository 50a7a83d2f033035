/**
 * One sheet of all parts in all states, and of screens made of them: `npx tsx sheet.ts` photographs it
 * as sheet.png. Any tool that reduces a picture to 230 colours then brings it below 600 kB.
 */
import { execFileSync } from "node:child_process";
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { show, type Shown } from "./compose";
import { part, type PartName, partNames, qualities, type Quality, sizeOf, statesOf } from ".";
import { dialog, mail, together } from "./samples";

const samples: Partial<Record<PartName, Shown>> = {
  primaryButton: { word: "领取" },
  secondaryButton: { word: "取消" },
  dangerButton: { word: "分解" },
  plainButton: { word: "重置" },
  blueButton: { word: "来源" },
  roundButton: { sign: "settings" },
  medal: { word: "邮件", sign: "mail" },
  mainAction: { word: "探宝", sign: "pickaxe" },
  deckButton: { word: "自动", sign: "auto" },
  tab: { word: "奖励" },
  bottomPage: { word: "探险", sign: "expedition" },
  redCount: { word: "5" },
  chip: { word: "珍品" },
  redChip: { word: "新服" },
  goldChip: { word: "限时" },
  azureChip: { word: "世界" },
  jadeChip: { word: "好友" },
  darkChip: { word: "法宝" },
  timeTag: { word: "2天" },
  levelTag: { word: "58" },
  pennant: { word: "限" },
  priceLine: { word: "5", sign: "stamina" },
  currency: { word: "3280", sign: "jade" },
  cell: { word: "20" },
  bar: { word: "640/1000" },
  scrollTrack: { height: 150 },
  scrollThumb: { height: 150 },
  tick: { word: "不再提示" },
  input: { word: "阿满的探宝团" },
  comboBox: { word: "按品质" },
  dropList: { height: 220 },
  stepper: { word: "12" },
  window: { width: 460, height: 340 },
  dialog: { width: 460, height: 340 },
  sheet: { width: 460, height: 250 },
  ribbon: { word: "标题" },
  tip: { word: "提示框", width: 400, height: 230 },
  itemTip: { word: "青铜罗盘", width: 460, height: 320 },
  tipLine: { word: "攻击", width: 420 },
  inset: { word: "内嵌区", width: 360, height: 150 },
  hintBox: { word: "升到 60 级", width: 300, height: 110 },
  plaque: { word: "匾牌" },
  taskLine: { word: "主线 击败石牛" },
  strip: { word: "场景条" },
  toast: { word: "获得 灵石 x20" },
  deck: { width: 620, height: 250 },
  rewardBanner: { word: "恭喜获得", width: 1080 },
  winBanner: { word: "胜利", width: 1080 },
  loseBanner: { word: "惜败", width: 1080 },
  row: { word: "清扫墓室", width: 350, height: 120 },
  treeRow: { word: "古墓图鉴" },
  treeLeaf: { word: "第 8 间墓室" },
  chatOther: { word: "三缺一，来个会修灯的" },
  chatOwn: { word: "我带狗，算不算两个？" },
  chatNotice: { word: "小鱼加入了探宝团" },
  chatLine: { word: "三缺一，来个会修灯的" },
  speechBubble: { word: "汪！这里有宝！" },
  markBubble: { word: "!" },
  storyBox: { word: "门后面有风声……", height: 240 },
  namePlate: { word: "阿满" },
  nameStrip: { word: "石牛" },
  skillButton: { word: "惊雷" },
  coolDown: { word: "2", value: 0.6 },
  costGem: { word: "3" },
  bossBar: { word: "x3" },
  ownPlate: { word: "阿满" },
  enemyPlate: { word: "石牛" },
  heightLines: { width: 360, height: 240 },
  rays: { width: 240, height: 240 },
  light: { width: 200, height: 200 },
};

/** These lie on scenes and other dark grounds. */
const dark = new Set<string>(
  `blueButton medal mainAction deckButton bottomPage timeTag levelTag priceLine currency starsOnDark beads
  pageDots cell cellCover gleam emptyCellOnDark portraitRing enemyRing tip itemTip tipLine plaque taskLine
  strip toast deck bottomBar rewardBanner winBanner loseBanner chatLine speechBubble markBubble storyBox
  namePlate nameStrip skillButton coolDown costGem bossBar ownPlate enemyPlate guideHand guideRing
  guideCircle lightFret goldFret darkSeparator rays light`.split(/\s+/),
);

/** These come in the colours of all qualities. */
const graded = new Set<PartName>(["cell", "chip", "tip", "portraitRing", "skillButton", "row"]);

interface Figure {
  html: string;
  height: number;
}

function figure(name: PartName, look: Shown, title: string): Figure {
  const { box, label = box } = part(name, look);
  const [left, top, width, high] = box;
  const right = Math.max(left + width, label[0] + label[2]);
  const height = Math.max(top + high, label[1] + label[3]) - top;
  const style = `width:${right - left}px;height:${height}px`;
  const picture = `<div class="part" style="${style}">${show(name, -left, -top, look)}</div>`;
  return { html: `<figure>${picture}${title}</figure>`, height };
}

function figures(name: PartName): Figure[] {
  const look: Shown = { width: Math.min(sizeOf(name)[0], 560), ...samples[name] };
  const states = statesOf(name).map((state) =>
    figure(name, { ...look, state }, state === "normal" ? name : `${name} ${state}`),
  );
  if (!graded.has(name)) return states;
  const grades = Object.entries(qualities).map(([key, { name: word }]) =>
    figure(name, { ...look, quality: Number(key) as Quality }, `${name} ${key} ${word}`),
  );
  return [...states, ...grades];
}

const floor = ({ height }: Figure): number => Math.ceil(height / 30);

/** The highest first, so that little room is lost. */
function shelf(title: string, isDark: boolean): string {
  const shown = partNames
    .filter((name) => dark.has(name) === isDark)
    .flatMap(figures)
    .sort((a, b) => floor(b) - floor(a));
  const ground = isDark ? "dark" : "paper";
  return `<article class="${ground}"><h2>${title}</h2>${shown.map(({ html }) => html).join("")}</article>`;
}

const screen = (title: string, content: string): string =>
  `<section><h2>${title}</h2><div class="screen">${content}</div></section>`;

/** The same screen in the drawing of the whole look, which is 5880 units wide. */
const look = new URL("../../docs/look.html", import.meta.url);
const original = (column: number): string =>
  `<iframe src="${look}" style="left:${-90 - column * 1155}px"></iframe>`;

const page = `<meta charset="utf8"><style>
body { margin: 40px; background: #CBD9D5; font: 28px "Noto Sans CJK SC"; color: #5A6B6C }
div { position: absolute } svg { width: 100%; height: 100%; overflow: visible }
section { display: inline-block; margin-right: 30px } h2 { margin: 0; color: #2B4650 }
.screen { position: relative; width: 1080px; height: 2160px; overflow: hidden; border-radius: 54px }
iframe { position: absolute; top: -170px; width: 5880px; height: 7000px; border: 0 }
article { margin: 30px 0; padding: 20px 30px; border-radius: 36px }
.paper { background: #F7EFDC } .dark { background: #1A3F52; color: #A9C8CE } .dark h2 { color: #E6F2F2 }
figure { display: inline-block; margin: 14px; text-align: center; vertical-align: bottom }
.part { position: relative; margin: 0 auto 6px }
</style>${[
  screen("the look", original(2)),
  screen("made of parts", mail()),
  screen("the look", original(4)),
  screen("made of parts", dialog()),
  screen("more parts together", together()),
].join("")}${shelf("Parts on paper", false)}${shelf("Parts on dark grounds", true)}`;

const folder = mkdtempSync(join(tmpdir(), "sheet-"));
const file = join(folder, "sheet.html");
writeFileSync(file, page);
const options = [
  "--headless",
  "--no-sandbox",
  "--hide-scrollbars",
  "--force-device-scale-factor=0.5",
  "--window-size=5640,6084",
  `--screenshot=${fileURLToPath(new URL("sheet.png", import.meta.url))}`,
];
execFileSync("chromium", [...options, `file://${file}`], { stdio: "ignore" });
rmSync(folder, { recursive: true });
