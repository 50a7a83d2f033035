/** The one mechanism of all rankings of players. */
import type { eRankType } from "../../../client/message/enums";
import { OneRankInfo } from "../../../client/message/game/OneRankInfo";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import {
  type RewardBand,
  rewardBands,
} from "../../../client/src/module/VQRanking/rules/rewardBands";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { strideOf, zealOf } from "../../residents/zeal";
import { playerState, stateOf, transientState } from "../../state";
import { sendMail } from "../mails";

type ScoreOf = (player: Player) => number;
export type Standing = [player: Player, score: number];

interface Listing {
  /** Those among whom a player sees himself, where that is not everybody. */
  among?: (player: Player) => readonly Player[];
  /** For a ranking that runs once: between which times the residents come to what they have. */
  between?: readonly [number, number];
}

const scoresOf = transientState((_: GameServer) => new Map<eRankType, ScoreOf>());
const listingsOf = transientState((_: GameServer) => new Map<eRankType, Listing>());
const enteredOf = playerState("scores", () => ({}) as Record<string, number>);

type Times = Record<string, [score: number, since: number] | undefined>;

/** By ranking: his score, and since when he has it. What he has from times that nobody noted, he has always had. */
const timesOf = playerState("scoreTimes", (player): Times => {
  if (player.isResident) return {};
  const types = [...scoresOf(player.server).keys()];
  return Object.fromEntries(
    types.map((type) => [type, [rankedScore(player, type), player.data.createtime]]),
  );
});
/** When each ranking was last paid, and how long it had run. */
const settledOf = stateOf(
  "rankingsSettled",
  (_: GameServer) => ({}) as Record<string, { at: number; ran: number } | undefined>,
);
/** In how long the residents have come to what no ranking begins anew. */
const SETTLING_SECONDS = 120 * SECONDS_PER_DAY;

/**
 * Enters a ranking of players, the highest score first. Who has 0 is not listed. `scoreOf` reads what
 * the player's state tells anyway; without it the feature enters scores by `enterScore`.
 */
export function onRanking(
  server: GameServer,
  type: eRankType,
  scoreOf: ScoreOf = (player) => scoreIn(player, type),
  listing: Listing = {},
): void {
  scoresOf(server).set(type, scoreOf);
  listingsOf(server).set(type, listing);
}

export const rivalsOf = (player: Player, type: eRankType): readonly Player[] | undefined =>
  listingsOf(player.server).get(type)?.among?.(player);

/** Puts a score in the place of the last one. */
export function enterScore(player: Player, type: eRankType, score: number): void {
  note(player, type, score);
  enteredOf(player)[type] = score;
}

/** Gives the new sum. */
export function addScore(player: Player, type: eRankType, points: number): number {
  const score = scoreIn(player, type) + points;
  enterScore(player, type, score);
  return score;
}

export function scoreIn(player: Player, type: eRankType): number {
  return enteredOf(player)[type] ?? 0;
}

/** Everybody who is ranked, in order. */
export function rankingOf(server: GameServer, type: eRankType): Standing[] {
  return standingsAmong(server.everybody, type);
}

/** Of equals, whoever had it first. */
export function standingsAmong(players: readonly Player[], type: eRankType): Standing[] {
  return players
    .map((one): Standing => [one, rankedScore(one, type)])
    .filter(([, score]) => score > 0)
    .sort(
      ([a, low], [b, high]) =>
        high - low ||
        reachedAt(a, type, low) - reachedAt(b, type, high) ||
        b.seen.combatPower - a.seen.combatPower,
    );
}

function reachedAt(player: Player, type: eRankType, score: number): number {
  const [noted, since] = timesOf(player)[type] ?? [0, 0];
  if (noted === score) return since;
  return player.isResident ? comesAt(player, type) : player.server.now;
}

/** When its scores of now began, at its last payment or with the world, and in how long they are reached. */
function runOf(server: GameServer, type: eRankType): { at: number; ran: number } {
  const [from, to] = listingsOf(server).get(type)?.between ?? [];
  if (from !== undefined && to !== undefined) return { at: from, ran: to - from };
  return settledOf(server)[type] ?? { at: server.openedAt, ran: SETTLING_SECONDS };
}

/** From 0 to 1: each time that the ranking begins anew, others are keen on it. */
export const keennessIn = (resident: Player, type: eRankType): number =>
  zealOf(resident, type, runOf(resident.server, type).at);

/** When a resident comes to what he has without having done anything for it: the keenest first. */
function comesAt(resident: Player, type: eRankType): number {
  const { at, ran } = runOf(resident.server, type);
  return at + (1 - keennessIn(resident, type)) ** 2 * ran;
}

/** From 0 to 1: how much of it he has done in a ranking that runs once. */
export function doneIn(resident: Player, type: eRankType): number {
  const { server } = resident;
  const { at, ran } = runOf(server, type);
  const since = Math.min(server.now - at, ran);
  return Math.min(strideOf(resident, since / (comesAt(resident, type) - at)), 1);
}

/** For a score that follows from his strength in a ranking that begins anew: none has it at once. */
export const hasComeToIt = (resident: Player, type: eRankType): boolean =>
  !settledOf(resident.server)[type] || comesAt(resident, type) <= resident.server.now;

/** Whatever has changed since he was last heard of, he has come to now. */
export function noteScores(player: Player): void {
  if (player.isResident) return;
  for (const type of scoresOf(player.server).keys()) note(player, type, rankedScore(player, type));
}

function note(player: Player, type: eRankType, score: number): void {
  const times = timesOf(player);
  if (score !== (times[type]?.[0] ?? 0)) times[type] = [score, player.server.now];
}

/** From 1; 0 for one who is not ranked. */
export function placeIn(player: Player, type: eRankType): number {
  if (rankedScore(player, type) <= 0) return 0;
  return rankingOf(player.server, type).findIndex(([one]) => one === player) + 1;
}

/** What he is ranked by; 0 in a ranking that no feature has entered. */
export function rankedScore(player: Player, type: eRankType): number {
  return scoresOf(player.server).get(type)?.(player) ?? 0;
}

export interface Settlement {
  /** The row of the mail table. Its gaps take the place, unless `values` says otherwise. */
  mail: number;
  values?: (place: number, score: number) => (string | number)[];
  /** Unless told, those that the tables have for the ranking. Each player may have his own. */
  bands?: RewardBand[] | ((player: Player) => RewardBand[]);
  /** Where a score puts him. Places are counted from 1 in each division; unless told, everybody is in one. */
  divisionOf?: (score: number) => number;
  /** The scores that were entered begin anew. */
  resets?: boolean;
}

/** Pays a ranking by mail. Call it from the schedule, at the time at which it ends. */
export function settleRanking(server: GameServer, type: eRankType, how: Settlement): void {
  const { mail, values = (place) => [place], bands = rewardBands(type), resets } = how;
  const { divisionOf = () => 0 } = how;
  const ranked = rankingOf(server, type);
  const counted = new Map<number, number>();
  for (const [player, score] of ranked) {
    const division = divisionOf(score);
    const place = (counted.get(division) ?? 0) + 1;
    counted.set(division, place);
    const band = bandOf(typeof bands === "function" ? bands(player) : bands, place, score);
    if (band)
      sendMail(player, mail, { values: values(place, score), reward: band.reward, isPaid: false });
  }
  if (resets)
    for (const [player] of ranked) {
      delete enteredOf(player)[type];
      delete timesOf(player)[type];
    }
  noteSettled(server, type);
}

/** From now on the residents come to their scores anew. For a feature that pays its ranking itself. */
export function noteSettled(server: GameServer, type: eRankType): void {
  const settled = settledOf(server);
  settled[type] = { at: server.now, ran: server.now - (settled[type]?.at ?? server.openedAt) };
}

export function rowOf([player, score]: Standing): OneRankInfo {
  const row = new OneRankInfo().copydata(player.seen);
  return Object.assign(row, { value1: score, fName: guildOf(player)?.data.name ?? "" });
}
