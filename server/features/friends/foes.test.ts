/*
 * Beats residents in the arena and then looks at who comes to challenge the player, read from his
 * arena log. One test follows a grudge from the first visit, which must be the beaten one's,
 * through its end by revenge or by time, to a player who has befriended everybody near his
 * strength.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { settleBout } from "../arena/duels";
import { challenge } from "../arena/visitors";
import { setUpPlayer } from "../development";
import { befriend } from "./ties";

loadTables();

test("whom a player has beaten comes back for it within three days, once, and his friends never come", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const { combatPower } = player.data;
  const near = () =>
    server.residents.filter(
      ({ data }) => data.combatPower >= combatPower * 0.7 && data.combatPower <= combatPower * 1.05,
    );
  const [friend, beaten, ...others] = near();
  expect(others.length).toBeGreaterThan(1);
  const visitors = (count: number) => {
    const { arenaData } = player.data;
    arenaData.logUserList = [];
    for (let visit = 0; visit < count; visit++) challenge(player);
    return arenaData.logUserList.map(({ username }) => username);
  };
  befriend(player, friend);
  for (const victim of [friend, beaten]) settleBout(player, victim, true, "");
  // The friend was beaten too, but friends are left out before grudges are looked at.
  expect(visitors(1)).toEqual([beaten.username]);
  // With the grudge used up by the first visit, the draw is open to others again.
  expect(new Set(visitors(15)).size).toBeGreaterThan(2);

  settleBout(player, beaten, true, "");
  server.moveClock(3 * SECONDS_PER_DAY);
  expect(new Set([...visitors(15), ...visitors(15)]).size).toBeGreaterThan(2);
  for (const one of near()) befriend(player, one);
  expect(visitors(5)).toEqual([]);
});
