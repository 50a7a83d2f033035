/*
 * Answers requests for rankings out of score functions that features register by type. No order is
 * stored: each request scores and sorts everybody anew. Wishes come as a flat list of triples
 * (type, first place, number of rows), and the reply is flat too.
 */
import type { eRankType } from "../../client/message/enums";
import { OneRankInfo } from "../../client/message/game/OneRankInfo";
import { RankDataC2GS, RankDataGS2C } from "../../client/message/game/RankMsg";
import type { GameServer } from "../GameServer";
import { guildOf } from "../guilds";
import type { Player } from "../Player";
import { wholeNumber } from "../requests";
import { transientState } from "../state";

const MOST_ROWS = 100;
const MOST_RANKINGS = 16;
const NUMBERS_A_WISH = 3;

type ScoreOf = (player: Player) => number;

const scoresOf = transientState((_: GameServer) => new Map<eRankType, ScoreOf>());

/** Enters a ranking of players, the highest score first. Who has 0 is not listed. */
export function onRanking(server: GameServer, type: eRankType, scoreOf: ScoreOf): void {
  scoresOf(server).set(type, scoreOf);
}

/** A ranking that no feature has entered is empty. */
export function rankings(server: GameServer): void {
  server.onRecord(RankDataC2GS, (player, { rankIdArr: wishes }) => {
    // The quotient is whole only for complete triples: 6 numbers make 2 wishes, 7 make 2.33.
    wholeNumber(wishes.length / NUMBERS_A_WISH, 1, MOST_RANKINGS);
    const reply = new RankDataGS2C();
    for (let at = 0; at < wishes.length; at += NUMBERS_A_WISH) {
      const [type, first, count] = wishes.slice(at);
      const scoreOf = scoresOf(server).get(type);
      const ranked = scoreOf ? rank(server, scoreOf) : [];
      // Places count from 1, indexes from 0: first 11 and count 10 give the indexes 10 to 19.
      const from = wholeNumber(first, 1) - 1;
      const rows = ranked.slice(from, from + Math.min(count, MOST_ROWS));
      // `findIndex` gives -1 for a player who is not listed, which becomes place 0.
      const place = ranked.findIndex(([one]) => one === player) + 1;
      // Rows of all rankings follow one another in `rankDataArr`; the number of rows noted here
      // tells where each ranking ends.
      reply.rankIdArr.push(type, rows.length, place, scoreOf?.(player) ?? 0, 0);
      reply.rankDataArr.push(...rows.map(rowOf));
    }
    player.send(reply);
  });
}

/** Of equals, the stronger comes first. */
function rank(server: GameServer, scoreOf: ScoreOf): [Player, number][] {
  return server.everybody
    .map((one): [Player, number] => [one, scoreOf(one)])
    .filter(([, score]) => score > 0)
    .sort(([a, low], [b, high]) => high - low || b.data.combatPower - a.data.combatPower);
}

function rowOf([player, score]: [Player, number]): OneRankInfo {
  const row = new OneRankInfo().copydata(player.data);
  return Object.assign(row, { value1: score, fName: guildOf(player)?.data.name ?? "" });
}
