/*
 * Checks that a pool opened by the residents' backing pays less on the stronger side and more on
 * the weaker.
 */
import { expect, test } from "vitest";
import { BetKind } from "../../../client/message/enums";
import { cTournamentUser } from "../../../client/message/vq/tournamentData";
import { guessOf, returnOf, tournamentBegin } from "../../../client/src/module/VQGongFu/rules";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { openPools } from "./bets";
import { storedWeek } from "./week";

// Each row gives a range because chance moves the first stakes of a pool.
test.each([
  { powers: [300, 300], least: 1.4, most: 3 },
  { powers: [300, 200], least: 1, most: 1.5 },
  { powers: [200, 300], least: 3, most: 3 },
])("with powers of $powers a coin on the first side brings $least to $most", (row) => {
  const { server } = freshStart();
  const [blueList, redList] = row.powers.map((combatPower, at) => [
    Object.assign(new cTournamentUser(), { username: String(at), combatPower }),
  ]);
  const week = storedWeek(server);
  // Begun a week earlier, so that the opening time of the division's pool has passed and openPools
  // creates it.
  week.begun = tournamentBegin(server.now) - SECONDS_PER_WEEK;
  week.entrants = { 1: { blueList, redList } };
  // Index 0 below is the blue side, the first of the two powers.
  const pool = openPools(server, week).find(({ qu, type }) => qu === 1 && type === BetKind.Winner)!;
  const brings = returnOf(pool, 0, guessOf(1, BetKind.Winner)!);
  expect(brings).toBeGreaterThanOrEqual(row.least);
  expect(brings).toBeLessThanOrEqual(row.most);
});
