/** Who belongs to which guild. A guild's features keep their own state with `stateOf`. */
import type { GameServer } from "./GameServer";
import type { Player } from "./Player";
import { Refused, refuse } from "./refuse";
import { playerState, stateOf, transientState } from "./state";
import type { States } from "./store/Archive";

type MemberHook = (player: Player, guild: Guild) => void;

const membershipOf = playerState("membership", () => ({ guildId: "" }));
const registerOf = stateOf("guilds", (_: GameServer) => ({ ids: [] as string[], founded: 0 }));
/** Players stand here by their user names, the longest in the guild first. */
const charterOf = stateOf("charter", (_: Guild) => ({
  name: "",
  level: 1,
  leader: "",
  usernames: [] as string[],
}));
const handlesOf = transientState((_: GameServer) => new Map<string, Guild>());
const memberHooks = transientState((_: GameServer): MemberHook[] => []);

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
  return registerOf(server).ids.map((id) => handleOf(server, id));
}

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

/** Runs at each login of a member, and when a player joins: the state that his client starts with. */
export function onMemberEnter(server: GameServer, hook: MemberHook): void {
  memberHooks(server).push(hook);
  server.onEnter((player) => {
    const guild = guildOf(player);
    if (guild) hook(player, guild);
  });
}

/** This and the next two check no rule of the game: that is for the request that calls them. */
export function foundGuild(leader: Player, name: string, level = 1): Guild {
  const { server } = leader;
  void server.residents; // theirs are the first
  const register = registerOf(server);
  const guild = handleOf(server, String(++register.founded));
  register.ids.push(guild.id);
  Object.assign(guild.data, { name, level, leader: leader.username });
  joinGuild(leader, guild);
  return guild;
}

export function joinGuild(player: Player, guild: Guild): void {
  if (guildOf(player) === guild) return;
  leaveGuild(player);
  guild.data.usernames.push(player.username);
  membershipOf(player).guildId = guild.id;
  if (player.connection) for (const hook of memberHooks(player.server)) hook(player, guild);
}

/** The longest member succeeds a leader; with its last member the guild and all its state are gone. */
export function leaveGuild(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const { data, server, id } = guild;
  membershipOf(player).guildId = "";
  data.usernames = data.usernames.filter((username) => username !== player.username);
  if (data.leader === player.username) data.leader = data.usernames.at(0) ?? "";
  if (data.usernames.length > 0) return;
  registerOf(server).ids = registerOf(server).ids.filter((one) => one !== id);
  handlesOf(server).delete(id);
  server.archive.erase(ownerKey(id));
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
