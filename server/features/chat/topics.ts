/** What the town talks of: to nobody about what he has not met himself. */
import { actOf } from "../../../client/src/module/VQLevel/rules";
import { VQAreaTbl, VQMonsterTbl } from "../../../client/src/tbl";
import { weekday } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { isOnline } from "../friends/presence";
import { repertoireOf } from "./speech";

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

type Names = Record<string, string>;

/** The last chapter of all that the words speak of; 0 for what everybody knows. */
export const actOfTopics = (text: string): number =>
  Math.max(0, ...TOPICS.flatMap(([act, topic]) => (topic.test(text) ? act : [])));

/** How many chapters he has been through. */
export const actsOf = ({ seen }: Player): number =>
  actOf(Math.floor(seen.vq_exploreChapterData.maxBossId / 1000));

/**
 * What fills the gaps of a saying, for listeners who have been through so many chapters; nothing for a gap of
 * which they know nothing yet. The speakers are among `cast`.
 */
export function namesFor(server: GameServer, acts: number, cast: readonly Player[]): Names {
  const { chance } = repertoireOf(server);
  const land = VQAreaTbl.getCfg(acts + 1)?.region ?? LANDS + 1;
  const known = {
    place: VQAreaTbl.getAllCfg().flatMap(({ id, name }) => (id <= acts ? name : [])),
    monster: VQMonsterTbl.getAllCfg().flatMap(({ id, name }) =>
      id < land * 100 && id % 100 < BIG_ONES ? name : [],
    ),
    mate: cast.flatMap((one) => (isOnline(one) ? [] : one.seen.nickname)),
    weekday: [`周${"一二三四五六日"[weekday(server.now) - 1]}`],
  };
  const names: Names = {};
  for (const [gap, some] of Object.entries(known))
    if (some.length > 0) names[gap] = chance.pick(some);
  return names;
}

export const isFilled = (text: string, names: Names): boolean =>
  [...text.matchAll(GAPS)].every(([, gap]) => gap in names);

export const filled = (text: string, names: Names): string =>
  text.replace(GAPS, (_, gap: string) => names[gap]);
