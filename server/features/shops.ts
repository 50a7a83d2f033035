/*
 * Sells shop goods on `ShopBuyMsg` and coins on `z7z8_buy`, and renews the daily state of a player
 * when a new day begins. A request becomes an offer through `offerOf`, is checked against shelf
 * and limit, and only then reaches `buy`. Purchases are remembered in the player's `shopData`, as
 * entries with a count and a start time `sT`. The purchase handler writes these entries, and the
 * day handler passes `sT` to `hasEnded` to learn which counts go back to zero.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { eShopType, ServerCounter, UpgradeConditionType } from "../../client/message/enums";
import { ShopBuyMsg, ShopOneInfo } from "../../client/message/game/ShopMsg";
import {
  conditionProgress,
  inRange,
  isMet,
  VQArenaShopTbl,
  VQHQ2ShopTbl,
  VQItemTbl,
  VQLadderBattleShopTbl,
  VQPetshopTbl,
  VQShopCycleTbl,
  VQShopDailyTbl,
} from "../../client/src/tbl";
import { dayNumber, daysBetween, wallClock, weeksBetween } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { buy, count, type Rewards, sync, times } from "../player";
import { Refused, refuse } from "../refuse";
import { resetTime } from "../resetTime";

/** One purchase of coins; a jade buys 10 for each grade of the role. */
const COINS = { kind: 1, jade: 20, perJadeAndGrade: 10, aDay: 10 };

/** `limit_type`; the limits of a life and of a season do not end here. */
enum Period {
  /**
   * These values are compared with the bare `limit_type` numbers of the tables, so they must not
   * be renumbered.
   */
  Day = 1,
  Week = 2,
  Month = 3,
}

/**
 * What one piece gives and costs, in one shape for all the tables. A `limit` of null or 0 means no
 * limit, and a `period` outside the enum never ends.
 */
interface Offer {
  goods: Rewards;
  cost: Rewards;
  period: number | null;
  limit: number | null;
}

/**
 * The rows of these shops share the columns for goods, cost, period and limit, so `offerOf` can
 * read them all alike.
 */
const REDEEM_SHOPS = {
  [eShopType.ladder]: VQLadderBattleShopTbl,
  [eShopType.horcrux]: VQHQ2ShopTbl,
  [eShopType.jinjichang]: VQArenaShopTbl,
  [eShopType.gacha_petshop]: VQPetshopTbl,
};
/**
 * Object keys come back as strings, hence `Number`. The daily shelf is left out because its list
 * is replaced each day, not counted back.
 */
const SHOPS_WITH_PERIODS: eShopType[] = [eShopType.cycle, ...Object.keys(REDEEM_SHOPS).map(Number)];

/** The shops that sell by `ShopBuyMsg`, and coins for jade. */
export function shops(server: GameServer): void {
  server.onNewDay((player) => {
    const { shopData } = player.data;
    Object.assign(shopData, { drc: 0, mpCount: 0, dailyArr: drawDailyGoods(player, server.now) });
    for (const type of SHOPS_WITH_PERIODS) {
      for (const entry of shopData.listOf(type)) {
        // The entry stays, with a count of 0 and its old `sT`; the next purchase sees the 0 and
        // sets a new time. A row that is gone from its table gives an undefined period, which
        // never ends.
        if (hasEnded(offerOf(type, entry.cfgId)?.period, entry.sT, server.now)) entry.count = 0;
      }
    }
    sync(player, "shopData");
    player.send(ShopBuyMsg.with({ type: eShopType.allDailyGoods, uArr: shopData.dailyArr }));
  });

  server.onRecord(ShopBuyMsg, (player, request) => {
    const { shopData } = player.data;
    const type = request.type as eShopType;
    if (type === eShopType.union) refuse(Refused.NoGuild);
    const offer = offerOf(type, request.cfgId) ?? refuse(Refused.BadRequest);
    const held = shopData.getOne(type, request.cfgId)?.[0];
    // Drawn goods have an entry before anyone buys them, so an id of the shelf's table without one
    // is not on the shelf now. Items of the currency bar have no row there and pass.
    if (type === eShopType.daily && !held && VQShopDailyTbl.getCfg(request.cfgId))
      refuse(Refused.Outdated);
    if (!isOnShelf(player, type, request.cfgId, server.now)) refuse(Refused.ConditionUnmet);
    // With a limit of 5 and 3 bought, a request for 2 passes (3 + 2 = 5) and one for 3 is refused.
    if (offer.limit && (held?.count ?? 0) + request.count > offer.limit)
      refuse(Refused.PurchaseLimit);

    // Payment comes before the entry is touched, so if `buy` throws, the count is unchanged.
    const inv = buy(player, times(offer.cost, request.count), times(offer.goods, request.count));
    const entry = held ?? ShopOneInfo.with({ cfgId: request.cfgId });
    if (!held) shopData.listOf(type).push(entry);
    // `sT` is the time of the first purchase in a period, not of the latest, because `hasEnded`
    // measures from it.
    if (entry.count === 0) entry.sT = server.now;
    entry.count += request.count;
    player.send(inv);
    player.send(Object.assign(request, { uArr: [entry] }));
    count(player, ServerCounter.ShopPurchases, request.count);
  });

  server.onCommand(eCmdType.z7z8_buy, (player, [kind, boughtSoFar, amount]) => {
    const { shopData, shipGrade } = player.data;
    if (kind !== COINS.kind) refuse(Refused.BadRequest);
    // A second tap before the answer still carries the old number.
    if (boughtSoFar !== shopData.mpCount) refuse(Refused.Outdated);
    // With 7 bought, an amount of 3 makes 10 and passes; 4 would make 11.
    if (shopData.mpCount + amount > COINS.aDay) refuse(Refused.PurchaseLimit);
    // At grade 3 one purchase gives 20 * 10 * 3 = 600 coins for 20 jade. Both sides are then
    // scaled by `amount`.
    const coins = COINS.jade * COINS.perJadeAndGrade * shipGrade;
    const inv = buy(
      player,
      times([["GOLD", COINS.jade]], amount),
      times([["MONEY", coins]], amount),
    );
    shopData.mpCount += amount;
    return { numbers: [kind, shopData.mpCount], texts: [toJson(inv)] };
  });
}

function offerOf(type: eShopType, cfgId: number): Offer | undefined {
  if (type === eShopType.daily) {
    const row = VQShopDailyTbl.getCfg(cfgId);
    // A shelf row sells once a day, at its reduced price if it has one.
    if (row)
      return { goods: row.bonus, cost: row.discost ?? row.cost, period: Period.Day, limit: 1 };
    // The currency bar buys an item under the item's own id, which lies above those of the shelf.
    const item = VQItemTbl.getCfg(cfgId);
    // The `length` test also turns away an item whose price list is empty, which would otherwise
    // be sold for nothing.
    return item?.gold_buy?.length
      ? {
          goods: [[cfgId, 1]],
          cost: item.gold_buy,
          period: Period.Day,
          limit: item.daily_buy_limit,
        }
      : undefined;
  }
  if (type === eShopType.cycle) {
    // What costs money is ordered through the platform.
    const row = VQShopCycleTbl.getCfg(cfgId);
    // What remains without a `rechargeid` is free, so the limit alone bounds it.
    return row && !row.rechargeid
      ? { goods: row.bonus, cost: [], period: row.limit_type, limit: row.limit_num }
      : undefined;
  }
  // The `in` test comes first so that an unknown shop type yields undefined instead of a failing
  // lookup.
  const row =
    type in REDEEM_SHOPS
      ? REDEEM_SHOPS[type as keyof typeof REDEEM_SHOPS].getCfg(cfgId)
      : undefined;
  return (
    row && { goods: row.itemid, cost: row.cost, period: row.limit_type, limit: row.purchase_limit }
  );
}

function isOnShelf({ data }: Player, type: eShopType, cfgId: number, now: number): boolean {
  const day = dayNumber(data.svrOpenTime, now, resetTime());
  if (type === eShopType.cycle) return day >= (VQShopCycleTbl.getCfg(cfgId)?.svrday ?? 0);
  const row = type === eShopType.jinjichang ? VQArenaShopTbl.getCfg(cfgId) : undefined;
  if (!row) return true;
  // Both ends count: a row open from 3 to 7 sells on day 3 and on day 7. Without `close_day` it
  // stays open.
  if (day < (row.open_day ?? 0) || day > (row.close_day ?? Infinity)) return false;
  return (
    !row.group_limit ||
    isMet(conditionProgress(data, UpgradeConditionType.ArenaTier, row.group_limit, 1))
  );
}

/**
 * Compares calendar periods, not elapsed time, so a purchase shortly before the reset is already
 * of a past day shortly after it.
 */
export function hasEnded(period: number | null | undefined, since: number, now: number): boolean {
  // Taking off the reset time leaves the hours before the reset to the day before, and so perhaps
  // to the month before. Counting twelve per year makes December to January a step of 1 upwards.
  const monthOf = (time: number) => {
    const { year, month } = wallClock(time - resetTime());
    return year * 12 + month;
  };
  if (period === Period.Day) return daysBetween(since, now, resetTime()) > 0;
  if (period === Period.Week) return weeksBetween(since, now, resetTime()) > 0;
  return period === Period.Month && monthOf(now) > monthOf(since);
}

/** One row for each place on the shelf. */
function drawDailyGoods({ data, chance }: Player, sT: number): ShopOneInfo[] {
  const rows = VQShopDailyTbl.getAllCfg().filter(
    (row) => !row.playerLevel || inRange(row.playerLevel, data.cLv),
  );
  // The `Set` keeps each place once, and one row is then drawn by weight among those that share
  // it.
  return [...new Set(rows.map((row) => row.pos))].map((pos) => {
    const drawn = chance.weighted(
      rows.filter((row) => row.pos === pos),
      (row) => row.weight,
    );
    return ShopOneInfo.with({ cfgId: drawn?.id, sT });
  });
}
