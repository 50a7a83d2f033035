/*
 * Hands the one server to each part in turn; points, square and grades hang their own handlers on
 * it when called.
 */
import type { GameServer } from "../../GameServer";
import { chapters } from "./chapters";
import { difficulties } from "./difficulties";
import { fortunes } from "./fortunes";
import { grades } from "./grades";
import { points } from "./points";
import { square } from "./square";

/** The player's way through the chapters. */
export function explore(server: GameServer): void {
  for (const part of [points, square, fortunes, chapters, difficulties, grades]) part(server);
}
