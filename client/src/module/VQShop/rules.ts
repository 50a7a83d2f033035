/** What the shops sell, to whom and how often. Client and server judge by it. */
import { eShopType, enumShopLimitType, UpgradeConditionType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  conditionProgress,
  inRange,
  isMet,
  type ItemPair,
  VQAntiqueSacrificeExchangeTbl,
  VQArenaCrossShopTbl,
  VQArenaGroupTbl,
  VQArenaShopTbl,
  VQExploreSideEventShopLevelTbl,
  VQExploreSideEventShopTbl,
  VQGongFuShopTbl,
  VQGuildShopTbl,
  VQHQ2ShopTbl,
  VQItemTbl,
  VQLadderBattleShopTbl,
  VQLadderBattleTbl,
  VQPartnerInteractShopTbl,
  VQPetshopTbl,
  VQRogueStoreTbl,
  VQShopbaokuTbl,
  VQShopCycleTbl,
  VQShopDailyTbl,
  VQShopHeiShiTbl,
  VQShopWaBaoTbl,
  VQTeamChapterShopTbl,
} from "../../tbl";
import { dayNumber, weekday } from "../../utils/calendar";
import { hasEnoughOf } from "../VQDogHouse/rules";
import { stepOf } from "../VQLadderBattle/rules";

export interface Offer {
  id: number;
  goods: ItemPair[];
  cost: ItemPair[];
  /** The price before a discount. */
  fullCost?: ItemPair[] | null;
  /** `limit_type`; none for what is never counted anew. */
  period: number | null;
  limit: number | null;
}

/** The row of a shop's list that counts what has been spent there. No goods have this id. */
export const SPENT = 0;

/** What a row may ask of its buyer besides the price. */
interface Terms {
  itemid: ItemPair[];
  open_day?: number | null;
  close_day?: number | null;
  /** Tier, grade or place in the mode whose shop it is. */
  group_limit?: number | null;
  need_cost?: ItemPair[] | null;
  /** Closeness to the dog. */
  intimacy_level?: number | null;
  /** Level of the buyer's guild. */
  limit?: number | null;
  /** Of the sacrifice. */
  unlock_lv?: number | null;
}

export interface Buyer {
  record: UserDataGS2C;
  /** In the server's seconds. */
  now: number;
  /** When the server's day begins, in seconds. */
  dayBegin: number;
  guildLevel: number;
}

const REDEEM_SHOPS = {
  [eShopType.ladder]: VQLadderBattleShopTbl,
  [eShopType.horcrux]: VQHQ2ShopTbl,
  [eShopType.jinjichang]: VQArenaShopTbl,
  [eShopType.union]: VQGuildShopTbl,
  [eShopType.gongfu]: VQGongFuShopTbl,
  [eShopType.gacha_petshop]: VQPetshopTbl,
  [eShopType.sideEvent]: VQExploreSideEventShopTbl,
  [eShopType.dog]: VQPartnerInteractShopTbl,
  [eShopType.arenaCross]: VQArenaCrossShopTbl,
  [eShopType.rogue]: VQRogueStoreTbl,
  [eShopType.teamChapter]: VQTeamChapterShopTbl,
  [eShopType.sacrifice]: VQAntiqueSacrificeExchangeTbl,
};
type RedeemShop = keyof typeof REDEEM_SHOPS;

/** Their goods have a full price and one to pay. */
const DISCOUNT_SHOPS = {
  [eShopType.heishi]: VQShopHeiShiTbl,
  [eShopType.wabao]: VQShopWaBaoTbl,
  [eShopType.baoku]: VQShopbaokuTbl,
};

const isDiscountShop = (type: eShopType): type is keyof typeof DISCOUNT_SHOPS =>
  type in DISCOUNT_SHOPS;

const isRedeemShop = (type: eShopType): type is RedeemShop => type in REDEEM_SHOPS;

/** The shops whose counts begin anew with their periods. The daily shelf is laid out anew instead. */
export const shopsWithPeriods: eShopType[] = [
  eShopType.cycle,
  ...Object.keys(DISCOUNT_SHOPS).map(Number),
  ...Object.keys(REDEEM_SHOPS).map(Number),
];

export function offerOf(type: eShopType, id: number): Offer | undefined {
  if (type === eShopType.daily) return dailyOffer(id);
  if (isDiscountShop(type)) {
    const row = DISCOUNT_SHOPS[type].getCfg(id);
    return (
      row && {
        id,
        goods: row.itemid,
        cost: row.discost ?? row.cost,
        fullCost: row.discost && row.cost,
        period: row.limit_type,
        limit: row.purchase_limit,
      }
    );
  }
  if (type === eShopType.cycle) {
    // What costs money is ordered through the platform.
    const row = VQShopCycleTbl.getCfg(id);
    return row && !row.rechargeid
      ? { id, goods: row.bonus, cost: [], period: row.limit_type, limit: row.limit_num }
      : undefined;
  }
  const row = isRedeemShop(type) ? REDEEM_SHOPS[type].getCfg(id) : undefined;
  if (!row) return undefined;
  const { itemid, cost, limit_type, purchase_limit } = row;
  const full = "price" in row ? row.price : null;
  const fullCost = typeof full === "number" ? [[cost[0][0], full] satisfies ItemPair] : full;
  return {
    id,
    goods: itemid,
    cost,
    fullCost: fullCost && fullCost[0][1] > cost[0][1] ? fullCost : null,
    period: limit_type,
    limit: purchase_limit,
  };
}

/** When a count begins anew; also for what is ordered through the platform. */
export function periodOf(type: eShopType, id: number): number | null | undefined {
  const row = type === eShopType.cycle ? VQShopCycleTbl.getCfg(id) : undefined;
  return row ? row.limit_type : offerOf(type, id)?.period;
}

/** What a shop shows to this buyer, in its order; the daily shelf is in his record. */
export function shelfOf(type: eShopType, buyer: Buyer): Offer[] {
  const ids =
    type === eShopType.heishi || type === eShopType.baoku
      ? DISCOUNT_SHOPS[type].getAllCfg().filter(({ id }) => !lockOf(type, id, buyer))
      : type === eShopType.horcrux
        ? VQHQ2ShopTbl.getShopArr()
        : isRedeemShop(type)
          ? REDEEM_SHOPS[type].getAllCfg()
          : [];
  return ids.flatMap(({ id }) => offerOf(type, id) ?? []);
}

/** Why these goods are not for this buyer yet; nothing where they are. */
export function lockOf(type: eShopType, id: number, buyer: Buyer): string | undefined {
  const { record, now, dayBegin, guildLevel } = buyer;
  const day = dayNumber(record.svrOpenTime, now, dayBegin);
  if (type === eShopType.cycle) {
    const from = VQShopCycleTbl.getCfg(id)?.svrday ?? 0;
    return day < from ? `开服第${from}天上架` : undefined;
  }
  if (type === eShopType.heishi) {
    const range = VQShopHeiShiTbl.getCfg(id)?.playerlevel;
    return range && !inRange(range, record.cLv) ? "这件不卖给你的头衔" : undefined;
  }
  if (type === eShopType.baoku)
    return VQShopbaokuTbl.getCfg(id)?.day === weekday(now, dayBegin) ? undefined : "今天不卖这件";
  if (type === eShopType.sideEvent) {
    const row = VQExploreSideEventShopTbl.getCfg(id);
    if (!row) return undefined;
    const score = scoreOf(record, row.geologyId);
    return score === undefined || score < openingScore(row.geologyId, row.shopLevel)
      ? "这一级还没开"
      : undefined;
  }
  const row = isRedeemShop(type) ? (REDEEM_SHOPS[type].getCfg(id) as Terms | undefined) : undefined;
  if (!row) return undefined;
  if (type === eShopType.union)
    return guildLevel === 0
      ? "先加入探宝团"
      : guildLevel < (row.limit ?? 0)
        ? `探宝团${row.limit}级`
        : undefined;
  if (type === eShopType.teamChapter) {
    const chapter = VQTeamChapterShopTbl.getCfg(id)?.condition ?? 0;
    const isWon = chapter === 0 || record.vq_teamChapterData.first.includes(chapter);
    return isWon ? undefined : `先赢组队篇章第${chapter}章`;
  }
  if (day < (row.open_day ?? 0)) return `开服第${row.open_day}天上架`;
  if (day > (row.close_day ?? Infinity)) return "已经下架";
  const lacking = row.group_limit ? lackingStanding(type, row.group_limit, record) : undefined;
  if (lacking) return lacking;
  const closeness = row.intimacy_level ?? 0;
  if (record.vq_partner.iLv < closeness) return `亲密${closeness}级`;
  if (type === eShopType.dog && hasEnoughOf(row.itemid[0][0], record)) return "家里有了";
  const sacrifice = row.unlock_lv ?? 0;
  if (record.vq_antique.sacrifice.lv < sacrifice) return `祭祀${sacrifice}级`;
  const needed = row.need_cost?.[0]?.[1] ?? 0;
  const spent = record.shopData.getOne(type, SPENT)?.[0].count ?? 0;
  return spent < needed ? `再花${needed - spent}可买` : undefined;
}

/** What the buyer has reached in a mode opens the better goods of its shop. */
function lackingStanding(
  type: eShopType,
  needed: number,
  record: UserDataGS2C,
): string | undefined {
  const from = (tiers: readonly { group: number; name: string }[]) =>
    `到${tiers.find(({ group }) => group === needed)?.name}可买`;
  if (type === eShopType.jinjichang) {
    const tier = conditionProgress(record, UpgradeConditionType.ArenaTier, needed, 1);
    return isMet(tier) ? undefined : from(VQArenaGroupTbl.getAllCfg());
  }
  if (type === eShopType.ladder) {
    // The best points are the season's; the grades whose first visit has paid are for good.
    const { best_exp, first_taken_arr } = record.tiantiData;
    const visited = first_taken_arr.map((id) => VQLadderBattleTbl.getCfg(id));
    const grades = [stepOf(best_exp), ...visited].map((row) => row?.group ?? 0);
    return Math.max(...grades) < needed ? from(VQLadderBattleTbl.getAllCfg()) : undefined;
  }
  const { best_rank: place } = record.jjcData;
  const hasSat = place > 0 && place <= needed;
  return type === eShopType.arenaCross && !hasSat ? `坐进前${needed}席` : undefined;
}

/** How many more the buyer may have in the running period. */
export function leftOf(type: eShopType, { id, limit }: Offer, record: UserDataGS2C): number {
  return limit ? Math.max(0, limit - (record.shopData.getOne(type, id)?.[0].count ?? 0)) : Infinity;
}

/** As far as the limit and the purse reach. */
export function canBuyTimes(most: number, price: number, held: number): number {
  return price > 0 ? Math.min(most, Math.floor(held / price)) : most;
}

export const periodWords: Partial<Record<number, string>> = {
  [enumShopLimitType.day]: "今日",
  [enumShopLimitType.week]: "本周",
  [enumShopLimitType.month]: "本月",
  [enumShopLimitType.season]: "本季",
};

/** On what is sold out. Some shelves hold other goods by then. */
export const comeBackWords: Partial<Record<number, string>> = {
  [enumShopLimitType.day]: "明天再来",
  [enumShopLimitType.week]: "周一再来",
  [enumShopLimitType.month]: "下月再来",
  [enumShopLimitType.season]: "下季再来",
};

/** What must have been spent in a land before this level of its shop opens. */
export function openingScore(land: number, level: number): number {
  return VQExploreSideEventShopLevelTbl.getCfg(`${land}_${level}`)?.cost[0][1] ?? 0;
}

function scoreOf(record: UserDataGS2C, land: number): number | undefined {
  const { exploreMapList } = record.exploreMapUserData;
  return exploreMapList.find(({ exploreMapId }) => exploreMapId === land)?.shopBuyScore;
}

function dailyOffer(id: number): Offer | undefined {
  const row = VQShopDailyTbl.getCfg(id);
  if (row) {
    const { bonus: goods, cost, discost } = row;
    // Once in each batch: the next one may hold it again on the same day.
    return { id, goods, cost: discost ?? cost, fullCost: discost && cost, period: null, limit: 1 };
  }
  // The currency bar buys an item under the item's own id, which lies above those of the shelf.
  const item = VQItemTbl.getCfg(id);
  return item?.gold_buy?.length
    ? {
        id,
        goods: [[id, 1]],
        cost: item.gold_buy,
        period: enumShopLimitType.day,
        limit: item.daily_buy_limit,
      }
    : undefined;
}
