/*
 * Holds what the player sees of the exchange house and carries his requests to the server. The
 * static methods send; nothing is changed locally until a granted reply reaches one of the
 * handlers hooked up in `init`, which updates the state or the inventory and then raises an event
 * for the screens. The static getters read the same state through `DC`, so they need the bound
 * instance. Between replies, a timer drops the offers that have run out.
 */
import { timer } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  type ExchangeListEntry,
  fromJson,
  type Parsed,
  toJson,
} from "../../../message/commands";
import type { ExchangeSide } from "../../../message/enums";
import type { ExchangeOneData, ExchangeOneSellBuyData } from "../../../message/vq/exchangeData";
import { VQExchangeCompanySettingTbl, VQExchangeCompanyTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ask } from "../ask";
import { E } from "../E";
import { EventName } from "../EventName";
import { AuctionHouse } from "./AuctionHouse";
import { DC, GSMIns } from "./DC";
import { dropEnded, findListing, hasEnded, mergeListing, refill, SWEEP_MS } from "./listings";
import { admitsTitle, launchCount } from "./rules/trade";

/** The first argument of `VQ_EX_ONE_HANDLER_UPDATE`. */
const ENDED = 0;
const PLACED = 1;

/**
 * Callers may pass a list that has not arrived yet.
 */
type Offers = ExchangeOneSellBuyData[] | null | undefined;

/** The exchange house: its tabs, and the player's offers and buy orders. Counts are in groups. */
export abstract class ExchangeHouse extends AuctionHouse {
  /**
   * By the `kind` that was asked for; a tab has no entry until its first list arrives.
   */
  static get exListByType(): Record<number, ExchangeListEntry[] | undefined> {
    return DC.exchange.tabs;
  }

  static get exMyShowACArr(): ExchangeOneSellBuyData[] {
    return DC.exchange.sells;
  }

  static get exMyPurchaseACArr(): ExchangeOneSellBuyData[] {
    return DC.exchange.asks;
  }

  static get exLaunchCount(): number {
    return launchCount(VQExchangeCompanySettingTbl, DC.selfVo, ServerTime.serverTime);
  }

  /** What the player may trade, the best quality first. */
  static get exShowCfgs(): VQExchangeCompanyTbl[] {
    // Both `filter` and `toSorted` make new arrays, so the table keeps its own order. Rows of
    // equal quality stay in table order.
    return VQExchangeCompanyTbl.getAllCfg()
      .filter((row) => admitsTitle(row, DC.selfVo.cLv))
      .toSorted((a, b) => b.quality - a.quality);
  }

  static reqEXlist(kind: number): void {
    GSMIns.send(eCmdType.ex_list, [kind]);
  }

  static reqEXOneData(kind: number, itemCfgId: number): void {
    GSMIns.send(eCmdType.ex_onedata, [kind, itemCfgId]);
  }

  /** `obj` tells how many groups are bought at each price. */
  static reqEXBuyOne(itemCfgId: number, obj: Record<string, number> | null | undefined): void {
    // An empty choice sends nothing. `{ "5": 2, "6": 1 }` asks for two groups at price 5 and one
    // at price 6.
    if (obj && Object.keys(obj).length > 0)
      ask(DC, eCmdType.ex_buyone, { value: [itemCfgId], strvalue: [toJson(obj)] });
  }

  static reqEXSellaskone(type: ExchangeSide, itemCfgId: number, price: number, num: number): void {
    ask(DC, eCmdType.ex_sellaskone, { value: [type, itemCfgId, price, num] });
  }

  static reqEXSellasklist(type: ExchangeSide): void {
    GSMIns.send(eCmdType.ex_sellasklist, [type]);
  }

  static reqEXSellaskend(type: ExchangeSide, guid: string): void {
    ask(DC, eCmdType.ex_sellaskend, { value: [type], strvalue: [guid] });
  }

  static updateEx(list: Offers, record: ExchangeOneSellBuyData | null | undefined): void {
    // The test holds for a record that has ended or has no groups left, so a sold-out offer is
    // treated like one that has run out.
    mergeListing(list, record, (news) => hasEnded(news) || news.num === 0);
  }

  /** Removes the offers that have run out, and tells whether there were any. */
  static checkEx(list: Offers): boolean {
    return dropEnded(list);
  }

  static getEx(list: Offers, guid: string): ExchangeOneSellBuyData | null {
    return findListing(list, guid);
  }

  static getExOneSellCountByData(data: ExchangeOneData | null | undefined): number {
    // Prices with 3 and 4 groups give 7; missing data gives 0.
    return data?.sellPriceList.reduce((sum, { num }) => sum + num, 0) ?? 0;
  }

  /**
   * `sells` and `asks` are refilled in place and stay the same arrays for the whole run, so a
   * reference to them remains current. An entry of `tabs` is replaced by each new list, so it has
   * to be read again after `VQ_EX_UPDATE`.
   */
  private readonly exchange = {
    tabs: {} as Record<number, ExchangeListEntry[] | undefined>,
    sells: [] as ExchangeOneSellBuyData[],
    asks: [] as ExchangeOneSellBuyData[],
  };

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.ex_list, this, this.onExList)
      .onGranted(eCmdType.ex_onedata, this, this.onExOneData)
      .onGranted(eCmdType.ex_buyone, this, this.onExBuyOneData)
      .onGranted(eCmdType.ex_sellaskone, this, this.onExSellAskOne)
      .onGranted(eCmdType.ex_sellasklist, this, this.onExSellAskList)
      .onGranted(eCmdType.ex_sellaskend, this, this.onExSellAskEnd);
    timer.loop(SWEEP_MS, this, this.refreshExArr);
  }

  /**
   * Each side raises its own event, and only if something was dropped, so an idle sweep redraws
   * nothing.
   */
  refreshExArr(): void {
    if (dropEnded(this.exchange.sells)) E.ins.event(EventName.VQ_EX_MYSHOW_UPDATE);
    if (dropEnded(this.exchange.asks)) E.ins.event(EventName.VQ_EX_MYPURCHASE_UPDATE);
  }

  onExList({ value2: [, kind], value1: [, list] }: Granted<eCmdType.ex_list>): void {
    // Without a list in the reply the tab keeps its old entries, but the event still goes out.
    if (list) this.exchange.tabs[kind] = fromJson(list);
    E.ins.event(EventName.VQ_EX_UPDATE);
  }

  onExOneData({
    value2: [, , item],
    value1: [, market, prices],
  }: Granted<eCmdType.ex_onedata>): void {
    // The market data is not kept here: it exists only in the event, so a screen must be listening
    // when the reply comes.
    E.ins.event(EventName.VQ_EX_ONEDATA_UPDATE, [item, fromJson(market), fromJson(prices)]);
  }

  onExBuyOneData({ value1: [, paid, bought] }: Granted<eCmdType.ex_buyone>): void {
    // Two separate inventory changes, applied in this order: what was paid, then what was bought.
    this.onInventoryData(fromJson(paid));
    this.onInventoryData(fromJson(bought));
  }

  onExSellAskOne(reply: Granted<eCmdType.ex_sellaskone>): void {
    this.onOfferChanged(PLACED, reply);
  }

  onExSellAskEnd(reply: Granted<eCmdType.ex_sellaskend>): void {
    this.onOfferChanged(ENDED, reply);
  }

  onExSellAskList({ value1: [, sells, asks] }: Granted<eCmdType.ex_sellasklist>): void {
    // Both lists are filled before either event, so a listener of one side already finds the other
    // up to date. A side without a text is left as it was and raises no event; an empty list in
    // JSON is still a text and clears its side.
    if (sells) refill(this.exchange.sells, fromJson(sells));
    if (asks) refill(this.exchange.asks, fromJson(asks));
    if (sells) E.ins.event(EventName.VQ_EX_MYSHOW_UPDATE);
    if (asks) E.ins.event(EventName.VQ_EX_MYPURCHASE_UPDATE);
  }

  /**
   * Serves both placing and ending an offer, so the two replies must keep side, item and inventory
   * at the same positions. It touches neither `sells` nor `asks`.
   */
  private onOfferChanged(
    change: number,
    {
      value2: [, side, item],
      value1: [, inv],
    }: Pick<Granted<eCmdType.ex_sellaskone>, "value1" | "value2">,
  ): void {
    // The inventory comes first, so that listeners of the event see the new amounts.
    this.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_EX_ONE_HANDLER_UPDATE, [change, side, item]);
  }
}

/**
 * The event's types are taken from the reply's texts, so a change to the reply's shape carries
 * over to the listeners at compile time.
 */
type MarketTexts = Granted<eCmdType.ex_onedata>["value1"];

declare module "../E" {
  interface Payloads {
    [EventName.VQ_EX_ONEDATA_UPDATE]: [
      item: number,
      market: Parsed<MarketTexts[1]>,
      prices: Parsed<MarketTexts[2]>,
    ];
    [EventName.VQ_EX_ONE_HANDLER_UPDATE]: [change: number, side: number, item: number];
  }
}
