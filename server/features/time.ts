/*
 * Answers a heartbeat with an empty reply, and a time question by writing the server's time into
 * the received record itself.
 */
import { eCmdType } from "../../client/message/commands";
import { GetSvrTimeGS2C } from "../../client/message/game/GCommonMsg";
import type { GameServer } from "../GameServer";

/** The server's clock, and its sign of life. */
export function time(server: GameServer): void {
  server.onCommand(eCmdType.heartbeat, () => ({}));
  server.onRecord(GetSvrTimeGS2C, (player, question) => {
    question.time = server.now;
    player.send(question);
  });
}
