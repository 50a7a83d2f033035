/*
 * Plays many seeded contests with equal stakes and checks that no fixed place in the list, sorted
 * by completeness before the duels, pays back its stake on average.
 */
import { beforeAll, expect, test } from "vitest";
import { NTBetData } from "../../client/message/vq/VQRareTreasureMsg";
import { winningsOf } from "../../client/src/module/VQNTreasure/rules";
import { VQNTDefecftTbl } from "../../client/src/tbl";
import { Chance } from "../../engine/core";
import { loadTables } from "../../tables";
import { compare } from "./nationalTreasure";

const [JUDGED, FINDS, STAKE, CONTESTS] = [3, 8, 100, 3000];

beforeAll(() => loadTables());

test("whoever always bets on the same place of the list loses, on the most complete find too", () => {
  const chance = new Chance().seed(1);
  const row = VQNTDefecftTbl.getAllCfg().find(({ type }) => type === JUDGED)!;
  const [least, most] = row.Integrity;
  const won = Array<number>(FINDS).fill(0);
  for (let contest = 0; contest < CONTESTS; contest++) {
    const finds = won
      .map((_, ntId) =>
        Object.assign(new NTBetData(), {
          ...{ ntId, cfgId: row.id, val: STAKE },
          score: chance.int(least, most),
        }),
      )
      .toSorted((a, b) => b.score - a.score);
    // compare changes scores and places on the finds but not the order of this array, so the index
    // below is still the place from before the duels.
    compare(chance, finds);
    finds.forEach((find, at) => (won[at] += winningsOf(find)));
  }
  expect(Math.max(...won) / CONTESTS).toBeLessThan(STAKE);
});
