import type { GameServer } from "../../GameServer";
import { bargains } from "./bargains";
import { helpRequests } from "./requests";

/** The members of a guild help each other. */
export function guildHelp(server: GameServer): void {
  helpRequests(server);
  bargains(server);
}
