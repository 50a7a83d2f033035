import { expect, test } from "vitest";
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType } from "../../client/message/commands";
import { startGame } from "../../testing/startGame";

test.each([
  { staffAccounts: [], refusal: "3039", gold: 0 },
  { staffAccounts: ["阿满"], refusal: undefined, gold: 7 },
])("the marked accounts $staffAccounts may give", async ({ staffAccounts, refusal, gold }) => {
  const settings = { development: false, staffAccounts };
  const { player, server } = await startGame({ settings, stock: { GOLD: 0 } });
  expect(server.act(player, eCmdType.gm, [], ['give [["GOLD",7]]'])).toBe(refusal);
  expect(stockOf(player.data, "GOLD")).toBe(gold);
});
