import { expect, test } from "vitest";
import { VQTeamTreasureTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { clearsOf } from "./townClears";

loadTables();

test("the town's teams go to the dungeons also while no player looks in", () => {
  const { server } = freshStart();
  server.moveClock(7 * SECONDS_PER_DAY);
  const [{ id, finish_num }] = VQTeamTreasureTbl.getAllCfg();
  expect(clearsOf(server).rows.get(id)?.count).toBeGreaterThan(Math.max(...finish_num));
});
