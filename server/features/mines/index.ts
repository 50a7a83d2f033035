import type { GameServer } from "../../GameServer";
import { miracleMine } from "./carts";
import { digging } from "./digging";

/** The two mines that the activities open: the crystal mine and the mine carts. */
export function mines(server: GameServer): void {
  digging(server);
  miracleMine(server);
}
