import { eCmdType } from "../../client/message/commands";
import { GetSvrTimeGS2C } from "../../client/message/game/GCommonMsg";
import { EveryDayChgGS2C } from "../../client/message/game/GLoginMsg";
import { daysBetween, weeksBetween } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { resetTime } from "../resetTime";

const dayOf = playerState("day", () => ({ begunAt: 0 }));

export const isToday = ({ now }: GameServer, time: number): boolean =>
  daysBetween(time, now, resetTime()) === 0;

/** Decides when a player's day begins; what it brings is the features' (`onNewDay`). */
export function days(server: GameServer): void {
  const isDue = (player: Player) => daysBetween(dayOf(player).begunAt, server.now, resetTime()) > 0;
  const begin = (player: Player) =>
    server.beginDay(player, weeksBetween(dayOf(player).begunAt, server.now, resetTime()) > 0);

  server.onNewDay((player) => (dayOf(player).begunAt = server.now));
  server.onWake((player) => {
    if (isDue(player)) begin(player);
  });
  const beginOnline = (player: Player) => {
    if (!isDue(player)) return;
    // The client's clock is a moment behind: it would judge by yesterday what it is about to hear.
    player.send(GetSvrTimeGS2C.with({ time: server.now }));
    begin(player);
    player.push(eCmdType.kuatian, {});
    player.send(EveryDayChgGS2C.with({ svrTime: server.now }));
  };
  server.onRequest(beginOnline);
  server.onSecond(() => server.online.forEach(beginOnline));
}
