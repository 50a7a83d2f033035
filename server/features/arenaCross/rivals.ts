/** Whom each player may challenge: some who stand ahead of him. */
import { ArenaSceneLooksGS2C } from "../../../client/message/game/ArenaMsg";
import { JJCStartGS2C } from "../../../client/message/game/JJCMsg";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { briefOf, placedIn, terraceOf } from "./places";

/** How many stand between the player and each of his opponents. */
const AHEAD = [1, 3, 6, 11, 18];
/** Whoever stands further up meets some behind him too. */
const LEADERS = 24;

/** With `others` they are drawn anew. */
export function tellRivals(player: Player, others = false): void {
  const { server } = player;
  const terrace = terraceOf(player);
  if (others || terrace.rivals.length === 0 || hasPassed(player, terrace.rivals))
    terrace.rivals = drawRivals(player);
  const rivals = terrace.rivals.flatMap((username) => server.findPlayer(username) ?? []);
  player.send(
    ArenaSceneLooksGS2C.with({
      usernames: rivals.map(({ username }) => username),
      looks: rivals.flatMap(({ data }) => [data.skinCloth, data.skinWeapon, data.skinWing]),
    }),
  );
  player.send(JJCStartGS2C.with({ userList: rivals.map(briefOf) }));
}

/** Whoever has one of them before him sees where they stand now. */
export function tellOfMove(server: GameServer, moved: readonly Player[]): void {
  for (const player of server.online) {
    const { rivals } = terraceOf(player);
    const isNear = moved.some((one) => one === player || rivals.includes(one.username));
    if (isNear && rivals.length > 0) tellRivals(player);
  }
}

/** Somebody else has thrown one of them behind him: there is no place to win any more. */
function hasPassed(player: Player, rivals: readonly string[]): boolean {
  const placed = placedIn(player.server);
  const at = placed.indexOf(player);
  return at >= LEADERS && placed.slice(at).some(({ username }) => rivals.includes(username));
}

/** Those ahead of him, the furthest first; the leaders also meet some of those behind them. */
function drawRivals(player: Player): string[] {
  const placed = placedIn(player.server);
  const at = placed.indexOf(player);
  const ahead = AHEAD.map((steps) => at - steps - player.chance.int(0, Math.floor(steps / 3)));
  const chosen = ahead.filter((index) => index >= 0);
  const behind = [...placed.keys()].slice(at + 1, at + 1 + LEADERS);
  while (chosen.length < AHEAD.length && behind.length > 0)
    chosen.push(...behind.splice(player.chance.int(0, behind.length - 1), 1));
  return chosen.sort((a, b) => a - b).map((index) => placed[index].username);
}
