/*
 * Holds one replaceable counting function for a server: countLootable passes its arguments to
 * whatever countBy has set last, and answers 0 until something has been set.
 */
import type { GameServer } from "../../GameServer";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { transientState } from "../../state";

type Count = (guild: Guild, visitor?: Player) => number;

const counterOf = transientState((_: GameServer) => ({ count: (() => 0) as Count }));

/** The ruins in which a visitor would still find something. */
export const countLootable: Count = (guild, visitor) =>
  counterOf(guild.server).count(guild, visitor);

export function countBy(server: GameServer, count: Count): void {
  counterOf(server).count = count;
}
