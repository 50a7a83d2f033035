/** The matches of a division: group against group, until one side has nobody left to send. */
import { FighterState, FightRecordType } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import {
  cTournamentFightDetail,
  type cTournamentUser,
} from "../../../client/message/vq/tournamentData";
import {
  fightersIn,
  GROUP_SIZE,
  groupsOf,
  survivorsIn,
  victoryAfter,
} from "../../../client/src/module/VQGongFu/rules";
import {
  type AttrPair,
  VQGongFuGroupTbl,
  VQGongFuMatchTbl,
  VQGongFuTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { againstPlayer, computeFight, keepFightRecord } from "../fights";
import { raised } from "../guildWorld/battles";
import type { Week } from "./week";

const { Lost, Won } = FighterState;
type State = cTournamentFightDetail["state"];

/** Fights the next match. Nothing once the division is decided. */
export function fightMatch(
  server: GameServer,
  week: Week,
  qu: number,
): cTournamentFightDetail | undefined {
  const { blueList, redList } = week.entrants[qu];
  const bouts = (week.bouts[qu] ??= []);
  const before = bouts.at(-1);
  const state: State = structuredClone(before?.state ?? {});
  if (victoryAfter(blueList, redList, state) >= 0) return undefined;

  const [blueGroup, redGroup] = [blueList, redList].map((list) => groupInTurn(list, state));
  const blue = fightersIn(groupsOf(blueList)[blueGroup], state);
  const red = fightersIn(groupsOf(redList)[redGroup], state);
  const kept = keptRows(server, blue, red);
  const match = Object.assign(new cTournamentFightDetail(), {
    ...{ qu, state, timestamp: server.now, count: bouts.length + 1 },
    group: `${blueGroup}-${redGroup}`,
  });
  for (let row = 0; row < Math.max(blue.length, red.length); row++) {
    const [one, other] = [blue[row], red[row]];
    if (!one || !other) {
      match.userfight.push([one?.username ?? "", other?.username ?? "", false, ""]);
      continue;
    }
    const { isWin, record } = duel(server, one, other, state, kept.includes(row));
    match.userfight.push([one.username, other.username, isWin, record]);
    enter(state, isWin ? one : other, Won);
    enter(state, isWin ? other : one, Lost);
  }
  const victory = victoryAfter(blueList, redList, state);
  match.scoreA = scoresOf(qu, blueList, redList, state, victory === 0);
  match.scoreB = scoresOf(qu, redList, blueList, state, victory === 1);
  bouts.push(match);
  return match;
}

/**
 * Every group comes into the ring before one comes again: the weakest first, the best last. Those who are
 * still unbeaten then go on in the same order.
 */
function groupInTurn(list: readonly cTournamentUser[], state: State): number {
  const fightsOf = ({ username }: cTournamentUser) => state[username]?.[1] ?? 0;
  const turns = groupsOf(list).map((group) => {
    const able = fightersIn(group, state);
    return able.length > 0 ? Math.min(...able.map(fightsOf)) : Infinity;
  });
  return turns.lastIndexOf(Math.min(...turns));
}

function enter(state: State, { username }: cTournamentUser, status: number): void {
  const fights = (state[username]?.[1] ?? 0) + 1;
  // Whoever has won as often as one may leaves the ring under its protection.
  const isDone = status === Won && fights >= (VQGongFuTbl.getCfg()?.fight_max ?? Infinity);
  state[username] = [status, fights, Number(isDone)];
}

/** The rows that are kept to be watched again: those of real players, else the closest match. */
function keptRows(server: GameServer, blue: cTournamentUser[], red: cTournamentUser[]): number[] {
  const rows = Array.from(
    { length: Math.min(blue.length, red.length, GROUP_SIZE) },
    (_, row) => row,
  );
  const isReal = (user: cTournamentUser) => !server.findPlayer(user.username)?.isResident;
  const own = rows.filter((row) => isReal(blue[row]) || isReal(red[row]));
  if (own.length > 0) return own;
  const gap = (row: number) => Math.abs(Math.log(blue[row].combatPower / red[row].combatPower));
  return [rows.reduce((best, row) => (gap(row) < gap(best) ? row : best), 0)];
}

function duel(
  server: GameServer,
  blue: cTournamentUser,
  red: cTournamentUser,
  state: State,
  isKept: boolean,
): { isWin: boolean; record: string } {
  const [one, other] = [blue, red].map(({ username }) => server.findPlayer(username));
  if (!one || !other) return { isWin: one !== undefined, record: "" };
  const lineup = againstPlayer(one, other);
  const tired = {
    blue: lineup.blue.map((team) => tire(team, state[blue.username]?.[1])),
    red: tire(lineup.red, state[red.username]?.[1]),
  };
  const { result, isWin } = computeFight(tired, server.chance.int(0, 2 ** 31 - 1));
  return { isWin, record: isKept ? keepFightRecord(server, FightRecordType.GongFu, result) : "" };
}

/** Each duel that he has won takes some of his strength. */
function tire(units: ActorInitParams[], fights = 0): ActorInitParams[] {
  const debuff = (VQGongFuTbl.getCfg()?.debuff ?? []).map(([key, value]): AttrPair => [
    key,
    value * fights,
  ]);
  return units.map((unit) => raised(unit, debuff));
}

/** What a side has by now: in all, and how many it has beaten and still has standing. */
function scoresOf(
  qu: number,
  own: cTournamentUser[],
  others: cTournamentUser[],
  state: State,
  hasWon: boolean,
): number[] {
  const groupRow = (at: number) => VQGongFuGroupTbl.getAllCfg()[Math.floor(at / GROUP_SIZE)];
  const sum = (list: cTournamentUser[], points: (at: number) => number) =>
    list.reduce((total, _, at) => total + points(at), 0);
  const beaten = others.filter(({ username }) => state[username]?.[0] === Lost).length;
  const kills = sum(others, (at) =>
    state[others[at].username]?.[0] === Lost ? (groupRow(at)?.score ?? 0) : 0,
  );
  const standing = survivorsIn(own, state);
  const lives = hasWon
    ? sum(own, (at) => (standing.includes(own[at]) ? (groupRow(at)?.life_score ?? 0) : 0))
    : 0;
  const day = hasWon ? (VQGongFuMatchTbl.getCfg(qu)?.day_score ?? 0) : 0;
  return [kills + lives + day, beaten, standing.length];
}
