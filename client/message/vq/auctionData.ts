import type { CollectionItem } from "../game/CollectionMsg";
import { ItemGS2C } from "../game/ItemGS2C";
import type { InventoryText, Plain } from "../json";
import { MsgTool } from "../messageBase";

/** A mail, which serves the auctions as their trade record. */
export class cEmail {
  emailGuid = "";
  modelId = 0;
  modelStr = ""; // the template's id and its values, joined by bars
  rewardStr: InventoryText = "";
  timestamp = 0;
  isRead = false;
  guid = ""; // of what it concerns
  str = ""; // see `splitTradeText`
}

export class AuctionGood_Item {
  id = 0;
  num = 0;

  static copyToItem(obj: Plain<AuctionGood_Item>): ItemGS2C {
    return MsgTool.copyDataB2A(new ItemGS2C(), obj);
  }

  copydata(obj: object | null | undefined): this {
    return MsgTool.copyDataB2A_1(this, obj);
  }
}

/** A collectible on sale has the fields of its `CollectionItem`. */
export type AuctionCollectible = Plain<CollectionItem>;

export const AuctionGood_Collection = {
  copyToCollectionItem(ag: AuctionCollectible, item: CollectionItem): CollectionItem {
    return item.copydata(ag);
  },
};

export type AuctionGoods = Plain<AuctionGood_Item> | AuctionCollectible;

/** A lot. */
export class AuctionBase {
  guid = "";
  ac_type = 0; // 1 a collectible, 2 an item
  ag: AuctionGoods = new AuctionGood_Item();
  seller = "";
  username = ""; // the highest bidder
  buyNum = 0; // the price now
  sT = 0;
  eT = 0;
}

/** As it is listed to the player. */
export class AuctionData extends AuctionBase {
  nickname = ""; // of the highest bidder
  isBid = false; // the player has bid on it
  heartNum = 0; // his target price, 0 for none
}

/** A bid. */
export class AuctionPriceBase {
  guid = "";
  username = "";
  val = 0;
  t = 0;

  copydata(obj: object): this {
    return MsgTool.copyDataB2A_1(this, obj);
  }
}

/** The player's account at the auction house. */
export class ACData {
  t = 0; // the last update, from which the month is counted
  gNum = 0; // this month's income

  copydata(obj: object | null | undefined): void {
    MsgTool.copyDataB2A_1(this, obj);
  }
}

/** The state of a trade record whose reward nobody has taken yet. */
export const UNCLAIMED = 1;

/** Parts a trade record's `str` at its first "|": the payload is JSON and may hold more. */
export function splitTradeText(str: string): { state: number; payload: string } {
  const [state, ...payload] = str.split("|");
  return { state: Number(state), payload: payload.join("|") };
}
