/*
 * Sets up the rankings and answers the two requests about them, one for rows and one for the
 * player's own places. Residents are brought up to date before their scores are read, except when
 * only first places are asked for. Around every answer the player's scores are noted, which dates
 * them for the order among equals.
 */
import { eCmdType } from "../../../client/message/commands";
import { RankDataC2GS, RankDataGS2C } from "../../../client/message/game/RankMsg";
import { NUMBERS_A_WISH } from "../../../client/src/module/VQRanking/rules";
import type { GameServer } from "../../GameServer";
import { wholeNumber } from "../../requests";
import { catchUpResidents } from "../../residents/hours";
import { noteScores, placeIn, rankedScore, rivalsOf, rowOf, standingsAmong } from "./board";
import { hallRankings } from "./hall";
import { rankRewards } from "./rewards";

export * from "./board";

const MOST_ROWS = 100;
/** A client asks for the first place of every ranking at once. */
const MOST_RANKINGS = 100;

/** A ranking that no feature has entered is empty. */
export function rankings(server: GameServer): void {
  hallRankings(server);
  rankRewards(server);
  // Entering dates what changed while he was away, and each answer what his request has just
  // changed.
  server.onEnter(noteScores);
  server.onAnswered(noteScores);

  server.onRecord(RankDataC2GS, (player, { rankIdArr: wishes }) => {
    wholeNumber(wishes.length / NUMBERS_A_WISH, 1, MOST_RANKINGS);
    const reply = new RankDataGS2C();
    // Every login looks at the first places: that alone must not make the residents.
    const looksAtTops = wishes.every((wish, at) => at % NUMBERS_A_WISH === 0 || wish === 1);
    if (!looksAtTops) catchUpResidents(server);
    const everybody = looksAtTops ? server.everybodyKnown : server.everybody;
    for (let at = 0; at < wishes.length; at += NUMBERS_A_WISH) {
      const [type, first, count] = wishes.slice(at);
      // Where a ranking has its own circle of rivals, rows and place are counted within it.
      const ranked = standingsAmong(rivalsOf(player, type) ?? everybody, type);
      const from = wholeNumber(first, 1) - 1;
      const rows = ranked.slice(from, from + Math.min(count, MOST_ROWS));
      const place = ranked.findIndex(([one]) => one === player) + 1;
      reply.rankIdArr.push(type, rows.length, place, rankedScore(player, type), 0);
      reply.rankDataArr.push(...rows.map(rowOf));
    }
    player.send(reply);
  });

  server.onCommand(eCmdType.getRank, (player, types) => {
    wholeNumber(types.length, 1, MOST_RANKINGS);
    catchUpResidents(server);
    return {
      numbers: types.flatMap((type) => [type, placeIn(player, type), rankedScore(player, type)]),
    };
  });
}
