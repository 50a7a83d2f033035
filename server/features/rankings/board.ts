/** The one mechanism of all rankings of players. */
import type { eRankType } from "../../../client/message/enums";
import { OneRankInfo } from "../../../client/message/game/OneRankInfo";
import { bandOf, type RewardBand, rewardBands } from "../../../client/src/module/VQRanking/rules";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { playerState, transientState } from "../../state";
import { sendMail } from "../mails";

type ScoreOf = (player: Player) => number;
export type Standing = [player: Player, score: number];

type Among = (player: Player) => readonly Player[];

const scoresOf = transientState((_: GameServer) => new Map<eRankType, ScoreOf>());
const amongOf = transientState((_: GameServer) => new Map<eRankType, Among>());
const enteredOf = playerState("scores", () => ({}) as Record<string, number>);

/**
 * Enters a ranking of players, the highest score first. Who has 0 is not listed. `scoreOf` reads what
 * the player's state tells anyway; without it the feature enters scores by `enterScore`.
 */
export function onRanking(
  server: GameServer,
  type: eRankType,
  scoreOf: ScoreOf = (player) => scoreIn(player, type),
  { among }: { among?: Among } = {},
): void {
  scoresOf(server).set(type, scoreOf);
  if (among) amongOf(server).set(type, among);
}

/** Those among whom a player sees himself, where that is not everybody. */
export const rivalsOf = (player: Player, type: eRankType): readonly Player[] | undefined =>
  amongOf(player.server).get(type)?.(player);

/** Puts a score in the place of the last one. */
export function enterScore(player: Player, type: eRankType, score: number): void {
  enteredOf(player)[type] = score;
}

/** Gives the new sum. */
export function addScore(player: Player, type: eRankType, points: number): number {
  return (enteredOf(player)[type] = scoreIn(player, type) + points);
}

export function scoreIn(player: Player, type: eRankType): number {
  return enteredOf(player)[type] ?? 0;
}

/** Everybody who is ranked, in order. */
export function rankingOf(server: GameServer, type: eRankType): Standing[] {
  return standingsAmong(server.everybody, type);
}

/** Of equals, the stronger comes first. */
export function standingsAmong(players: readonly Player[], type: eRankType): Standing[] {
  return players
    .map((one): Standing => [one, rankedScore(one, type)])
    .filter(([, score]) => score > 0)
    .sort(([a, low], [b, high]) => high - low || b.data.combatPower - a.data.combatPower);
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
  /** The scores that were entered begin anew. */
  resets?: boolean;
}

/** Pays a ranking by mail. Call it from the schedule, at the time at which it ends. */
export function settleRanking(server: GameServer, type: eRankType, how: Settlement): void {
  const { mail, values = (place) => [place], bands = rewardBands(type), resets } = how;
  const ranked = rankingOf(server, type);
  ranked.forEach(([player, score], at) => {
    const band = bandOf(typeof bands === "function" ? bands(player) : bands, at + 1, score);
    if (band)
      sendMail(player, mail, { values: values(at + 1, score), reward: band.reward, isPaid: false });
  });
  if (resets) for (const [player] of ranked) delete enteredOf(player)[type];
}

export function rowOf([player, score]: Standing): OneRankInfo {
  const row = new OneRankInfo().copydata(player.data);
  return Object.assign(row, { value1: score, fName: guildOf(player)?.data.name ?? "" });
}
