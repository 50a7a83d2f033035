/** What happens to the local server under a running client: its clock is moved, it is restarted. */
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { changeG2C, ProtoMessage } from "../client/message/envelope";
import { createGameServer } from "../server";
import { Connection } from "../server/Connection";
import type { GameServer } from "../server/GameServer";
import type { Player } from "../server/Player";
import { play, until } from "./bench";
import type { RunningGame } from "./startGame";

/** The server's clock jumps, and the client hears of it. The device's clock and its timers stay. */
export async function moveClock(server: GameServer, seconds: number): Promise<void> {
  server.moveClock(seconds);
  await play();
}

/** The server that starts from the store of one that was killed just after a write. */
export function successorOf(server: GameServer): GameServer {
  server.save();
  return createGameServer(server.settings, server.archive.store);
}

/** All that a login sends him now. It displaces his client. */
export function stateAtLogin(player: Player): changeG2C[] {
  const sent: unknown[] = [];
  const link = { send: (frame: Uint8Array) => sent.push(ProtoMessage.getIns().decode(frame)) };
  player.server.admit(new Connection({ ...link, close() {} }), player);
  return sent.filter((one) => one instanceof changeG2C);
}

/** Plays until the client is back in. From here on only the `server` and `player` that it gives count. */
export async function restartServer(game: RunningGame): Promise<RunningGame> {
  game.network.cut();
  const server = (game.network.server = successorOf(game.server));
  const player = server.playerOf(game.player.account, game.player.serverId);
  await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
  await play();
  return { ...game, server, player };
}
