/** What the town talks of: to nobody about what he has not met himself. */
import { actOf } from "../../../client/src/module/VQLevel/rules";
import { VQAreaTbl, VQMonsterTbl } from "../../../client/src/tbl";
import { daysBetween, weekday } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { isOnline } from "../friends/presence";
import { draw, repertoireOf } from "./speech";

/** By the last chapter (第n幕) that a player has been through when he knows it. */
const TOPICS: readonly [act: number, topic: RegExp][] = [
  [1, /柳青|铁鼎|不还斋/],
  [2, /石敢|娘娘/],
  [3, /石牛|俑人|铁心|小鱼|墨掌柜|长明灯|竞技场|悬赏/],
  [4, /雾|打呼噜|往上滴水/],
  [5, /狐狸|云娘/],
  [6, /木生/],
  [7, /阿九|潮/],
  [8, /戏台|地裂/],
  [9, /迷宫|掷了/],
  [11, /拍卖行/],
];
const GAPS = /\{(\w+)\}/g;
const LANDS = 13;
/** From this number on, a land's monsters are others of them with 大 before the name. */
const BIG_ONES = 9;

const THINGS =
  "灯罩 草帽 算盘 茶壶 扫帚 板凳 铜铃 账本 竹筐 锅盖 门环 雨伞 枕头 罗盘 水桶 拐杖 铜镜 风筝 砚台 笛子 棋盘 蓑衣 饭盒 木屐 花盆 梳子 烛台 酒壶 斗笠 钱袋 铁勺";
const DISHES =
  "萝卜汤 桂花糕 葱油饼 豆腐脑 酸菜面 糖藕 烤红薯 茶叶蛋 莲子羹 粽子 咸菜粥 炒年糕 芝麻糊 鱼丸汤 南瓜饼 腊八粥 馄饨 糯米团 蘑菇饭 酱萝卜 绿豆糕 麦芽糖 烧饼 小米粥 竹筒饭 炸藕盒 凉粉 枣泥饼 菜包子";

/** By gap; none for what the listeners know nothing of yet. */
type Names = Record<string, readonly string[]>;

/** The last chapter of all that the words speak of; 0 for what everybody knows. */
export const actOfTopics = (text: string): number =>
  Math.max(0, ...TOPICS.flatMap(([act, topic]) => (topic.test(text) ? act : [])));

/** How many chapters he has been through. */
export const actsOf = ({ seen }: Player): number =>
  actOf(Math.floor(seen.vq_exploreChapterData.maxBossId / 1000));

/** What fills the gaps of a saying, for listeners who have been through so many chapters. */
function namesFor(server: GameServer, acts: number, cast: readonly Player[], time: number): Names {
  const land = VQAreaTbl.getCfg(acts + 1)?.region ?? LANDS + 1;
  return {
    place: VQAreaTbl.getAllCfg().flatMap(({ id, name }) => (id <= acts ? name : [])),
    monster: VQMonsterTbl.getAllCfg().flatMap(({ id, name }) =>
      id < land * 100 && id % 100 < BIG_ONES ? name : [],
    ),
    mate: cast.flatMap((one) => (isOnline(one) ? [] : one.seen.nickname)),
    weekday: [`周${"一二三四五六日"[weekday(time) - 1]}`],
    thing: THINGS.split(" "),
    dish: DISHES.split(" "),
  };
}

/** One of the scenes that everybody who is online understands, its gaps filled with other names on each day. */
export function sceneFor(
  server: GameServer,
  played: number[],
  scenes: readonly (readonly string[])[],
  cast: readonly Player[],
  time = server.now,
): string[] {
  const acts = Math.min(...server.online.map(actsOf));
  const names = namesFor(server, acts, cast, time);
  const scene = draw(repertoireOf(server), played, scenes, (lines) => {
    const text = lines.join();
    const gaps = [...text.matchAll(GAPS)];
    const isKnown = gaps.every(([, gap]) => names[gap].length > 0);
    return isKnown && actOfTopics(text) <= acts;
  });
  if (!scene) return [];
  const turn = daysBetween(server.openedAt, server.now) + scenes.indexOf(scene);
  return scene.map((line) =>
    line.replace(GAPS, (_, gap: string) => names[gap][turn % names[gap].length]),
  );
}
