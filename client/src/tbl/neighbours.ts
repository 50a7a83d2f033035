/** What lookups ask of the managers above them. On the server nobody answers. */
import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import { game } from "../game";

/** The record of the player at this client. */
export function ownRecord(): UserDataGS2C | undefined {
  return game.DataCenter?.ins.selfVo;
}

/** Without a word to the player. What names no function is open. */
export function isFunctionOpen(id: number | null): boolean {
  return !id || (game.VQFunctionOpenMgr?.ins.isOpen(id, false) ?? false);
}
