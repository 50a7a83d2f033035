import { expect, test } from "vitest";
import {
  VQGambleAuctionTbl,
  VQGambleJadeTbl,
  VQGambleSmallJadeTbl,
  VQGambleSmallStoneTbl,
  VQGambleStoneAuctionTbl,
  VQGambleStoneSettingTbl,
  VQGambleStoneTbl,
} from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { freshStart } from "../../../testing/bench";
import { cut, drawJade, guessedWorth, type Jade, type RawStone } from "./stones";

const CUTS = 600;

test("over the months raw stones neither make a patient buyer rich nor poor", () => {
  freshStart();
  const chance = new Chance().seed(1);
  const meanWorth = (stone: RawStone, jades: { getCfg(id: number): unknown }) => {
    const worths = Array.from({ length: CUTS }, () => {
      const jade = jades.getCfg(drawJade(chance, stone)) as Jade;
      return cut(chance, jade, 10).jiazhiArr.at(-1) ?? 0;
    });
    return worths.reduce((sum, worth) => sum + worth) / CUTS;
  };
  // In the hall a price sinks so far, if nobody else snatches the stone before.
  const shares = VQGambleStoneTbl.getAllCfg().map(
    (row) => row.lowestprice / meanWorth(row, VQGambleJadeTbl),
  );
  for (const row of VQGambleStoneAuctionTbl.getAllCfg())
    shares.push(guessedWorth(row) / meanWorth(row, VQGambleAuctionTbl));
  for (const { buy_smallstone } of VQGambleStoneSettingTbl.getAllCfg())
    for (const row of VQGambleSmallStoneTbl.getAllCfg())
      shares.push(buy_smallstone[0][1] / meanWorth(row, VQGambleSmallJadeTbl));
  expect(Math.min(...shares)).toBeGreaterThan(0.75);
  expect(Math.max(...shares)).toBeLessThan(1.25);
});
