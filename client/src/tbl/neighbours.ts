/** What lookups ask of the managers above them. On the server nobody answers. */
import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import { game } from "../game";

/**
 * What is asked of features that `game` does not have yet. A manager that enters itself there is
 * checked against its line here; from then on the lookup asks `game`, and the line goes.
 */
interface Neighbours {
  VQActivityManager?: {
    ins: { getHall(pos: number): { getNodeByClientKey(key: string): unknown } | null | undefined };
  };
}

export const neighbours: Neighbours = game;

/** The record of the player at this client. */
export function ownRecord(): UserDataGS2C | undefined {
  return game.DataCenter?.ins.selfVo;
}

/** Without a word to the player. What names no function is open. */
export function isFunctionOpen(id: number | null): boolean {
  return !id || (game.VQFunctionOpenMgr?.ins.isOpen(id, false) ?? false);
}
