/*
 * Wires the side modes into one game server by handing it to each in turn; no state is kept here
 * and nothing is returned.
 */
import type { GameServer } from "../../GameServer";
import { earthCracks } from "./earthCracks";
import { sideMazes } from "./sideMazes";
import { sideTowers } from "./sideTowers";
import { treasureContests } from "./treasureContests";
import { treasurePot } from "./treasurePot";

/** What is played beside the line of chapters. */
export function sideModes(server: GameServer): void {
  earthCracks(server);
  sideTowers(server);
  sideMazes(server);
  treasurePot(server);
  treasureContests(server);
}
