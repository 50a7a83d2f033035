import { expect, test } from "vitest";
import { VQTeamTreasureTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { clearsOf, noteClear } from "./townClears";

loadTables();

test("the town's teams go to the dungeons also while no player looks in, and leave room on the list of the first", () => {
  const { server } = freshStart();
  server.moveClock(7 * SECONDS_PER_DAY);
  const [{ id, finish_num }] = VQTeamTreasureTbl.getAllCfg();
  const clears = clearsOf(server).rows.get(id)!;
  expect(clears.count).toBeGreaterThan(Math.max(...finish_num));
  expect(clears.first).toHaveLength(50);
  const { username } = server.playerOf("阿满", 1);
  noteClear(server, id, [username]);
  expect(clears.first).toHaveLength(50);
  expect(clears.first.at(-1)?.usernames).toEqual([username]);
});
