import { eCmdType } from "../../client/message/commands";
import { EveryDayChgGS2C } from "../../client/message/game/GLoginMsg";
import { daysBetween, weeksBetween } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { resetTime } from "../resetTime";

const dayOf = playerState("day", () => ({ begunAt: 0 }));

/** Decides when a player's day begins; what it brings is the features' (`onNewDay`). */
export function days(server: GameServer): void {
  function beginDayIfDue(player: Player): boolean {
    const { begunAt } = dayOf(player);
    if (daysBetween(begunAt, server.now, resetTime()) <= 0) return false;
    server.beginDay(player, weeksBetween(begunAt, server.now, resetTime()) > 0);
    return true;
  }

  server.onNewDay((player) => (dayOf(player).begunAt = server.now));
  server.onWake(beginDayIfDue);
  server.onSecond(() => {
    for (const player of server.online) {
      if (!beginDayIfDue(player)) continue;
      player.push(eCmdType.kuatian, {});
      player.send(EveryDayChgGS2C.with({ svrTime: server.now }));
    }
  });
}
