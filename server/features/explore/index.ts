import type { GameServer } from "../../GameServer";
import { chapters } from "./chapters";
import { grades } from "./grades";
import { points } from "./points";

/** The player's way through the chapters. */
export function explore(server: GameServer): void {
  for (const part of [points, chapters, grades]) part(server);
}
