/** What the auction's screens and the server both judge by. */
import type { GambleAuctionBase } from "../../../message/vq/gambleStone";
import { VQGambleAuctionSettingTbl, type VQGambleStoneAuctionTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY } from "../../utils/calendar";
import { auctionOn } from "../VQGambleStone/rules";

/** The mail of a stone that its buyer has still to cut. */
export const STONE_MAIL = 416;
/** That of its worth, once it is cut. */
export const CUT_MAIL = 3700;
/** The states of all other records: something waits, or has been taken. */
export const UNCLAIMED = 1;
export const CLAIMED = 2;
/** What stakes and stones are counted in. */
export const STAKE = "GOLD";

const DAYS_LOOKED_AHEAD = 14;

type Bidding = Pick<GambleAuctionBase, "username" | "buyNum">;
type Terms = Pick<VQGambleStoneAuctionTbl, "firstprice" | "max_price">;

/** The first hand may be raised at the first price, others go a step higher, up to the top price. */
export function leastBid({ username, buyNum }: Bidding, row: Terms): number {
  return Math.min(
    username ? VQGambleAuctionSettingTbl.getPrice(buyNum) : row.firstprice,
    row.max_price,
  );
}

/** When the next stones are put up; 0 if none are planned. */
export function nextAuction(openedAt: number, now: number): number {
  const openings = (VQGambleAuctionSettingTbl.getCfg()?.opentime ?? []).map(([from]) => from);
  for (let day = 0; day < DAYS_LOOKED_AHEAD; day++) {
    const midnight = dayStart(now) + day * SECONDS_PER_DAY;
    if (!auctionOn(openedAt, midnight)) continue;
    const next = openings.map((second) => midnight + second).find((time) => time > now);
    if (next) return next;
  }
  return 0;
}
