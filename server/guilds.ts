/** Who belongs to which guild, and as what. A guild's features keep their own state with `stateOf`. */
import { eUnionJob } from "../client/message/enums";
import type { GameServer } from "./GameServer";
import type { Player } from "./Player";
import { Refused, refuse } from "./refuse";
import { playerState, stateOf, transientState } from "./state";
import type { States } from "./store/Archive";

type MemberHook = (player: Player, guild: Guild) => void;

const membershipOf = playerState("membership", () => ({
  guildId: "",
  position: eUnionJob.member,
  joinedAt: 0,
  /** Of his own will. Whoever was sent away may join the next guild at once. */
  quitAt: 0,
  mutedUntil: 0,
  /** The guild in which he is muted: he may speak in any other. */
  mutedIn: "",
}));
const registerOf = stateOf("guilds", (_: GameServer) => ({ ids: [] as string[], founded: 0 }));
/** Players stand here by their user names, the longest in the guild first. */
const charterOf = stateOf("charter", (_: Guild) => ({
  name: "",
  level: 1,
  leader: "",
  usernames: [] as string[],
  foundedAt: 0,
  /** Flag x 10000 + sign. */
  logo: 10001,
  declaration: "",
  notice: "",
  /** What its members may begin their names with. */
  namePrefix: "",
  /** The power that it asks of whoever wants to join. */
  combatLimit: 0,
  needReview: false,
  /** Who wants the leader's place, and since when. */
  impeacher: "",
  impeachedAt: 0,
}));
const handlesOf = transientState((_: GameServer) => new Map<string, Guild>());
const hooksOf = transientState((_: GameServer) => ({
  enter: [] as MemberHook[],
  join: [] as MemberHook[],
  leave: [] as MemberHook[],
}));

/** The handle of a guild, the same object while the server runs. */
export class Guild {
  readonly states: States;

  constructor(
    readonly server: GameServer,
    readonly id: string,
  ) {
    this.states = server.archive.statesOf(ownerKey(id));
  }

  get data(): ReturnType<typeof charterOf> {
    return charterOf(this);
  }

  /** Residents and real players alike. */
  get members(): Player[] {
    return this.data.usernames.flatMap((username) => this.server.findPlayer(username) ?? []);
  }

  get online(): Player[] {
    return this.members.filter((member) => member.connection);
  }
}

/** The oldest first. The residents' own are among them. */
export function allGuilds(server: GameServer): Guild[] {
  void server.residents;
  return knownGuilds(server);
}

/** For what each login asks: without the residents' own, unless these have been founded already. */
export const knownGuilds = (server: GameServer): Guild[] =>
  registerOf(server).ids.map((id) => handleOf(server, id));

export function findGuild(server: GameServer, id: string): Guild | undefined {
  return allGuilds(server).find((guild) => guild.id === id);
}

export function guildOf(player: Player): Guild | undefined {
  const { guildId } = membershipOf(player);
  return guildId ? handleOf(player.server, guildId) : undefined;
}

export function requireGuild(player: Player): Guild {
  return guildOf(player) ?? refuse(Refused.NoGuild);
}

/** A member's place in his guild; that of somebody without one means nothing. */
export const membership = (player: Player): Readonly<ReturnType<typeof membershipOf>> =>
  membershipOf(player);

/** Runs at each login of a member, and when a player joins: the state that his client starts with. */
export function onMemberEnter(server: GameServer, hook: MemberHook): void {
  hooksOf(server).enter.push(hook);
  server.onEnter((player) => {
    const guild = guildOf(player);
    if (guild) hook(player, guild);
  });
}

/** Runs for every new member, residents too, ahead of what `onMemberEnter` sends him. */
export function onMemberJoin(server: GameServer, hook: MemberHook): void {
  hooksOf(server).join.push(hook);
}

/** Holds what a member has earned with his guild and not fetched. */
export const LEFT_MAIL = 3200;

/**
 * Runs when a member has left, was removed, or lost his guild: he is no member any more, and the
 * guild's state is still there. What he holds for it is given back or mailed here.
 */
export function onMemberLeave(server: GameServer, hook: MemberHook): void {
  hooksOf(server).leave.push(hook);
}

/** These check no rule of the game: that is for the request that calls them. */
export function foundGuild(
  leader: Player,
  name: string,
  charter: Partial<ReturnType<typeof charterOf>> = {},
): Guild {
  const { server } = leader;
  void server.residents; // theirs are the first
  const register = registerOf(server);
  const guild = handleOf(server, `${++register.founded}_${leader.serverId}`);
  register.ids.push(guild.id);
  const { username } = leader;
  Object.assign(guild.data, { ...charter, name, leader: username, foundedAt: server.now });
  joinGuild(leader, guild);
  return guild;
}

export function joinGuild(player: Player, guild: Guild): void {
  if (guildOf(player) === guild) return;
  leaveGuild(player);
  const { server, username } = player;
  guild.data.usernames.push(username);
  Object.assign(membershipOf(player), {
    guildId: guild.id,
    position: guild.data.leader === username ? eUnionJob.president : eUnionJob.member,
    joinedAt: server.now,
  });
  for (const hook of hooksOf(server).join) hook(player, guild);
  if (player.connection) for (const hook of hooksOf(server).enter) hook(player, guild);
}

/**
 * Who has the highest position and is the longest in the guild succeeds a leader. Residents lead only
 * where no real player is left.
 */
export function leaveGuild(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const { data, server, id } = guild;
  membershipOf(player).guildId = "";
  data.usernames = data.usernames.filter((username) => username !== player.username);
  if (data.leader === player.username) {
    const heirs = guild.members.toSorted(
      (a, b) => Number(a.isResident) - Number(b.isResident) || positionOf(a) - positionOf(b),
    );
    data.leader = "";
    if (heirs.length > 0) appoint(guild, heirs[0], eUnionJob.president);
  }
  for (const hook of hooksOf(server).leave) hook(player, guild);
  if (data.usernames.length > 0) return;
  registerOf(server).ids = registerOf(server).ids.filter((one) => one !== id);
  handlesOf(server).delete(id);
  server.archive.erase(ownerKey(id));
}

/** Of his own will: the next guild lets him wait a little. */
export function quitGuild(player: Player): void {
  leaveGuild(player);
  membershipOf(player).quitAt = player.server.now;
}

export function positionOf(player: Player): eUnionJob {
  return membershipOf(player).position;
}

/** A new leader puts the old one among the members, and ends a contest for his place. */
export function appoint(guild: Guild, member: Player, position: eUnionJob): void {
  const { data, server } = guild;
  if (position === eUnionJob.president) {
    const before = server.findPlayer(data.leader);
    if (before && before !== member) membershipOf(before).position = eUnionJob.member;
    Object.assign(data, { leader: member.username, impeacher: "", impeachedAt: 0 });
  }
  membershipOf(member).position = position;
}

export function mute(member: Player, until: number): void {
  const held = membershipOf(member);
  Object.assign(held, { mutedUntil: until, mutedIn: held.guildId });
}

/** Until when he has nothing to say in his guild, also if he has left it and come back since. */
export function mutedUntil(player: Player): number {
  const held = membershipOf(player);
  return held.mutedIn === held.guildId ? held.mutedUntil : 0;
}

function handleOf(server: GameServer, id: string): Guild {
  const handles = handlesOf(server);
  const guild = handles.get(id) ?? new Guild(server, id);
  handles.set(id, guild);
  return guild;
}

function ownerKey(id: string): string {
  return `guild:${id}`;
}
