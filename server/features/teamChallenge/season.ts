/** The season as it is stored: its teams, its bracket, and what has been staked on the finals. */
import type { ChallengeMatch } from "../../../client/message/commands";
import { eTeamChallengeStatus, FunctionOpenType } from "../../../client/message/enums";
import { HERO_ID } from "../../../client/message/lineup";
import { cTeamChallengeInfo } from "../../../client/message/vq/teamData";
import { seasonBegin, stageAt } from "../../../client/src/module/VQTeamChallenge/rules/season";
import { VQTeamChallengeSettingTbl } from "../../../client/src/tbl";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { stateOf } from "../../state";
import { forget, type Lobby, lobbyOf } from "../lobby";
import { type Column, firstColumn, recordOf, userOf } from "./fighters";
import { ownColumn } from "./ownColumn";

/**
 * The coins and states of each guesser are arrays of four as well and share the index of the
 * pools, so these lengths must change together.
 */
const FINAL_MATCHES = 4;

/**
 * A member stands in members, in pos and as a key of columns. Whatever adds or removes one has to
 * keep the three in step.
 */
export interface Team {
  GUID: string;
  /** The leader first. */
  members: string[];
  /** In the order of their groups. */
  pos: string[];
  /**
   * By username, the ids of those who fight for him. A 0 is an empty place.
   */
  columns: Record<string, Column>;
  createTime: number;
  /**
   * The server id of the first member when the team was founded, or 0 if no such player is found.
   */
  batch: number;
  lobby?: Lobby;
}

/** Bets and coins on the left and on the right team of a match of the finals. */
export interface Pool {
  bets: [left: number, right: number];
  coins: [left: number, right: number];
}

/**
 * Builds new arrays and objects at each call, so that two seasons never share teams or pools.
 */
const fresh = (begun: number) => ({
  begun,
  status: eTeamChallengeStatus.NotOpen,
  /** Somebody has looked in: before that nobody forms teams and nothing is fought. */
  isHeld: false,
  made: 0,
  teams: {} as Record<string, Team>,
  /** By round; the match for the third place comes last. */
  rounds: [] as (ChallengeMatch[] | null)[],
  pools: Array.from({ length: FINAL_MATCHES }, (): Pool => ({ bets: [0, 0], coins: [0, 0] })),
});
export type Season = ReturnType<typeof fresh>;

/**
 * A begin of 0 matches no current week, so the first call of seasonNow starts a real season. As
 * isHeld is false, nothing is paid out before.
 */
export const storedSeason = stateOf("teamChallenge", (_: GameServer) => fresh(0));

export function beginSeason(server: GameServer): Season {
  // Overwrites the stored object in place. Whoever holds the season sees the new one, while teams
  // or rounds taken out of it beforehand still belong to the old.
  return Object.assign(storedSeason(server), fresh(seasonBegin(server.now)));
}

/**
 * Without a configuration the request ends in a refusal, so callers need not check for undefined.
 */
export const settingsOf = (): VQTeamChallengeSettingTbl =>
  VQTeamChallengeSettingTbl.getCfg() ?? refuse(Refused.NotOpen);

export const mayEnter = (player: Player): boolean =>
  hasEarnedFunction(player, FunctionOpenType.TeamChallenge, player.server.now);

/**
 * The stage by the clock. The status kept in the season is the one last announced.
 */
export const statusNow = ({ now }: GameServer): eTeamChallengeStatus => stageAt(now).status;

/** Seasons count from the one in which the world began. */
export const numberOf = (server: GameServer, { begun }: Season): number =>
  1 + Math.round((begun - seasonBegin(server.openedAt)) / SECONDS_PER_WEEK);

export const teamOf = ({ teams }: Season, username: string): Team | undefined =>
  Object.values(teams).find(({ members }) => members.includes(username));

/**
 * The first of the members becomes the leader. The team is put into the season only after all have
 * entered it.
 */
export function foundTeam(server: GameServer, season: Season, members: readonly string[]): Team {
  // The counter is raised first, so a season begun at 1000 names its teams 1000-1, 1000-2 and so
  // on. With the begin in front, ids do not repeat from week to week.
  const GUID = `${season.begun}-${++season.made}`;
  const team: Team = {
    ...{ GUID, members: [], pos: [], columns: {}, createTime: server.now },
    batch: server.findPlayer(members[0])?.serverId ?? 0,
  };
  for (const username of members) enterTeam(server, team, username);
  return (season.teams[GUID] = team);
}

/**
 * Appends without looking for the name, so the caller must make sure that he is not in the team
 * yet.
 */
export function enterTeam(server: GameServer, team: Team, username: string): void {
  const player = server.findPlayer(username);
  const user = recordOf(server, username);
  team.members.push(username);
  team.pos.push(username);
  // A player brings the column he last used for the challenge. Somebody known only by a record
  // gets the first column of that record, and a name without either fights with the hero alone.
  if (player) team.columns[username] = ownColumn(player, "challenge");
  else team.columns[username] = user ? firstColumn(user) : [HERO_ID, 0, 0];
  forget(username, team);
}

export function infoOf(server: GameServer, team: Team): cTeamChallengeInfo {
  const { GUID, pos, createTime, batch } = team;
  const { applications, invitations, recruitedAt: publishTime } = lobbyOf(team);
  // Relies on the order of members: the first becomes teamLeader and the rest teamMembers.
  const [teamLeader, ...teamMembers] = team.members.map((username) =>
    userOf(server, username, team.columns[username]),
  );
  const shared = {
    ...{ GUID, pos, createTime, batch, publishTime },
    applyList: Object.fromEntries(applications),
    inviteList: Object.fromEntries(invitations),
  };
  // The fields are laid over a new instance, so that the result keeps the class of the message.
  return Object.assign(new cTeamChallengeInfo(), { ...shared, teamLeader, teamMembers });
}

/**
 * A member without a record counts as 0 and does not spoil the sum.
 */
export const powerOf = (server: GameServer, { members }: Team): number =>
  members.reduce((sum, username) => sum + (recordOf(server, username)?.combatPower ?? 0), 0);

/**
 * The comparison with false matters: for an unknown name the result is undefined, which must not
 * pass for a real player.
 */
export const isRealTeam = (server: GameServer, { members }: Team): boolean =>
  members.some((username) => server.findPlayer(username)?.isResident === false);
