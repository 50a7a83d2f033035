/*
 * Moves the server's clock instead of waiting, and reads the useList of the very request objects
 * that askForHelp returned, which change in place as hands are lent.
 */
import { expect, test } from "vitest";
import { eUnionHelp } from "../../../client/message/enums";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { foundGuild, joinGuild } from "../../guilds";
import { setUpPlayer } from "../development";
import { noteSeen } from "../friends/presence";
import { askForHelp } from "./requests";

loadTables();

test("residents help in turn, and for two hours leave the last hand to another player who is about these days", () => {
  const { server } = freshStart();
  const [asker, friend] = ["石敢", "阿满"].map((account) => setUpPlayer(server, { account }));
  const guild = foundGuild(asker, "点灯人");
  for (const one of [friend, ...server.residents.slice(100, 106)]) joinGuild(one, guild);
  noteSeen(friend);
  const ask = (str: string, seconds = 36_000) =>
    askForHelp(asker, eUnionHelp.science, str, { count: 4, seconds });
  const first = ask("1");
  server.moveClock(1800);
  const second = ask("2");
  server.moveClock(1800);
  expect([first, second].map(({ useList }) => useList.length)).toEqual([3, 3]);
  expect(second.useList.toSorted()).not.toEqual(first.useList.toSorted());
  // The first request is now 7300 seconds old, the second 5500. Both hold the last hand for
  // min(7200, 18000) = 7200 seconds, so only the first gets its fourth.
  server.moveClock(3700);
  expect([first, second].map(({ useList }) => useList.length)).toEqual([4, 3]);
  expect(first.useList).not.toContain(friend.username);
  // Half of 3600 is 1800, less than two hours, so after 1900 seconds a resident may take the last
  // hand.
  const short = ask("3", 3600);
  server.moveClock(1900);
  expect(short.useList).toHaveLength(4);
});
