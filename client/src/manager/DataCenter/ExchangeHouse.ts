import { timer } from "../../../../engine/core";
import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type ExchangeListEntry, fromJson, toJson } from "../../../message/commands";
import type { ExchangeSide } from "../../../message/enums";
import type { ExchangeOneData, ExchangeOneSellBuyData } from "../../../message/vq/exchangeData";
import { VQExchangeCompanySettingTbl, VQExchangeCompanyTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { E } from "../E";
import { EventName } from "../EventName";
import { AuctionHouse } from "./AuctionHouse";
import { DC, GSMIns } from "./DC";
import { dropEnded, findListing, hasEnded, mergeListing, refill, SWEEP_MS } from "./listings";
import { DONE } from "./replies";
import { admitsTitle, launchCount } from "./rules/trade";

/** The first argument of `VQ_EX_ONE_HANDLER_UPDATE`. */
const ENDED = 0;
const PLACED = 1;

type Offers = ExchangeOneSellBuyData[] | null | undefined;

/** The exchange house: its tabs, and the player's offers and buy orders. Counts are in groups. */
export abstract class ExchangeHouse extends AuctionHouse {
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
    if (obj && Object.keys(obj).length > 0)
      GSMIns.send(eCmdType.ex_buyone, [itemCfgId], [toJson(obj)]);
  }

  static reqEXSellaskone(type: ExchangeSide, itemCfgId: number, price: number, num: number): void {
    GSMIns.send(eCmdType.ex_sellaskone, [type, itemCfgId, price, num]);
  }

  static reqEXSellasklist(type: ExchangeSide): void {
    GSMIns.send(eCmdType.ex_sellasklist, [type]);
  }

  static reqEXSellaskend(type: ExchangeSide, guid: string): void {
    GSMIns.send(eCmdType.ex_sellaskend, [type], [guid]);
  }

  static updateEx(list: Offers, record: ExchangeOneSellBuyData | null | undefined): void {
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
    return data?.sellPriceList.reduce((sum, { num }) => sum + num, 0) ?? 0;
  }

  private readonly exchange = {
    tabs: {} as Record<number, ExchangeListEntry[] | undefined>,
    sells: [] as ExchangeOneSellBuyData[],
    asks: [] as ExchangeOneSellBuyData[],
  };

  override init(): void {
    super.init();
    GSMIns.onReply(eCmdType.ex_list, this, this.onExList)
      .onReply(eCmdType.ex_onedata, this, this.onExOneData)
      .onReply(eCmdType.ex_buyone, this, this.onExBuyOneData)
      .onReply(eCmdType.ex_sellaskone, this, this.onExSellAskOne)
      .onReply(eCmdType.ex_sellasklist, this, this.onExSellAskList)
      .onReply(eCmdType.ex_sellaskend, this, this.onExSellAskEnd);
    timer.loop(SWEEP_MS, this, this.refreshExArr);
  }

  refreshExArr(): void {
    if (dropEnded(this.exchange.sells)) E.ins.event(EventName.VQ_EX_MYSHOW_UPDATE);
    if (dropEnded(this.exchange.asks)) E.ins.event(EventName.VQ_EX_MYPURCHASE_UPDATE);
  }

  onExList({ value2: [result, kind], value1: [, list] }: Reply<eCmdType.ex_list>): void {
    if (result !== DONE) return;
    if (list) this.exchange.tabs[kind] = fromJson(list);
    E.ins.event(EventName.VQ_EX_UPDATE);
  }

  onExOneData({
    value2: [result, , item],
    value1: [, market, prices],
  }: Reply<eCmdType.ex_onedata>): void {
    if (result !== DONE) return;
    E.ins.event(EventName.VQ_EX_ONEDATA_UPDATE, [item, fromJson(market), fromJson(prices)]);
  }

  onExBuyOneData({ value2: [result], value1: [, paid, bought] }: Reply<eCmdType.ex_buyone>): void {
    if (result !== DONE) return;
    this.onInventoryData(fromJson(paid));
    this.onInventoryData(fromJson(bought));
  }

  onExSellAskOne(reply: Reply<eCmdType.ex_sellaskone>): void {
    this.onOfferChanged(PLACED, reply);
  }

  onExSellAskEnd(reply: Reply<eCmdType.ex_sellaskend>): void {
    this.onOfferChanged(ENDED, reply);
  }

  onExSellAskList({
    value2: [result],
    value1: [, sells, asks],
  }: Reply<eCmdType.ex_sellasklist>): void {
    if (result !== DONE) return;
    if (sells) refill(this.exchange.sells, fromJson(sells));
    if (asks) refill(this.exchange.asks, fromJson(asks));
    if (sells) E.ins.event(EventName.VQ_EX_MYSHOW_UPDATE);
    if (asks) E.ins.event(EventName.VQ_EX_MYPURCHASE_UPDATE);
  }

  private onOfferChanged(
    change: number,
    {
      value2: [result, side, item],
      value1: [, inv],
    }: Pick<Reply<eCmdType.ex_sellaskone>, "value1" | "value2">,
  ): void {
    if (result !== DONE) return;
    this.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_EX_ONE_HANDLER_UPDATE, [change, side, item]);
  }
}
