/** What is done in a contest of the guilds stays with the guild for which it was done. */
import { allGuilds, type Guild } from "../guilds";
import type { Player } from "../Player";
import { stateOf } from "../state";

export interface Contest {
  /** The same each time that it is held. */
  name: string;
  /** Which time it is. */
  run: number;
  /** What a player has done in it, for whichever guilds. */
  done: (player: Player) => number;
}

/** By contest: what those who have left the guild had done for it, by user name. */
const leftIn = stateOf("guildDeeds", (_: Guild) => ({
  contests: {} as Record<string, { run: number; deeds: Map<string, number> }>,
}));

function leftDeeds(guild: Guild, { name, run }: Contest): ReadonlyMap<string, number> {
  const held = leftIn(guild).contests[name];
  return held?.run === run ? held.deeds : new Map();
}

/** What he has not left with any guild: he has done it for the one that he is in. */
function ownDeeds(player: Player, contest: Contest): number {
  const left = allGuilds(player.server).map(
    (guild) => leftDeeds(guild, contest).get(player.username) ?? 0,
  );
  return Math.max(0, contest.done(player) - left.reduce((sum, deeds) => sum + deeds, 0));
}

/** What everybody has done for the guild, by user name, also those who have left it. */
export function deedsFor(guild: Guild, contest: Contest): Map<string, number> {
  const all = new Map(leftDeeds(guild, contest));
  for (const member of guild.members) {
    const { username } = member;
    all.set(username, (all.get(username) ?? 0) + ownDeeds(member, contest));
  }
  return all;
}

export const sumFor = (guild: Guild, contest: Contest): number =>
  [...deedsFor(guild, contest).values()].reduce((sum, deeds) => sum + deeds, 0);

export const hasDeeds = ({ username }: Player, guild: Guild, contest: Contest): boolean =>
  (deedsFor(guild, contest).get(username) ?? 0) > 0;

/** For `onMemberLeave`. */
export function leaveDeeds(player: Player, guild: Guild, contest: Contest): void {
  const own = ownDeeds(player, contest);
  if (own === 0) return;
  const { username } = player;
  const deeds = new Map(leftDeeds(guild, contest));
  deeds.set(username, (deeds.get(username) ?? 0) + own);
  leftIn(guild).contests[contest.name] = { run: contest.run, deeds };
}
