import type { GameServer } from "../../GameServer";
import { errands } from "./errands";
import { friendship } from "./friendship";
import { timeBoxes } from "./timeBoxes";

/** The partners: their affinity and stars, their errands, and the boxes that they help to open. */
export function partners(server: GameServer): void {
  friendship(server);
  errands(server);
  timeBoxes(server);
}
