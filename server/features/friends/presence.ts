/** Who is online, and since when not. A resident keeps hours of his own. */
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { playerState, transientState } from "../../state";

const HOURS = 24;
/** Most play after dinner. */
const EARLIEST = 10;
/** Besides, everybody looks in for an hour: most ahead of their work, a few when they can't sleep. */
const LOOKING_IN = [2, 3, 4, 4, 5, 5, 6, 6, 6, 7, 7, 7, 7, 8, 8, 8, 8, 9, 9, 9, 10, 10, 11];
/** So many of a player's guild are about at any time: where fewer would be, the last to leave stay. */
const GUILD_WATCH = 3;
/** Whoever does something outside his hours is about for so long. */
const AWAKE_SECONDS = 600;

/** Somebody comes or goes at these times only. */
const STEP_SECONDS = 600;

const seenOf = playerState("lastSeen", () => ({ time: 0 }));

/**
 * So many seconds after the full hour he comes and goes: they do not all do so at once, and at any time
 * somebody of each strength is about.
 */
const lateness = ({ id }: Player): number => (Math.floor(id / 11) % 6) * STEP_SECONDS;

/** By the steps of the day: for how many hours a resident has been away by his own hours; 0 while he is there. */
const timetableOf = transientState((resident: Player) =>
  Array.from({ length: SECONDS_PER_DAY / STEP_SECONDS }, (_, step) => {
    const { id } = resident;
    const hour = Math.floor((step * STEP_SECONDS - lateness(resident)) / SECONDS_PER_HOUR);
    const since = (begins: number) => (((hour - begins) % HOURS) + HOURS) % HOURS;
    const playing = since(EARLIEST + ((id * 7) % 13)) - (2 + (id % 5));
    const lookingIn = since(LOOKING_IN[id % LOOKING_IN.length]) - 1;
    return Math.max(Math.min(playing, lookingIn) + 1, 0);
  }),
);

const stepAt = (time: number): number => Math.floor((time - dayStart(time)) / STEP_SECONDS);

/** Whether a resident is there then by his own hours. */
export const keepsHour = (resident: Player, time: number): boolean =>
  timetableOf(resident)[stepAt(time)] === 0;

/** When a resident next looks in by his own hours: nobody does so on the stroke of the day. */
export function nextVisit(resident: Player, from: number): number {
  let time = from;
  while (!keepsHour(resident, time)) time += STEP_SECONDS;
  return time + ((resident.id * 97) % STEP_SECONDS);
}

/** The residents with whom he keeps watch in a guild that has players. */
function watchOf(resident: Player): Player[] {
  const members = guildOf(resident)?.members ?? [];
  const residents = members.filter(({ isResident }) => isResident);
  return residents.length < members.length ? residents : [];
}

function isUp(resident: Player, time: number, watch = watchOf(resident)): boolean {
  const step = stepAt(time);
  const gone = timetableOf(resident)[step];
  if (gone === 0) return true;
  if (watch.length === 0) return false;
  let ahead = 0;
  for (const mate of watch) {
    const later = gone - timetableOf(mate)[step];
    if (later > 0 || (later === 0 && mate.id < resident.id)) ahead++;
    if (ahead === GUILD_WATCH) return false;
  }
  return true;
}

export function isOnline(player: Player): boolean {
  const { isResident, server, connection } = player;
  if (!isResident) return connection !== undefined;
  const isActing = server.now - seenOf(player).time < AWAKE_SECONDS;
  return isActing || isUp(player, server.now);
}

/** For a call that also wakes up who would be asleep, if nobody else is about. */
export const awakeFirst = (players: readonly Player[]): Player[] =>
  players.toSorted((a, b) => Number(isOnline(b)) - Number(isOnline(a)));

/** Whom a chance call may meet: those who are about, or all if nobody is. */
export function thoseAwake(players: readonly Player[]): readonly Player[] {
  const awake = players.filter(isOnline);
  return awake.length > 0 ? awake : players;
}

/** When he was last there. */
export function lastSeen(player: Player): number {
  const { server, seen } = player;
  const { time } = seenOf(player);
  if (!player.isResident) return time || seen.createtime;
  if (isOnline(player)) return server.now;
  const watch = watchOf(player);
  // Whoever keeps watch leaves when another one comes.
  const step = watch.length > 0 ? STEP_SECONDS : SECONDS_PER_HOUR;
  let left = server.now - ((server.now - lateness(player)) % step);
  while (!isUp(player, left - 1, watch)) left -= step;
  return Math.max(left, time && time + AWAKE_SECONDS);
}

/** Each minute too: a server that stops sees nobody leave. */
export function noteSeen(player: Player): void {
  seenOf(player).time = player.server.now;
}
