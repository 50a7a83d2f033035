/*
 * Connects the shops to the server and registers the box shop, the daily refresh and the shop of
 * many floors. The shared rules say what is offered and what is locked; the handlers here add the
 * checks for guild, shelf and limit, and take the payment. Single purchases and orders from the
 * cycle shop both end in `note`, which updates counts and start times and informs the client.
 * Coins and the purchase of a whole shelf keep their own records.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eShopType, ServerCounter } from "../../../client/message/enums";
import { ShopBuyMsg, ShopOneInfo } from "../../../client/message/game/ShopMsg";
import { coinsFor, COINS } from "../../../client/src/module/VQGoldExchange/rules";
import {
  type Buyer,
  lockOf,
  type Offer,
  offerOf,
  periodOf,
  shopsWithPeriods,
  SPENT,
} from "../../../client/src/module/VQShop/rules";
import { VQExploreSideEventShopTbl, VQShopCycleTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { buy, count, sync, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { isOnDigShelf } from "../treasureDig";
import { boxShop } from "./boxShop";
import { buyShelf, dailyRefresh, dailyShelf, drawDailyGoods } from "./daily";
import { huoShop } from "./huoShop";
import { hasEnded, periodEnd } from "./periods";

export { hasEnded } from "./periods";

/** The shops that sell by `ShopBuyMsg`, coins for jade, and the shop of many floors. */
export function shops(server: GameServer): void {
  server.onNewDay((player) => {
    const { shopData } = player.data;
    // `drc` picks the price row of the next refresh and `mpCount` limits the coins, so both start
    // over with the new shelf.
    Object.assign(shopData, { drc: 0, mpCount: 0, dailyArr: drawDailyGoods(player, server.now) });
    for (const type of shopsWithPeriods) {
      for (const entry of shopData.listOf(type)) {
        // Only the count is cleared; `note` sets a new `sT` when it next finds a 0. The entry that
        // sums up spending lies in the same list and goes through this test too.
        if (hasEnded(periodOf(type, entry.cfgId), entry.sT, player)) entry.count = 0;
      }
    }
    sync(player, "shopData");
    player.send(ShopBuyMsg.with({ type: eShopType.allDailyGoods, uArr: shopData.dailyArr }));
  });

  // What the cycle shop sells for money.
  sell(server, (player, { id }) => {
    const row = VQShopCycleTbl.getAllCfg().find(({ rechargeid }) => rechargeid === id);
    if (!row) return undefined;
    const bought = player.data.shopData.getOne(eShopType.cycle, row.id)?.[0].count ?? 0;
    // A `limit_num` of 0 or none counts as unlimited. With a limit of 3 and 1 bought, 2 are left.
    const left = (row.limit_num || Infinity) - bought;
    const isShut = lockOf(eShopType.cycle, row.id, buyerOf(player));
    return {
      refusal: left <= 0 ? Refused.SoldOut : isShut ? Refused.ConditionUnmet : undefined,
      // `note` gets no offer here, so the amount spent comes to 0 for an order.
      deliver() {
        note(player, eShopType.cycle, row.id, 1);
        return row.bonus;
      },
      term: { endsAt: periodEnd(row.limit_type, player), left, worth: () => row.bonus },
    };
  });

  server.onRecord(ShopBuyMsg, (player, request) => {
    const type = request.type as eShopType;
    // This type stands for the whole shelf at once. `uArr` holds what the player agreed to, and
    // `buyShelf` compares it with what is left.
    if (type === eShopType.allDailyGoods) return buyShelf(player, request.uArr);
    if (type === eShopType.union && !guildOf(player)) refuse(Refused.NoGuild);
    const offer = offerOf(type, request.cfgId) ?? refuse(Refused.BadRequest);
    const held = player.data.shopData.getOne(type, request.cfgId)?.[0];
    // Shelf goods have an entry from the moment they are drawn, so one without it is not on the
    // present shelf. Items of the currency bar get theirs only with the first purchase and must
    // not be stopped here.
    if (type === eShopType.daily && !held && dailyShelf.has(request.cfgId))
      refuse(Refused.Outdated);
    if (type === eShopType.wabao && !isOnDigShelf(player, request.cfgId)) refuse(Refused.Outdated);
    // The lock is itself the reason for the refusal and is passed on as it is.
    const lock = lockOf(type, request.cfgId, buyerOf(player));
    if (lock) refuse(lock);
    // `held` is undefined before the first purchase and counts as 0. With a limit of 4 and 3
    // bought, 1 more passes and 2 are refused.
    if (offer.limit && (held?.count ?? 0) + request.count > offer.limit)
      refuse(Refused.PurchaseLimit);

    // Must stay ahead of `note`, so that nothing is counted if `buy` throws.
    player.send(buy(player, times(offer.cost, request.count), times(offer.goods, request.count)));
    note(player, type, request.cfgId, request.count, offer);
  });

  server.onCommand(eCmdType.z7z8_buy, (player, [kind, boughtSoFar, amount]) => {
    const { shopData, shipGrade } = player.data;
    if (kind !== COINS.kind) refuse(Refused.BadRequest);
    // A second tap before the answer still carries the old number.
    if (boughtSoFar !== shopData.mpCount) refuse(Refused.Outdated);
    // `amount` is a number of purchases, not of coins.
    if (shopData.mpCount + amount > COINS.aDay) refuse(Refused.PurchaseLimit);
    const inv = buy(
      player,
      times([["GOLD", COINS.jade]], amount),
      times([["MONEY", coinsFor(shipGrade)]], amount),
    );
    shopData.mpCount += amount;
    return { numbers: [kind, shopData.mpCount], texts: [toJson(inv)] };
  });

  boxShop(server);
  dailyRefresh(server);
  huoShop(server);
}

/**
 * Gathers what `lockOf` needs to judge a player. One without a guild has guild level 0.
 */
function buyerOf(player: Player): Buyer {
  const { data: record, server } = player;
  const guildLevel = guildOf(player)?.data.level ?? 0;
  return { record, now: server.now, dayBegin: resetTime(), guildLevel };
}

/** Counts a purchase, and what it has cost where rows or levels ask for that. */
function note(player: Player, type: eShopType, cfgId: number, times: number, offer?: Offer): void {
  const { data, server } = player;
  const list = data.shopData.listOf(type);
  // Finds or creates the entry in the player's own list. `sT` moves only while the count is 0, so
  // it keeps the time of the first purchase in a period.
  const add = (id: number, amount: number): ShopOneInfo => {
    let entry = list.find((one) => one.cfgId === id);
    if (!entry) list.push((entry = ShopOneInfo.with({ cfgId: id })));
    if (entry.count === 0) entry.sT = server.now;
    entry.count += amount;
    return entry;
  };
  const uArr = [add(cfgId, times)];
  // Only the first pair of the cost is summed: a price of 50 bought 3 times adds 150. Without an
  // offer, or with an empty cost, it is 0.
  const paid = (offer?.cost.at(0)?.[1] ?? 0) * times;
  // The sum is kept like a purchase under the id `SPENT`, and the client receives it with the
  // entry bought.
  if (type === eShopType.jinjichang || type === eShopType.gongfu) uArr.push(add(SPENT, paid));
  player.send(ShopBuyMsg.with({ type, cfgId, uArr, count: times }));
  if (type === eShopType.sideEvent) {
    const id = VQExploreSideEventShopTbl.getCfg(cfgId)?.geologyId;
    // The row names the land whose score grows by the price. If the player has no such land, the
    // purchase stands and no score is added.
    const land = data.exploreMapUserData.exploreMapList.find((one) => one.exploreMapId === id);
    if (land) land.shopBuyScore += paid;
    if (land) player.send(land.copyOne());
  }
  count(player, ServerCounter.ShopPurchases, times);
  if (type === eShopType.heishi) count(player, ServerCounter.BlackMarketPurchases, times);
}
