/** What the town talks of: to nobody about what he has not met himself. */
import { actOf } from "../../../client/src/module/VQLevel/rules";
import type { Player } from "../../Player";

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

/** The last chapter of all that the words speak of; 0 for what everybody knows. */
export const actOfTopics = (text: string): number =>
  Math.max(0, ...TOPICS.flatMap(([act, topic]) => (topic.test(text) ? act : [])));

/** How many chapters he has been through. */
const actsOf = ({ data }: Player): number =>
  actOf(Math.floor(data.vq_exploreChapterData.maxBossId / 1000));

export const isKnownTo = (listener: Player, text: string): boolean =>
  actOfTopics(text) <= actsOf(listener);
