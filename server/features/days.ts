import { eCmdType } from "../../client/message/commands";
import { EveryDayChgGS2C } from "../../client/message/game/GLoginMsg";
import { daysBetween, weeksBetween } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import { type Player, playerState } from "../Player";
import { resetTime } from "../resetTime";

/** Decides when a player's day begins; what it brings is the features' (`onNewDay`). */
export function days(server: GameServer): void {
  const dayOf = playerState(() => ({ begunAt: 0 }));

  function beginDayIfDue(player: Player): boolean {
    const { begunAt } = dayOf(player);
    if (daysBetween(begunAt, server.now, resetTime()) <= 0) return false;
    server.beginDay(player, weeksBetween(begunAt, server.now, resetTime()) > 0);
    return true;
  }

  server.onNewDay((player) => (dayOf(player).begunAt = server.now));
  server.onEnter(beginDayIfDue);
  server.onSecond(() => {
    for (const player of server.players) {
      if (!player.connection || !beginDayIfDue(player)) continue;
      player.push(eCmdType.kuatian, {});
      player.send(Object.assign(new EveryDayChgGS2C(), { svrTime: server.now }));
    }
  });
}
