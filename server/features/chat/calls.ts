/** What a feature's screen says in the guild's chat: the residents do as it asks. */
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { transientState } from "../../state";

const callsOf = transientState((_: GameServer) => new Map<string, (player: Player) => void>());

/** Runs for whoever says exactly these words to his guild. */
export function onCall(server: GameServer, words: string, heed: (player: Player) => void): void {
  callsOf(server).set(words, heed);
}

export const heed = (player: Player, words: string): void =>
  callsOf(player.server).get(words)?.(player);
