/** Every part in every state, with a word on it: what the sheet and the gallery show. */
import type { Shown } from "./compose";
import { type PartName, partNames, qualities, type Quality, sizeOf, statesOf } from ".";

/**
 * One tile of the sheet: sheet.ts draws `name` with `look` and sets `title` beneath the picture.
 */
export interface Specimen {
  name: PartName;
  /**
   * Holds the sample's word, sign or size plus either a state or a quality, never both.
   */
  look: Shown;
  title: string;
}

/**
 * Parts without an entry are still shown, with just a width and a state or quality. A state set
 * here would be lost, because the state specimens put their own on top.
 */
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
  headedTip: { word: "惊雷", width: 400, height: 230 },
  itemTip: { word: "青铜罗盘", width: 460, height: 320 },
  tipLine: { word: "攻击", width: 420 },
  inset: { word: "内嵌区", width: 360, height: 150 },
  hintBox: { word: "升到 60 级", width: 300, height: 110 },
  plaque: { word: "匾牌" },
  taskLine: { word: "主线 击败石牛" },
  strip: { word: "场景条" },
  mapStrip: { word: "地图条" },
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
  pageDots cell cellRing medalRing cellCover gleam emptyCellOnDark portraitRing enemyRing tip headedTip itemTip tipLine plaque
  taskLine strip mapStrip toast deck bottomBar pagesBar rewardBanner winBanner loseBanner chatLine speechBubble markBubble storyBox
  namePlate nameStrip skillButton coolDown costGem bossBar ownPlate enemyPlate guideHand guideRing
  guideCircle lightFret goldFret darkSeparator rays light`.split(/\s+/),
);

/** These come in the colours of all qualities. */
const graded = new Set<PartName>([
  "cell",
  "chip",
  "headedTip",
  "portraitRing",
  "skillButton",
  "row",
  "star",
]);

/**
 * Makes one specimen per state and, for graded parts, one more per quality. `specimens` joins
 * these lists after picking the parts for its ground.
 */
function specimensOf(name: PartName): Specimen[] {
  // The sample is spread last, so its width beats the cap: a part 1080 wide shrinks to 560, yet
  // `rewardBanner` keeps the 1080 of its sample. Spreading a missing sample adds nothing.
  const look: Shown = { width: Math.min(sizeOf(name)[0], 560), ...samples[name] };
  // The normal state is titled with the bare name, others get theirs added, as in "taskLine done".
  const states = statesOf(name).map((state) => ({
    name,
    look: { ...look, state },
    title: state === "normal" ? name : `${name} ${state}`,
  }));
  if (!graded.has(name)) return states;
  // `Object.entries` yields the keys as strings, so "4" must become the number 4 again; the cast
  // holds while the keys are the qualities themselves. The quality's own name is bound to `word`
  // because `name` is still needed for the part. A chip of quality 4 is titled "chip 4 珍".
  const grades = Object.entries(qualities).map(([key, { name: word }]) => ({
    name,
    look: { ...look, quality: Number(key) as Quality },
    title: `${name} ${key} ${word}`,
  }));
  // States come before grades, and the grades rise from 1 to 7. The sheet's sort is stable, so
  // specimens in the same height step of 30 keep this order.
  return [...states, ...grades];
}

/** Those for dark grounds, or those for paper. */
export const specimens = (isDark: boolean): Specimen[] =>
  partNames.filter((name) => dark.has(name) === isDark).flatMap(specimensOf);
