/** How a player has set up his fighters in his last team, rooms and challenge apart: the next one begins so. */
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { type Column, filled, firstColumn, passRowOn } from "./fighters";

type TeamKind = "room" | "challenge";

const columnsOf = playerState("teamColumns", () => ({}) as Partial<Record<TeamKind, Column>>);

export function keepColumn(player: Player, kind: TeamKind, column: Column): void {
  columnsOf(player)[kind] = [...column];
}

export function ownColumn(player: Player, kind: TeamKind): Column {
  const kept = columnsOf(player)[kind];
  return kept ? filled(player.server, player.username, kept) : firstColumn(player.data);
}

export function passKeptRowsOn(player: Player, leaver: DeputyGS2C, heir: DeputyGS2C): void {
  for (const column of Object.values(columnsOf(player))) passRowOn(column, leaver, heir);
}
