import type {
  AuctionAction,
  AuctionKind,
  AuctionList,
  ExchangeSide,
  TradeRecordAction,
} from "../enums";
import type { InventoryText, Json } from "../json";
import type {
  ACData,
  AuctionData,
  AuctionGoods,
  AuctionPriceBase,
  cEmail,
} from "../vq/auctionData";
import type {
  ExchangeOneData,
  ExchangeOneSellBuyData,
  ExchangePriceSummary,
} from "../vq/exchangeData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** What a tab of the exchange house shows of one item. */
export interface ExchangeListEntry {
  cfgId: number;
  sellNum: number;
  askNum: number;
  price: number;
}

export interface TradeCommands {
  /** The player's own lots and those he follows are also pushed. `sort` and `order` are not read. */
  [eCmdType.ac_update]: Command<{
    value: [list: AuctionList, page: number, sort: number, order: number];
    strvalue: [filterIds: Json<number[]> | "", search: string];
    numbers: [list: AuctionList, page: number, pages: number];
    texts: [lots: Json<AuctionData[]> | ""];
  }>;
  /** The subject is the JSON text of the goods to put up, or the guid of the lot to take down. */
  [eCmdType.ac_items]: Command<{
    value: [action: AuctionAction, kind?: AuctionKind, price?: number];
    strvalue: [subject: string];
    numbers: [action: AuctionAction];
    texts: [goods: Json<AuctionGoods> | ""] | [inv: InventoryText];
  }>;
  [eCmdType.ac_auction]: Command<{
    value: [price: number];
    strvalue: [lot: string];
    texts: [inv: InventoryText, lot: Json<AuctionData> | ""];
  }>;
  /** Sets the price at which the player wants to be told; 0 for none. */
  [eCmdType.ac_setHeart]: Command<{
    value: [price: number];
    strvalue: [lot: string];
    texts: [inv: InventoryText, lot: Json<AuctionData> | ""];
  }>;
  [eCmdType.ac_oneHistory]: Command<{
    strvalue: [lot: string];
    texts: [lot: string, bids: Json<AuctionPriceBase[]>];
  }>;
  /** Every action is answered with all trade records; their list is also pushed. */
  [eCmdType.ac_history]: Command<{
    value: [action: TradeRecordAction];
    strvalue: [emailGuids?: Json<string[]>];
    numbers: [action: TradeRecordAction];
    texts: [records: Json<cEmail[]>, account: Json<ACData>, inv: InventoryText];
  }>;
  /** An outbid stake comes back, or an item that was put up leaves the bag. */
  [eCmdType.ac_currencyChg]: Push<{ texts: [inv: InventoryText] }>;
  /**
   * Draws the day's lot, a row of `VQAuctionCompanyFu`, or shows the one drawn in the world's chat. At
   * a login it comes unasked, 0 for none yet.
   */
  [eCmdType.ac_fu]: Command<{
    value: [shares?: number];
    numbers: [fortune: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.ex_list]: Command<{
    value: [tab: number];
    numbers: [tab: number];
    texts: [items: Json<ExchangeListEntry[]> | ""];
  }>;
  /** The market holds the offers of others only: nobody trades with himself. */
  [eCmdType.ex_onedata]: Command<{
    value: [kind: number, item: number];
    numbers: [kind: number, item: number];
    texts: [market: Json<ExchangeOneData> | "", prices: Json<ExchangePriceSummary> | ""];
  }>;
  [eCmdType.ex_buyone]: Command<{
    value: [item: number];
    strvalue: [countsByPrice: Json<Record<string, number>>];
    numbers: [item: number];
    texts: [paid: InventoryText, bought: InventoryText];
  }>;
  /** Trades at once as far as the other side reaches; the rest stays on offer. */
  [eCmdType.ex_sellaskone]: Command<{
    value: [side: ExchangeSide, item: number, price: number, groups: number];
    numbers: [side: ExchangeSide, item: number];
    texts: [inv: InventoryText];
  }>;
  /** The player's own offers; also pushed when they change. */
  [eCmdType.ex_sellasklist]: Command<{
    value: [side: ExchangeSide];
    numbers: [side: ExchangeSide];
    texts: [sells: Json<ExchangeOneSellBuyData[]> | "", asks: Json<ExchangeOneSellBuyData[]> | ""];
  }>;
  /** Withdraws an offer; also pushed when one runs out. */
  [eCmdType.ex_sellaskend]: Command<{
    value: [side: ExchangeSide];
    strvalue: [offer: string];
    numbers: [side: ExchangeSide, item: number];
    texts: [inv: InventoryText];
  }>;
}
