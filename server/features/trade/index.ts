import type { GameServer } from "../../GameServer";
import { auctionHouse } from "./auctionHouse";
import { exchangeHouse } from "./exchangeHouse";
import { fortune } from "./fortune";
import { tradeRecords } from "./records";

/** Trade between players: the two houses, and the records that they share. */
export function trade(server: GameServer): void {
  tradeRecords(server);
  auctionHouse(server);
  exchangeHouse(server);
  fortune(server);
}
