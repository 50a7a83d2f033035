/**
 * How a team finds its members: letters to players, their applications, and cries in the chat. A feature
 * with teams keeps a lobby with each of them; its own are the commands, and the rules of who may come.
 */
import {
  CandidateTie,
  type eChatType,
  enumChatType,
  RecruitChannel,
} from "../../client/message/enums";
import {
  whyAskedAlready,
  whyNoRecruit,
  whyNotPresent,
} from "../../client/src/module/VQTeamBtn/rules";
import { guildOf } from "../guilds";
import type { Player } from "../Player";
import { Refused, refuse, refuseIf } from "../refuse";
import { wholeNumber } from "../requests";
import { storedClass } from "../state";
import { postCard } from "./chat/lines";
import { checkTyped } from "./chat/typed";
import { isOnline } from "./friends/presence";

const CHANNELS = {
  [RecruitChannel.World]: enumChatType.world,
  [RecruitChannel.Guild]: enumChatType.family,
  [RecruitChannel.AllServers]: enumChatType.allWorld,
};

/** Times by account, in the server's seconds. */
export class Lobby {
  invitations = new Map<string, number>();
  applications = new Map<string, number>();
  recruitedAt = 0;
}
storedClass("Lobby", Lobby);

interface Team {
  lobby?: Lobby;
}

export const lobbyOf = (team: Team): Lobby => (team.lobby ??= new Lobby());

/** Notes that he is asked along; not twice within the cooldown. */
export function noteInvitation({ server, username }: Player, team: Team, cooldown: number): void {
  const { invitations } = lobbyOf(team);
  refuseIf(whyAskedAlready(server.now < (invitations.get(username) ?? 0) + cooldown));
  invitations.set(username, server.now);
}

/** Whether the team still waits for his answer. */
export const isInvited = (player: Player, team: Team, life?: number): boolean =>
  stands(player, lobbyOf(team).invitations, life);

/** For whoever follows its letter. */
export function requireInvited<T extends Team>(
  player: Player,
  team: T | undefined,
  life?: number,
): T {
  return team && isInvited(player, team, life) ? team : refuse("队伍已失效");
}

export const hasApplied = (player: Player, team: Team, life?: number): boolean =>
  stands(player, lobbyOf(team).applications, life);

function stands(
  { server, username }: Player,
  letters: Map<string, number>,
  life = Infinity,
): boolean {
  const time = letters.get(username);
  return time !== undefined && server.now <= time + life;
}

export const isPresent = (player: Player): boolean => player.isResident || isOnline(player);

export const requirePresent = (player: Player): void => refuseIf(whyNotPresent(isPresent(player)));

/** He is in, or it has come to nothing. */
export function forget(username: string, team: Team): void {
  lobbyOf(team).invitations.delete(username);
  lobbyOf(team).applications.delete(username);
}

/** What a candidate is to the leader. */
export const candidateTie = (isMate: boolean, isFriend: boolean): CandidateTie =>
  (isMate ? CandidateTie.Guildmate : CandidateTie.None) |
  (isFriend ? CandidateTie.Friend : CandidateTie.None);

interface Cry {
  kind: eChatType.TeamRecruit | eChatType.TeamChallengeRecruit | eChatType.QinLingRecruit;
  guid: string;
  channel: enumChatType;
  words: string;
}

export function cryOut(leader: Player, team: Team, { kind, guid, channel, words }: Cry): void {
  postCard(leader, channel, kind, { guid }, words);
  lobbyOf(team).recruitedAt = leader.server.now;
}

/** As the leader asks: his words, or the `line` that he was offered. */
export function recruit(
  leader: Player,
  team: Team,
  asked: Pick<Cry, "kind" | "guid"> & {
    channel: number;
    typed: string;
    cooldown: number;
    line: () => string;
  },
): void {
  const { typed, cooldown, line } = asked;
  refuseIf(whyNoRecruit(lobbyOf(team).recruitedAt, cooldown, leader.server.now));
  const { World, AllServers } = RecruitChannel;
  const channel = CHANNELS[wholeNumber(asked.channel, World, AllServers) as RecruitChannel];
  if (channel === enumChatType.family && !guildOf(leader)) refuse(Refused.NoGuild);
  cryOut(leader, team, { ...asked, channel, words: typed ? checkTyped(typed) : line() });
}
