/*
 * Lets a fresh server run seven days without a player, checks the clears this leaves behind, then
 * adds a player's clear to the full list of the first dungeon.
 */
import { expect, test } from "vitest";
import { VQTeamTreasureTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { worldDay } from "./dungeons";
import { clearsOf, noteClear } from "./townClears";

loadTables();

test("the town's teams go to the dungeons also while no player looks in, and leave room on the list of the first", () => {
  const { server } = freshStart();
  server.moveClock(7 * SECONDS_PER_DAY);
  const [{ id, finish_num }] = VQTeamTreasureTbl.getAllCfg();
  // This is the live row, not a copy, so the clear noted below shows up in it.
  const clears = clearsOf(server).rows.get(id)!;
  expect(clears.count).toBeGreaterThan(Math.max(...finish_num));
  expect(clears.first).toHaveLength(50);
  // Dungeons without a clear drop out here.
  const earliest = VQTeamTreasureTbl.getAllCfg().flatMap((row) => {
    const first = clearsOf(server).rows.get(row.id)?.first[0];
    return first ? [worldDay({ openedAt: server.openedAt, now: first.time }) - row.unlock_day] : [];
  });
  expect(Math.min(...earliest), "nobody is through before its day").toBeGreaterThanOrEqual(0);
  const { username } = server.playerOf("阿满", 1);
  noteClear(server, id, [username]);
  // The push makes 51, then the last team made up wholly of residents is taken out.
  expect(clears.first).toHaveLength(50);
  expect(clears.first.at(-1)?.usernames).toEqual([username]);
});
