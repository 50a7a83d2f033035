import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { transientState } from "../../state";

type HeirHook = (player: Player, leaver: DeputyGS2C, heir: DeputyGS2C) => void;

const hooksOf = transientState((_: GameServer) => [] as HeirHook[]);

/**
 * Runs when a pet of the bag has taken over the slot, and with it the strength, of another: for lineups
 * beside the main one, in which the other would stand empty-handed.
 */
export function onHeir(server: GameServer, hook: HeirHook): void {
  hooksOf(server).push(hook);
}

export function tellHeirs(player: Player, heirs: ReadonlyMap<DeputyGS2C, DeputyGS2C>): void {
  for (const [leaver, heir] of heirs)
    for (const hook of hooksOf(player.server)) hook(player, leaver, heir);
}
