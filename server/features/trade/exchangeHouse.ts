import { eCmdType, toJson } from "../../../client/message/commands";
import { ExchangeSide, FunctionOpenType } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { admitsTitle, launchCount } from "../../../client/src/manager/DataCenter/rules/trade";
import { whyNoPurchase, whyNoSlot } from "../../../client/src/module/VQAuctionCompany/rules";
import {
  type ItemPair,
  VQExchangeCompanySettingTbl as Settings,
  VQExchangeCompanyTbl,
  VQItemTbl,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Answer, Player } from "../../Player";
import { book, countSpent, deltaOf, deposit, pay, requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { objectIn, wholeNumber } from "../../requests";
import { playerState, stateOf } from "../../state";
import {
  type Fill,
  Market,
  type Order,
  paidGroups,
  planFills,
  type Purse,
  totalOf,
} from "./Market";
import { handBack, requireRoom, tell } from "./records";

const { Sell, Ask, Both } = ExchangeSide;

/** What they want of an item is bought within the day, and what they have for others is brought. */
const SHOPPERS = { soonest: 1200, latest: 2400, chance: 0.2, most: 3 };
/**
 * In 玉币, what they spend in a day on one player's goods: about as much as he earns otherwise. Their
 * money comes from nowhere, and coins buy goods at any stall.
 */
const SPENT_ON_ONE = 150;

const houseOf = stateOf("exchangeHouse", (server: GameServer) => ({
  chance: newLuck(server),
  /** By item. */
  markets: new Map<number, Market>(),
  /** When the residents look round next. */
  shopsAt: server.now,
}));

const salesOf = playerState("exchangeSales", () => ({ day: 0, toResidents: 0 }));

/**
 * The exchange house. A trade is made at the price of the order that was there first. Who asks for
 * it gets his share in the reply; the other's waits in a trade record.
 */
export function exchangeHouse(server: GameServer): void {
  server.onSecond(() => {
    catchUpShoppers(server); // first: what has run out by now may have found its buyer
    houseOf(server).markets.forEach((market) => expire(server, market));
  });
  server.onEnter((player) => sendOwn(player, Both));

  server.onCommand(eCmdType.ex_sellasklist, (player, [side]) =>
    ownLists(player, wholeNumber(side, Sell, Both)),
  );

  server.onCommand(eCmdType.ex_list, ex_list);
  server.onCommand(eCmdType.ex_onedata, ex_onedata);
  server.onCommand(eCmdType.ex_buyone, ex_buyone);
  server.onCommand(eCmdType.ex_sellaskone, ex_sellaskone);
  server.onCommand(eCmdType.ex_sellaskend, ex_sellaskend);
}

function marketFor(player: Player, item: number): Market {
  const { server } = player;
  requireFunction(player, FunctionOpenType.AuctionCompany, server.now);
  const row = VQExchangeCompanyTbl.getCfg(item) ?? refuse(Refused.BadRequest);
  if (!admitsTitle(row, player.data.cLv)) refuse(Refused.TitleTooLow);
  const { markets } = houseOf(server);
  const market = markets.get(item) ?? Object.assign(new Market(), { item });
  markets.set(item, market);
  open(server, market);
  return market;
}

/** Today's offers of the residents, as far as no player's order has waited for them. */
function open(server: GameServer, market: Market, now = server.now): void {
  market.stock(houseOf(server).chance, now);
  expire(server, market, now);
  for (const fill of market.meet(purseOf(server, now))) trade(server, market, [fill], true, now);
}

/** What a player has sold to residents on the day. */
function salesToday(player: Player, now = player.server.now): { toResidents: number } {
  const sales = salesOf(player);
  const today = dayStart(now);
  if (sales.day !== today) Object.assign(sales, { day: today, toResidents: 0 });
  return sales;
}

const leftFor = (player: Player, now?: number): number =>
  SPENT_ON_ONE - salesToday(player, now).toResidents;

function purseOf(server: GameServer, now = server.now): Purse {
  return (username) => {
    const seller = server.findPlayer(username);
    return seller ? leftFor(seller, now) : 0;
  };
}

/** What others offer him. Residents who have spent enough on his goods ask for no more. */
function offersTo(player: Player, market: Market, side: ExchangeSide): Order[] {
  const offers = market.offeredTo(player, side);
  return side === Ask && leftFor(player) <= 0 ? offers.filter(({ owner }) => owner) : offers;
}

/** Each time at its own hour, also for the days of a stop. */
function catchUpShoppers(server: GameServer): void {
  if (server.settings.idleResidents) return;
  const house = houseOf(server);
  while (house.shopsAt <= server.now) {
    shop(server, house.shopsAt);
    house.shopsAt += house.chance.int(SHOPPERS.soonest, SHOPPERS.latest);
  }
}

/**
 * Residents look round for themselves: what players sell at a fair price finds its buyers, and what they ask
 * for at one is brought.
 */
function shop(server: GameServer, now: number): void {
  const { markets, chance } = houseOf(server);
  for (const market of markets.values()) {
    if (!market.orders.some(({ owner, offer }) => owner && offer.eT > now)) continue;
    open(server, market, now);
    const { chance: share, most } = SHOPPERS;
    const sold =
      chance.random() < share && market.bargain(chance.int(1, most), purseOf(server, now));
    const brought = chance.random() < share && market.supply(chance.int(1, most));
    for (const fill of [sold, brought]) if (fill) trade(server, market, [fill], true, now);
  }
}

function ownOrders(player: Player, side: ExchangeSide): Order[] {
  return [...houseOf(player.server).markets.values()].flatMap(({ orders }) =>
    orders.filter((order) => order.owner === player.username && order.side === side),
  );
}

function ownLists(player: Player, side: ExchangeSide): Answer<eCmdType.ex_sellasklist> {
  const listOf = (one: ExchangeSide) =>
    side === one || side === Both ? toJson(ownOrders(player, one).map(({ offer }) => offer)) : "";
  return { numbers: [side], texts: [listOf(Sell), listOf(Ask)] };
}

function sendOwn(player: Player, side: ExchangeSide): void {
  player.push(eCmdType.ex_sellasklist, ownLists(player, side));
}

/** The owners of the orders get their share. The others are players, or residents. */
function trade(
  server: GameServer,
  market: Market,
  fills: Fill[],
  withResidents = false,
  now = server.now,
): void {
  for (const fill of fills) {
    const [{ side, owner: username, offer }, groups] = fill;
    const owner = server.findPlayer(username);
    market.fill(fill, now);
    if (!owner) continue;
    if (side === Ask) spent(owner, offer.price * groups);
    else if (withResidents) salesToday(owner, now).toResidents += offer.price * groups;
    tell(owner, now, {
      template: side === Sell ? Settings.sell_success : Settings.purchase_success,
      values: [nameOf(market), groups],
      guid: offer.guid,
      reward: deltaOf(owner, side === Sell ? income(offer.price * groups) : goods(market, groups)),
    });
    sendOwn(owner, side);
  }
}

/** What somebody has bought or sold at once stands in his ledger too; he has it already. */
function noteDeal(player: Player, market: Market, side: ExchangeSide, fills: Fill[]): void {
  if (fills.length === 0) return;
  tell(player, player.server.now, {
    template: side === Sell ? Settings.sell_success : Settings.buy_success,
    values: [nameOf(market), totalOf(fills).groups],
    guid: fills[0][0].offer.guid,
    isRead: true,
  });
}

function expire(server: GameServer, market: Market, now = server.now): void {
  for (const order of market.orders) {
    const { side, offer } = order;
    const owner = server.findPlayer(order.owner);
    if (!owner || offer.eT > now) continue;
    market.remove(order);
    sendOwn(owner, side);
    const left = handBack(owner, offer.eT, {
      template: side === Sell ? Settings.sell_passtime : Settings.purchase_passtime,
      values: [nameOf(market)],
      guid: offer.guid,
      reward: leftOf(market, order, owner),
    });
    owner.push(eCmdType.ex_sellaskend, { numbers: [side, offer.cfgId], texts: [left] });
  }
}

const ex_list: CommandHandler<eCmdType.ex_list> = (player, [tab]) => {
  const entries = VQExchangeCompanyTbl.getAllCfg()
    .filter((row) => row.ex_type === tab && admitsTitle(row, player.data.cLv))
    .map(({ id }) => {
      const market = marketFor(player, id);
      const [sells, asks] = [Sell, Ask].map((side) => offersTo(player, market, side));
      const [sellNum, askNum] = [sells, asks].map(
        (orders) => totalOf(planFills(orders, Infinity)).groups,
      );
      return {
        cfgId: id,
        sellNum,
        askNum,
        price: sells.at(0)?.offer.price ?? market.summary.acerage,
      };
    });
  return { numbers: [tab], texts: [toJson(entries)] };
};

const ex_onedata: CommandHandler<eCmdType.ex_onedata> = (player, [kind, cfgId]) => {
  const market = marketFor(player, cfgId);
  const [sellPriceList, askPriceList] = [Sell, Ask].map((side) =>
    offersTo(player, market, side).map(({ offer }) => offer),
  );
  const data = { cfgId, sellPriceList, askPriceList, priceHistoryList: market.history };
  return { numbers: [kind, cfgId], texts: [toJson(data), toJson(market.summary)] };
};

// All or nothing: the player has agreed to exactly these prices.
const ex_buyone: CommandHandler<eCmdType.ex_buyone> = (player, [item], [countsByPrice]) => {
  const market = marketFor(player, item);
  const sells = market.offeredTo(player, Sell);
  const fills = Object.entries(objectIn(countsByPrice)).flatMap(([price, wanted]) => {
    // Compared as texts, so that "42" and "42.0" cannot name one offer twice.
    const part = planFills(
      sells.filter(({ offer }) => String(offer.price) === price),
      wholeNumber(wanted, 1),
    );
    return totalOf(part).groups === wanted ? part : refuse(Refused.BoughtByAnother);
  });
  if (fills.length === 0) refuse(Refused.BadRequest);
  const { groups, money } = totalOf(fills);
  const bought = requireRoom(player, deltaOf(player, goods(market, groups)));
  const paid = pay(player, cost(money));
  trade(player.server, market, fills);
  noteDeal(player, market, Ask, fills);
  return { numbers: [item], texts: [toJson(paid), toJson(book(player, bought))] };
};

const ex_sellaskone: CommandHandler<eCmdType.ex_sellaskone> = (
  player,
  [side, item, price, groups],
) => {
  const { server } = player;
  const market = marketFor(player, item);
  const { row, summary } = market;
  const isSale = wholeNumber(side, Sell, Ask) === Sell;
  wholeNumber(groups, 1, isSale ? undefined : Settings.purchase_number);
  if (wholeNumber(price, 1) < row.getLimit(summary.acerage) || price > row.getMax(summary.acerage))
    refuse(Refused.PriceChanged);
  const own = ownOrders(player, side);
  const ordered = own.map(({ offer }) => offer);
  refuseIf(
    isSale
      ? whyNoSlot(own.length, launchCount(Settings, player.data, server.now))
      : whyNoPurchase(item, ordered),
  );

  const partners = offersTo(player, market, isSale ? Ask : Sell).filter(({ offer }) =>
    isSale ? offer.price >= price : offer.price <= price,
  );
  const planned = planFills(partners, groups);
  const fills = isSale ? paidBy(player, planned) : planned;
  const traded = totalOf(fills);
  const num = groups - traded.groups;
  const gain = requireRoom(
    player,
    deltaOf(player, isSale ? income(traded.money) : goods(market, traded.groups)),
  );
  const inv = deposit(player, isSale ? goods(market, groups) : cost(traded.money + num * price));
  inv.addInv(book(player, gain), false);
  if (!isSale) spent(player, traded.money);
  trade(server, market, fills);
  if (isSale)
    salesToday(player).toResidents += totalOf(fills.filter(([{ owner }]) => !owner)).money;
  noteDeal(player, market, side, fills);
  if (num > 0) market.place(side, player.username, { price, num, allNum: groups }, server.now);
  sendOwn(player, side);
  return { numbers: [side, item], texts: [toJson(inv)] };
};

/** Of a sale, what the residents can pay for; players have paid with their orders. */
function paidBy(player: Player, planned: Fill[]): Fill[] {
  let left = leftFor(player);
  return planned.flatMap(([order, groups]): Fill[] => {
    if (order.owner) return [[order, groups]];
    const taken = Math.min(groups, paidGroups(order, left));
    left -= taken * order.offer.price;
    return taken > 0 ? [[order, taken]] : [];
  });
}

const ex_sellaskend: CommandHandler<eCmdType.ex_sellaskend> = (player, [side], [guid]) => {
  const order = ownOrders(player, side).find(({ offer }) => offer.guid === guid);
  const market = houseOf(player.server).markets.get(order?.offer.cfgId ?? 0);
  if (!order || !market) refuse(Refused.OffSale);
  const left = requireRoom(player, leftOf(market, order, player));
  market.remove(order);
  sendOwn(player, side);
  return { numbers: [side, order.offer.cfgId], texts: [toJson(book(player, left))] };
};

/** What the house still holds of an order, not booked. */
function leftOf(market: Market, { side, offer }: Order, owner: Player): InventoryAddGS2C {
  return deltaOf(owner, side === Sell ? goods(market, offer.num) : cost(offer.price * offer.num));
}

function nameOf({ row }: Market): string {
  return VQItemTbl.getCfg(row.id)?.name ?? "";
}

function goods({ row }: Market, groups: number): ItemPair[] {
  return [[row.id, row.getNum(groups)]];
}

function cost(amount: number): ItemPair[] {
  return [[Settings.auction_currency ?? "", amount]];
}

function spent(player: Player, amount: number): void {
  countSpent(player, Settings.auction_currency ?? "", amount);
}

function income(amount: number): ItemPair[] {
  return [[Settings.harvest_currency ?? "", amount]];
}
