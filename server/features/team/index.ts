/** Team play: rooms of three players, who go through a dungeon together. See README.md. */
import type { GameServer } from "../../GameServer";
import { dungeons } from "./dungeons";
import { formation } from "./formation";
import { friendshipCoins } from "./friendshipCoins";
import { invitations } from "./invitations";
import { lords } from "./lords";
import { matching } from "./matching";
import { rewards } from "./rewards";
import { runs } from "./runs";
import { settlements } from "./settlements";
import { standings } from "./standing";

/**
 * It is inside these calls that the parts attach themselves to the given server: dungeons enters
 * its kinds of play, for instance, and invitations its command handlers. A part that is not called
 * here answers no command.
 */
export function team(server: GameServer): void {
  dungeons(server);
  standings(server);
  formation(server);
  runs(server);
  settlements(server);
  matching(server);
  invitations(server);
  rewards(server);
  lords(server);
  friendshipCoins(server);
}
