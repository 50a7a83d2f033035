/*
 * Gives the treasures Chinese words, several to a key and parted by single spaces. The first three
 * tables take their key types from the drawing tables, so a drawing without words, or words
 * without a drawing, stops the type check. The imports are types only and load no drawing code at
 * run time.
 */
import type { artifacts } from "./artifacts";
import type { Cells } from "./collectibles";
import type { lingbao } from "./lingbao";
import type { magicWeapons } from "./magicWeapons";

export const magicWeaponNames: Record<keyof typeof magicWeapons, string> = {
  gourd: "葫芦 瓶 壶",
  umbrella: "伞 罗伞",
  flyingSword: "剑 飞剑 刀 刃",
  palmFan: "扇 芭蕉扇",
  spiritBell: "铃 钟",
  trigramMirror: "镜 八卦",
  mountainSeal: "印 玺 山",
  pagoda: "塔 楼",
  cauldron: "鼎 炉",
  lotusLamp: "灯 莲 烛",
  dragonPearl: "珠 丹",
  goldenHoop: "环 圈 镯 轮",
  silkSash: "绫 绳 索 带",
  judgeBrush: "笔",
  starChart: "图 卷 书 符",
  whisk: "尘 拂尘 拂",
  rattleDrum: "鼓",
  soulBanner: "旗 幡",
  lute: "琴 琵琶 笛 箫",
  almsBowl: "钵 盆 碗",
  ruyi: "如意",
  dragonStaff: "杖 棍 棒 枪 戟 鞭",
};

/**
 * A word may be part of a longer one under another key: 刀 belongs to oldSword, 刀币 to knifeCoin.
 */
export const artifactNames: Record<keyof typeof artifacts, string> = {
  squareDing: "鼎 方鼎",
  wineTripod: "爵 杯 觚 盏",
  blueVase: "瓶 青花 瓷",
  chimeBell: "钟 铃 编钟",
  jadeRing: "璧 环 玉",
  jadeTube: "琮",
  clayWarrior: "俑 兵俑",
  clayHorse: "马 骆驼 三彩",
  bronzeMask: "面具 面 像",
  bronzeTree: "树 神树",
  lacquerBox: "盒 匣 漆",
  jadeCicada: "蝉",
  phoenixCrown: "冠 凤冠 钗 簪",
  oldSword: "剑 刀 戈",
  tigerTally: "虎符 虎 符",
  bronzeMirror: "镜",
  palaceLamp: "灯 宫灯",
  knifeCoin: "币 钱 刀币",
  oracleShell: "甲骨 龟 骨",
  mountainCenser: "炉 香炉",
  jadeDragon: "龙 玦 佩",
  porcelainPillow: "枕",
  carvedStone: "石 碑 砖 砚",
  scrollJar: "画 卷 缸 书",
};

export const lingbaoNames: Record<keyof typeof lingbao, string> = {
  pearl: "珠 丹 玉",
  bell: "铃 钟",
  gourd: "葫 葫芦 瓶",
  lantern: "灯 火 烛",
  mirror: "镜",
  book: "书 卷 典 符",
  sword: "剑 刀 刃",
  shield: "盾 甲",
  cloud: "云 雨 风",
  mimicBox: "盒 匣 箱 妖盒",
  umbrella: "伞",
  cauldron: "鼎 炉",
};

/**
 * Only the sizes are checked against Cells. The inner keys are plain strings, so the compiler does
 * not notice a misspelt one. Words also recur between tables: 剑 is found in all four.
 */
export const collectibleNames: Record<Cells, Record<string, string>> = {
  "1x1": { snuffBottle: "瓶 壶", goldToad: "蟾 金", jadeRabbit: "兔 玉" },
  "1x2": { plumVase: "瓶", courtLady: "俑 女 侍", craneLamp: "灯 鹤 烛" },
  "2x1": { ruyi: "如意", stoneFish: "鱼", goldComb: "梳 篦" },
  "2x2": { greatDing: "鼎", ritualMask: "面具 傩", fishPlate: "盘 镜 碟" },
  "1x3": { kingSword: "剑 刀 戈", jadeSceptre: "杖 圭", bambooFlute: "笛 箫" },
  "3x1": { zither: "琴 瑟 筝", handscroll: "卷 画 图", dragonWhip: "鞭 龙 带" },
  "2x3": { turtleStele: "碑 龟", jadeSuit: "衣 甲", towerBell: "钟" },
  "3x2": { warChariot: "车", towerShip: "船 舟", paintedScreen: "屏" },
  "3x3": { templeModel: "塔 楼 阁", dragonThrone: "椅 座", guardianBeast: "狮 兽 像" },
};
