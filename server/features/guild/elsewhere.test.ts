/*
 * Lets two weeks go by without setting up a player and compares the residents' guilds and the
 * terrace with how they stood before.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { allGuilds } from "../../guilds";
import { catchUpResidents } from "../../residents/hours";
import { placedIn } from "../arenaCross/places";

loadTables();

test("while no player looks, the residents' guilds grow, some change theirs, and all find new places on the terrace", () => {
  const { server } = freshStart();
  const guilds = allGuilds(server);
  // The names are copied, so that later moves cannot change what the test compares with.
  const before = guilds.map(({ data }) => ({ level: data.level, names: [...data.usernames] }));
  const terrace = placedIn(server);
  const ranks = terrace.map(({ seen }) => seen.jjcData.rank);
  server.moveClock(14 * SECONDS_PER_DAY);
  catchUpResidents(server);
  expect(guilds.filter(({ data }, at) => data.level > before[at].level).length).toBeGreaterThan(2);
  const newcomers = guilds.flatMap(({ data }, at) =>
    data.usernames.filter((name) => !before[at].names.includes(name)),
  );
  expect(newcomers.length).toBeGreaterThan(5);
  // The competition asks for so many.
  expect(Math.min(...guilds.slice(0, 5).map(({ members }) => members.length))).toBeGreaterThan(9);

  const then = placedIn(server);
  // Row by row the ranks are as before, while the first ten entries differ: others stand on the
  // same places.
  expect(then.map(({ seen }) => seen.jjcData.rank)).toEqual(ranks);
  expect(then.slice(0, 10)).not.toEqual(terrace.slice(0, 10));
});
