/*
 * Lets the residents' hourly attack run eight times on a fresh server, then reads the lord's
 * ranking through another player's command and expects more than five rows, no two of them with
 * the same score.
 */
import { expect, test } from "vitest";
import { eCmdType, fromJson } from "../../../client/message/commands";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";

test("those who talk the lord round do not stand there with one number", () => {
  const { server } = freshStart();
  const attack = server.schedule["jobs"].get("lordAttacks")!;
  for (let hour = 0; hour < 8; hour++) attack.run(undefined);
  const visitor = connectRival(server, { account: "阿满" });
  const rows = fromJson(visitor.ask(eCmdType.teamElementLordRank).value1[1]);
  const scores = rows.map(({ score }) => score);
  expect(scores.length).toBeGreaterThan(5);
  expect(new Set(scores).size).toBe(scores.length);
});
