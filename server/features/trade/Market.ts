import { ExchangeSide } from "../../../client/message/enums";
import type {
  ExchangeOneSellBuyData,
  ExchangePriceSummary,
} from "../../../client/message/vq/exchangeData";
import {
  VQExchangeCompanySettingTbl as Settings,
  VQExchangeCompanyTbl,
} from "../../../client/src/tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  weekStart,
} from "../../../client/src/utils/calendar";
import { Chance, clamp } from "../../../engine/core";
import type { Player } from "../../Player";
import { storedClass } from "../../state";

/** The trades that make the average. */
const HISTORY_LENGTH = 20;
/** What two players pay each other moves the average by this factor at most: all prices follow it. */
const MOST_DRIFT = 2;
/** The residents sell above the table's price and ask below it, so that no round trip pays. */
const SAMPLE = { sellSteps: [1, 2, 4], askSteps: [-2, -4], mostGroups: 6 };
/** Groups that the residents buy from players in a day, beside what they ask for. */
const WANTED = { least: 3, most: 6 };
/** What they bring in a day to players who ask for it at the usual price, or a step below. */
const BROUGHT = { least: 5, most: 10, steps: -1 };
/** They deal among themselves too, once in so many seconds. */
const DEALS = { soonest: SECONDS_PER_HOUR, latest: 9 * SECONDS_PER_HOUR, rememberedDays: 7 };

/** The house holds what is on offer: the goods of a seller, the money of who asks. */
export interface Order {
  side: ExchangeSide;
  /** A user name; empty for the residents' standing offers. */
  owner: string;
  offer: ExchangeOneSellBuyData;
}

export type Fill = [order: Order, groups: number];

/** What the residents may still spend today on a player's goods. */
export type Purse = (seller: string) => number;

/** The order book of one item. */
export class Market {
  item = 0;
  /** The oldest first. */
  orders: Order[] = [];
  readonly history: { t: number; price: number }[] = [];
  private placed = 0;
  private stockedDay = 0;
  private wanted = 0;
  private brought = 0;
  private nextDeal = 0;
  /** When each of the residents' offers was last put up, by its steps. */
  private readonly offeredAt: Record<number, number> = {};

  get row(): VQExchangeCompanyTbl {
    const row = VQExchangeCompanyTbl.getCfg(this.item);
    if (!row) throw new Error(`the exchange house has no item ${this.item}`);
    return row;
  }

  get summary(): ExchangePriceSummary {
    const prices = this.history.map(({ price }) => price);
    if (prices.length === 0) prices.push(this.row.first_price);
    const { first_price } = this.row;
    const mean = prices.reduce((sum, price) => sum + price) / prices.length;
    const acerage = Math.round(clamp(mean, first_price / MOST_DRIFT, first_price * MOST_DRIFT));
    return { min: Math.min(...prices), max: Math.max(...prices), acerage };
  }

  /** One side's orders, the best price first; of equal ones the oldest. */
  private ranked(side: ExchangeSide): Order[] {
    const direction = side === ExchangeSide.Sell ? 1 : -1;
    return this.orders
      .filter((order) => order.side === side)
      .toSorted((a, b) => direction * (a.offer.price - b.offer.price));
  }

  /** What others offer this player on a side. */
  offeredTo(player: Player, side: ExchangeSide): Order[] {
    return this.ranked(side).filter(({ owner }) => owner !== player.username);
  }

  place(
    side: ExchangeSide,
    owner: string,
    terms: Pick<ExchangeOneSellBuyData, "price" | "num" | "allNum">,
    now: number,
  ): void {
    const cfgId = this.row.id;
    const lasts = (side === ExchangeSide.Sell ? Settings.launch_time : Settings.purchase_time) ?? 0;
    this.orders.push({
      side,
      owner,
      offer: { guid: `${cfgId}_${++this.placed}`, cfgId, eT: now + lasts, ...terms },
    });
  }

  remove(order: Order): void {
    this.orders = this.orders.filter((one) => one !== order);
  }

  fill([order, groups]: Fill, now: number): void {
    this.take([order, groups]);
    this.note(now, order.offer.price);
  }

  private note(t: number, price: number): void {
    const at = this.history.findLastIndex((one) => one.t <= t) + 1;
    this.history.splice(at, 0, { t, price });
    if (this.history.length > HISTORY_LENGTH) this.history.shift();
  }

  private take([order, groups]: Fill): void {
    order.offer.num -= groups;
    if (order.offer.num === 0) this.remove(order);
  }

  /**
   * The players' orders that the residents' offers of today meet, and how far. Those offers are used
   * up. Each is to be paid before the next is looked for.
   */
  *meet(purse: Purse): Generator<Fill> {
    const inTurn = [ExchangeSide.Sell, ExchangeSide.Ask].flatMap((side) => this.ranked(side));
    for (const order of inTurn) {
      const { side, owner, offer } = order;
      if (!owner) continue;
      const isMet = (other: Order) =>
        side === ExchangeSide.Sell
          ? other.offer.price >= offer.price
          : other.offer.price <= offer.price;
      const partners = this.orders.filter((one) => !one.owner && one.side !== side && isMet(one));
      const most = side === ExchangeSide.Sell ? paidGroups(order, purse(owner)) : offer.num;
      const fills = planFills(partners, most);
      for (const fill of fills) this.take(fill);
      if (fills.length > 0) yield [order, totalOf(fills).groups];
    }
  }

  /** A resident takes so much, as far as some is still wanted, of what a player sells no dearer than they do. */
  bargain(groups: number, purse: Purse): Fill | undefined {
    const most = this.priceAt(SAMPLE.sellSteps[0]);
    const order = this.ranked(ExchangeSide.Sell).find(
      ({ owner, offer }) => owner && offer.price <= most && purse(owner) > 0,
    );
    const taken = Math.min(groups, this.wanted, order ? paidGroups(order, purse(order.owner)) : 0);
    this.wanted -= taken;
    return order && taken > 0 ? [order, taken] : undefined;
  }

  /** A resident brings so much, as far as he has some today, to the player who pays best for it. */
  supply(groups: number): Fill | undefined {
    const least = this.priceAt(BROUGHT.steps);
    const order = this.ranked(ExchangeSide.Ask).find(
      ({ owner, offer }) => owner && offer.price >= least,
    );
    const brought = Math.min(groups, this.brought, order?.offer.num ?? 0);
    this.brought -= brought;
    return order && brought > 0 ? [order, brought] : undefined;
  }

  private priceAt(steps: number): number {
    return Settings.getPrice(this.row.first_price, steps);
  }

  /** What the residents have done here by now. They renew each of their offers once a day, at an hour of its own. */
  stock(chance: Chance, now: number): void {
    if (this.stockedDay !== dayStart(now)) {
      this.stockedDay = dayStart(now);
      this.wanted = chance.int(WANTED.least, WANTED.most);
      this.brought = chance.int(BROUGHT.least, BROUGHT.most);
    }
    this.deal(chance, now);
    for (const steps of [...SAMPLE.sellSteps, ...SAMPLE.askSteps]) {
      const renewed = this.renewalOf(steps, now);
      if ((this.offeredAt[steps] ?? 0) >= renewed) continue;
      this.offeredAt[steps] = renewed;
      const side = steps > 0 ? ExchangeSide.Sell : ExchangeSide.Ask;
      const price = this.priceAt(steps);
      this.orders = this.orders.filter(
        (one) => one.owner || one.side !== side || one.offer.price !== price,
      );
      const num = chance.int(1, SAMPLE.mostGroups);
      this.place(side, "", { price, num, allNum: num }, renewed);
    }
  }

  private renewalOf(steps: number, now: number): number {
    const timeOn = (day: number) =>
      day + new Chance().seed(day + this.item + steps).int(0, SECONDS_PER_DAY - 1);
    const today = dayStart(now);
    return timeOn(today) <= now ? timeOn(today) : timeOn(today - SECONDS_PER_DAY);
  }

  /** Around the table's price, in some weeks a little dearer than in others. */
  private deal(chance: Chance, now: number): void {
    this.nextDeal = Math.max(this.nextDeal, now - DEALS.rememberedDays * SECONDS_PER_DAY);
    while (this.nextDeal <= now) {
      const trend = new Chance().seed(weekStart(this.nextDeal) + this.item).int(-1, 1);
      this.note(this.nextDeal, this.priceAt(chance.pick([-1, 0, 1, trend, trend])));
      this.nextDeal += chance.int(DEALS.soonest, DEALS.latest);
    }
  }
}

storedClass("Market", Market);

/** So many of an order's groups can be paid for. Whoever has something left still takes one. */
export function paidGroups({ offer: { num, price } }: Order, money: number): number {
  return Math.min(num, Math.ceil(Math.max(0, money) / price));
}

/** Takes from the orders in their order, as far as they reach. Nothing changes yet. */
export function planFills(orders: readonly Order[], groups: number): Fill[] {
  const fills: Fill[] = [];
  let left = groups;
  for (const order of orders) {
    if (left === 0) break;
    const taken = Math.min(order.offer.num, left);
    fills.push([order, taken]);
    left -= taken;
  }
  return fills;
}

export function totalOf(fills: readonly Fill[]): { groups: number; money: number } {
  return {
    groups: fills.reduce((sum, [, groups]) => sum + groups, 0),
    money: fills.reduce((sum, [{ offer }, groups]) => sum + offer.price * groups, 0),
  };
}
