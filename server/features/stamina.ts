/*
 * Gives a player one point of POWER for every 300 seconds gone since the time kept in growthOf,
 * reckoned when he wakes and each second while he is online.
 */
import { CurrencyGS2C } from "../../client/message/game/CurrencyGS2C";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { FULL_STAMINA } from "../player/beginner";

const SECONDS_A_POINT = 300;

const growthOf = playerState("stamina", ({ server }) => ({ since: server.now }));

/** Stamina grows back by itself, online or not. Gifts may lift it above full; then it rests. */
export function stamina(server: GameServer): void {
  function growBack(player: Player): void {
    const { currency } = player.data;
    const growth = growthOf(player);
    const room = FULL_STAMINA - currency.POWER;
    const points = Math.min(room, Math.floor((server.now - growth.since) / SECONDS_A_POINT));
    // After 700 seconds two points are due and since moves on by 600, so the other 100 still
    // count. At full or above, points equals room and the clock starts from now.
    growth.since = points === room ? server.now : growth.since + points * SECONDS_A_POINT;
    if (points <= 0) return;
    currency.POWER += points;
    player.send(CurrencyGS2C.with({ key: "POWER", val: currency.POWER }));
  }

  server.onCreate(growthOf);
  server.onWake(growBack);
  server.onSecond(() => server.online.forEach(growBack));
}
