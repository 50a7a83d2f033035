import { GetSvrTimeGS2C } from "../../client/message/game/GCommonMsg";
import type { GameServer } from "../GameServer";

export function time(server: GameServer): void {
  server.onRecord(GetSvrTimeGS2C, (player, question) => {
    question.time = server.now;
    player.send(question);
  });
}
