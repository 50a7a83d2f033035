/*
 * Checks championOf on a stored week whose first division is filled by hand, with a single match
 * that carries the final standings.
 */
import { expect, test } from "vitest";
import { cTournamentFightDetail, cTournamentUser } from "../../../client/message/vq/tournamentData";
import { freshStart } from "../../../testing/bench";
import { championOf } from "./rewards";
import { storedWeek } from "./week";

test("the champion is unbeaten and has won most; of equals, he is the stronger", () => {
  const week = storedWeek(freshStart().server);
  const [LOST, WON] = [1, 2];
  // Each state is status, fights and whether he is done. 903 drops out as beaten despite his 5
  // fights and highest power, 902 has only 3 wins, and of the two with 4, 700 beats 500.
  const fighters = [
    { username: "901", combatPower: 500, state: [WON, 4, 1] },
    { username: "1001", combatPower: 700, state: [WON, 4, 1] },
    { username: "902", combatPower: 800, state: [WON, 3, 0] },
    { username: "903", combatPower: 900, state: [LOST, 5, 0] },
  ];
  const [blueList, redList] = [fighters.slice(0, 2), fighters.slice(2)].map((side) =>
    side.map(({ username, combatPower }) =>
      Object.assign(new cTournamentUser(), { username, combatPower }),
    ),
  );
  const state = Object.fromEntries(fighters.map((one) => [one.username, one.state]));
  week.entrants[1] = { blueList, redList };
  week.bouts[1] = [Object.assign(new cTournamentFightDetail(), { state })];
  expect(championOf(week)).toBe("1001");
});
