/** The draw, and the fights of one round after another. */
import type { ChallengeMatch } from "../../../client/message/commands";
import { FightRecordType, Positions } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import { thirdPlaceRound } from "../../../client/src/module/VQTeamChallenge/rules/bracket";
import { farName } from "../../../client/src/module/VQTeamChallenge/rules/people";
import { fightEndTime } from "../../../client/src/module/VQTeamChallenge/rules/season";
import { VQRobotTbl, VQTeamChallengeTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { computeFight, keepFightRecord } from "../fights";
import { filled, recordOf, unitsOf } from "./fighters";
import {
  foundTeam,
  isRealTeam,
  powerOf,
  type Season,
  settingsOf,
  type Team,
  teamOf,
} from "./season";

/** From this level on every match can be watched again, before it only those of real players. */
const RECORDED_LEVEL = 16;
/** Beside the board stand dogs and lamps, who never fall. */
const BOARD = Positions.NormalFightPosNum;

/** All that have signed up, and as many others of their strength as the bracket has room for. */
export function drawBracket(server: GameServer, season: Season): void {
  const size = VQTeamChallengeTbl.getCfg()?.team_count ?? 0;
  const signedUp = Object.values(season.teams).filter((team) => isRealTeam(server, team));
  season.teams = Object.fromEntries(signedUp.map((team) => [team.GUID, team]));
  // With more teams than places the strongest are in.
  const entered = signedUp.sort((a, b) => powerOf(server, b) - powerOf(server, a)).slice(0, size);
  for (const members of othersFor(server, season, entered, size - entered.length))
    entered.push(foundTeam(server, season, members));
  // Equals meet first; whom the winner meets is left to the lot.
  const ranked = entered.sort((a, b) => powerOf(server, a) - powerOf(server, b));
  const pairs = Array.from({ length: Math.floor(ranked.length / 2) }, (_, at) =>
    server.chance.shuffle([ranked[at * 2], ranked[at * 2 + 1]]),
  );
  season.rounds = [
    server.chance.shuffle(pairs).map(([{ GUID: left }, { GUID: right }]) => pairOf(left, right)),
  ];
}

const pairOf = (left: string, right: string): ChallengeMatch => [left, right, "", "", 0, 0];

/** Residents and people of other towns, those nearest to the players' level. */
function othersFor(
  server: GameServer,
  season: Season,
  entered: readonly Team[],
  count: number,
): string[][] {
  const { robot, team_number: size } = settingsOf();
  const levels = entered
    .flatMap(({ members }) => members)
    .map((username) => recordOf(server, username)?.shipGrade ?? 0);
  const middle = levels.reduce((sum, level) => sum + level, 0) / Math.max(levels.length, 1);
  const residents = server.residents
    .filter(({ username }) => !teamOf(season, username))
    .map(({ username, seen }) => ({ username, level: seen.shipGrade }));
  const strangers = VQRobotTbl.getAllCfg()
    .filter(({ id }) => id >= robot[0] && id <= robot[1])
    .map(({ id, lv }) => ({ username: farName(id), level: lv }));
  const teams = [residents, strangers].flatMap((people) =>
    Array.from({ length: Math.floor(people.length / size) }, (_, at) =>
      people.slice(at * size, (at + 1) * size),
    ),
  );
  const distance = ([{ level }]: (typeof teams)[number]) => Math.abs(level - middle);
  return teams
    .sort((a, b) => distance(a) - distance(b))
    .slice(0, count)
    .map((team) => team.map(({ username }) => username));
}

export interface DueRound {
  round: number;
  /** The positions that its winners take: see `fightEndTime`. */
  level: number;
  time: number;
}

/** The next round with a match that has not been decided, and when it is. */
export function nextRound({ begun, rounds }: Season): DueRound | undefined {
  const first = (rounds[0]?.length ?? 0) * 2;
  const due = rounds.flatMap((matches, round): DueRound[] => {
    const open = matches?.findIndex(([, , winner]) => !winner) ?? -1;
    if (open < 0) return [];
    const level = round === thirdPlaceRound(first) ? -1 : first / 2 ** (round + 1);
    return [{ round, level, time: fightEndTime(begun, first, level, open) }];
  });
  return due.sort((a, b) => a.time - b.time)[0];
}

/** Decides up to `most` matches of a round. True once those that are due are through. */
export function fightRound(
  server: GameServer,
  season: Season,
  { round, level }: DueRound,
  most: number,
): boolean {
  const matches = season.rounds[round] ?? [];
  const open = matches.filter(([, , winner]) => !winner);
  // The two matches before the final are fought one after the other.
  const due = level === 2 ? 1 : open.length;
  for (const match of open.slice(0, Math.min(due, most))) fight(server, season, match, level);
  if (due > most) return false;
  if (open.length === due) pairWinners(season, round, matches);
  return true;
}

function fight(server: GameServer, season: Season, match: ChallengeMatch, level: number): void {
  const [left, right] = match.slice(0, 2).map((GUID) => season.teams[GUID]);
  for (const { columns } of [left, right])
    for (const username of Object.keys(columns))
      columns[username] = filled(server, username, columns[username]);
  const ids = new IDAllocator();
  const [red, blue] = [right, left].map((team) =>
    unitsOf(
      server,
      ids,
      team.pos.map((username) => ({ username, column: team.columns[username] })),
      team.members[0],
    ),
  );
  const { result, isWin, statistics } = computeFight(
    { red, blue: [blue] },
    server.chance.int(0, 2 ** 31 - 1),
  );
  const standing = (camp: "blue" | "red", units: readonly ActorInitParams[]) => {
    const ids = new Set(units.filter(({ pos }) => pos < BOARD).map(({ uid }) => uid));
    const fighters = statistics.at(-1)?.[camp] ?? [];
    return fighters.filter(({ uid, lastHP }) => ids.has(uid) && lastHP > 0).length;
  };
  const isKept = level <= RECORDED_LEVEL || [left, right].some((team) => isRealTeam(server, team));
  match[2] = isWin ? left.GUID : right.GUID;
  match[3] = isKept ? keepFightRecord(server, FightRecordType.TeamChallenge, result) : "";
  match[4] = standing("blue", blue);
  match[5] = standing("red", red);
}

function pairWinners({ rounds }: Season, round: number, matches: readonly ChallengeMatch[]): void {
  const winners = matches.map(([, , winner]) => winner);
  const third = thirdPlaceRound((rounds[0]?.length ?? 0) * 2);
  if (round === third || winners.length < 2) return;
  rounds[round + 1] = Array.from({ length: winners.length / 2 }, (_, at) =>
    pairOf(winners[at * 2], winners[at * 2 + 1]),
  );
  if (winners.length > 2) return;
  const [one, other] = matches.map(([left, right, winner]) => (winner === left ? right : left));
  rounds[third] = [pairOf(one, other)];
}
