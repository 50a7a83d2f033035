/** The tournament of a week: its two towns, their entrants, and what has come of it so far. */
import type { TournamentEntrants } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import {
  type cBetData,
  type cTournamentChat,
  type cTournamentFightDetail,
  cTournamentUser,
} from "../../../client/message/vq/tournamentData";
import {
  DIVISIONS,
  stageAt,
  tournamentBegin,
  TournamentStage,
} from "../../../client/src/module/VQGongFu/rules";
import { VQGongFuTbl, VQServerListTbl } from "../../../client/src/tbl";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { Chance } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { stateOf } from "../../state";

/**
 * The strongest residents enter; every other one lives across the river. Each side has four whole groups
 * in each division.
 */
const RESIDENTS = 120;
/** How far strength may decide who lives where; at 0 it is chance alone. */
const MOST_TILT = 0.6;
/** Across the river. */
const TOWNS = 14;

const fresh = (begun: number) => ({
  begun,
  isLocked: false,
  /** The blue side is the town of the real players. */
  towns: [1, 1] as [blue: number, red: number],
  /** By division, the strongest first. */
  entrants: {} as Record<string, TournamentEntrants>,
  bouts: {} as Record<string, cTournamentFightDetail[]>,
  /** By division: 1 once its fights are over. */
  isOver: [0, 0, 0],
  praises: {} as Record<string, number>,
  pools: [] as cBetData[],
  chat: [] as cTournamentChat[],
});
export type Week = ReturnType<typeof fresh>;

/** The week as it is stored, which may be an earlier one. */
export const storedWeek = stateOf("tournament", (_: GameServer) => fresh(0));

export const mayEnter = (player: Player): boolean =>
  hasEarnedFunction(player, FunctionOpenType.GongFu, player.server.now);

/** Whom the tournament concerns; without one it is not held. */
export function townsfolk(server: GameServer): Player[] {
  return server.players.filter(mayEnter);
}

/** `close` settles a week that is over, `lock` runs once its entrants are known. */
export function currentWeek(
  server: GameServer,
  close: (week: Week) => void,
  lock: (week: Week) => void,
): Week {
  const week = storedWeek(server);
  const begun = tournamentBegin(server.now);
  if (week.begun !== begun) {
    if (week.isLocked) close(week);
    Object.assign(week, fresh(begun));
  }
  const [stage] = stageAt(server.now, false);
  if (!week.isLocked && stage > TournamentStage.Gathering && townsfolk(server).length > 0) {
    Object.assign(week, { isLocked: true, ...drawSides(server, begun) });
    lock(week);
  }
  return week;
}

/** Who would enter if the lists closed now. */
export function drawSides(server: GameServer, begun: number): Pick<Week, "towns" | "entrants"> {
  const people = townsfolk(server);
  const [neighbours, guests] = deal(byPower(server.residents).slice(0, RESIDENTS), begun);
  const home = people[0]?.serverId ?? 1;
  const away = 1 + (Math.floor(begun / SECONDS_PER_WEEK) % TOWNS);
  // Whole groups against whole groups: a player takes the place of the weakest resident on his side.
  const atHome = byPower(neighbours).slice(0, Math.max(guests.length - people.length, 0));
  const [blue, red] = [[...people, ...atHome], guests].map(divide);
  const entrants = DIVISIONS.map((qu, at) => [qu, { blueList: blue[at], redList: red[at] }]);
  const { TOWN_BLOCK } = VQServerListTbl;
  return {
    towns: [home, (home % TOWN_BLOCK) + away * TOWN_BLOCK],
    entrants: Object.fromEntries(entrants),
  };
}

/**
 * The residents of each division live half on this side of the river and half on the other. In some
 * weeks the two halves are equals, in others most of the strong ones are neighbours, or guests.
 */
function deal(residents: readonly Player[], begun: number): [Player[], Player[]] {
  const luck = new Chance().seed(begun);
  const [neighbours, guests]: [Player[], Player[]] = [[], []];
  const size = Math.ceil(residents.length / DIVISIONS.length);
  for (let from = 0; from < residents.length; from += size) {
    const tilt = luck.between(-MOST_TILT, MOST_TILT);
    const dealt = residents
      .slice(from, from + size)
      .map((one, at) => ({ one, order: tilt * at + luck.between(0, size) }))
      .sort((a, b) => a.order - b.order)
      .map(({ one }) => one);
    const half = Math.floor(dealt.length / 2);
    neighbours.push(...dealt.slice(half));
    guests.push(...dealt.slice(0, half));
  }
  return [neighbours, guests];
}

const byPower = (players: readonly Player[]): Player[] =>
  players.toSorted((a, b) => b.seen.combatPower - a.seen.combatPower);

/** Into divisions of one size, by power. */
function divide(players: readonly Player[]): cTournamentUser[][] {
  const limits = VQGongFuTbl.getCfg()?.qu ?? [];
  const ranked = byPower(players);
  const size = Math.ceil(ranked.length / DIVISIONS.length);
  return DIVISIONS.map((_, at) => {
    const count = Math.min(size, limits[at] ?? size);
    return ranked.splice(0, count).map(entrantOf);
  });
}

function entrantOf(player: Player): cTournamentUser {
  const { username, cLv, combatPower } = player.seen;
  return Object.assign(new cTournamentUser(), { username, cLv, combatPower }, lookOf(player));
}

const lookOf = ({ seen: data }: Player) => ({
  headUrl: data.headUrl,
  headIcon: data.headIcon,
  sex: data.sex,
  nickname: data.nickname,
  curTitle: data.curTitle,
  job: data.skinCloth,
  jobW: data.skinWeapon || data.skin2Weapon,
  skinWing: data.skinWing,
});

/** As they look now; level and power stay those with which they were drawn. */
export function renewLooks(server: GameServer, { entrants }: Week): Week["entrants"] {
  for (const { blueList, redList } of Object.values(entrants))
    for (const one of [...blueList, ...redList]) {
      const player = server.findPlayer(one.username);
      if (player) Object.assign(one, lookOf(player));
    }
  return entrants;
}

/** His division and his group in it, both as the tables count them. */
export function placeOf(week: Week, username: string): { qu: number; at: number } | undefined {
  for (const qu of DIVISIONS) {
    const { blueList = [], redList = [] } = week.entrants[qu] ?? {};
    for (const list of [blueList, redList]) {
      const at = list.findIndex((one) => one.username === username);
      if (at >= 0) return { qu, at };
    }
  }
  return undefined;
}
