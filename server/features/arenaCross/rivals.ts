/** Whom each player may challenge: some who stand ahead of him. */
import { JJCStartGS2C } from "../../../client/message/game/JJCMsg";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { sendLooks } from "../arena/standing";
import { briefOf, placedIn, terraceOf } from "./places";

/** Each of his opponents stands so many places ahead of the player, or some more. */
const AHEAD = [
  [1, 2],
  [3, 5],
  [6, 9],
  [11, 15],
  [18, 24],
] as const;
/** Whoever stands further up meets some behind him too. */
const LEADERS = 24;

/** For one whom none of them has let pass. He sees them when he comes back to the terrace. */
export function bringOthers(player: Player): void {
  const terrace = terraceOf(player);
  terrace.rivals = drawRivals(player, terrace.rivals);
}

/** With `others` they are drawn anew, and nobody stays. */
export function tellRivals(player: Player, others = false): void {
  const { server } = player;
  const terrace = terraceOf(player);
  if (others || terrace.rivals.length === 0 || hasPassed(player, terrace.rivals))
    bringOthers(player);
  const rivals = terrace.rivals.flatMap((username) => server.findPlayer(username) ?? []);
  sendLooks(player, rivals);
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

/**
 * Those ahead of him, the furthest first; the leaders also meet some of those behind them. Whom he has
 * met last comes again only where nobody else stands.
 */
function drawRivals(player: Player, met: readonly string[]): string[] {
  const placed = placedIn(player.server);
  const at = placed.indexOf(player);
  const names = placed.map(({ username }) => username);
  const one = (band: readonly string[]): string[] => {
    const others = band.filter((name) => !met.includes(name));
    return band.length > 0 ? [player.chance.pick(others.length > 0 ? others : band)] : [];
  };
  const ahead = AHEAD.flatMap(([from, to]) =>
    one(names.slice(Math.max(0, at - to), Math.max(0, at - from + 1))),
  );
  const behind = names.slice(at + 1, at + 1 + LEADERS);
  const chosen = new Set(ahead);
  while (chosen.size < AHEAD.length && chosen.size < ahead.length + behind.length)
    for (const name of one(behind.filter((other) => !chosen.has(other)))) chosen.add(name);
  return names.filter((name) => chosen.has(name));
}
