import { CurrencyGS2C } from "../../client/message/game/CurrencyGS2C";
import type { GameServer } from "../GameServer";
import { playerState } from "../Player";
import { FULL_STAMINA } from "../player/beginner";

const SECONDS_A_POINT = 300;

/** Stamina grows back by itself, online or not. Gifts may lift it above full; then it rests. */
export function stamina(server: GameServer): void {
  const growthOf = playerState(() => ({ since: server.now }));
  server.onCreate(growthOf);

  server.onSecond(() => {
    for (const player of server.players) {
      const { currency } = player.data;
      const growth = growthOf(player);
      const room = FULL_STAMINA - currency.POWER;
      const points = Math.min(room, Math.floor((server.now - growth.since) / SECONDS_A_POINT));
      growth.since = points === room ? server.now : growth.since + points * SECONDS_A_POINT;
      if (points <= 0) continue;
      currency.POWER += points;
      player.send(Object.assign(new CurrencyGS2C(), { key: "POWER", val: currency.POWER }));
    }
  });
}
