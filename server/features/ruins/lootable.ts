import type { GameServer } from "../../GameServer";
import type { Guild } from "../../guilds";
import { transientState } from "../../state";

const counterOf = transientState((_: GameServer) => ({ count: (_: Guild): number => 0 }));

/** The ruins in which somebody of another guild would find something. */
export const countLootable = (guild: Guild): number => counterOf(guild.server).count(guild);

export function countBy(server: GameServer, count: (guild: Guild) => number): void {
  counterOf(server).count = count;
}
