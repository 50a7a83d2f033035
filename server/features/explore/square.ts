import type { Player } from "../../Player";

/** @standIn How many of that square's bosses the player has beaten. */
export function squareBossesBeaten(_player: Player, _roomId: number): number {
  return 0;
}
