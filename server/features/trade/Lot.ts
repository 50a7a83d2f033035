/*
 * Keeps the state of one auction and answers questions about it for the auction house and for the
 * residents who bid. The bid history, the leader and the price belong together: noteBid moves all
 * three at once, and leastBid, hasBid and shownTo read the result. The helpers at the end look up
 * a collectible's table rows for names and filters, and make goods for residents to sell.
 */
import { AuctionKind } from "../../../client/message/enums";
import { CollectionItem } from "../../../client/message/game/CollectionMsg";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type {
  AuctionData,
  AuctionGood_Item,
  AuctionPriceBase,
} from "../../../client/message/vq/auctionData";
import type { Plain } from "../../../client/message/json";
import {
  type VQAuctionCompanyFilterTbl,
  type VQAuctionCompanyTbl,
  VQCollectibleInfoTbl,
  VQCollectibleTbl,
  VQItemTbl,
  VQQualityTbl,
} from "../../../client/src/tbl";
import { FilterType, leastBid } from "../../../client/src/module/VQAuctionCompany/rules";
import type { Player } from "../../Player";
import { identifyPiece, newCollectible } from "../../players/collectibles";
import { storedClass } from "../../state";

/**
 * The two forms are told apart by instanceof, so a collectible must stay a real CollectionItem; a
 * plain copy of one would be handled as an item stack.
 */
export type Goods = CollectionItem | Plain<AuctionGood_Item>;

/** Goods under the hammer. The house holds them, and the stake of the highest bidder. */
export class Lot {
  guid = "";
  goods: Goods = { id: 0, num: 0 };
  /** Players stand here by their user names. */
  seller = "";
  /** The highest bidder; empty before the first bid. */
  leader = "";
  price = 0;
  startTime = 0;
  endTime = 0;
  /** The oldest first. */
  readonly bids: Plain<AuctionPriceBase>[] = [];
  /** The price at which each watcher wants to be told. */
  readonly hearts = new Map<string, number>();

  get name(): string {
    const { goods } = this;
    return (
      (goods instanceof CollectionItem ? kindOf(goods) : VQItemTbl.getCfg(goods.id))?.name ?? ""
    );
  }

  /**
   * Worked out anew from price and leader at each read, so take it before noteBid changes them.
   */
  get leastBid(): number {
    return leastBid({ ag: this.goods, buyNum: this.price, username: this.leader });
  }

  noteBid(username: string, price: number, t: number): void {
    // The length is read before the push: the bids of lot "a" become "a_0", "a_1" and so on. The
    // ids stay distinct as long as no bid is removed.
    this.bids.push({ guid: `${this.guid}_${this.bids.length}`, username, val: price, t });
    this.leader = username;
    this.price = price;
  }

  /**
   * Looks through the whole history, so somebody who has been outbid still counts.
   */
  hasBid(player: Player): boolean {
    return this.bids.some(({ username }) => username === player.username);
  }

  isFollowedBy(player: Player): boolean {
    return this.hasBid(player) || this.hearts.has(player.username);
  }

  /** One filter of each type must hold. Filters are for collectibles. */
  passes(filters: VQAuctionCompanyFilterTbl[]): boolean {
    const { goods } = this;
    // Compared as text, so a trait that is a list matches a para with the same members in the same
    // order: [1, 2] reads "1,2".
    const holds = ({ type, para }: VQAuctionCompanyFilterTbl) =>
      goods instanceof CollectionItem && String(traitOf(goods, type)) === String(para);
    // Qualities 4 and 5 with shape 2 admit a piece of quality 5 and shape 2, but not one of shape
    // 3. An empty list admits every lot; a single filter already shuts out plain items.
    return filters.every(({ type }) =>
      filters.some((filter) => filter.type === type && holds(filter)),
    );
  }

  /** The goods as a gain, not booked. */
  delta(): InventoryAddGS2C {
    const inv = new InventoryAddGS2C();
    if (this.goods instanceof CollectionItem) inv.collectionArr.push(this.goods);
    else inv.addItem(this.goods.id, this.goods.num);
    return inv;
  }

  shownTo(player: Player): AuctionData {
    return {
      guid: this.guid,
      ac_type: this.goods instanceof CollectionItem ? AuctionKind.Collectible : AuctionKind.Item,
      ag: this.goods,
      seller: this.seller,
      username: this.leader,
      nickname: player.server.findPlayer(this.leader)?.data.nickname ?? "",
      buyNum: this.price,
      sT: this.startTime,
      eT: this.endTime,
      isBid: this.hasBid(player),
      heartNum: this.hearts.get(player.username) ?? 0,
    };
  }
}

storedClass("Lot", Lot);

/** What this resident puts up under this row: a collectible as he has found and identified it. */
export function sampleGoods(
  { id, ac_type }: VQAuctionCompanyTbl,
  seller: Player,
  guid: string,
): Goods {
  if (ac_type === AuctionKind.Item) return { id, num: 1 };
  const piece = newCollectible(seller, guid, id + 1);
  if (!piece.isIdentify) identifyPiece(seller, piece);
  return piece;
}

function kindOf({ cfgId }: CollectionItem): VQCollectibleTbl | undefined {
  return VQCollectibleTbl.getCfg(VQCollectibleInfoTbl.getCfg(cfgId)?.collectibleId ?? 0);
}

/**
 * Quality comes from the piece's own info row, the other traits from its kind, and these are
 * undefined where no kind is found.
 */
function traitOf(piece: CollectionItem, type: FilterType): number | number[] | undefined {
  const kind = kindOf(piece);
  return {
    [FilterType.Quality]: VQQualityTbl.getRealQuality(
      VQCollectibleInfoTbl.getCfg(piece.cfgId)?.quality ?? 0,
    ),
    [FilterType.Volume]: kind?.volume,
    [FilterType.Shape]: kind?.shape,
    [FilterType.Element]: kind?.elementalType,
  }[type];
}
