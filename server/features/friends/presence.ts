/** Who is online, and since when not. A resident keeps hours of his own. */
import { SECONDS_PER_HOUR, wallClock } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { playerState } from "../../state";

const HOURS = 24;
/** Most play after dinner. */
const EARLIEST = 10;

const seenOf = playerState("lastSeen", () => ({ time: 0 }));

/** The hours since a resident has come, and how many he stays. */
function hoursOf({ id, server }: Player): [since: number, stays: number] {
  const begins = EARLIEST + ((id * 7) % 13);
  return [(wallClock(server.now).hour - begins + HOURS) % HOURS, 2 + (id % 5)];
}

export function isOnline(player: Player): boolean {
  if (!player.isResident) return player.connection !== undefined;
  const [since, stays] = hoursOf(player);
  return since < stays;
}

/** For a call that also wakes up who would be asleep, if nobody else is about. */
export const awakeFirst = (players: readonly Player[]): Player[] =>
  players.toSorted((a, b) => Number(isOnline(b)) - Number(isOnline(a)));

/** When he was last there. */
export function lastSeen(player: Player): number {
  if (!player.isResident) return seenOf(player).time || player.data.createtime;
  const [since, stays] = hoursOf(player);
  return player.server.now - Math.max(since - stays, 0) * SECONDS_PER_HOUR;
}

/** At his coming too: a server that stops sees nobody leave. */
export function noteSeen(player: Player): void {
  seenOf(player).time = player.server.now;
}
