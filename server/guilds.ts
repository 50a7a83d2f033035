/** Who belongs to which guild. A guild's features keep their own state with `stateOf`. */
import type { userBaseInfo } from "../client/message/vq/userInfo";
import type { GameServer } from "./GameServer";
import { type Player, playerState, stateOf } from "./Player";
import { Refused, refuse } from "./refuse";
import { regulars } from "./regulars";

const SAMPLE = { id: "regular1_1", name: "提灯夜行", level: 3 };

export interface Guild {
  id: string;
  name: string;
  level: number;
  members: Player[];
  /** The members whom nobody plays. */
  regulars: userBaseInfo[];
}

type MemberHook = (player: Player, guild: Guild) => void;

const membership = playerState((): { guild?: Guild } => ({}));
const memberHooks = stateOf<GameServer, MemberHook[]>(() => []);
const sampleGuild = stateOf<GameServer, Guild>(() => ({
  ...SAMPLE,
  members: [],
  regulars: regulars(),
}));

export function guildOf(player: Player): Guild | undefined {
  return membership(player).guild;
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

export function joinSampleGuild(server: GameServer, player: Player): void {
  if (guildOf(player)) return;
  const guild = sampleGuild(server);
  guild.members.push(player);
  membership(player).guild = guild;
  if (player.connection) for (const hook of memberHooks(server)) hook(player, guild);
}
