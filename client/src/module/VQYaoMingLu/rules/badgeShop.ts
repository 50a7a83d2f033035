/** Badges are sold for the towers' coins, in the towers' shop: there under ids of their own. */
import { type ItemPair, VQFairyBadgeShopTbl } from "../../../tbl";

/** Beyond the rows of the shop's other goods. */
const FIRST_ID = 100;

export interface BadgeOffer {
  id: number;
  badge: number;
  itemid: ItemPair[];
  cost: ItemPair[];
  limit_type: number;
  purchase_limit: number;
}

const offerOf = ({ id, itemid, ...terms }: VQFairyBadgeShopTbl): BadgeOffer => ({
  ...terms,
  id: FIRST_ID + id,
  badge: itemid,
  itemid: [[itemid, 1]],
});

export function badgeOffer(id: number): BadgeOffer | undefined {
  const row = VQFairyBadgeShopTbl.getCfg(id - FIRST_ID);
  return row && offerOf(row);
}

export const badgeOffers = (book: number): BadgeOffer[] =>
  VQFairyBadgeShopTbl.getShopArr(book).map(offerOf);
