import * as beasts from "./bosses/beasts";
import * as lords from "./bosses/lords";
import type { Lexicon, Look } from "./look";
import type { Limb } from "./puppet";

/** The characters that tell a boss; the last one in its name counts. */
export const bosses: Lexicon<(look: Look) => Limb[]> = [
  ["牛犀羊象猪", beasts.ox],
  ["鸟凤凰雀鸦鹰鸾枭鹏蝠", beasts.bird],
  ["狐猫狼犬", beasts.fox],
  ["龟鼋碑石岩山", beasts.tortoise],
  ["龙蛟螭蛇蟒鱼江河", beasts.dragon],
  ["虫蛆蚓沙蝎蛛蜈", beasts.worm],
  ["将帅俑兵卫军甲玉", lords.general],
  ["棺尸僵墓", lords.coffin],
  ["灯烛笼火焰后", lords.lanternQueen],
  ["镜妖巫姬月女", lords.mirror],
  ["偶傀儡师戏纸", lords.puppeteer],
  ["骨骷髅鬼魂王帝皇", lords.boneKing],
  ["树木藤花草", lords.tree],
  ["鼎饕餮铜兽", lords.cauldron],
];
