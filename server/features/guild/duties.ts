/** What each resident of a player's guild does for it once a day. */
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { isOnline } from "../friends/presence";

/** So long before the day ends, whoever has not done it yet does. */
const LAST_CALL = 600;

/**
 * One after the other while somebody looks in, and all who are left before the day ends: a guild grows
 * the same, however long its players are there.
 */
export function onceADay(
  server: GameServer,
  name: string,
  seconds: number,
  isDue: (member: Player) => boolean,
  act: (member: Player) => void,
): void {
  const dueIn = (members: readonly Player[]) => {
    if (server.settings.idleResidents) return [];
    // Yesterday's counts stand until one wakes.
    members.forEach((member) => server.wake(member));
    return members.filter(isDue);
  };
  server.schedule.every(name, seconds, () => {
    for (const guild of guildsOf(server.online)) {
      const [next] = dueIn(residentsOf(guild).filter(isOnline));
      if (next) act(next);
    }
  });
  server.schedule.daily(`${name}LastCall`, resetTime() - LAST_CALL, () => {
    for (const guild of guildsOf(server.players)) dueIn(residentsOf(guild)).forEach(act);
  });
}

const guildsOf = (players: readonly Player[]): Set<Guild> =>
  new Set(players.flatMap((player) => guildOf(player) ?? []));

const residentsOf = ({ members }: Guild): Player[] => members.filter((one) => one.isResident);
