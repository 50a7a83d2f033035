/** How a player has set up his fighters in his last team, rooms and challenge apart: the next one begins so. */
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { type Column, filled, firstColumn, passRowOn } from "./fighters";

type TeamKind = "room" | "challenge";

interface Choice {
  column: Column;
  /** Those whom he has taken from his lineup. When one leaves it, another of the lineup stands in. */
  ofLineup: number[];
}

const choicesOf = playerState("teamChoices", () => ({}) as Partial<Record<TeamKind, Choice>>);

export function keepColumn(player: Player, kind: TeamKind, column: Column): void {
  const ofLineup = lineupIds(player).filter((id) => column.includes(id));
  choicesOf(player)[kind] = { column: [...column], ofLineup };
}

export function ownColumn(player: Player, kind: TeamKind): Column {
  const choice = choicesOf(player)[kind];
  if (!choice) return firstColumn(player.seen);
  const gone = choice.ofLineup.filter((id) => !lineupIds(player).includes(id));
  const column = choice.column.map((id) => (gone.includes(id) ? 0 : id));
  return filled(player.server, player.username, column);
}

export function passKeptRowsOn(player: Player, leaver: DeputyGS2C, heir: DeputyGS2C): void {
  for (const { column, ofLineup } of Object.values(choicesOf(player)))
    for (const ids of [column, ofLineup]) passRowOn(ids, leaver, heir);
}

const lineupIds = ({ seen }: Player): number[] => lineupPets(seen).map(({ id }) => id);
