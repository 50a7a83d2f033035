/** Who belongs to which guild. A guild's features keep their own state with `stateOf`. */
import type { userBaseInfo } from "../client/message/vq/userInfo";
import type { GameServer } from "./GameServer";
import { type Player, playerState, stateOf } from "./Player";
import { Refused, refuse } from "./refuse";
import { regulars } from "./regulars";

const SAMPLE_LEVEL = 3;

export interface Guild {
  level: number;
  members: Player[];
  /** The members whom nobody plays. */
  regulars: userBaseInfo[];
}

const membership = playerState((): { guild?: Guild } => ({}));
const sampleGuild = stateOf<GameServer, Guild>(() => ({
  level: SAMPLE_LEVEL,
  members: [],
  regulars: regulars(),
}));

export function guildOf(player: Player): Guild | undefined {
  return membership(player).guild;
}

export function requireGuild(player: Player): Guild {
  return guildOf(player) ?? refuse(Refused.NoGuild);
}

export function joinSampleGuild(server: GameServer, player: Player): void {
  if (guildOf(player)) return;
  const guild = sampleGuild(server);
  guild.members.push(player);
  membership(player).guild = guild;
}
