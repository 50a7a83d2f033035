/** Those who leave a fight that counts. */
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";

/** So soon after its opening a fight has not come to blows. */
const FIRST_BLOW_SECONDS = 3;
/** Nobody is awaited longer. */
const AWAY_SECONDS = 600;

/** He was gone before the first blow of what was opened then. */
export const hasFoughtNone = ({ leftAt }: Player, openedAt: number): boolean =>
  leftAt - openedAt < FIRST_BLOW_SECONDS;

/** Runs again and again for whoever has been away too long to come back with his page. */
export function onAway(server: GameServer, then: (player: Player) => void): void {
  server.onSecond(() => {
    if (server.now % AWAY_SECONDS > 0) return;
    for (const player of server.players)
      if (!player.connection && server.now - player.leftAt >= AWAY_SECONDS) then(player);
  });
}
