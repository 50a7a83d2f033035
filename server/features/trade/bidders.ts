/** The residents at the auctions: they bid on a bargain, against a player's bid on one, and each other's. */
import { termsOf } from "../../../client/src/module/VQAuctionCompany/rules";
import { eCmdType } from "../../../client/message/commands";
import { VQAuctionCompanySettingTbl as Settings } from "../../../client/src/tbl";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { roomOf } from "./AuctionRoom";
import type { Lot } from "./Lot";

/** A resident pays up to so many times the table's first price. */
const BARGAIN = 1.5;
/** In seconds; an answer to a player's bid comes within the time that a late bid adds. */
const WAITS = { toNotice: [600, 7200], toAnswer: [20, 240], toRival: [900, 14_400] } as const;
/** How often one of them wants what another is about to get. */
const RIVALRY = 0.7;
/** From this level on every resident may trade. */
const BIDDING_LEVEL = 60;

const look = alarm("auctionBid", (server, guid: string) => {
  const lot = roomOf(server).find(guid);
  if (!lot || !isBargain(lot)) return;
  const price = lot.leastBid;
  const bidder = bidderFor(server, lot);
  grant(bidder, [[Settings.auction_currency ?? "", price]]);
  server.act(bidder, eCmdType.ac_auction, [price], [guid]);
});

const isBargain = ({ goods, leastBid }: Lot): boolean =>
  leastBid <= BARGAIN * (termsOf(goods)?.firstprice ?? 0);

const bidderFor = (server: GameServer, { seller, leader }: Lot): Player =>
  server.chance.pick(
    server.residents.filter(
      ({ seen, username }) =>
        seen.shipGrade >= BIDDING_LEVEL && username !== seller && username !== leader,
    ),
  );

/** After so many seconds one of them comes; nobody where the leader is left in peace. */
function waitFor(server: GameServer, { leader }: Lot): number {
  const isTheirs = server.findPlayer(leader)?.isResident ?? false;
  if (isTheirs && server.chance.random() >= RIVALRY) return Infinity;
  const [soonest, latest] = WAITS[isTheirs ? "toRival" : leader ? "toAnswer" : "toNotice"];
  return server.chance.int(soonest, latest);
}

/** After each bid, and once the lot is there. What stood there for a while has had its bids. */
export function alertResidents(server: GameServer, lot: Lot): void {
  let time = (lot.bids.at(-1)?.t ?? lot.startTime) + waitFor(server, lot);
  while (time < server.now && isBargain(lot)) {
    lot.noteBid(bidderFor(server, lot).username, lot.leastBid, time);
    time += waitFor(server, lot);
  }
  if (time < Infinity) look(server, time, lot.guid);
}
