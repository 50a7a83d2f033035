/** When stones are put up, and what may be bid. */
import type { GambleAuctionBase } from "../../../../message/vq/gambleStone";
import { VQGambleAuctionSettingTbl, type VQGambleStoneAuctionTbl } from "../../../tbl";
import { dayStart, SECONDS_PER_DAY } from "../../../utils/calendar";
import { whyNoBid } from "../../VQAuctionCompany/rules";
import { auctionOn } from "../../VQGambleStone/rules/openings";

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

/** The hammer falls by the clock, whoever has heard it. */
export const whySold = ({ eT }: Pick<GambleAuctionBase, "eT">, now: number): string | undefined =>
  eT > now ? undefined : "这块已经落槌了";

/** Besides, nobody may lead for more than so many of the `stones`. */
export function whyNoStoneBid(
  leader: string,
  bidder: string,
  stones: readonly Pick<Bidding, "username">[],
): string | undefined {
  const leads = whyNoBid(leader, bidder);
  if (leads) return leads;
  const most = VQGambleAuctionSettingTbl.getCfg()?.max_auction_number ?? 0;
  const held = stones.filter(({ username }) => username === bidder).length;
  return held < most ? undefined : `一场最多拍${most}块，先看看手里的`;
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
