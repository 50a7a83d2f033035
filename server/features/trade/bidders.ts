import { termsOf } from "../../../client/src/module/VQAuctionCompany/rules";
import { eCmdType } from "../../../client/message/commands";
import { VQAuctionCompanySettingTbl as Settings } from "../../../client/src/tbl";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import { grant } from "../../player";
import { roomOf } from "./AuctionRoom";
import type { Lot } from "./Lot";

/** A resident pays up to so many times the table's first price. */
const BARGAIN = 1.5;
/** In seconds; an answer to a bid comes within the time that a late bid adds. */
const WAITS = { toNotice: [600, 7200], toAnswer: [20, 240] } as const;
/** From this level on every resident may trade. */
const BIDDING_LEVEL = 60;

const look = alarm("auctionBid", (server, guid: string) => {
  const lot = roomOf(server).find(guid);
  if (!lot || server.findPlayer(lot.leader)?.isResident) return;
  const price = lot.leastBid;
  if (price > BARGAIN * (termsOf(lot.goods)?.firstprice ?? 0)) return;
  const bidder = server.chance.pick(
    server.residents.filter(
      ({ seen, username }) => seen.shipGrade >= BIDDING_LEVEL && username !== lot.seller,
    ),
  );
  grant(bidder, [[Settings.auction_currency ?? "", price]]);
  server.act(bidder, eCmdType.ac_auction, [price], [guid]);
});

/** The residents at the auctions: they bid on a player's bargain, and against his bid on one. */
export function alertResidents(server: GameServer, { guid, leader }: Lot): void {
  const [soonest, latest] = leader ? WAITS.toAnswer : WAITS.toNotice;
  look(server, server.now + server.chance.int(soonest, latest), guid);
}
