/** What the auction house takes, and at which prices. */
import { AuctionKind } from "../../../message/enums";
import type { VipData } from "../../../message/game/RechargeMsg";
import type { AuctionGoods } from "../../../message/vq/auctionData";
import {
  type ItemPair,
  VQAuctionCompanyHandFeeTbl,
  VQAuctionCompanySettingTbl,
  VQAuctionCompanyTbl,
} from "../../tbl";

/** The last digit of a collectible's variant is its level; its auction row has 0 there. */
const LEVELS = 10;

/** `VQAuctionCompanyFilter.type` */
export enum FilterType {
  Quality = 1,
  Volume = 2,
  Shape = 3,
  Element = 4,
}

export const pairOf = (ag: AuctionGoods): ItemPair =>
  "cfgId" in ag ? [ag.cfgId, 1] : [ag.id, ag.num];

/** The prices for one; nothing if the house does not take it. */
export function auctionRow(cfgId: number): VQAuctionCompanyTbl | undefined {
  const item = VQAuctionCompanyTbl.getCfg(cfgId);
  if (item?.ac_type === AuctionKind.Item) return item;
  const piece = VQAuctionCompanyTbl.getCfg(cfgId - (cfgId % LEVELS));
  return piece?.ac_type === AuctionKind.Collectible ? piece : undefined;
}

/** The prices for the whole of these goods. */
export function termsOf(
  goods: AuctionGoods,
): Pick<VQAuctionCompanyTbl, "firstprice" | "final_price" | "recycle" | "cLv"> | undefined {
  const [id, count] = pairOf(goods);
  const row = auctionRow(Number(id));
  const kind = "cfgId" in goods ? AuctionKind.Collectible : AuctionKind.Item;
  if (row?.ac_type !== kind) return undefined;
  const { firstprice, final_price, recycle, cLv } = row;
  return {
    firstprice: firstprice * count,
    final_price: final_price * count,
    recycle: recycle * count,
    cLv,
  };
}

/** The first hand may be raised at the price itself; others go a step higher, up to the last price. */
export function leastBid(lot: { ag: AuctionGoods; buyNum: number; username: string }): number {
  const least = lot.username ? VQAuctionCompanySettingTbl.getPrice(lot.buyNum) : lot.buyNum;
  return Math.min(least, termsOf(lot.ag)?.final_price ?? lot.buyNum);
}

/** Who leads waits until another passes him. */
export const whyNoBid = (leader: string, bidder: string): string | undefined =>
  leader === bidder ? "你已是最高出价" : undefined;

/** Once somebody has raised a hand, the lot stays. */
export const whyNoTakingDown = (leader: string): string | undefined =>
  leader ? "无法下架,已被竞拍" : undefined;

/** How many places he has on either house's shelves, `launchCount` tells. */
export const whyNoSlot = (onSale: number, places: number): string | undefined =>
  onSale < places ? undefined : "当前上架数量已达上限";

/** A lot a day, by the row that he has drawn today. */
export const whyNoDraw = (today: number): string | undefined =>
  today ? "今天抽过了，明天再来" : undefined;

/** One order to buy stands for an item at a time. */
export const whyNoPurchase = (
  item: number,
  ordered: readonly { cfgId: number }[],
): string | undefined =>
  ordered.some(({ cfgId }) => cfgId === item) ? "这件东西已在求购中" : undefined;

/** What the house keeps of a sale, by the income of the month so far. */
export const feeRow = (income: number): VQAuctionCompanyHandFeeTbl | undefined =>
  VQAuctionCompanyHandFeeTbl.getAllCfg().findLast(({ interval }) => interval[0] <= income);

/** Of that row, in ten-thousandths: lower with the month card. */
export function feeShare(income: number, { mcET }: Pick<VipData, "mcET">, now: number): number {
  const row = feeRow(income);
  return (mcET > now ? row?.discount_price : row?.fee_price) ?? 0;
}
