/*
 * Checks that the week's turn mails point rewards at the treasure-raised amount and only then
 * clears the treasures.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { COINS, nextPointReward, withHeld } from "../../../client/src/module/VQExpedition/rules";
import { ExpdRewardPointTbl } from "../../../client/src/tbl";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { setUpPlayer } from "../development";
import { deliverMails } from "../mails";
import { tripOf } from "./trip";

loadTables();

const WEEK_MAIL = 1201;
const MORE_COINS = 16;

test("what his points have earned comes on Monday as it was shown, though the treasures stay behind", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", cLv: 20 });
  const { board } = tripOf(player);
  const rows = ExpdRewardPointTbl.reward ?? [];
  // Starts at a reward that contains coins, as only coins show the treasure's effect here.
  const scoreRewardIdx = rows.findIndex((reward) => reward.some(([key]) => key === COINS));
  const { threshold, reward } = nextPointReward({ scoreRewardIdx });
  // One point above the threshold makes exactly that point remain afterwards.
  Object.assign(board, { held: [MORE_COINS], scoreRewardIdx, score: threshold + 1 });
  const coins = (pairs: typeof reward) => pairs.find(([key]) => key === COINS)?.[1] ?? 0;
  const shown = coins(withHeld(board, reward));
  // Without a real raise, the later comparison could not tell whether the treasure had counted.
  expect(shown).toBeGreaterThan(coins(reward));

  const before = stockOf(player.data, COINS);
  server.beginDay(player, true);
  deliverMails(player, WEEK_MAIL);
  expect(stockOf(player.data, COINS) - before).toBe(shown);
  // The board taken before the turn is still valid, because the turn changes it in place.
  expect(board).toMatchObject({ held: [], score: 1, scoreRewardIdx: scoreRewardIdx + 1 });
});
