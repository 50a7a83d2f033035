/** What lies under the hammer, as a reward key and a row of prices. */
import { AuctionKind } from "../../../message/enums";
import type { AuctionGoods } from "../../../message/vq/auctionData";
import { type ItemPair, VQAuctionCompanyTbl } from "../../tbl";

/** The last digit of a collectible's variant is its level; its auction row has 0 there. */
const LEVELS = 10;

export const pairOf = (ag: AuctionGoods): ItemPair =>
  "cfgId" in ag ? [ag.cfgId, 1] : [ag.id, ag.num];

/** The prices for one; nothing if the house does not take it. */
export function auctionRow(cfgId: number): VQAuctionCompanyTbl | undefined {
  const item = VQAuctionCompanyTbl.getCfg(cfgId);
  if (item?.ac_type === AuctionKind.Item) return item;
  const piece = VQAuctionCompanyTbl.getCfg(cfgId - (cfgId % LEVELS));
  return piece?.ac_type === AuctionKind.Collectible ? piece : undefined;
}
