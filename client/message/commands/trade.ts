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
  /** List 1 is the player's own lots, 2 those he follows, 3 a page of all. */
  [eCmdType.ac_update]: Command<{
    value: [list: number, page: number, sort: number, order: number];
    strvalue: [filterIds: Json<number[]> | "", search: string];
    numbers: [list: number, page: number, pages: number];
    texts: [lots: Json<AuctionData[]> | ""];
  }>;
  /** Action 1 puts goods up, 2 takes a lot down. */
  [eCmdType.ac_items]: Command<{
    value: [action: 1, kind: number, price: number] | [action: 2];
    strvalue: [goods: Json<AuctionGoods>] | [lot: string];
    numbers: [action: number];
    texts: [goods: Json<AuctionGoods> | ""] | [inv: InventoryText];
  }>;
  [eCmdType.ac_auction]: Command<{
    value: [price: number];
    strvalue: [lot: string];
    texts: [inv: InventoryText, lot: Json<AuctionData> | ""];
  }>;
  /** Sets the player's target price. */
  [eCmdType.ac_setHeart]: Command<{
    value: [price: number];
    strvalue: [lot: string];
    texts: [inv: InventoryText, lot: Json<AuctionData> | ""];
  }>;
  [eCmdType.ac_oneHistory]: Command<{
    strvalue: [lot: string];
    texts: [lot: string, bids: Json<AuctionPriceBase[]>];
  }>;
  /** Trade records: action 1 lists them and is also pushed, 2 reads, 3 claims, 4 deletes. */
  [eCmdType.ac_history]: Command<{
    value: [action: number];
    strvalue: [] | [emailGuids: Json<string[]>];
    numbers: [action: number];
    texts:
      | [records: Json<cEmail[]>, account: Json<ACData> | ""]
      | [emailGuids: Json<string[]>, inv: InventoryText];
  }>;
  [eCmdType.ac_currencyChg]: Push<{ texts: [inv: InventoryText] }>;
  [eCmdType.ex_list]: Command<{
    value: [tab: number];
    numbers: [tab: number];
    texts: [items: Json<ExchangeListEntry[]> | ""];
  }>;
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
  /** Side 1 sells, 2 asks to buy. */
  [eCmdType.ex_sellaskone]: Command<{
    value: [side: number, item: number, price: number, groups: number];
    numbers: [side: number, item: number];
    texts: [inv: InventoryText];
  }>;
  /** The player's own offers; side 3 asks for both lists. */
  [eCmdType.ex_sellasklist]: Command<{
    value: [side: number];
    numbers: [side: number];
    texts: [sells: Json<ExchangeOneSellBuyData[]> | "", asks: Json<ExchangeOneSellBuyData[]> | ""];
  }>;
  /** Withdraws an offer; also pushed when one runs out. */
  [eCmdType.ex_sellaskend]: Command<{
    value: [side: number];
    strvalue: [offer: string];
    numbers: [side: number, item: number];
    texts: [inv: InventoryText];
  }>;
}
